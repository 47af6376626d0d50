/*
 * Turns a pose into the list of SVG paths that draw the figure. nokShapes adds the parts in order,
 * later ones over earlier ones in a group, and gets those that bend or fill up from the path
 * builders above it. The pose gives the measures, while the state decides whether stage, body and
 * props are there. The antenna's skin, rings and lamp all come from antennaSpine with the same
 * perk, so they stay together. Shapes of one group must stand next to each other, because
 * FigurePlayer pairs them with its elements by position.
 */
import { at, disc, ramp, type FigureShape } from '../drawing';
import { ICONS, thingsInTheAir } from './nokAir';
import { NOK_COLORS } from './nokColors';
import type { NokPose, NokState } from './nokFeelings';
import { antennaSpine, EYE_L, EYE_R, EYE_Y, type NokGroup } from './nokMoves';

const { skin, shade, deep, shine, ink, white, gold, rim, coral, glass, paper } = NOK_COLORS;

/** What changes with how he feels, what he does, and his battery and level. */
export const NOK_LIVELY = [
  ...['levelOff', 'levelOn', 'charge', 'bolt'],
  ...['antenna', 'rings', 'halo', 'bulb', 'light', 'glint'],
  ...['cheeks', 'pupilL', 'sparkL', 'smileL', 'pupilR', 'sparkR', 'smileR', 'mouth', 'tongue', 'tooth'],
  ...['armL', 'handL', 'armR', 'handR', 'fx1', 'fx2', 'fx3'],
];

const HEAD = 'M250 176C342 176 426 246 426 346C426 420 352 452 250 452C148 452 74 420 74 346C74 246 158 176 250 176Z';
const TORSO =
  'M250 410C326 410 348 500 348 556C348 610 312 628 250 628C188 628 152 610 152 556C152 500 174 410 250 410Z';
const LEGS =
  'M190 606H238V640C238 656 232 664 218 664H190C172 664 168 644 190 638ZM310 606H262V640C262 656 268 664 282 664H310C328 664 332 644 310 638Z';
const BOLT = 'M257 528L232 561H248L243 585L269 551H253Z';
const SHADES =
  'M118 268Q118 256 130 256H238Q250 262 262 256H370Q382 256 382 268C382 326 360 346 322 346C286 346 268 322 260 290Q250 280 240 290C232 322 214 346 178 346C140 346 118 326 118 268Z';
const SHADES_GLINT = 'M146 278L176 278L150 316ZM286 278L316 278L290 316Z';

/**
 * One quadratic curve from shoulder to hand. Its control point lies `bow` units beside the middle,
 * so a bow of 30 moves the arm's middle by 15. `side` mirrors this: with the hand straight below
 * the shoulder, a positive bow bends either arm outwards.
 */
function arm(x: number, y: number, handX: number, handY: number, bow: number): string {
  'worklet';
  const dx = handX - x;
  const dy = handY - y;
  // A hand exactly on the shoulder has no direction; the 1 avoids a division by zero.
  const length = Math.hypot(dx, dy) || 1;
  const side = x < 250 ? 1 : -1;
  const bendX = (x + handX) / 2 - (dy / length) * bow * side;
  const bendY = (y + handY) / 2 + (dx / length) * bow * side;
  return `M${at(x)} ${at(y)}Q${at(bendX)} ${at(bendY)} ${at(handX)} ${at(handY)}`;
}

/** From a broad root to a thin end, along the spine. */
function antennaPath(perk: number): string {
  'worklet';
  // Two control points and the tip of a cubic curve that starts at 250, 208.
  const [ax, ay, bx, by, cx, cy] = antennaSpine(perk);
  const left: string[] = [];
  const right: string[] = [];
  const edge = (x: number, y: number, dx: number, dy: number, width: number) => {
    const length = Math.hypot(dx, dy) || 1;
    left.push(`${at(x + (dy / length) * width)} ${at(y - (dx / length) * width)}`);
    right.push(`${at(x - (dy / length) * width)} ${at(y + (dx / length) * width)}`);
  };
  // The direction 0, -1 points up, so the root reaches from x 204 to 296. The control points take
  // the direction between their neighbours, and the tip ends up 14 wide.
  edge(250, 208, 0, -1, 46);
  edge(ax, ay, bx - 250, by - 208, 3);
  edge(bx, by, cx - ax, cy - ay, 11);
  edge(cx, cy, cx - bx, cy - by, 7);
  // Up the left side, across the tip and back down the right side, hence the reversed order.
  return `M${left[0]}C${left[1]} ${left[2]} ${left[3]}L${right[3]}C${right[2]} ${right[1]} ${right[0]}Z`;
}

