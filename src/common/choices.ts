/** Choices that are stored in the words they are offered in. */
export const asChoices = (texts: string[]) => texts.map((text) => ({ value: text, text }))
