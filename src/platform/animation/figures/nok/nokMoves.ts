/*
 * Turns a state, a pose and a time into one matrix per drawn group. Idle motion comes first and
 * fades when something leads his eyes; body, head, antenna and face are then built on it, with
 * some parts running a little behind. Groups with a carrier get a matrix relative to it, while
 * arms, prop and what flies about have none, so the body or face is multiplied in by hand where
 * they follow it. Nothing is stored between calls: blinks, glances and fidgets are drawn from the
 * number of the current time slot, so dice must answer the same for the same number.
 */
import { bump, clamp, dice, place, ramp, times, wave, type Matrix } from '../drawing';
import type { Reach } from '../figure';
import { thingPlace, thingsInTheAir } from './nokAir';
import type { NokPose, NokState } from './nokFeelings';

/** In drawing order, each with the group that carries it. */
export const NOK_GROUPS = {
  stage: null,
  body: null,
  belly: 'body',
  head: null,
  antenna: 'head',
  lamp: 'antenna',
  face: 'head',
  eyeL: 'face',
  pupilL: 'eyeL',
  lidL: 'eyeL',
  lashL: 'eyeL',
  lowL: 'eyeL',
  eyeR: 'face',
  pupilR: 'eyeR',
  lidR: 'eyeR',
  lashR: 'eyeR',
  lowR: 'eyeR',
  browL: 'face',
  browR: 'face',
  mouth: 'face',
  wear: 'face',
  table: null,
  prop: null,
  armL: null,
  armR: null,
  fx1: null,
  fx2: null,
  fx3: null,
} as const;
export type NokGroup = keyof typeof NOK_GROUPS;

const IN_THE_AIR: Reach = [-62, -42, 104, 42];

/**
 * Left, top, right and bottom in drawing units, before the group's own matrix. The boxes belong to
 * the pivots used below: eyeL is centred on EYE_L 184 and EYE_Y 300, so moving an eye means moving
 * its boxes too.
 */
export const NOK_REACH: Record<NokGroup, Reach> = {
  stage: [100, 633, 400, 707],
  body: [148, 406, 352, 668],
  belly: [195, 505, 305, 607],
  head: [70, 172, 430, 456],
  antenna: [200, 78, 402, 220],
  lamp: [60, 60, 434, 257],
  face: [84, 351, 416, 393],
  eyeL: [123, 234, 245, 366],
  pupilL: [140, 256, 228, 344],
  lidL: [120, 228, 248, 370],
  lashL: [124, 340, 244, 372],
  lowL: [120, 220, 248, 374],
  eyeR: [255, 234, 377, 366],
  pupilR: [272, 256, 360, 344],
  lidR: [252, 228, 380, 370],
  lashR: [256, 340, 376, 372],
  lowR: [252, 220, 380, 374],
  browL: [149, 209, 219, 233],
  browR: [281, 209, 351, 233],
  mouth: [176, 348, 324, 453],
  wear: [114, 252, 386, 350],
  table: [88, 464, 412, 604],
  prop: [118, 205, 430, 596],
  armL: [32, 310, 260, 642],
  armR: [240, 310, 492, 642],
  fx1: IN_THE_AIR,
  fx2: IN_THE_AIR,
  fx3: IN_THE_AIR,
};

export const EYE_L = 184;
export const EYE_R = 316;
export const EYE_Y = 300;

/** The antenna's spine: three points after its root. */
export function antennaSpine(perk: number): [number, number, number, number, number, number] {
  'worklet';
  const share = Math.abs(perk);
  // from curled to hanging or standing
  const from = (curl: number, hang: number, up: number) => curl + ((perk < 0 ? hang : up) - curl) * share;
  // Three x, y pairs; the last is the tip, where nokMoves puts the lamp. With perk -0.5 the first
  // x is halfway from 244 to 268, so 256.
  return [
    from(244, 268, 244),
    from(96, 112, 156),
    from(316, 360, 250),
    from(62, 112, 132),
    from(364, 388, 270),
    from(122, 212, 116),
  ];
}

interface Fidget {
  tilt: number;
  nod: number;
  gazeX: number;
  gazeY: number;
  flick: number;
  brow: number;
  /** His arms, away from the body and both to one side. */
  lift: number;
  swing: number;
}

/**
 * Length of a slot in ms. It must exceed the longest delay of 3000 plus the 2400 a fidget may
 * last, or the next slot would cut it off.
 */
