/*
 * Looks up clips for the cards at the front of the queue, keeps the answers by card id, and hands
 * the first few to a pool of players. A card's entry has three states: absent while the lookup
 * runs, null when there is no clip, or the clip itself. A clip given up on is marked separately,
 * which takes it out of the pool and makes the card count as having no scene.
 */
import { useEffect, useRef, useState } from 'react';
import { useUserDatabase } from '@/core/userDatabase';
import { resolveSceneClip } from '@/leitner/data/resolveSceneClip';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import type { SceneClip } from '@/leitner/model/sceneClip';
import { mayHaveScene } from '../model/reviewCard';
import { reviewAnalytics } from './reviewAnalytics';
import type { SceneUnavailableReason } from './sceneAutoplay';
import { SCENE_POOL_SIZE, useSceneClipPool } from './sceneClipPool';

const LOOKED_UP_AHEAD = 5;

interface SceneClipsOptions {
  queue: readonly LeitnerWordRow[];
  isEnabled: boolean;
  /** Cards are on screen, and no longer the start of the round. */
  hasStarted: boolean;
}

/** Finds the film clips of the next cards and has the first ones ready. What it learns holds as long as the screen. */
export function useSceneClips({ queue, isEnabled, hasStarted }: SceneClipsOptions) {
  const db = useUserDatabase();
  const [clips, setClips] = useState<Record<string, SceneClip | null>>({});
  const [unplayable, setUnplayable] = useState<Record<string, true>>({});
  // Refs, since neither set is drawn: changing them must not cause a render.
  const asked = useRef(new Set<string>());
  const reported = useRef(new Set<string>());

  useEffect(() => {
    if (!isEnabled) return;
    const lookFor = async (row: LeitnerWordRow) => {
      const clip = await resolveSceneClip(db, row);
      setClips((known) => ({ ...known, [row.id]: clip }));
    };
    for (const row of queue.slice(0, LOOKED_UP_AHEAD)) {
      if (asked.current.has(row.id) || !mayHaveScene(row)) continue;
      // Marked before the answer comes, or a queue that changes meanwhile would start a second
      // lookup.
      asked.current.add(row.id);
      void lookFor(row);
    }
  }, [db, queue, isEnabled]);

  /** A clip that is still looked for counts. */
  const hasScene = (row: LeitnerWordRow) => mayHaveScene(row) && clips[row.id] !== null && !unplayable[row.id];

  const [head] = queue;
  const isWithoutStream = hasStarted && isEnabled && head && mayHaveScene(head) && clips[head.id] === null;
  // Reduced to an id, so that the effect below depends on the card and not on a new row object.
  const missing = isWithoutStream ? head.id : null;
  useEffect(() => {
    // A card that returns to the head later is not reported again.
    if (missing === null || reported.current.has(missing)) return;
    reported.current.add(missing);
    reviewAnalytics.sceneUnavailable({ reason: 'no_stream', waitMs: 0 });
  }, [missing]);

  // Cards without a usable clip leave null in their place, so the clips behind them don't move up.
  const next = queue.slice(0, SCENE_POOL_SIZE).map((row) => (unplayable[row.id] ? null : (clips[row.id] ?? null)));
  const { states, getPlayer } = useSceneClipPool(next, isEnabled);
  return {
    hasScene,
    clipOf: (row: LeitnerWordRow) => clips[row.id] ?? null,
    stateOf: (row: LeitnerWordRow) => states[row.id],
    playerOf: (row: LeitnerWordRow) => (clips[row.id] ? getPlayer(row.id) : null),
    giveUp(row: LeitnerWordRow, reason: SceneUnavailableReason, waitMs: number) {
      reviewAnalytics.sceneUnavailable({ reason, waitMs });
      setUnplayable((known) => ({ ...known, [row.id]: true }));
    },
  };
}
