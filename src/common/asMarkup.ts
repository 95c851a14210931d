/** Text for a place that takes markup: it reads there as it is written, line by line. */
export const asMarkup = (text: string) =>
  text.replace(/[<&]/g, (sign) => `&#${sign.charCodeAt(0)};`).replaceAll('\n', '<br>')
