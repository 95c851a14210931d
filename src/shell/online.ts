export const lineIsBack = () => new Promise((resolve) => addEventListener('online', resolve, { once: true }))
