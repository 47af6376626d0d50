// Draws the app's icons, the splash picture, the browser's icon and the still pictures of Nok from himself, into assets/.
// Usage: npx tsx scripts/build-icons.ts (needs Chromium)
import { mkdirSync } from 'node:fs';
import { chromium } from 'playwright-core';
import type { FigureShape, Matrix } from '../src/platform/animation/figures/drawing';
import {
  startState,
  timeStanding,
  withValue,
  type Figure,
  type FigureValue,
} from '../src/platform/animation/figures/figure';
import { nok } from '../src/platform/animation/figures/nok/nok';
import { NOK_COLORS } from '../src/platform/animation/figures/nok/nokColors';
import { chromiumOptions } from './project/findChromium.mjs';

interface Picture {
  file: string;
  /** In pixels. */
  size: number;
  /** The square of Nok's artboard that fills the picture: its middle and its side. */
  view: { x: number; y: number; side: number };
  /**
   * Laid over the defaults of svgOf, which are the happy mood and the head alone.
   */
  values?: Record<string, FigureValue>;
  /**
   * A square fills the picture to its edges and a tile has round corners; without either the
   * background stays transparent.
   */
  background?: 'square' | 'tile';
  /** One colour, with holes for what must stay visible: the system paints the shape itself. */
  isStencil?: boolean;
}

/** An adaptive icon shows the inner two thirds of its picture at most, cut to any shape the phone likes. */
const ADAPTIVE = { x: 250, y: 284, side: 700 };
/**
 * A smaller side shows the figure larger. Two thirds of the 700 of ADAPTIVE are about 467, so the
 * head comes out there nearly as large as in this square of 480.
 */
const HEAD = { x: 250, y: 284, side: 480 };
const WHOLE = { x: 250, y: 378, side: 600 };

const PICTURES: Picture[] = [
  { file: 'icons/icon.png', size: 1024, view: HEAD, background: 'square' },
  { file: 'icons/adaptive-foreground.png', size: 1024, view: ADAPTIVE },
  { file: 'icons/adaptive-monochrome.png', size: 1024, view: ADAPTIVE, isStencil: true },
  { file: 'icons/notification.png', size: 96, view: { ...HEAD, side: 380 }, isStencil: true },
  { file: 'icons/favicon.png', size: 64, view: { ...HEAD, side: 410 }, background: 'tile' },
  { file: 'icons/splash.png', size: 1024, view: { x: 250, y: 388, side: 780 }, values: { headOnly: false } },
  ...['idle', 'happy', 'wink'].map((mood) => ({
    file: `widget/nok/${mood}.png`,
    size: 360,
    view: WHOLE,
    values: { mood, headOnly: false, showPlatform: false },
  })),
];

const figure: Figure = nok;
/**
 * Painted black in the mask, where black hides and white shows. The pupils, lids and tooth are not
 * among them, so they stay visible inside the holes.
 */
const HOLES = new Set(['eyeL', 'eyeR', 'sparkL', 'sparkR', 'mouth']);
/**
 * Shapes that are not named here are left out of a stencil altogether.
 */
const STENCIL = new Set([...HOLES, 'head', 'antenna', 'light', 'pupilL', 'pupilR', 'lidL', 'lidR', 'tooth']);

const folder = 'assets';
// The constants that drawing needs must be set by the time it starts. matrixOf stands further
// down, but is ready because drawAll first waits for the browser, and the rest of the module runs
// meanwhile.
void drawAll();

async function drawAll(): Promise<void> {
  mkdirSync(`${folder}/widget/nok`, { recursive: true });
  const browser = await chromium.launch(chromiumOptions());
  for (const picture of PICTURES) {
    const { file, size } = picture;
    // The window is as large as the picture, so the screenshot has exactly its size in pixels.
    const page = await browser.newPage({ viewport: { width: size, height: size } });
    await page.setContent(`<style>body{margin:0}svg{display:block}</style>${svgOf(picture)}`);
    // Leaves out the page's white, so that pictures without a background are transparent.
    await page.screenshot({ path: `${folder}/${file}`, omitBackground: true });
    await page.close();
  }
  await browser.close();
}

function svgOf({ size, view: { x, y, side }, values, background, isStencil }: Picture): string {
  // From the middle to the corner: HEAD, with x 250, y 284 and side 480, starts at 10 and 44.
  const box = `x="${x - side / 2}" y="${y - side / 2}" width="${side}" height="${side}"`;
  // In units of the artboard, not pixels: the favicon's side of 410 gives 90.2, which is about 14
  // of its 64 pixels.
  const corner = background === 'tile' ? side * 0.22 : 0;
  const drawing = drawingOf({ mood: 'happy', headOnly: true, ...values }, isStencil);
  return (
    `<svg width="${size}" height="${size}" viewBox="${x - side / 2} ${y - side / 2} ${side} ${side}">` +
    (background ? `<rect ${box} rx="${corner}" fill="${NOK_COLORS.ink}"/>` : '') +
    (isStencil
      ? `<mask id="stencil" maskUnits="userSpaceOnUse" ${box}>${drawing}</mask><rect ${box} fill="#fff" mask="url(#stencil)"/>`
      : drawing) +
    '</svg>'
  );
}

function drawingOf(values: Record<string, FigureValue>, isStencil = false): string {
  let state = startState(figure);
  // Each call returns the state that the next one starts from, so the values add up.
  for (const [name, value] of Object.entries(values)) state = withValue(figure, state, name, value, 0, false);
  const time = timeStanding(figure, 0);
  // The pose comes from the state and the time, and both the moves and the shapes are worked out
  // from it, so it has to come first.
  const pose = figure.pose(state, time);
  const moves = figure.moves(state, pose, time);
  const shapes = figure.shapes(state, pose, time).filter(({ id }) => !isStencil || STENCIL.has(id));
  // Each group names the group that carries it, or null at the top. Nesting the elements the same
  // way lets a group move with its carrier as well as by its own matrix. A group's own shapes are
  // drawn before the groups it carries, which therefore lie over them.
  const carriedBy = (carrier: string | null): string =>
    Object.keys(figure.groups)
      .filter((name) => figure.groups[name] === carrier)
      .map((name) => {
        const own = shapes.filter(({ group }) => group === name).map((shape) => pathOf(shape, isStencil));
        return `<g transform="${matrixOf(moves[name])}">${own.join('')}${carriedBy(name)}</g>`;
      })
      .join('');
  return carriedBy(null);
}

/**
 * A group without a move gets the identity matrix and stays where it is.
 */
const matrixOf = (matrix: Matrix = [1, 0, 0, 1, 0, 0]) => `matrix(${matrix.join(' ')})`;

function pathOf({ id, d, fill, stroke, strokeWidth, opacity }: FigureShape, isStencil: boolean): string {
  // None has to remain none in a stencil, or a shape that is only an outline would be filled.
  const paint = (color: string) => (isStencil && color !== 'none' ? (HOLES.has(id) ? '#000' : '#fff') : color);
  return (
    `<path d="${d}" fill="${paint(fill)}" stroke="${paint(stroke)}" stroke-width="${strokeWidth}" opacity="${opacity}" ` +
    'stroke-linecap="round" stroke-linejoin="round"/>'
  );
}
