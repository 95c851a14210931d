type Fields = { [name: string]: unknown }

/** The named fields of a record. With `missing`, that stands for those without a value. */
export const pick = <From extends object>(record: From, names: readonly (keyof From)[], missing?: string): Fields =>
  Object.fromEntries(names.map((name) => [name, record[name] ?? missing ?? record[name]]))

/** A record as the back-ends' forms take it: `order.weight`. */
export const formFields = (record: string, fields: object): Fields =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [`${record}.${name}`, value]))

/** Lines as those forms take them: `orderDetails[0].weight`. */
export const formMap = (prefix: string, lines: object[]): Fields =>
  Object.assign({}, ...lines.map((line, at) => formFields(`${prefix}[${at}]`, line)))
