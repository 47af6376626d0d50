/** All rows of a list have one height, so that any of them is brought to the middle without being measured. */
export const SUBTITLE_ROW_HEIGHT_BY_SIZE = { normal: 96, large: 112 };
/** Below the line, for the button that repeats it. */
export const SUBTITLE_ROW_CONTROL_BAND_HEIGHT = 30;

export const getSubtitleRowHeight = (size: 'normal' | 'large', hasControlBand: boolean): number =>
  SUBTITLE_ROW_HEIGHT_BY_SIZE[size] + (hasControlBand ? SUBTITLE_ROW_CONTROL_BAND_HEIGHT : 0);

/** The space above the first row (and below the last) with which it can stand in the middle. */
export const computeSubtitleListCenterPadding = (listHeight: number, rowHeightPx: number): number =>
  Math.max(0, Math.floor((listHeight - rowHeightPx) / 2));

/** Where the list must be scrolled to for the row to stand in the middle. */
export const computeCenteredScrollOffset = (
  index: number,
  rowHeightPx: number,
  topPadding: number,
  viewportHeight: number,
): number => Math.max(0, topPadding + rowHeightPx * index - (viewportHeight - rowHeightPx) / 2);