/** One gold ring on the antenna for every level above the first. */
function rings(perk: number, level: number): string {
  'worklet';
  const [ax, ay, bx, by, cx, cy] = antennaSpine(perk);
  let d = '';
  for (let i = 1; i < level; i++) {
    // The ring's place along the curve: level 3 gives two rings, at 0.455 and 0.57. From i = 6 on,
    // u would exceed 1 and leave the antenna.
    const u = 0.34 + i * 0.115;
    const v = 1 - u;
    const x = v * v * v * 250 + 3 * v * v * u * ax + 3 * v * u * u * bx + u * u * u * cx;
    const y = v * v * v * 208 + 3 * v * v * u * ay + 3 * v * u * u * by + u * u * u * cy;
    // The curve's derivative without its factor 3, since only the direction counts.
    const dx = v * v * (ax - 250) + 2 * v * u * (bx - ax) + u * u * (cx - bx);
    const dy = v * v * (ay - 208) + 2 * v * u * (by - ay) + u * u * (cy - by);
    const length = Math.hypot(dx, dy) || 1;
    // Half the ring's length, from 7 at the first to 5.2 at the fourth, as the antenna gets
    // thinner.
    const width = 7.6 - i * 0.6;
    const stepX = (dy / length) * width;
    const stepY = (dx / length) * width;
    d += `M${at(x + stepX)} ${at(y - stepY)}L${at(x - stepX)} ${at(y + stepY)}`;
  }
  return d;
}

/** The lips as two curves between the corners, with tongue and tooth fitted to them. */
function mouthPaths(p: NokPose): { lips: string; tongue: string; tooth: string } {
  'worklet';
  // Talking opens the mouth to at least 32 and leaves a wider one alone: open 10 at talk 0.5 gives
  // 21.
  const open = p.open + Math.max(0, 32 - p.open) * p.talk;
  const x = 250 + p.mouthX;
  const y = 388 + p.mouthY;
  const wide = p.wide;
  // y grows downwards, so a smile lifts both corners, and skew lowers the left one and raises the
  // right one.
  const left = y - p.smile * 0.42 + p.skew;
  const right = y - p.smile * 0.42 - p.skew;
  const ripple = p.wavy * 22;
  // The middle of a cubic follows its control points by three quarters, so the factor 1.3 below
  // leaves a gap of about `open` (0.75 * 1.3 = 0.975). Roundness lifts the upper lip, so that the
  // mouth opens upwards too.
  const up = y + p.smile * 0.62 - open * p.round * 0.62;
  const low = up + open * (1.3 + p.round * 0.1);
  // At round 1 the control points stand right above and below the corners, which makes the lips
  // leave them upright, as in an oval.
  const reach = wide * (0.5 + p.round * 0.5);
  const reachLow = wide * (0.62 + p.round * 0.38);
  const lips =
    `M${at(x - wide)} ${at(left)}C${at(x - reach)} ${at(up - ripple)} ${at(x + reach)} ${at(up + ripple)} ${at(x + wide)} ${at(right)}` +
    `C${at(x + reachLow)} ${at(low + ripple)} ${at(x - reachLow)} ${at(low - ripple)} ${at(x - wide)} ${at(left)}Z`;

  // The middle of the lower lip, less 4: each corner counts one eighth, the control height three
  // quarters. The ripple cancels out there.
  const floor = (left + right) * 0.125 + low * 0.75 - 4;
  const tongueWide = wide * (0.56 - p.round * 0.1);
  const tongueHigh = Math.min(open * 0.42, 20);
  const from = `${at(x - tongueWide)} ${at(floor - tongueHigh * 0.55)}`;
  const to = `${at(x + tongueWide)} ${at(floor - tongueHigh * 0.55)}`;
  const tongue =
    open > 14 && p.round < 0.1 && p.smile > 0
      ? `M${from}Q${at(x)} ${at(floor - tongueHigh * 1.9)} ${to}Q${at(x)} ${at(floor + tongueHigh * 0.62)} ${from}Z`
      : '';

  // the tooth hangs from the upper lip, right of the middle
  const u = 0.68;
  const v = 1 - u;
  // The upper lip's own curve at u = 0.68, its terms paired because the x values mirror each
  // other. With wide 26 and round 0 the tooth hangs about 10.4 right of the middle.
  const toothX = x + wide * (u * u * u - v * v * v) + 3 * u * v * reach * (u - v);
  const toothY = left * v * v * v + right * u * u * u + 3 * u * v * up + 2;
  const tooth =
    p.tooth > 0.5
      ? `M${at(toothX - 9)} ${at(toothY)}L${at(toothX + 8)} ${at(toothY - 3)}L${at(toothX + 4)} ${at(toothY + 12)}` +
        `Q${at(toothX - 1)} ${at(toothY + 16)} ${at(toothX - 4)} ${at(toothY + 12)}Z`
      : '';
  return { lips, tongue, tooth };
}

