/** The translucent fill of the header's small round buttons. */
export const roundButtonLook = (isLight: boolean): string =>
  isLight ? 'border border-white bg-white/75' : 'border border-white/15 bg-white/10';
