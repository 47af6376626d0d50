/*
 * Works out which small icons float around the figure at a given moment and turns each into a
 * matrix. A running act chooses the icons; otherwise state.values does, where a think setting goes
 * before the mood. After a change of values the old icons first shrink and then the new ones grow.
 * Nothing is remembered between calls, as places and sizes come from the state and the time alone.
 * The position in the returned list matters, because nokMoves hands entries 0, 1 and 2 to fx1, fx2
 * and fx3.
 */
import { bump, clamp, place, ramp, times, wave, type Matrix } from '../drawing';
import { actNow, NOK_ACTS } from './nokActs';
import { NOK_COLORS as color } from './nokColors';
import type { NokState } from './nokFeelings';

/** What flies around him, drawn about 0, 0; a width above 0 means a line instead of a filled shape. */
// biome-ignore format: one icon a line
export const ICONS = {
  heart: { d: 'M0 30C-40 3 -33 -28 -13 -28C-4 -28 0 -21 0 -17C0 -21 4 -28 13 -28C33 -28 40 3 0 30Z', color: color.coral, width: 0 },
  star: { d: 'M0 -28Q4 -4 28 0Q4 4 0 28Q-4 4 -28 0Q-4 -4 0 -28Z', color: color.gold, width: 0 },
  bolt: { d: 'M8 -34L-20 6H-2L-8 34L20 -8H3Z', color: color.gold, width: 0 },
  drop: { d: 'M0 -22C10 -6 15 0 15 9A15 15 0 0 1 -15 9C-15 0 -10 -6 0 -22Z', color: color.tear, width: 0 },
  puff: { d: 'M-22 14A13 13 0 0 1 -20 -11A18 18 0 0 1 13 -14A14 14 0 0 1 22 14Z', color: color.smoke, width: 0 },
  dot: { d: 'M-14 0a14 14 0 1 0 28 0a14 14 0 1 0 -28 0Z', color: color.rim, width: 0 },
  snore: { d: 'M-14 -16H14L-14 16H14', color: color.rim, width: 10 },
  ask: { d: 'M-14 -15C-14 -36 16 -34 16 -14C16 0 0 0 0 13M0 31V31.5', color: color.rim, width: 12 },
  bang: { d: 'M0 -30V6M0 28V28.5', color: color.coral, width: 14 },
  latin: { d: 'M-17 20L0 -20L17 20M-11 7H11', color: color.coral, width: 10 },
  nun: { d: 'M-19 -8C-24 22 24 22 19 -8M0 -14V-13.5', color: color.rim, width: 10 },
  card: { d: 'M-20 -30H20Q26 -30 26 -24V24Q26 30 20 30H-20Q-26 30 -26 24V-24Q-26 -30 -20 -30Z', color: color.gold, width: 0 },
  fish: { d: 'M-58 2C-36 -32 18 -32 38 -4L62 -24Q56 2 62 26L38 8C18 34 -36 34 -58 2ZM-30 -8a6 6 0 1 0 -12 0a6 6 0 1 0 12 0Z', color: color.coral, width: 0 },
  page: { d: 'M0 0C30 -22 70 -22 100 -8V10C70 -4 30 -4 0 16Z', color: color.white, width: 0 },
} as const;

/**
 * Turn is in degrees, and size is a scale where 1 is the icon as drawn. thingPlace hides anything
 * under 0.04, so size 0 keeps a slot without showing it.
 */
interface Thing {
  icon: keyof typeof ICONS;
  x: number;
  y: number;
  size: number;
  turn?: number;
  wide?: number;
  /** It sits on his face and moves with it. */
  onFace?: boolean;
}

