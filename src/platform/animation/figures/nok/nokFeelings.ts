import type { FigureState } from '../figure';

export const NOK_MOODS = [
  'idle',
  'happy',
  'sad',
  'victory',
  'love',
  'sleepy',
  'thinking',
  'wink',
  'surprised',
  'laugh',
  'cool',
  'confused',
  'explaining',
  'sulk',
  'longing',
  'angry',
  'hello',
  'worried',
] as const;
type NokDrawnMood = (typeof NOK_MOODS)[number];

/** The properties of Nok's animation file. */
export type NokValues = {
  mood: NokDrawnMood;
  talking: boolean;
  headOnly: boolean;
  showPlatform: boolean;
  peek: 'off' | 'left' | 'right';
  think: 'off' | 'lens' | 'dig' | 'book';
  charge: number;
  lookX: number;
  lookY: number;
  pupilSize: number;
  level: number;
  petVariant: number;
};

export type NokState = FigureState<NokValues, NokPose>;

/** Neutral Nok. Moods and acts say only where they differ; everything is a number, so poses can be mixed. */
export const REST = {
  // whole figure: shift, lean in degrees, squash (+ flat, - tall), turn about his own axis in radians
  x: 0,
  y: 0,
  lean: 0,
  squash: 0,
  turn: 0,
  /** The body turned away under the head, in degrees: he leans in from somewhere. */
  hang: 0,
  headX: 0,
  headY: 0,
  tilt: 0,
  /** Antenna: -1 hangs, 0 curls, 1 stands up. */
  perk: 0,
  glow: 1,
  // eyes: size, extra size of the right one, upper lids, their slant (+ angry, - sad), lower lids (1: laughing arc)
  eye: 1,
  zoom: 0,
  topL: 0,
  topR: 0,
  slant: 0,
  lowL: 0,
  lowR: 0,
  // pupils: size, direction, and what they are: 0 round, 1 hearts, 2 spirals
  pupil: 1,
  gazeX: 0,
  gazeY: 0,
  iris: 0,
  browL: 0,
  browR: 0,
  frown: 0,
  // mouth: place, half width, corners up, opening, roundness, crookedness, ripple
  mouthX: 0,
  mouthY: 0,
  wide: 38,
  smile: 20,
  open: 0,
  round: 0,
  skew: 4,
  wavy: 0,
  tooth: 1,
  blush: 0.75,
  /** Whether he blinks: not while something holds his eyes. */
  blinks: 1,
  /** Sunglasses: 0 pushed out of sight, 1 on his nose, with his eyes hidden behind them. */
  shades: 0,
  // hands, and how far the arms bow outwards
  lx: 132,
  ly: 552,
  rx: 368,
  ry: 552,
  bowL: 18,
  bowR: 18,
  // how he keeps moving: hops, rocking, giggling, trembling, waving with his left hand (on our right), rummaging,
  // searching from side to side
  hop: 0,
  rock: 0,
  giggle: 0,
  shake: 0,
  wave: 0,
  rummage: 0,
  search: 0,
  /** He looks back now and then, though he would not admit it. */
  sneak: 0,
  /** How deep he breathes. */
  breath: 1,
  /** How much he is left to himself: then he looks about and finds little things to do. */
  bored: 0,
  // what he is told: where to look, how wide his pupils are, how full his battery is, whether he talks
  lookX: 0,
  lookY: 0,
  pupilSize: 1,
  charge: 100,
  talk: 0,
};
export type NokPose = typeof REST;

