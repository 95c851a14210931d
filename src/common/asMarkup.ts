/** Text for a place that takes markup: it reads there as it is written, line by line. A lone 1 is a code to `Tip`. */
export const asMarkup = (text: string) =>
  text.replace(/[<&]|^1$/g, (sign) => `&#${sign.charCodeAt(0)};`).replaceAll('\n', '<br>')
