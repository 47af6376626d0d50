import { useLayoutEffect, useState } from 'react';
import { useFrameCallback, useSharedValue, type SharedValue } from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';
import type { FigureShape, Matrix } from '../drawing';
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

/** Breathing and looking about need no more than half the screen's frames. */
const IDLE_FRAME_MS = 30;
const LONGEST_FRAME_MS = 100;

/** Places change with every frame, shapes only now and then; so they are told apart. */
export interface Picture {
  moves: SharedValue<Record<string, Matrix>>;
  shapes: SharedValue<FigureShape[]>;
}

interface Scene {
  state: FigureState;
  /** The figure's own time; it stands while the figure does not play. */
  time: number;
  /** When it was last drawn; 0 before the first time. */
  drawnAt: number;
  /** Something was changed since. */
  isChanged: boolean;
  isPlaying: boolean;
}

type Change = { set: string; value: FigureValue } | { fire: string } | { play: boolean };

/** Groups that stand where they stood keep their matrix, so that nothing is sent to the screen for them. */
function movedFrom(before: Record<string, Matrix>, now: Record<string, Matrix>): Record<string, Matrix> {
  'worklet';
  for (const group in now) {
    const a = before[group];
    const b = now[group];
    if (a && b && a.every((v, i) => v === b[i])) now[group] = a;
  }
  return now;
}

function draw(figure: Figure, state: FigureState, time: number, { moves, shapes }: Picture, withShapes: boolean): void {
  'worklet';
  const pose = figure.pose(state, time);
  moves.set(movedFrom(moves.get(), figure.moves(state, pose, time)));
  if (withShapes) shapes.set(figure.shapes(state, pose, time));
}

function apply(figure: Figure, scene: SharedValue<Scene>, picture: Picture, change: Change): void {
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
    draw(figure, settled(scene.get().state), timeStanding(figure, time), picture, true);
  }
}

/** A figure's picture, kept moving on the display thread, and the stage that directs it. */
export function useMovingPicture(
  figure: Figure,
  start: FigureState,
  onStage: (stage: FigureStage | null) => void,
): Picture {
  const [birth] = useState(timeAtBirth);
  const scene = useSharedValue<Scene>({ state: start, time: birth, drawnAt: 0, isChanged: true, isPlaying: false });
  const moves = useSharedValue<Record<string, Matrix>>({});
  const shapes = useSharedValue<FigureShape[]>([]);

  const frames = useFrameCallback(({ timeSincePreviousFrame }) => {
    'worklet';
    const { state, time, drawnAt, isChanged, isPlaying } = scene.get();
    const now = time + Math.min(timeSincePreviousFrame ?? 0, LONGEST_FRAME_MS);
    // The frame after a change still draws its end.
    const hasNewShapes = isChanged || isBusy(figure, state, drawnAt);
    const isDue = hasNewShapes || isBusy(figure, state, now) || now - drawnAt >= IDLE_FRAME_MS;
    scene.set({ state, time: now, drawnAt: isDue ? now : drawnAt, isChanged: isChanged && !isDue, isPlaying });
    if (isDue) draw(figure, state, now, { moves, shapes }, hasNewShapes);
  }, false);

  useLayoutEffect(() => {
    const change = (next: Change) => scheduleOnUI(apply, figure, scene, { moves, shapes }, next);
    onStage({
      setPlaying(isPlaying) {
        change({ play: isPlaying });
        frames.setActive(isPlaying);
      },
      set: (name, value) => change({ set: name, value }),
      fire: (act) => change({ fire: act }),
    });
    return () => onStage(null);
  }, [figure, onStage, frames, scene, moves, shapes]);
  return { moves, shapes };
}
