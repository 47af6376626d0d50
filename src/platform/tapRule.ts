/** From touch to touch: 350 ms, and the time that the finger rests. */
export const QUICK_MS = 450;
/** Nobody answers sooner to what has come up. */
const NOTICE_MS = 200;
const SPOT_PX = 30;
/** A finger slips while it taps. One that travels further, to any side, drags or scrolls. */
export const TAP_TRAVEL_PX = 18;

/**
 * A tap that follows another at once, at about the same spot, reaches only what the first one met. Whatever has come
 * there since is not what the finger meant: the next card, a question that asks whether to delete, the screen below.
 */
export class TapRule {
  /** What the first of the quick taps met. */
  private met: unknown = null;
  private spot = { x: 0, y: 0 };
  /** When the finger came down, by the clock of the touches: a busy phone tells of them late. */
  private cameAt = -Infinity;
  private seenAt = -Infinity;
  private isBeingDrawn = false;
  private frame = 0;
  /** The finger that came down last means something that is gone. */
  isStray = false;

  /** Whether the learner means what a gesture has found tapped. React is told that such a touch came to nothing. */
  accepts(): boolean {
    this.end();
    return !this.isStray;
  }

  begin(thing: unknown, x: number, y: number, cameAt: number): void {
    const isNear = Math.hypot(x - this.spot.x, y - this.spot.y) < SPOT_PX;
    const isSoon = this.isBeingDrawn || cameAt - this.cameAt < QUICK_MS || Date.now() - this.seenAt < NOTICE_MS;
    const isQuick = isNear && isSoon;
    this.isStray = isQuick && thing !== this.met;
    if (!isQuick) this.met = thing;
    this.spot = { x, y };
    this.cameAt = cameAt;
  }

  /** The learner first has to see what the tap has done, which a slow phone takes a while to draw. */
  end(x = this.spot.x, y = this.spot.y): void {
    if (Math.max(Math.abs(x - this.spot.x), Math.abs(y - this.spot.y)) > TAP_TRAVEL_PX) return this.cancel();
    cancelAnimationFrame(this.frame);
    this.isBeingDrawn = true;
    this.frame = requestAnimationFrame(() => {
      // The next frame begins when this one has been drawn.
      this.frame = requestAnimationFrame(() => {
        this.isBeingDrawn = false;
        this.seenAt = Date.now();
      });
    });
  }

  /** It was no tap, unless a gesture says so. */
  cancel(): void {
    this.cameAt = -Infinity;
    this.seenAt = -Infinity;
  }
}