/** What is left of the battery's charge, as the part of its window below the level. */
function chargePath(charge: number): string {
  'worklet';
  const rx = 44;
  const ry = 40;
  const middle = 556;
  if (charge < 1) return '';
  // At 100 the two ends of the arc below would meet, and SVG draws no arc between equal points.
  if (charge > 99) return disc(250, middle, rx, ry);
  // A charge of 25 puts the level at 596 - 20 = 576, where the window is about 38 wide to each
  // side.
  const level = middle + ry - (charge / 50) * ry;
  const half = rx * Math.sqrt(Math.max(0, 1 - ((level - middle) / ry) ** 2));
  // Sweep 0 leads from the left end through the bottom to the right one; above half, that is the
  // larger arc. Z closes it along the level.
  return `M${at(250 - half)} ${at(level)}A${rx} ${ry} 0 ${charge > 50 ? 1 : 0} 0 ${at(250 + half)} ${at(level)}Z`;
}

function heart(x: number, y: number): string {
  'worklet';
  return (
    `M${x} ${y + 38}C${x - 56} ${y + 4} ${x - 44} ${y - 38} ${x - 18} ${y - 38}C${x - 7} ${y - 38} ${x} ${y - 28} ${x} ${y - 22}` +
    `C${x} ${y - 28} ${x + 7} ${y - 38} ${x + 18} ${y - 38}C${x + 44} ${y - 38} ${x + 56} ${y + 4} ${x} ${y + 38}Z`
  );
}

/**
 * The heights are fixed numbers, so the spiral does not follow a change of EYE_Y.
 */
const spiral = (x: number): string => {
  'worklet';
  return `M${x} 300C${x + 8} 286 ${x + 22} 300 ${x + 12} 314C${x - 2} 332 ${x - 30} 318 ${x - 26} 294C${x - 20} 264 ${x + 24} 262 ${x + 36} 292`;
};

/**
 * The number and order of shapes depend on showPlatform, headOnly and think alone. Anything else
 * that comes and goes must keep its slot with an empty path, or FigurePlayer would repaint the
 * wrong elements.
 */
