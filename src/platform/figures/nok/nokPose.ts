import { clamp } from '../drawing';
import { playAct } from './nokActs';
import { mix, MOODS, REST, type NokPose, type NokState } from './nokFeelings';

/** At work while the learner waits. */
// biome-ignore format: one act a line
const THINKING: Record<'lens' | 'dig' | 'book', Partial<NokPose>> = {
  lens: { zoom: 0.2, topL: 0.5, browL: -5, browR: 14, gazeX: 0.1, gazeY: 0.1, wide: 22, smile: 6, skew: 5, rx: 396, ry: 452, bowR: -30, tilt: 4, perk: 0.3 },
  dig: { gazeY: 0.9, topL: 0.2, topR: 0.2, headY: 6, wide: 22, smile: 4, skew: 5, lx: 186, ly: 478, rx: 314, ry: 478, bowL: 26, bowR: 26, perk: 0.2, rummage: 1 },
  book: { gazeY: 0.9, topL: 0.2, topR: 0.2, wide: 20, smile: 10, headY: 2, lx: 138, ly: 486, rx: 362, ry: 486, bowL: 22, bowR: 22, perk: 0.1 },
};

export const NOK_PASSAGE_MS = 280;

function poseOf(state: NokState, time: number): NokPose {
  'worklet';
  const { mood, think, peek, headOnly, charge, lookX, lookY, pupilSize, talking } = state.values;
  const pose = { ...REST, ...MOODS[mood], charge, lookX, lookY, pupilSize, talk: talking ? 1 : 0 };
  if (think !== 'off') mix(pose, { ...THINKING[think], bored: 0, shades: 0 }, 1);
  if (peek !== 'off') {
    const inward = peek === 'left' ? 1 : -1;
    pose.lean += 2 * inward;
    pose.tilt += 7 * inward;
  }
  if (charge < 20) {
    pose.perk = Math.min(pose.perk, pose.perk * 0.5 - 0.4);
    pose.glow *= 0.45;
  }
  playAct(pose, state, time);
  if (headOnly) {
    // a close-up leaves no room to jump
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
  if (!state.from || share === 1) return now;
  const rest = 1 - share;
  const pose = { ...state.from };
  // A turn that was cut short ends the nearer way round.
  pose.turn = Math.atan2(Math.sin(pose.turn), Math.cos(pose.turn));
  mix(pose, now, 1 - rest * rest * rest);
  pose.iris = now.iris;
  return pose;
}
