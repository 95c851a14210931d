// A company agrees to an order or a bill as a whole, and cancels single lines of it: the buttons that ask say which.
export const toAll = { cancelText: '暂不同意', confirmText: '同意整单' }
export const ofTicked = { cancelText: '保留明细', confirmText: '取消明细' }
