const LANDSCAPE_DRAWER_DISMISS_DRAG_RATIO = 0.22;
const LANDSCAPE_DRAWER_DISMISS_VELOCITY_X = 700;

/** About a third of the window, but neither too narrow to read nor wider than a phone. */
export const getDrawerWidth = (windowWidth: number): number =>
  Math.min(Math.max(Math.round(0.35 * windowWidth), 280), 400);

/** Whether a drag that ends here, this fast to the right, asks to close the drawer. */
export function isDrawerPulledAway(offset: number, width: number, velocity: number): boolean {
  'worklet';
  return offset > LANDSCAPE_DRAWER_DISMISS_DRAG_RATIO * width || velocity > LANDSCAPE_DRAWER_DISMISS_VELOCITY_X;
}