function ofAct(state: NokState, time: number): Thing[] {
  'worklet';
  const act = actNow(state, time);
  const age = time - state.actAt;
  // Rises from 0 to 1 at u = 0.5 and falls back to 0 at u = 1, so things come and go without a
  // pop. Beyond 1 the sine turns negative, which is why u is clamped first.
  const grow = (u: number) => Math.sin(Math.PI * u);
  const three = (thing: (i: number) => Thing) => [thing(0), thing(1), thing(2)];
  const pick = (list: number[], i: number) => list[i] ?? 0;

  switch (act) {
    case 'pet':
      if (state.values.petVariant === 2) return [];
      return three((i) => {
        // Hearts start 140 ms apart and live 700 ms: the third runs from 280 to 980.
        const u = clamp((age - i * 140) / 700, 0, 1);
        return {
          icon: 'heart',
          x: pick([92, 140, 412], i),
          y: pick([220, 150, 210], i) - u * 60,
          size: grow(u) * pick([0.9, 0.6, 0.7], i),
        };
      });
    case 'recharge':
      return three((i) => ({
        icon: 'bolt',
        x: pick([84, 418, 108], i),
        y: pick([250, 232, 140], i),
        turn: pick([-14, 16, -30], i),
        size: bump(age, 340 + i * 110, 900 + i * 110, 80) * (1 + 0.15 * wave(age, 110)),
      }));
    case 'dizzy':
      return three((i) => {
        // 2.1 radians is about a third of a circle, which spreads the stars evenly. The sine that
        // lowers a star also enlarges it, from 0.5 at y 162 to 1 at y 230, so the front of the
        // ring looks closer.
        const angle = age / 260 + i * 2.1;
        return {
          icon: 'star',
          x: 250 + Math.cos(angle) * 170,
          y: 196 + Math.sin(angle) * 34,
          size: bump(age, 0, NOK_ACTS.dizzy, 200) * (0.75 + 0.25 * Math.sin(angle)),
        };
      });
    case 'pout': {
      const u = ramp(age, 300, 1000);
      return [{ icon: 'puff', x: 78 - u * 20, y: 410 - u * 40, size: bump(age, 300, 1000, 200) * 1.2 }];
    }
    case 'oops':
      return [
        { icon: 'drop', x: 388, y: 236 + ramp(age, 400, 1100) * 40, size: bump(age, 380, 1100, 120), onFace: true },
      ];
    case 'levelUp':
      return three((i) => {
        const u = clamp((age - 980 - i * 60) / 800, 0, 1);
        const angle = pick([-2.6, -0.5, -2], i);
        return {
          icon: 'star',
          x: 250 + Math.cos(angle) * (120 + 90 * u),
          y: 250 + Math.sin(angle) * (110 + 60 * u),
          turn: u * 90,
          size: grow(u) * 1.3,
        };
      });
    case 'showOff':
      // One star serves both sides: it changes from x 396 to 104 at 850 ms, in the pause between
      // the two size windows. Moving a window across 850 would show the jump.
      return [
        {
          icon: 'star',
          x: age < 850 ? 396 : 104,
          y: 252,
          size: bump(age, 200, 700, 160) + bump(age, 1040, 1540, 160),
          turn: age / 8,
          onFace: true,
        },
      ];
    case 'hint': {
      // a letter flies to his lamp and is caught there
      const u = ramp(age, 60, 660);
      // The letter starts to shrink at 560 ms, before its flight ends at 660, so it vanishes into
      // the lamp instead of stopping there.
      const caught = 1 - ramp(age, 560, 680);
      return [
        {
          icon: 'latin',
          x: 96 + u * 256,
          y: 230 - Math.sin(u * 2.2) * 120,
          turn: -30 + u * 60,
          size: ramp(age, 0, 140) * caught * 0.95,
        },
        { icon: 'star', x: 400, y: 214, size: bump(age, 700, 1300, 180) * 0.8 },
        { icon: 'star', x: 108, y: 186, size: bump(age, 800, 1400, 180) },
      ];
    }
    case 'gag': {
      if (state.values.think !== 'dig') return [];
      const u = clamp(age / 1500, 0, 1);
      return [
        {
          icon: 'fish',
          x: 150 + u * 200,
          y: 500 - Math.sin(Math.PI * u) * 390,
          turn: 60 + u * 240 + wave(age, 180) * 9,
          size: bump(age, 0, 1500, 100) * 1.5,
        },
      ];
    }
    default:
      return [];
  }
}

