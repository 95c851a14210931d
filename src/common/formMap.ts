/** Lines as the back-ends' forms take them: `orderDetails[0].weight`. */
export const formMap = (prefix: string, lines: object[]) =>
  Object.fromEntries(
    lines.flatMap((line, at) => Object.entries(line).map(([field, value]) => [`${prefix}[${at}].${field}`, value])),
  )
