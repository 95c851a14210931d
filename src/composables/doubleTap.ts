/** For a tap that puts another button under the finger: the second half of a double tap presses nothing. */
export const dropSecondTap = () =>
  void document.body.animate([{ pointerEvents: 'none' }, { pointerEvents: 'none' }], 400)