/**
 * These loops run on the shared clock, not from the start of the mood, so a mood may begin in
 * mid-cycle; thingsInTheAir covers that by growing the result from 0.
 */
function ofMood(state: NokState, time: number): Thing[] {
  'worklet';
  const { mood, think } = state.values;
  // Progress from 0 up to 1 within a loop, shifted by a third of the period per i. With period
  // 1500 at time 1600 the three get 0.07, 0.4 and 0.73, so they take turns.
  const part = (i: number, period: number) => ((time + (i * period) / 3) % period) / period;
  const grow = (u: number) => Math.sin(Math.PI * u);
  const three = (thing: (i: number) => Thing) => [thing(0), thing(1), thing(2)];
  const pick = (list: number[], i: number) => list[i] ?? 0;

  if (think === 'dig') {
    // u * 1.15 reaches 1 at about 0.87, so a card is already gone for the last part of its loop,
    // before it jumps back to its start.
    return three((i) => {
      const u = part(i, 1560);
      return {
        icon: 'card',
        x: 250 + pick([-1, 1, -0.85], i) * (110 + u * 96),
        y: 470 - Math.sin(Math.PI * u) * pick([240, 220, 330], i),
        turn: pick([-1, 1, 1], i) * u * 260,
        size: grow(clamp(u * 1.15, 0, 1)) * 0.9,
      };
    });
  }
  if (think === 'book') {
    // The page turns in the last 420 ms of a 1500 ms line, the same period nokMoves uses for his
    // reading eyes; change both together. Its width runs from 1 through 0 to -1, which swings it
    // over the spine.
    const u = ramp(time % 1500, 1080, 1500);
    return [{ icon: 'page', x: 250, y: 408, wide: Math.cos(u * Math.PI), size: u > 0 && u < 1 ? 1 : 0 }];
  }
  if (think !== 'off') return [];

  switch (mood) {
    case 'love':
      return three((i) => {
        const u = part(i, 2600);
        return {
          icon: 'heart',
          x: pick([92, 414, 128], i) + Math.sin(u * 7 + i) * 9,
          y: pick([260, 270, 190], i) - u * 110,
          size: grow(u) * pick([1, 0.85, 0.7], i),
        };
      });
    case 'sleepy':
      return three((i) => {
        const u = part(i, 3600);
        return {
          icon: 'snore',
          x: 140 - u * 56,
          y: 210 - u * 100,
          turn: -14 + wave(time + i * 900, 2200) * 8,
          size: grow(u) * (0.5 + u * 0.6),
        };
      });
    case 'victory':
      return three((i) => {
        const u = part(i, 1500);
        return {
          icon: 'star',
          x: pick([86, 416, 136], i),
          y: pick([214, 236, 122], i),
          size: grow(u) * pick([1.2, 1, 0.8], i),
          turn: u * 60,
        };
      });
    case 'wink': {
      const u = part(0, 1900);
      return [{ icon: 'star', x: 398, y: 258, size: grow(u) * 0.9, turn: u * 50, onFace: true }];
    }
    case 'cool': {
      const u = part(0, 2800);
      return [{ icon: 'star', x: 366, y: 270, size: grow(clamp(u * 2.4, 0, 1)) * 0.8, turn: u * 90, onFace: true }];
    }
    case 'confused':
      return [{ icon: 'ask', x: 104, y: 172 + wave(time, 1700) * 6, turn: -12 + wave(time, 2100) * 7, size: 1.25 }];
    case 'surprised':
      return [
        { icon: 'bang', x: 104, y: 168, turn: -16, size: 1.1 + wave(time, 420) * 0.05 },
        { icon: 'bang', x: 396, y: 168, turn: 16, size: 1.1 - wave(time, 420) * 0.05 },
      ];
    case 'thinking':
      return three((i) => {
        // The dots share one clock instead of using part, because they pile up and vanish
        // together: they start at 0, 380 and 760 ms and shrink from 2100 to 2400.
        const t = time % 2400;
        const size = ramp(t, i * 380, i * 380 + 200) * (1 - ramp(t, 2100, 2400));
        return {
          icon: 'dot',
          x: pick([146, 112, 88], i),
          y: pick([196, 166, 124], i),
          size: pick([0.5, 0.8, 1.15], i) * size,
        };
      });
    case 'explaining':
      return [
        { icon: 'latin', x: 90, y: 190 + wave(time, 2400) * 7, turn: -10, size: 1.05 },
        { icon: 'nun', x: 142, y: 136 + wave(time + 900, 2400) * 7, turn: 6, size: 0.9 },
      ];
    case 'laugh':
      return [0, 1].map((i) => {
        // part shifts by thirds, so 1.5 for the second drop gives half a period, 450 ms, and the
        // two sides alternate.
        const u = part(i * 1.5, 900);
        return {
          icon: 'drop',
          x: i ? 392 : 108,
          y: 306 + u * 18,
          turn: i ? -38 : 38,
          size: grow(u) * 0.85,
          onFace: true,
        };
      });
    case 'sad': {
      const u = part(0, 2800);
      const size = ramp(u, 0, 0.25) * (1 - ramp(u, 0.85, 1)) * 0.95;
      return [{ icon: 'drop', x: 160, y: 362 + ramp(u, 0.3, 1) * 58, size, onFace: true }];
    }
    case 'worried': {
      const u = part(0, 2000);
      return [{ icon: 'drop', x: 396, y: 236 + u * 44, size: grow(u), onFace: true }];
    }
    case 'longing': {
      const beat = Math.max(0, wave(time, 1300));
      return [{ icon: 'heart', x: 100, y: 168 - wave(time, 2600) * 5, turn: -10, size: 0.75 + beat * 0.12 }];
    }
    case 'angry':
      return three((i) => {
        const u = part(i, 1100);
        const x = 250 + pick([-1, 1, -0.4], i) * (124 + u * 44);
        return { icon: 'puff', x, y: pick([206, 206, 150], i) - u * 70, size: grow(u) * pick([1, 1, 0.8], i) };
      });
    default:
      return [];
  }
}

