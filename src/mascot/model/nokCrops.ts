export type NokView = 'full' | 'head' | 'body';

const NOK_ARTBOARD = { width: 500, height: 800 };

/** The part of the artboard that each view shows; it may reach past the artboard's edges. */
const NOK_CROPS: Record<NokView, { x: number; y: number; w: number; h: number }> = {
  full: { x: -102, y: 20, w: 704, h: 704 },
  head: { x: 50, y: 75, w: 400, h: 400 },
  body: { x: 0, y: -40, w: 500, h: 550 },
};

/** The box of a view that is `size` wide. */
export function nokBox(view: NokView, size: number): { width: number; height: number } {
  const { w, h } = NOK_CROPS[view];
  return { width: size, height: (size * h) / w };
}

/** Where the whole artboard lies, so that the box shows the view's part of it. */
export function nokArtboardPlace(view: NokView, size: number) {
  const { x, y, w } = NOK_CROPS[view];
  const scale = size / w;
  return {
    left: -x * scale,
    top: -y * scale,
    width: NOK_ARTBOARD.width * scale,
    height: NOK_ARTBOARD.height * scale,
  };
}
