/** The natures of an enterprise. */
export const corpTypeList = [
  { value: 101009, text: '外资' },
  { value: 101006, text: '民营' },
  { value: 101007, text: '国企' },
  { value: 101008, text: '合资' },
]