/** A change lets what flew before it shrink away, and then what belongs to the new state grow. */
const LEAVE_MS = 110;
const ARRIVE_MS = 170;

function resized(things: Thing[], share: number): Thing[] {
  'worklet';
  return things.map((thing) => ({ ...thing, size: thing.size * share }));
}

/** Up to three small things in the air; their places lie inside every crop. */
export function thingsInTheAir(state: NokState, time: number): Thing[] {
  'worklet';
  const age = time - state.changedAt;
  if (actNow(state, time)) return ofAct(state, time);
  if (state.before && age < LEAVE_MS) {
    // Swapping the whole values object brings back the old think setting along with the old mood.
    // 55 ms after the change the old things are at half size.
    return resized(ofMood({ ...state, values: state.before }, time), 1 - age / LEAVE_MS);
  }
  // Stays 0 until LEAVE_MS has passed, so a state without earlier values also waits 110 ms before
  // anything appears.
  const share = ramp(age, LEAVE_MS, LEAVE_MS + ARRIVE_MS);
  return share < 1 ? resized(ofMood(state, time), share) : ofMood(state, time);
}

/**
 * The face must already be in board coordinates, because the fx groups have no carrier in
 * NOK_GROUPS.
 */
export function thingPlace(thing: Thing | undefined, face: Matrix): Matrix {
  'worklet';
  // Lists are often shorter than three, so an empty slot is normal. The all-zero matrix squeezes
  // the group to a point, which hides it.
  if (!thing || thing.size < 0.04) return [0, 0, 0, 0, 0, 0];
  const m = place(0, 0, thing.x, thing.y, thing.turn, thing.size * (thing.wide ?? 1), thing.size);
  return thing.onFace ? times(face, m) : m;
}
