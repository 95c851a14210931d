/** Chinese keyboards give wide digits and signs, and "。" for the point. The text keeps its length. */
export const plainFigures = (text: string) =>
  text.replace(/[０-９．＋－]/g, (sign) => sign.normalize('NFKC')).replace(/[。｡]/g, '.')
