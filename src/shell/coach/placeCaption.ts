export interface AnchorRect {
  x: number;
  y: number;
  width: number;
  height: number;
}

export type CaptionPlacement = 'aboveSubtitles' | 'bottom' | 'center';

const GAP = 12;
/** Above a target that starts higher than this, a caption has no room. */
const ROOM_ABOVE = 96;
const CAPTION_HEIGHT = 72;

/** Where a caption stands in a layer of this height: beside its target, or at a fixed place when it has none. */
export function placeCaption(
  layerHeight: number,
  anchor: AnchorRect | null,
  placement: CaptionPlacement,
): { top: number } | { bottom: number } {
  if (anchor && anchor.width > 0 && anchor.height > 0) {
    if (anchor.y >= ROOM_ABOVE) return { bottom: layerHeight - anchor.y + GAP };
    const below = anchor.y + anchor.height + GAP;
    return { top: Math.max(GAP, Math.min(below, layerHeight - CAPTION_HEIGHT - GAP)) };
  }
  if (placement === 'bottom') return { bottom: 120 };
  return { top: layerHeight * (placement === 'center' ? 0.46 : 0.42) };
}
