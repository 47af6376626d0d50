import { PixelRatio } from 'react-native';
import type { FigureShape, Matrix } from '../drawing';
import type { Figure } from '../figure';

/** The piece of the artboard that is painted for one group, in units of the artboard, and how large a unit is drawn. */
export interface Piece {
  left: number;
  top: number;
  width: number;
  height: number;
  scale: number;
}

/** The pieces of a figure that is drawn so wide, cut between pixels, so that all lie exactly where they belong. */
export function piecesOf(figure: Figure, width: number): Record<string, Piece> {
  const scale = width / figure.width;
  const pixel = 1 / (scale * PixelRatio.get());
  const pieces = Object.keys(figure.groups).map((group): [string, Piece] => {
    const reach = figure.reach[group] ?? [0, 0, figure.width, figure.height];
    const left = Math.floor(reach[0] / pixel);
    const top = Math.floor(reach[1] / pixel);
    return [
      group,
      {
        left: left * pixel,
        top: top * pixel,
        width: (Math.ceil(reach[2] / pixel) - left) * pixel,
        height: (Math.ceil(reach[3] / pixel) - top) * pixel,
        scale,
      },
    ];
  });
  return Object.fromEntries(pieces);
}

/** Where the view of a piece stands, as its style. */
export interface Place {
  transform: [{ matrix: number[] }];
}

/**
 * Puts a piece where the matrix says, or leaves it in its last place if that is no more than a step away, in px of layout.
 * Android leaves out the slant of a view, so no group should have much.
 */
export function placed(piece: Piece, [a, b, c, d, e, f]: Matrix, last?: Place, step = 0): Place {
  'worklet';
  const { left, top, width, height, scale } = piece;
  // A view turns and stretches about its middle.
  const x = left + width / 2;
  const y = top + height / 2;
  const right = (a * x + c * y + e - x) * scale;
  const down = (b * x + d * y + f - y) * scale;
  const matrix = [a, b, 0, 0, c, d, 0, 0, 0, 0, 1, 0, right, down, 0, 1];
  if (last) {
    const before = last.transform[0].matrix;
    const off = (i: number) => Math.abs((matrix[i] ?? 0) - (before[i] ?? 0));
    const arm = (Math.max(width, height) / 2) * scale;
    if (Math.max(off(12), off(13)) + Math.max(off(0), off(1), off(4), off(5)) * arm <= step) return last;
  }
  return { transform: [{ matrix }] };
}

/** A shape and how it is painted: a record of its own, since the animation library writes its kind of colours into it. */
export interface Paint {
  shape: FigureShape;
  props: Pick<FigureShape, 'd' | 'fill' | 'stroke' | 'strokeWidth' | 'opacity'>;
}

/** How the shapes are painted now. What looks as before keeps its record. */
export function painted(shapes: readonly FigureShape[], before: readonly Paint[]): Paint[] {
  'worklet';
  // The runtime paints nothing only by way of a colour.
  const color = (name: string) => (name === 'none' ? 'transparent' : name);
  return shapes.map((shape, i) => {
    const last = before[i];
    const isSame = last && (Object.keys(shape) as (keyof FigureShape)[]).every((key) => shape[key] === last.shape[key]);
    if (isSame) return last;
    const { d, fill, stroke, strokeWidth, opacity } = shape;
    return { shape, props: { d, fill: color(fill), stroke: color(stroke), strokeWidth, opacity } };
  });
}
