export type PeekSide = 'left' | 'right';

/** The figure's body lies between these units of the body crop, which is 500 wide. */
const CROP_WIDTH = 500;
const BODY = { from: 72, to: 427 };
const FIRST_STOP_SHARE = 0.45;
const REST_OFFSET = 40;
const NUDGE = 6;
const BUBBLE_GAP = 14;
const FAR_INSET = 16;

/**
 * How far Nok stands beyond the screen's edge at each moment of a peek, and the room that the bubble leaves him,
 * for a mascot `size` wide.
 */
export function peekGeometry(size: number) {
  const unit = size / CROP_WIDTH;
  const settled = REST_OFFSET * unit;
  return {
    hidden: size,
    firstStop: (BODY.to - FIRST_STOP_SHARE * (BODY.to - BODY.from)) * unit,
    settled,
    nudge: settled - NUDGE,
    mascotInset: (BODY.to - REST_OFFSET) * unit + BUBBLE_GAP,
    farInset: FAR_INSET,
  };
}
