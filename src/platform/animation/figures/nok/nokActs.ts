/*
 * Bends a pose by the one-shot act that is running. `playAct` asks `actNow` which act that is,
 * works out its age and strength, and hands both to the matching entry in `PLAYS`, which writes
 * straight into the pose. The pose must therefore belong to the caller and already hold what the
 * act is to grow out of. Nothing is kept between calls: state and time alone decide, so the same
 * moment gives the same bend.
 */
import { bump, clamp, ramp, wave } from '../drawing';
import { mix, MOODS, type NokPose, type NokState } from './nokFeelings';

/** The one-shot acts and how long each lasts, in ms. */
export const NOK_ACTS = {
  pet: 1000,
  spin: 1900,
  recharge: 1700,
  bootUp: 2000,
  dizzy: 3000,
  pout: 2600,
  oops: 1100,
  poke: 650,
  levelUp: 2000,
  showOff: 1700,
  hint: 1500,
  gag: 2000,
};
type NokAct = keyof typeof NOK_ACTS;

/** The act that runs at this moment, if any. */
export function actNow(state: NokState, time: number): NokAct | null {
  'worklet';
  const act = state.act as NokAct | null;
  // The end no longer belongs to the act: a poke fired at 1000 runs up to, but not including,
  // 1650.
  return act !== null && time >= state.actAt && time < state.actAt + NOK_ACTS[act] ? act : null;
}

// biome-ignore format: one pose a line
const POSES = {
  /** Eyes, mouth and turn as every cheerful act begins with them. */
  open: { lowL: 0, lowR: 0, topL: 0, topR: 0, slant: 0, frown: 0, iris: 0, turn: 0, skew: 0, shades: 0, bored: 0, blinks: 0 },
  petted: { lowL: 1, lowR: 1, smile: 30, open: 8, wide: 36, blush: 1, tooth: 1 },
  spinning: { smile: 28, open: 34, wide: 42, lx: 74, ly: 462, rx: 426, ry: 462, bowL: -14, bowR: -14 },
  drained: { topL: 0.9, topR: 0.9, smile: -4, wide: 22, headY: 10, lx: 180, ly: 500, rx: 320, ry: 500, bowL: 40, bowR: 40, perk: -0.2, open: 0 },
  zapped: { topL: 0, topR: 0, eye: 1.12, pupil: 0.6, perk: 1, smile: 20, open: 40, wide: 40, lx: 62, ly: 430, rx: 438, ry: 430, bowL: -24, bowR: -24 },
  beaming: { lowL: 1, lowR: 1, smile: 30, open: 30, wide: 44, blush: 1 },
  off: { topL: 1, topR: 1, smile: 0, wide: 16, skew: 0, tooth: 0, perk: -1, headY: 16, tilt: 8, browL: -6, browR: -6, lx: 150, ly: 572, rx: 350, ry: 572, bowL: 4, bowR: 4, blush: 0.15, squash: 0.03 },
  stretching: { lx: 78, ly: 430, rx: 422, ry: 430, bowL: -28, bowR: -28, smile: 28, open: 32, wide: 40, perk: 1, lowL: 1, lowR: 1 },
  dizzy: { gazeX: 0, gazeY: 0, pupil: 1.15, wavy: 1.2, wide: 34, smile: 0, open: 0, tooth: 0, perk: -0.4, lx: 96, ly: 520, rx: 404, ry: 520 },
  covering: { lx: 226, ly: 408, rx: 274, ry: 408, wide: 16, shake: 0 },
  poked: { lowR: 1, wide: 16, open: 22, round: 1, smile: 0, tooth: 0 },
  showLeft: { lowR: 1, smile: 26, wide: 40, open: 0, skew: 10, browL: 12, tilt: 9, lx: 92, ly: 424, bowL: -52, rx: 336, ry: 560, bowR: 48, perk: 0.6, x: -8 },
  showRight: { lowL: 1, smile: 26, wide: 40, open: 0, skew: -10, browR: 12, tilt: -9, rx: 408, ry: 424, bowR: -52, lx: 164, ly: 560, bowL: 48, perk: 0.6, x: 8 },
  fishing: { perk: 0.5, gazeX: 0.5, gazeY: -0.9, wide: 15, open: 16, round: 1, smile: 0, tooth: 0, browL: 10, browR: 10 },
  caught: { smile: 28, open: 32, wide: 42, browL: 12, browR: 12, rx: 446, ry: 426, bowR: -40, tilt: -5, perk: 0.5, eye: 1.06, tooth: 1 },
  hugeEye: { search: 0, zoom: 0.8, topL: 0.1, browL: 10, wide: 15, open: 20, round: 1, smile: 0, tooth: 0, pupil: 0.95, gazeX: 0, gazeY: 0 },
  fishOut: { topL: 0, topR: 0, eye: 1.1, pupil: 0.7, gazeX: 0, gazeY: -0.5, headY: -4, browL: 13, browR: 13, wide: 16, open: 26, round: 1, smile: 0, tooth: 0, lx: 110, ly: 470, rx: 390, ry: 470, bowL: -20, bowR: -20, rummage: 0 },
  upsideDown: { search: 0, topL: 0, topR: 0, eye: 1.08, pupil: 0.75, gazeY: 0.4, browL: 13, browR: 13, wide: 15, open: 20, round: 1, smile: 0, tooth: 0 },
  sheepish: { search: 0, lowL: 1, lowR: 1, topL: 0, topR: 0, smile: 26, wide: 36, skew: 0, blush: 1 },
} satisfies Record<string, Partial<NokPose>>;

