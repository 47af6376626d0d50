import { clamp } from '../drawing';
import { playAct } from './nokActs';
import { mix, MOODS, REST, type NokPose, type NokState } from './nokFeelings';

/** At work while the learner waits. */
// biome-ignore format: one act a line
const THINKING: Record<'lens' | 'dig' | 'book', Partial<NokPose>> = {
  lens: { blinks: 0, search: 0.4, lx: 156, ly: 468, bowL: 30, zoom: 0.2, topL: 0.5, browL: -5, browR: 14, gazeX: 0.1, gazeY: 0.1, wide: 22, smile: 6, skew: 5, rx: 396, ry: 452, bowR: -30, tilt: 4, perk: 0.3 },
  dig: { gazeY: 0.95, pupil: 0.8, topL: 0.2, topR: 0.2, headY: 6, wide: 22, smile: 4, skew: 5, lx: 186, ly: 478, rx: 314, ry: 478, bowL: 26, bowR: 26, perk: 0.2, rummage: 1 },
  book: { search: 1, gazeY: 0.95, pupil: 0.8, topL: 0.2, topR: 0.2, wide: 20, smile: 10, headY: 2, lx: 138, ly: 486, rx: 362, ry: 486, bowL: 22, bowR: 22, perk: 0.1 },
};

/** His feet stay beyond the edge that he leans in from, one hand reaches out under his chin. */
const LEANING: Record<'left' | 'right', Partial<NokPose>> = {
  left: { y: -54, hop: 0, hang: 76, lx: 158, ly: 612, bowL: 10, rx: 368, ry: 340, bowR: 26 },
  right: { y: -54, hop: 0, hang: -76, rx: 342, ry: 612, bowR: 10, lx: 132, ly: 340, bowL: 26 },
};

/** An idle Nok with an empty battery. */
// biome-ignore format: one pose a line
const WEARY: Partial<NokPose> = { topL: 0.42, topR: 0.46, slant: -12, frown: -14, smile: 4, wide: 26, skew: 3, headY: 7, tilt: 4, gazeY: 0.3, browL: 1, browR: 1, blush: 0.45, ly: 562, ry: 562, bowL: 8, bowR: 8 };

export const NOK_PASSAGE_MS = 280;

function poseOf(state: NokState, time: number): NokPose {
  'worklet';
  const { mood, think, peek, headOnly, charge, lookX, lookY, pupilSize, talking } = state.values;
  const pose = { ...REST, ...MOODS[mood], charge, lookX, lookY, pupilSize, talk: talking ? 1 : 0 };
  if (think !== 'off') mix(pose, { ...THINKING[think], bored: 0, shades: 0 }, 1);
  if (peek !== 'off') {
    mix(pose, LEANING[peek], 1);
    pose.tilt += peek === 'left' ? 9 : -9;
  }
  const weary = clamp((25 - charge) / 15, 0, 1);
  if (weary > 0) {
    pose.perk += (Math.min(pose.perk, pose.perk * 0.5 - 0.5) - pose.perk) * weary;
    pose.glow *= 1 - 0.6 * weary;
    if (mood === 'idle') mix(pose, WEARY, weary);
  }
  playAct(pose, state, time);
  if (headOnly) {
    // a close-up leaves no room to jump or stagger
    pose.x *= 0.3;
    pose.lean *= 0.3;
    pose.y *= 0.3;
    pose.hop *= 0.3;
    pose.squash *= 0.4;
  }
  return pose;
}

/** What he feels and does at this moment, a change still under way included. */
export function nokPose(state: NokState, time: number): NokPose {
  'worklet';
  const now = poseOf(state, time);
  const share = clamp((time - state.changedAt) / NOK_PASSAGE_MS, 0, 1);
  const { from, before } = state;
  if (!from || !before || share === 1) return now;
  const rest = 1 - share;
  const pose = { ...from };
  // A turn that was cut short ends the nearer way round.
  pose.turn = Math.atan2(Math.sin(pose.turn), Math.cos(pose.turn));
  const { mood, peek } = state.values;
  // He stays bent for a moment when he ducks away from where he leaned in.
  const isLeaving = peek === 'off' && before.peek !== peek;
  mix(pose, now, isLeaving ? share * share * share : 1 - rest * rest * rest);
  pose.iris = now.iris;
  // Soft as he is, a change of mood squeezes and stretches him.
  if (before.mood !== mood) pose.squash += 0.1 * Math.sin(Math.PI * share) ** 2 * Math.cos(Math.PI * share);
  return pose;
}
