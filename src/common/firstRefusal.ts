/** A check of a form, with what it says and the label of the field to change. */
export type Rule = [applies: boolean, text: string, label?: string]

/** What the first rule that applies says. */
export function firstRefusal(rules: Rule[]): { text: string; label?: string } | undefined {
  const rule = rules.find(([applies]) => applies)
  return rule && { text: rule[1], label: rule[2] }
}
