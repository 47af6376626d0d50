import { useLayoutEffect, useState } from 'react';
import { Dimensions, type View } from 'react-native';
import {
  makeMutable,
  measure,
  useFrameCallback,
  useSharedValue,
  type AnimatedRef,
  type SharedValue,
} from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';
import {
  isBusy,
  settled,
  timeAtBirth,
  timeStanding,
  withAct,
  withValue,
  type Figure,
  type FigureState,
  type FigureValue,
} from '../figure';
import type { FigureStage } from '../figureView';
import { painted, placed, type Paint, type Piece, type Place } from './layers';

/** Breathing and looking about need no more than half the screen's frames. */
const IDLE_FRAME_MS = 30;
const LONGEST_FRAME_MS = 100;
/** Nobody sees a smaller step, in px of layout. */
const SMALLEST_STEP = 0.15;
/** What rests for a second, the animation library has React render once more. So a playing figure tells all in time. */
const LONGEST_REST_MS = 800;
/** How far from the screen a figure still plays: it may soon be there. */
const NEARBY = 300;

/** What the screen was told. Whatever need not change stays the same object, and is not told again. */
export interface Picture {
  places: SharedValue<Record<string, Place>>;
  paints: SharedValue<Paint[]>;
}

interface Scene {
  state: FigureState;
  /** The figure's own time; it stands while the figure does not play. */
  time: number;
  /** When it was last drawn; 0 before the first time. */
  drawnAt: number;
  /** When all places were last told, moved or not, by the clock of the screen. */
  toldAt: number;
  /** In sight, or close to it. */
  isNear: boolean;
  /** Something was changed since. */
  isChanged: boolean;
  isPlaying: boolean;
}

/** The last frame in which idling figures moved. They move together, since each frame that changes has its price. */
const idleFrame = makeMutable(0);

type Change = { set: string; value: FigureValue } | { fire: string } | { play: boolean };
type Pieces = Record<string, Piece>;

/** Moves what has moved by more than `step`, or everything without one. */
function draw(
  figure: Figure,
  pieces: Pieces,
  state: FigureState,
  time: number,
  { places, paints }: Picture,
  withShapes: boolean,
  step?: number,
): void {
  'worklet';
  const pose = figure.pose(state, time);
  const moves = figure.moves(state, pose, time);
  const before = places.get();
  const now: Record<string, Place> = {};
  let hasMoved = false;
  for (const group in moves) {
    const piece = pieces[group];
    const matrix = moves[group];
    if (!piece || !matrix) continue;
    const place = placed(piece, matrix, step === undefined ? undefined : before[group], step);
    now[group] = place;
    hasMoved ||= place !== before[group];
  }
  if (hasMoved) places.set(now);
  if (withShapes) paints.set(painted(figure.shapes(state, pose, time), paints.get()));
}

function apply(figure: Figure, pieces: Pieces, scene: SharedValue<Scene>, picture: Picture, change: Change): void {
  'worklet';
  const before = scene.get();
  const { time } = before;
  if ('play' in change) {
    scene.set({ ...before, isPlaying: change.play, state: change.play ? before.state : settled(before.state) });
  } else {
    const state =
      'fire' in change
        ? withAct(figure, before.state, change.fire, time)
        : withValue(figure, before.state, change.set, change.value, time, before.isPlaying && before.drawnAt > 0);
    scene.set({ ...before, state, isChanged: true });
  }
  // A figure that stands shows every change at once and complete.
  if (!scene.get().isPlaying) {
    draw(figure, pieces, settled(scene.get().state), timeStanding(figure, time), picture, true, 0);
  }
}

/** Scrolled away, a figure is still there, but need not move. */
function isNearScreen(board: AnimatedRef<View>, longerSide: number): boolean {
  'worklet';
  const place = measure(board);
  if (!place) return true;
  const { pageX, pageY, width, height } = place;
  const isWithin = (start: number, length: number) => start + length > -NEARBY && start < longerSide + NEARBY;
  return isWithin(pageX, width) && isWithin(pageY, height);
}

/** A figure's picture, kept moving on the display thread, and the stage that directs it. */
export function useMovingPicture(
  figure: Figure,
  board: AnimatedRef<View>,
  pieces: Pieces,
  start: FigureState,
  onStage: (stage: FigureStage | null) => void,
): Picture {
  const [birth] = useState(timeAtBirth);
  const scene = useSharedValue<Scene>({
    state: start,
    time: birth,
    drawnAt: 0,
    toldAt: 0,
    isNear: true,
    isChanged: true,
    isPlaying: false,
  });
  const places = useSharedValue<Record<string, Place>>({});
  const paints = useSharedValue<Paint[]>([]);

  const { width, height } = Dimensions.get('window');
  const longerSide = Math.max(width, height);

  const frames = useFrameCallback(({ timestamp, timeSincePreviousFrame }) => {
    'worklet';
    const before = scene.get();
    const { state, drawnAt, isChanged } = before;
    const isIdleFrame = timestamp === idleFrame.get() || timestamp - idleFrame.get() >= IDLE_FRAME_MS;
    if (isIdleFrame) idleFrame.set(timestamp);
    const tellsAll = isIdleFrame && timestamp - before.toldAt >= LONGEST_REST_MS;
    const isNear = tellsAll ? isNearScreen(board, longerSide) : before.isNear;
    if (!isNear && !tellsAll) return;
    const time = before.time + (isNear ? Math.min(timeSincePreviousFrame ?? 0, LONGEST_FRAME_MS) : 0);
    // The frame after a change still draws its end.
    const hasNewShapes = isNear && (isChanged || isBusy(figure, state, drawnAt));
    const isDue = isIdleFrame || hasNewShapes || isBusy(figure, state, time);
    scene.set({
      ...before,
      time,
      drawnAt: isDue ? time : drawnAt,
      toldAt: tellsAll ? timestamp : before.toldAt,
      isNear,
      isChanged: isChanged && !hasNewShapes,
    });
    if (isDue) {
      draw(figure, pieces, state, time, { places, paints }, hasNewShapes, tellsAll ? undefined : SMALLEST_STEP);
    }
  }, false);

  useLayoutEffect(() => {
    const change = (next: Change) => scheduleOnUI(apply, figure, pieces, scene, { places, paints }, next);
    onStage({
      setPlaying(isPlaying) {
        change({ play: isPlaying });
        frames.setActive(isPlaying);
      },
      set: (name, value) => change({ set: name, value }),
      fire: (act) => change({ fire: act }),
    });
    return () => onStage(null);
  }, [figure, pieces, onStage, frames, scene, places, paints]);
  return { places, paints };
}
