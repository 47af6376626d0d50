import type { FigureShape, Matrix } from './drawing';

export type FigureValue = string | number | boolean;
export type FigureValues = Readonly<Record<string, FigureValue>>;

/** Left, top, right and bottom, in units of the artboard. */
export type Reach = readonly [number, number, number, number];

/** Everything a figure's picture depends on, beside the time. */
export interface FigureState<Values extends object = Record<string, FigureValue>, Pose extends object = object> {
  values: Values;
  /** The values before the last change and the pose it interrupted, for a soft passage. */
  before: Values | null;
  from: Pose | null;
  changedAt: number;
  /** The last one-shot act, also after its end. */
  act: string | null;
  actAt: number;
}

/**
 * A drawing that stands in for an animation file: it has the artboard, the properties and the triggers of that file
 * and draws itself from numbers. All functions are worklets, so that movement can run on the display thread.
 */
export interface Figure<Values extends object = Record<string, FigureValue>, Pose extends object = object> {
  artboard: string;
  stateMachine: string;
  width: number;
  height: number;
  /** In drawing order, each with the group that carries it; the shapes of a group stand together, before those of the groups it carries. */
  groups: Readonly<Record<string, string | null>>;
  /** How far the shapes of each group reach, whatever the figure feels and does. */
  reach: Readonly<Record<string, Reach>>;
  /** Each property with its value at the start. */
  start: Values;
  /** The values that an enum property takes. */
  enums: Readonly<Record<string, readonly string[]>>;
  /** The triggers, each with the length of its act in ms. */
  acts: Readonly<Record<string, number>>;
  /** How long a change of a property takes to show in full, in ms. */
  passage: number;
  /** The moment at which it is drawn while it stands; without one it stands as it was stopped. */
  stillAt?: number;
  /** The properties that decide which shapes there are; their number and ids hold for as long as these stay. */
  structure: readonly string[];
  /** The shapes that change with what the figure feels and does. A phone animates only these: each takes long to set up. */
  lively: readonly string[];
  /** The properties that change the other shapes, beside those of the structure. */
  looks: readonly string[];
  pose(state: FigureState<Values, Pose>, time: number): Pose;
  /** Where each group stands within the one that carries it. Between changes and acts nothing else moves. */
  moves(state: FigureState<Values, Pose>, pose: Pose, time: number): Record<string, Matrix>;
  shapes(state: FigureState<Values, Pose>, pose: Pose, time: number): FigureShape[];
}

const LONG_AGO = -1e9;

let births = 0;

/** Where a new figure's own time begins. Figures are born apart, so that they never blink together. */
export const timeAtBirth = (): number => 20000 + ((births++ * 3457) % 30000);

export function startState(figure: Figure, values?: FigureValues): FigureState {
  return {
    values: { ...figure.start, ...values },
    before: null,
    from: null,
    changedAt: LONG_AGO,
    act: null,
    actAt: LONG_AGO,
  };
}

/** The state with one property changed; `passes` lets the change grow out of the present pose. */
export function withValue(
  figure: Figure,
  state: FigureState,
  name: string,
  value: FigureValue,
  time: number,
  passes: boolean,
): FigureState {
  'worklet';
  if (state.values[name] === value) return state;
  const next = { ...state, values: { ...state.values, [name]: value } };
  // What an act left behind belongs to the scene it was played in.
  if (figure.structure.includes(name)) next.act = null;
  if (!passes) return next;
  next.from = figure.pose(state, time);
  // Several properties written at one moment are one change.
  if (state.changedAt !== time) next.before = state.values;
  next.changedAt = time;
  return next;
}

export function withAct(figure: Figure, state: FigureState, act: string, time: number): FigureState {
  'worklet';
  return { ...state, before: state.values, from: figure.pose(state, time), changedAt: time, act, actAt: time };
}

/** Whether shapes, and not only places, change at this moment. */
export function isBusy(figure: Figure, state: FigureState, time: number): boolean {
  'worklet';
  return (
    time < state.changedAt + figure.passage ||
    (state.act !== null && time < state.actAt + (figure.acts[state.act] ?? 0))
  );
}

/** The time at which a figure is drawn that was stopped at `time`. */
export function timeStanding(figure: Figure, time: number): number {
  'worklet';
  return figure.stillAt ?? time;
}

/** The state as it stands once every passage and act is over. */
export function settled(state: FigureState): FigureState {
  'worklet';
  return { ...state, before: null, from: null, changedAt: LONG_AGO, actAt: LONG_AGO };
}