const FIDGET_EVERY = 7400;

/** Left to himself he finds little things to do: he listens, looks up at his lamp, or lets the antenna spring. */
function fidget(time: number): Fidget {
  'worklet';
  const turn = Math.floor(time / FIDGET_EVERY);
  const age = time - turn * FIDGET_EVERY - dice(turn + 0.2) * 3000;
  const kind = Math.floor(dice(turn + 0.6) * 4);
  const side = dice(turn + 0.4) > 0.5 ? 1 : -1;
  const none = { tilt: 0, nod: 0, gazeX: 0, gazeY: 0, flick: 0, brow: 0, lift: 0, swing: 0 };
  if (age < 0 || age > 2400) return none;
  const on = bump(age, 0, 1900, 260);
  // A swing of about 390 ms that dies away: it starts at 0, so nothing jumps, and by the cut at
  // 2400 its strength is down to about half a percent.
  const spring = age < 200 ? 0 : Math.exp(-(age - 200) / 420) * Math.sin((age - 200) / 62);
  if (kind === 0) return { ...none, tilt: 11 * side * on, gazeX: 0.7 * side * on, brow: 7 * on, swing: 7 * side * on };
  if (kind === 1)
    return {
      ...none,
      tilt: -5 * on,
      nod: -5 * on,
      gazeX: 0.55 * on,
      gazeY: -0.95 * on,
      flick: 9 * spring,
      brow: 8 * on,
      lift: 9 * on,
    };
  if (kind === 2)
    return {
      ...none,
      flick: -14 * spring,
      nod: 3 * bump(age, 0, 420, 120),
      gazeY: -0.5 * bump(age, 260, 1300, 160),
      brow: 5 * bump(age, 200, 1300, 160),
      lift: 14 * bump(age, 180, 900, 140),
    };
  // he rocks on his feet to a tune in his head
  return {
    ...none,
    tilt: 6 * on * wave(age, 640),
    nod: 2 * on * wave(age, 320),
    flick: 5 * on * wave(age - 120, 640),
    swing: 12 * on * wave(age - 60, 640),
  };
}

/** The lens sits before his eye; box and book stand before his belly. */
function propPlace(state: NokState, p: NokPose, time: number, body: Matrix, face: Matrix): Matrix {
  'worklet';
  const { think } = state.values;
  if (think === 'lens') {
    const lens = place(EYE_R, EYE_Y, wave(time, 2600) * 3, wave(time, 1900) * 3, 0, 1 + p.zoom * 0.42);
    return times(face, lens);
  }
  if (think !== 'book') return body;
  // he holds the book upside down until a gag puts it right; then it stays right
  const turn = state.act === 'gag' ? 180 * (1 - ramp(time - state.actAt, 650, 1000)) : 180;
  return times(body, place(250, 470, 0, wave(time, 3300) * 2, turn));
}

interface Lids {
  /** 0 open to 1 shut, by a blink. */
  blink: number;
  slant: number;
  gazeX: number;
  gazeY: number;
  pupil: number;
  spin: number;
}

interface EyeMoves {
  eye: Matrix;
  pupil: Matrix;
  lid: Matrix;
  lash: Matrix;
  low: Matrix;
}

function eyeMoves(x: number, size: number, top: number, low: number, lids: Lids): EyeMoves {
  'worklet';
  const { pupil } = lids;
  // A blink closes what the upper lid leaves open: top 0.34 at half a blink gives 0.67. From low
  // 0.5 on the blink is cancelled, because the lower lid already narrows the eye.
  const shut = top + (1 - top) * lids.blink * (1 - Math.min(1, low * 2));
  const hasLid = shut > 0.03 ? 1 : 0;
  const hasLash = shut > 0.1 ? 1 : 0;
  const slanted = place(x, EYE_Y, 0, 0, lids.slant);
  // A bigger pupil gets less room to move: at size 1 it travels up to 18 each way, at 1.36 about 5
  // sideways and 4 up or down. The lid scales from y 234, so it comes down from the top.
  return {
    eye: place(x, EYE_Y, 0, 10 * low, 0, size, size * (1 - 0.36 * low - 0.2 * ramp(top, 0.75, 1))),
    pupil: place(
      x,
      EYE_Y,
      lids.gazeX * Math.max(3, 54 - 36 * pupil),
      lids.gazeY * Math.max(3, 58 - 40 * pupil),
      lids.spin,
      pupil,
    ),
    lid: times(slanted, place(x, 234, 0, 0, 0, hasLid, hasLid * shut)),
    // the lid's dark edge keeps its thickness, so it rides on the lid instead of being squeezed with it
    lash: times(
      slanted,
      place(
        x,
        360,
        0,
        (shut - 1) * 128,
        0,
        hasLash * (0.84 + 0.16 * Math.min(1, shut * 2)),
        hasLash * (0.6 + 0.4 * shut),
      ),
    ),
    low: place(x, 364, 0, 0, 0, low > 0.03 ? 1 : 0, low),
  };
}