// biome-ignore format: one mood a line
export const MOODS: Record<NokDrawnMood, Partial<NokPose>> = {
  idle: { browR: 5, bored: 1 },
  happy: { pupil: 1.1, smile: 27, open: 30, wide: 44, perk: 0.25, blush: 1, hop: 7, lx: 112, ly: 530, rx: 388, ry: 530, bowL: 6, bowR: 6, skew: 0 },
  sad: { topL: 0.34, topR: 0.34, slant: -15, gazeY: 0.6, smile: -20, wide: 28, skew: 0, perk: -0.9, glow: 0.5, headY: 8, tilt: -5, browL: 2, browR: 2, frown: -18, blush: 0.3, lx: 150, ly: 566, rx: 350, ry: 566, bowL: 8, bowR: 8, tooth: 0 },
  victory: { lowL: 1, lowR: 1, smile: 30, open: 44, wide: 50, perk: 0.8, blush: 1, hop: 26, lx: 62, ly: 424, rx: 438, ry: 424, bowL: -26, bowR: -26, skew: 0, browL: 8, browR: 8 },
  love: { iris: 1, pupil: 1.08, topL: 0, topR: 0, smile: 28, open: 20, wide: 36, blush: 1, rock: 3, perk: 0.2, lx: 222, ly: 492, rx: 278, ry: 492, bowL: 34, bowR: 34, browL: 8, browR: 8, skew: 0 },
  sleepy: { breath: 3, topL: 0.84, topR: 0.84, gazeY: 0.4, smile: 0, wide: 13, open: 16, round: 1, tooth: 0, skew: 0, perk: -0.75, glow: 0.35, tilt: 7, headY: 7, browL: -4, browR: -4, ly: 562, ry: 562, bowL: 8, bowR: 8, blush: 0.6 },
  thinking: { gazeX: -0.7, gazeY: -0.8, topR: 0.32, browR: -5, browL: 12, wide: 24, smile: -3, skew: 5, mouthX: -10, tooth: 0, tilt: -5, perk: 0.35, rx: 300, ry: 438, bowR: -16 },
  wink: { lowR: 1, smile: 26, open: 18, wide: 38, skew: 9, mouthX: 8, tilt: 8, browL: 12, browR: -2, blush: 1, rx: 424, ry: 462, bowR: -34, lx: 160, ly: 556, bowL: 46 },
  surprised: { eye: 1.14, pupil: 0.62, topL: 0, topR: 0, browL: 15, browR: 15, wide: 17, open: 36, round: 1, smile: 0, skew: 0, tooth: 0, mouthY: 8, perk: 1, squash: -0.04, lx: 92, ly: 494, rx: 408, ry: 494, bowL: 2, bowR: 2 },
  laugh: { lowL: 1, lowR: 1, smile: 34, open: 50, mouthY: -8, wide: 54, skew: 0, tilt: -7, giggle: 1, perk: 0.3, blush: 1, lx: 194, ly: 560, rx: 306, ry: 560, bowL: 46, bowR: 46, browL: 8, browR: 8 },
  cool: { shades: 1, blinks: 0, smile: 14, wide: 36, skew: 11, mouthX: 10, tilt: -6, rock: 1.6, browR: 12, browL: 2, lx: 164, ly: 560, bowL: 48, rx: 334, ry: 560, bowR: 48, perk: 0.15 },
  confused: { topL: 0.42, topR: 0, browL: -6, browR: 14, frown: 4, pupil: 0.86, gazeX: -0.3, gazeY: -0.3, wavy: 1, wide: 32, smile: 0, skew: 5, tooth: 0, tilt: 12, perk: 0.55, lx: 72, ly: 478, bowL: -34, rx: 428, ry: 478, bowR: -34 },
  explaining: { smile: 22, open: 24, wide: 36, skew: 0, gazeX: 0.45, gazeY: -0.2, browL: 4, browR: 11, rx: 448, ry: 436, bowR: -36, lx: 164, ly: 560, bowL: 48, tilt: -4, perk: 0.35, wave: 0.25 },
  sulk: { sneak: 1, turn: -0.55, topL: 0.45, topR: 0.45, slant: 7, gazeX: -0.9, gazeY: 0.1, frown: 10, browL: -4, browR: -4, wide: 19, smile: -14, skew: 0, tooth: 0, blush: 1, perk: -0.35, headY: 5, tilt: -6, lx: 166, ly: 556, bowL: 44, rx: 334, ry: 556, bowR: 44 },
  longing: { pupil: 1.26, gazeX: 0.2, gazeY: -0.5, frown: -20, browL: 8, browR: 8, wide: 18, smile: -9, skew: 0, tooth: 0, wavy: 0.3, tilt: 7, perk: -0.5, lx: 230, ly: 494, rx: 270, ry: 494, bowL: 34, bowR: 34, blush: 0.9 },
  angry: { topL: 0.36, topR: 0.36, slant: 20, frown: 24, browL: -9, browR: -9, pupil: 0.82, smile: -24, open: 24, wide: 38, skew: 0, perk: 0.75, shake: 1, blush: 1, lx: 100, ly: 522, rx: 400, ry: 522, bowL: 26, bowR: 26, headY: 4 },
  hello: { smile: 28, open: 34, wide: 42, skew: 0, tilt: 6, browL: 9, browR: 9, blush: 1, wave: 1, rx: 462, ry: 400, bowR: -54, perk: 0.4 },
  worried: { pupil: 0.74, gazeX: -0.5, gazeY: 0.2, frown: -20, browL: 7, browR: 7, wavy: 1, smile: -7, wide: 30, skew: 0, tooth: 0, shake: 0.35, perk: -0.3, squash: 0.02, lx: 168, ly: 440, rx: 332, ry: 440, bowL: 20, bowR: 20, blush: 0.3 },
};

export function mix(into: NokPose, to: Partial<NokPose>, share: number): void {
  'worklet';
  for (const name in to) {
    const key = name as keyof NokPose;
    into[key] += ((to[key] ?? 0) - into[key]) * share;
  }
}