export function nokShapes(state: NokState, p: NokPose, time: number): FigureShape[] {
  'worklet';
  const { headOnly, showPlatform, think, mood, level } = state.values;
  const shapes: FigureShape[] = [];
  const fill = (
    group: NokGroup,
    id: string,
    d: string,
    color: string,
    opacity = 1,
    stroke = 'none',
    strokeWidth = 0,
  ) => {
    // An empty path keeps its slot as an invisible point. Opacity 0 also tells FigurePlayer that a
    // group with nothing else in it needs no animation.
    shapes.push({ id, group, d: d || 'M0 0', fill: color, stroke, strokeWidth, opacity: d ? opacity : 0 });
  };
  const line = (group: NokGroup, id: string, d: string, color: string, width: number, opacity = 1) =>
    fill(group, id, d, 'none', opacity, color, width);

  if (showPlatform && !headOnly) {
    fill('stage', 'stageSide', 'M104 664V676A146 27 0 0 0 396 676V664Z', rim);
    fill('stage', 'stageTop', disc(250, 664, 146, 27), NOK_COLORS.stage);
    // a film reel: each of its five windows lights up with a level
    let lit = '';
    let dark = '';
    for (let i = 0; i < 5; i++) {
      // From 0.86π down to 0.14π the windows run left to right along the front edge, since a
      // positive sine lies lower on screen.
      const angle = Math.PI * (0.86 - i * 0.18);
      const hole = disc(250 + Math.cos(angle) * 116, 664 + Math.sin(angle) * 18, 13, 4.5);
      if (i < level) lit += hole;
      else dark += hole;
    }
    fill('stage', 'levelOff', dark, ink, 0.7);
    fill('stage', 'levelOn', lit, gold);
  }
  if (!headOnly) {
    fill('body', 'legs', LEGS, deep);
    fill('body', 'torso', TORSO, shade);
    fill('body', 'neck', 'M171 464C200 486 300 486 329 464L316 436H184Z', deep, 0.55);
    fill('belly', 'glass', disc(250, 556, 51, 47), glass);
    fill('belly', 'charge', chargePath(p.charge), p.charge > 20 ? gold : coral);
    // At 58 the level stands at y 549.6, behind more than half of the bolt (528 to 585), where
    // gold on gold would be lost.
    fill('belly', 'bolt', BOLT, p.charge > 58 ? glass : gold, p.charge > 58 ? 1 : 0.9);
  }

  fill('head', 'head', HEAD, skin);
  line('head', 'shine', 'M95 314Q98 276 117 248', shine, 13, 0.8);

  fill('antenna', 'antenna', antennaPath(p.perk), skin);
  line('antenna', 'rings', rings(p.perk, level), gold, 7);
  const spine = antennaSpine(p.perk);
  const lampX = spine[4];
  const lampY = spine[5];
  fill('lamp', 'halo', disc(lampX, lampY, 30 + 9 * p.glow), gold, Math.min(0.5, 0.18 * p.glow));
  fill('lamp', 'bulb', disc(lampX, lampY, 25), NOK_COLORS.bulb);
  fill('lamp', 'light', disc(lampX, lampY, 25), mood === 'angry' ? coral : gold, Math.min(1, p.glow));
  fill('lamp', 'glint', disc(lampX - 8, lampY - 8, 6), white, 0.85);

  // The root makes the area of the cheeks, not their radius, grow with blush: 0.25 gives half the
  // radius. A negative blush counts as 0, for its root would be NaN.
  const warm = Math.sqrt(Math.max(0, p.blush));
  fill('face', 'cheeks', disc(112, 372, 24 * warm, 16 * warm) + disc(388, 372, 24 * warm, 16 * warm), NOK_COLORS.blush);
  const eye = (side: 'L' | 'R', x: number, low: number) => {
    fill(`eye${side}`, `eye${side}`, disc(x, EYE_Y, 57, 62), white);
    // Each branch adds exactly one shape under the same id, so the slot stays the same. nokPose
    // takes iris over unmixed, or a change from 0 to 2 would show hearts on the way.
    if (p.iris > 1.5) line(`pupil${side}`, `pupil${side}`, spiral(x), ink, 9);
    else if (p.iris > 0.5) fill(`pupil${side}`, `pupil${side}`, heart(x, EYE_Y), coral);
    else fill(`pupil${side}`, `pupil${side}`, disc(x, EYE_Y, 36, 40), ink);
    const sparks = p.iris > 1.5 ? '' : disc(x + 12, EYE_Y - 16, 12) + disc(x - 12, EYE_Y + 17, 5.5);
    fill(`pupil${side}`, `spark${side}`, sparks, white);
    fill(`lid${side}`, `lid${side}`, `M${x - 62} 300A62 70 0 0 1 ${x + 62} 300V350Q${x} 382 ${x - 62} 350Z`, skin);
    line(`lash${side}`, `lash${side}`, `M${x - 50} 350Q${x} 376 ${x + 50} 350`, ink, 11);
    const cheek = `M${x - 62} 300A62 70 0 0 1 ${x + 62} 300V350Q${x + 62} 372 ${x} 372Q${x - 62} 372 ${x - 62} 350Z`;
    fill(`low${side}`, `low${side}`, cheek, skin);
    // Follows the upper edge of the lower lid and shares its group, so the two move together.
    line(`low${side}`, `smile${side}`, `M${x - 50} 262A58 64 0 0 1 ${x + 50} 262`, ink, 13, ramp(low, 0.5, 0.9));
  };
  eye('L', EYE_L, p.lowL);
  eye('R', EYE_R, p.lowR);
  line('browL', 'browL', `M${EYE_L - 26} 224Q${EYE_L} 212 ${EYE_L + 26} 224`, deep, 11);
  line('browR', 'browR', `M${EYE_R - 26} 224Q${EYE_R} 212 ${EYE_R + 26} 224`, deep, 11);

  const { lips, tongue, tooth } = mouthPaths(p);
  // The outline keeps a closed mouth visible as a line when the lips coincide.
  fill('mouth', 'mouth', lips, ink, 1, ink, 10);
  fill('mouth', 'tongue', tongue, coral);
  fill('mouth', 'tooth', tooth, white);

  fill('wear', 'shades', SHADES, ink);
  fill('wear', 'shadesGlint', SHADES_GLINT, NOK_COLORS.glint);

  if (think === 'lens') {
    // without his stage he leans on a table
    const hasTable = !showPlatform && !headOnly;
    fill('table', 'table', hasTable ? 'M92 482Q92 470 104 470H396Q408 470 408 482L400 600H100Z' : '', NOK_COLORS.box);
    line('table', 'tableRim', hasTable ? 'M100 478H400' : '', rim, 12);
    fill('prop', 'lensGlass', disc(EYE_R, EYE_Y, 84), '#BDEBFF', 0.22);
    line('prop', 'lensGrip', 'M368 366L412 420', rim, 26);
    line('prop', 'lensRing', disc(EYE_R, EYE_Y, 84), gold, 14);
    line('prop', 'lensShine', 'M262 262Q274 240 296 232', white, 8, 0.85);
  } else if (think === 'dig') {
    // The box comes after the cards and hides their lower ends.
    fill('prop', 'cards', 'M150 450L214 434L226 520H160ZM286 436L350 452L340 520H274Z', paper);
    fill('prop', 'cardsBack', 'M212 440H282L278 520H216Z', coral);
    fill(
      'prop',
      'box',
      'M122 476Q122 464 134 464H366Q378 464 378 476L366 580Q364 592 352 592H148Q136 592 134 580Z',
      NOK_COLORS.box,
    );
    line('prop', 'boxRim', 'M130 472H370', rim, 12);
  } else if (think === 'book') {
    fill('prop', 'pages', 'M136 418Q194 402 250 418Q306 402 364 418V522Q306 538 250 522Q194 538 136 522Z', paper);
    fill('prop', 'cover', 'M128 430Q190 418 250 430Q310 418 372 430V510Q310 522 250 510Q190 522 128 510Z', coral);
    line('prop', 'spine', 'M250 428V512', NOK_COLORS.spine, 9);
    line(
      'prop',
      'title',
      'M172 490L190 448L208 490M179 476H201M292 462C286 496 330 496 324 462M308 454V454.5',
      paper,
      9,
    );
  }

  if (!headOnly) {
    // Arms follow the props in the list, so that the hands lie over box and book.
    line('armL', 'armL', arm(176, 492, p.lx, p.ly, p.bowL), shade, 38);
    fill('armL', 'handL', disc(p.lx, p.ly, 21), skin, 1, shade, 6);
    line('armR', 'armR', arm(324, 492, p.rx, p.ry, p.bowR), shade, 38);
    fill('armR', 'handR', disc(p.rx, p.ry, 21), skin, 1, shade, 6);
  }

  const air = thingsInTheAir(state, time);
  const thing = (group: NokGroup, icon: (typeof ICONS)[keyof typeof ICONS] | null | undefined) => {
    if (!icon) fill(group, group, '', 'none');
    else if (icon.width) line(group, group, icon.d, icon.color, icon.width);
    else fill(group, group, icon.d, icon.color);
  };
  // Three slots are filled in any case; a missing thing becomes an invisible one.
  thing('fx1', air[0] && ICONS[air[0].icon]);
  thing('fx2', air[1] && ICONS[air[1].icon]);
  thing('fx3', air[2] && ICONS[air[2].icon]);
  return shapes;
}