/** A blink every few seconds, now and then a double one. */
function blink(time: number): number {
  'worklet';
  const beat = Math.floor(time / 3400);
  // The wait is at most 2200 ms and a double blink ends 400 ms later, well before the 3400 ms beat
  // is over, so no blink is cut off.
  const since = time - beat * 3400 - dice(beat) * 2200;
  return bump(since, 0, 190, 80) + (dice(beat + 0.5) > 0.7 ? bump(since, 230, 400, 75) : 0);
}

/** Where he glances while nothing leads his eyes. */
function glance(time: number): number {
  'worklet';
  const spell = Math.floor(time / 2300);
  const aim = (k: number) => (dice(k) > 0.55 ? (dice(k + 0.3) - 0.5) * 1.5 : 0);
  const turned = ramp(time - spell * 2300, 0, 150);
  // The earlier aim is drawn again rather than remembered, and his eyes ease from it to the new
  // one in the first 150 ms.
  return aim(spell - 1) * (1 - turned) + aim(spell) * turned;
}

/** Where each group stands within the one that carries it. */
export function nokMoves(state: NokState, p: NokPose, time: number): Record<NokGroup, Matrix> {
  'worklet';
  const { lookX, lookY } = p;
  // what leads his eyes leaves him no time for anything else
  const led = Math.abs(lookX) + Math.abs(lookY) + Math.abs(p.gazeX) + Math.abs(p.gazeY);
  // Being led fades idling quickly: a sum of 0.1 leaves 0.6, and from 0.25 on nothing is left.
  // Hearts or spirals in his eyes switch it off at once.
  const free = p.iris ? 0 : clamp(1 - 4 * led, 0, 1);
  const idle = fidget(time);
  const play = p.bored * free;

  const hop = Math.abs(wave(time, 1240)) * p.hop;
  const land = p.hop > 0 ? Math.max(0, 0.3 - Math.abs(wave(time, 1240))) * p.hop * 0.006 : 0;
  const giggle = wave(time, 240) * p.giggle;
  const jitter = wave(time, 96) * p.shake;
  const dig = wave(time, 520) * p.rummage;
  const breath = wave(time, 3300) * p.breath;
  const sneak = p.sneak * bump(time % 6400, 3400, 4700, 170);
  // line by line, and quickly back to the start of the next
  const line = (time % 1500) / 1500;
  // The eyes go from 0.75 to about -0.75 in the first 88 percent of a line and race back in the
  // rest; the factor 12.5 makes the two parts meet.
  const search = p.search * (line < 0.88 ? 0.75 - 1.7 * line : 0.75 - 12.5 * (1 - line));
  const flat = p.squash + land - breath * 0.008 + giggle * 0.008;
  const lean = p.lean + wave(time, 2300) * p.rock;
  // The pivot near the bottom of the body keeps him standing in place while he leans or squashes.
  // A flat of 0.05 makes him 1.04 wide and 0.95 high.
  const upright = place(250, 662, p.x + jitter * 2.5, p.y - hop, lean, 1 + flat * 0.8, 1 - flat);
  // hang bends the body alone; the head is built on upright, so it stays where it is.
  const body = p.hang ? times(upright, place(250, 430, -p.hang, 0, p.hang)) : upright;

  // the head follows the body, the antenna the head, and the lamp comes last
  const nod = p.headY - wave(time - 260, 3300) * 2.6 * p.breath + giggle * 4 + lookY * 3 + idle.nod * play;
  const tilt =
    p.tilt + wave(time, 5200) * 1.2 + wave(time - 200, 2300) * p.rock * 1.4 + lookX * 2.5 + idle.tilt * play + dig * 4;
  // a close-up keeps room for the lamp and its glow
  const size = state.values.headOnly ? 0.94 : 1;
  const head = times(upright, place(250, 446, p.headX + lookX * 4 + search * 5, nod, tilt, size));
  const front = Math.cos(p.turn);
  const side = Math.sin(p.turn);
  const sway =
    wave(time - 500, 2700) * 3 +
    (giggle * 6 + jitter * 4 + dig * 4) -
    (wave(time - 150, 2300) * p.rock * 2 + hop * 0.25) +
    (idle.flick - idle.tilt * 0.4) * play;
  const spine = antennaSpine(p.perk);

  // Face and belly disappear shortly before he is side on, at a turn of about 86.6 degrees; past a
  // quarter turn the cosine would be negative and show them mirrored.
  const seen = front > 0.06 ? 1 : 0;
  const face = place(250, 320, side * 50 + lookX * 9, lookY * 7, 0, front * seen, seen);
  let gazeX = clamp(
    p.gazeX + lookX + search + sneak * 1.6 + glance(time) * free * (1 - Math.abs(idle.gazeX)) + idle.gazeX * play,
    -1,
    1,
  );
  let gazeY = clamp(p.gazeY + lookY + idle.gazeY * play, -1, 1);
  // Limits the length of the gaze, not just its parts, so a diagonal look goes no further than a
  // straight one: 1 and 1 become 0.71 each.
  const far = Math.max(1, Math.hypot(gazeX, gazeY));
  gazeX /= far;
  gazeY /= far;
  const pupil = clamp(p.pupil * p.pupilSize, 0.45, 1.36);
  const lids = {
    blink: blink(time) * p.blinks,
    slant: p.slant,
    gazeX,
    gazeY,
    pupil,
    spin: p.iris > 1.5 ? time / 2.2 : 0,
  };
  const eye = p.eye * (1 - 0.3 * p.shades);
  const left = eyeMoves(EYE_L, eye, p.topL, p.lowL, lids);
  const right = eyeMoves(EYE_R, eye * (1 + p.zoom), p.topR, p.lowR, { ...lids, slant: -p.slant });
  const brow = idle.brow * play + sneak * 7;

  // Two waves of different periods keep the mouth from opening in an even beat, and 0.2 keeps it
  // from closing completely while he talks.
  const chatter = 0.2 + 0.8 * Math.min(1, Math.abs(wave(time, 330) * 0.75 + wave(time, 510) * 0.5));
  const speak = 1 + (chatter - 1) * p.talk;

  const lift = giggle * 3 - breath * 1.5 + idle.lift * play;
  const swing = dig * 13 + idle.swing * play;

  const faceOnBoard = times(head, face);
  const air = thingsInTheAir(state, time);
  // The antenna keeps a width of at least 0.12, so it does not vanish when he is side on. lift
  // enters the arms with opposite signs and spreads them; swing has the same sign in both and
  // moves them one way.
  return {
    stage: [1, 0, 0, 1, 0, 0],
    body,
    belly: place(250, 556, side * 50, 0, 0, front * seen, seen),
    head,
    antenna: place(250, 196, side * 10, 0, sway, Math.abs(front) < 0.12 ? 0.12 : front, 1),
    lamp: place(spine[4], spine[5], 0, 0, 0, 1 + wave(time, 1650) * 0.03 * p.glow),
    face,
    eyeL: left.eye,
    pupilL: left.pupil,
    lidL: left.lid,
    lashL: left.lash,
    lowL: left.low,
    eyeR: right.eye,
    pupilR: right.pupil,
    lidR: right.lid,
    lashR: right.lash,
    lowR: right.low,
    browL: place(EYE_L, 222, 0, -p.browL - brow, p.frown),
    browR: place(EYE_R, 222, 0, -p.browR - brow, -p.frown),
    mouth: place(250 + p.mouthX, 388 + p.mouthY, 0, 0, 0, 1 + (1 - speak) * 0.12, speak),
    wear: place(250, 300, 0, (p.shades - 1) * 70, (1 - p.shades) * -14, p.shades > 0.02 ? 1 : 0),
    table: [1, 0, 0, 1, 0, 0],
    prop: propPlace(state, p, time, body, faceOnBoard),
    armL: times(body, place(176, 492, 0, 0, swing + lift)),
    armR: times(body, place(324, 492, 0, 0, swing - lift + wave(time, 620) * p.wave * 9)),
    fx1: thingPlace(air[0], faceOnBoard),
    fx2: thingPlace(air[1], faceOnBoard),
    fx3: thingPlace(air[2], faceOnBoard),
  };
}
