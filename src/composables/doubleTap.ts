/**
 * For a tap that puts another button under the finger: the second half of a double tap presses nothing. In a long
 * form name the `area`: the whole page would be styled anew.
 */
export const dropSecondTap = (area: Element = document.body) =>
  void area.animate([{ pointerEvents: 'none' }, { pointerEvents: 'none' }], 600)