/**
 * `age` counts ms since the act began, and `all` is its strength, rising from 0 and falling back
 * to it. The windows inside are cut to the lengths in `NOK_ACTS`, so a new length there needs new
 * windows here. Mixing comes before adding, or the mix would swallow part of what was added.
 */
const PLAYS: Record<NokAct, (pose: NokPose, age: number, all: number, state: NokState) => void> = {
  pet(pose, age, all, state) {
    'worklet';
    const { petVariant } = state.values;
    mix(pose, POSES.petted, all);
    pose.squash += all * (0.07 + 0.02 * wave(age, 260));
    // Variant 0 rocks to and fro; the others hold the tilt to one side or the other.
    pose.tilt += all * (petVariant === 0 ? 5 * wave(age, 520) : petVariant === 1 ? -12 : 12);
    // Fades out the perk he had while the new one fades in, instead of adding to it.
    pose.perk = pose.perk * (1 - all) + all * (petVariant === 2 ? 0.7 * wave(age, 420) : -0.35);
  },

  spin(pose, age, all) {
    'worklet';
    const stagger = bump(age, 1180, 1900, 160);
    mix(pose, POSES.spinning, all);
    // Two whole turns, so he ends up facing the way a turn of 0 does.
    pose.turn = ramp(age, 160, 1250) * 4 * Math.PI;
    pose.squash += bump(age, 0, 260, 120) * 0.1 - bump(age, 200, 1200, 300) * 0.03 + bump(age, 1180, 1500, 120) * 0.09;
    // Up is towards smaller y.
    pose.y -= bump(age, 180, 1260, 480) * 34;
    pose.perk = pose.perk * (1 - all) - 0.45 * all;
    pose.lean += stagger * 5 * wave(age - 1180, 640);
    // Runs 80 ms behind the lean, so the tilt trails after it.
    pose.tilt += stagger * 7 * wave(age - 1260, 640);
  },

  // Drained, zapped and beaming overlap by 60 and 50 ms, so that one passes into the next. The
  // charge shown falls to a tenth within 200 ms and climbs back between 360 and 1200: 80 goes to 8
  // and returns to 80.
  recharge(pose, age, _all, state) {
    'worklet';
    const zap = bump(age, 360, 1050, 90);
    mix(pose, POSES.drained, bump(age, 0, 420, 130));
    mix(pose, POSES.zapped, zap);
    mix(pose, POSES.beaming, bump(age, 1000, 1700, 160));
    pose.squash += bump(age, 0, 420, 150) * 0.1 - zap * 0.04;
    pose.x += zap * 5 * wave(age, 70);
    pose.glow = 1;
    // the battery fills before one's eyes
    pose.charge = state.values.charge * (1 - 0.9 * ramp(age, 0, 200) * (1 - ramp(age, 360, 1200)));
  },

  // Slumps within 150 ms, stays down until 1050 and is up again by 1500, with a stretch to finish.
  // The glow is 0 before 250 ms, then switches every 70 ms, and stays on from 620.
  bootUp(pose, age, _all, state) {
    'worklet';
    const slump = ramp(age, 0, 150);
    const stretch = bump(age, 1150, 1950, 220);
    mix(pose, POSES.off, slump * (1 - ramp(age, 1050, 1500)));
    // Set after the mix, which would keep both at 1 for longer. The left goes first and the right
    // 280 ms later.
    pose.topL = slump * (1 - ramp(age, 620, 800));
    pose.topR = slump * (1 - ramp(age, 900, 1080));
    // the lamp flickers on first
    pose.glow = age < 250 ? 0 : age < 620 ? Math.floor(age / 70) % 2 : 1;
    mix(pose, POSES.stretching, stretch);
    pose.squash -= stretch * 0.07;
    // Empty once he has slumped, and filled again from 620 to 1500 ms.
    pose.charge = state.values.charge * (1 - slump * (1 - ramp(age, 620, 1500)));
  },

  dizzy(pose, age, all) {
    'worklet';
    mix(pose, POSES.dizzy, Math.min(1, all * 3));
    // Switched, not blended; by then the mix above has already reached 0.9.
    if (all > 0.3) pose.iris = 2;
    pose.lean += all * 7 * wave(age, 1000);
    // The same swing as the lean but 120 ms later, and the tilt 220 ms later, so the movement runs
    // through him like a wave.
    pose.x += all * 12 * wave(age - 120, 1000);
    pose.tilt += all * 12 * wave(age - 220, 1000);
  },

  pout(pose, age, _all, _state) {
    'worklet';
    const peep = bump(age, 1250, 1900, 130);
    // Takes the sulking mood but sets to 0 what does not belong in the act. It does this itself,
    // since `playAct` does not mix in the open pose for a pout.
    mix(pose, { ...MOODS.sulk, sneak: 0, bored: 0, shades: 0, iris: 0, blinks: 0 }, bump(age, 0, NOK_ACTS.pout, 240));
    // one look back, to see whether anybody is sorry
    pose.turn += peep * 0.35;
    pose.gazeX += peep * 1.7;
    pose.topL -= peep * 0.2;
    pose.topR -= peep * 0.3;
    pose.tilt += peep * 5;
    pose.squash += bump(age, 1880, 2240, 120) * 0.05;
  },

  oops(pose, age) {
    'worklet';
    mix(pose, MOODS.surprised, bump(age, 0, 480, 80));
    // The covering pose is spread last and wins over the worried mood where both name a field. It
    // starts 100 ms before the surprise is over.
    mix(pose, { ...MOODS.worried, ...POSES.covering }, bump(age, 380, 1100, 150));
    pose.y -= bump(age, 40, 360, 140) * 34;
    // Begins 30 ms before the jump ends, so that he gives way on landing.
    pose.squash += bump(age, 330, 560, 90) * 0.08;
  },

  poke(pose, age) {
    'worklet';
    // The ramp lets the push start from 0 instead of with a jolt. After that it swings to the
    // other side near 97 ms and has died down to less than a twentieth by the end.
    const spring = ramp(age, 0, 60) * Math.exp(-age / 210) * Math.cos(age / 62);
    mix(pose, POSES.poked, bump(age, 0, 520, 70));
    pose.lean -= 11 * spring;
    pose.tilt -= 9 * spring;
    pose.x -= 18 * spring;
    pose.squash += 0.05 * spring;
  },

  levelUp(pose, age) {
    'worklet';
    // Runs from 0 to 1 between 280 and 1040 ms. 4 * air * (1 - air) makes an arc of it that peaks
    // at 1, so at 660 ms he is 66 units up.
    const air = clamp((age - 280) / 760, 0, 1);
    mix(pose, MOODS.victory, ramp(age, 200, 380) * (1 - ramp(age, 1780, 2000)));
    // Comes after the mix, so that no hop from the mood adds to the jump below.
    pose.hop = 0;
    pose.glow = 1;
    pose.y -= 4 * air * (1 - air) * 66 + bump(age, 1280, 1600, 150) * 18;
    // the air holds the antenna back
    pose.perk -= 4 * air * (1 - air) * 1.4;
    // One whole turn, begun and finished while he is in the air.
    pose.turn = ramp(age, 300, 1000) * 2 * Math.PI;
    pose.squash += bump(age, 0, 320, 140) * 0.16 - bump(age, 280, 700, 120) * 0.03 + bump(age, 1010, 1300, 90) * 0.13;
  },

  // First one side, then the other; the windows share 60 ms, so the second begins while the first
  // is still fading.
  showOff(pose, age) {
    'worklet';
    const first = bump(age, 0, 880, 170);
    const second = bump(age, 820, 1700, 170);
    mix(pose, POSES.showLeft, first);
    mix(pose, POSES.showRight, second);
    pose.squash -= (first + second) * 0.045;
  },

  hint(pose, age) {
    'worklet';
    mix(pose, POSES.fishing, bump(age, 0, 720, 120));
    mix(pose, POSES.caught, bump(age, 620, 1500, 110));
    pose.squash -= bump(age, 600, 900, 110) * 0.05;
    // Reaches 2.6 at its strongest, as he makes his catch, and returns to 1.
    pose.glow = 1 + bump(age, 600, 1100, 120) * 1.6;
  },

  gag(pose, age, all, state) {
    'worklet';
    const { think } = state.values;
    if (think === 'lens') mix(pose, POSES.hugeEye, all);
    else if (think === 'dig') mix(pose, POSES.fishOut, all);
    else if (think === 'book') {
      // The book has two parts that meet at 900 ms, so it needs windows of its own instead of
      // `all`.
      mix(pose, POSES.upsideDown, bump(age, 0, 900, 150));
      mix(pose, POSES.sheepish, bump(age, 900, 2000, 200));
    } else mix(pose, { ...MOODS.laugh, iris: 0, bored: 0 }, all);
  },
};

/** Bends the pose by the act that runs now; each begins and ends in the pose it was given. */
export function playAct(pose: NokPose, state: NokState, time: number): void {
  'worklet';
  const act = actNow(state, time);
  if (act === null) return;
  const age = time - state.actAt;
  // Takes 200 ms to rise and the last 200 ms to fall, so the act neither starts nor stops with a
  // jump.
  const all = bump(age, 0, NOK_ACTS[act], 200);
  // Reaches its full share when the act is at half strength, and comes first so that the act can
  // still override it. A gag needs the looks it plays with, and a pout clears its own.
  if (act !== 'gag' && act !== 'pout') mix(pose, POSES.open, Math.min(1, all * 2));
  PLAYS[act](pose, age, all, state);
}
