/*
 * Keeps a few video players loaded with the clips of the cards that come next, and tells by card
 * how far each one is. The hook hands the pool the head of the queue; `reconcile` takes players
 * from cards that have left, gives them to new ones, and then loads the clips one after the other
 * in the order given. The list can change during a load, so two counters guard the results: the
 * round stops an outdated run through the list, and a slot's generation drops what an outdated
 * load brings.
 */
import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { logger } from '@/core/logger';
import type { SceneClip } from '@/leitner/model/sceneClip';
import { useVideoPlayer } from '@/platform/videoPlayer';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { primeSceneAtClipStart } from '@/player/data/playback/waits';
import { cachedHlsSource, CLIP_BUFFER } from '@/player/data/videoCache';

export const SCENE_POOL_SIZE = 3;
/** About six seconds. */
const SCENE_READY_POLL_ATTEMPTS = 80;
const SETUP = { muted: true, bufferSeconds: CLIP_BUFFER };

/** "ready" waits paused at the start of its clip. */
export type SceneSlotState = 'loading' | 'ready' | 'failed';

interface SceneClipPoolSlot {
  readonly player: VideoPlayer;
  /** Whom it serves; null while it is free. */
  cardId: string | null;
  /** The clip that it holds for good or for bad; null while none has come to an end. */
  clipKey: string | null;
  state: SceneSlotState;
  /** Rises with every new task: what an older load still brings is dropped. */
  generation: number;
  inflight: { key: string; generation: number; done: Promise<void> } | null;
}

/** Three players that have the next clips ready, so that a card's scene begins when the card does. */
export class SceneClipPool {
  /** By card; a card without a player has none. */
  readonly states = createStore<Record<string, SceneSlotState>>(() => ({}));
  private readonly slots: SceneClipPoolSlot[];
  private wanted = '';
  private round = 0;

  constructor(players: readonly VideoPlayer[]) {
    this.slots = players.map((player) => ({
      player,
      cardId: null,
      clipKey: null,
      state: 'loading',
      generation: 0,
      inflight: null,
    }));
  }

  readonly getPlayer = (cardId: string | null | undefined): VideoPlayer | null =>
    (cardId && this.slots.find((slot) => slot.cardId === cardId)?.player) || null;

  /** The clips that are needed now, the most urgent first. */
  reconcile(clips: readonly SceneClip[]): void {
    // The card id is part of it because two cards may share a film and a start.
    const wanted = clips.map((clip) => `${clip.cardId}@${clipKeyOf(clip)}`).join('|');
    if (wanted === this.wanted) return;
    this.wanted = wanted;
    const round = ++this.round;
    for (const slot of this.slots) {
      // Freeing comes before assigning: from [a, b, c] to [b, c, d], a's player is then there for
      // d. `clipKey` stays, so that the same clip can be taken up again without a load.
      if (slot.cardId === null || clips.some(({ cardId }) => cardId === slot.cardId)) continue;
      slot.cardId = null;
      slot.generation += 1;
      silence(slot.player);
    }
    for (const clip of clips) if (!this.assign(clip)) break;
    this.publish();
    void this.loadInTurn(clips, round);
  }

  close(): void {
    // Stops the run before its next clip. A load that has begun still ends, as its generation
    // stays the same.
    this.round += 1;
    this.wanted = '';
  }

  /** False when all players are taken. */
  private assign(clip: SceneClip): boolean {
    const key = clipKeyOf(clip);
    const own = this.slots.find((slot) => slot.cardId === clip.cardId);
    if (own) {
      // While a clip loads, `clipKey` is null. Without this check a list that grows from [a] to
      // [a, b] would make a's load outdated and start it again.
      const isOnItsWay = own.inflight?.key === key && own.inflight.generation === own.generation;
      if (own.clipKey !== key && !isOnItsWay) {
        own.generation += 1;
        own.clipKey = null;
      }
      return true;
    }
    const free = this.slots.find((slot) => slot.cardId === null);
    if (!free) return false;
    free.cardId = clip.cardId;
    free.generation += 1;
    // A free player that still holds this very clip keeps its state, and `loadSlot` then has
    // nothing to do.
    if (free.clipKey !== key) {
      free.clipKey = null;
      free.state = 'loading';
    }
    return true;
  }

  private async loadInTurn(clips: readonly SceneClip[], round: number): Promise<void> {
    for (const clip of clips) {
      if (round !== this.round) return;
      const slot = this.slots.find(({ cardId }) => cardId === clip.cardId);
      // A failed clip does not hold up the others: `load` catches the error and ends normally.
      if (slot) await this.loadSlot(slot, clip);
    }
  }

  private loadSlot(slot: SceneClipPoolSlot, clip: SceneClip): Promise<void> {
    const key = clipKeyOf(clip);
    const { generation, inflight } = slot;
    // "failed" counts as done too, so a clip is not tried again for as long as its player holds
    // it.
    if (slot.clipKey === key && slot.state !== 'loading') return Promise.resolve();
    if (inflight?.key === key && inflight.generation === generation) return inflight.done;
    slot.state = 'loading';
    this.publish();
    const done = this.load(slot, clip, () => slot.generation === generation).finally(() => {
      // An older load may end after a newer one has taken its place here; it must not clear that
      // one's entry.
      if (slot.inflight?.done === done) slot.inflight = null;
    });
    slot.inflight = { key, generation, done };
    return done;
  }

  private async load(slot: SceneClipPoolSlot, clip: SceneClip, isCurrent: () => boolean): Promise<void> {
    const { player } = slot;
    let isReady = false;
    try {
      player.setMuted(true);
      await player.replaceAsync(cachedHlsSource(clip.hlsUrl));
      // The player may serve another card by now, and a seek would move that card's film.
      if (!isCurrent()) return;
      player.seekTo(clip.clipStart);
      isReady = await primeSceneAtClipStart(player, clip.clipStart, {
        muted: true,
        isCurrent,
        attempts: SCENE_READY_POLL_ATTEMPTS,
      });
    } catch (error) {
      logger.warn('useSceneClipPool', 'scene clip load failed', error);
    }
    if (!isCurrent()) return;
    // Set after a failure as well: this is what keeps `loadSlot` from trying again.
    slot.clipKey = clipKeyOf(clip);
    slot.state = isReady ? 'ready' : 'failed';
    this.publish();
  }

  private publish(): void {
    const states: Record<string, SceneSlotState> = {};
    for (const { cardId, state } of this.slots) if (cardId !== null) states[cardId] = state;
    const before = this.states.getState();
    const ids = Object.keys(states);
    const isSame = ids.length === Object.keys(before).length && ids.every((id) => states[id] === before[id]);
    // Replaces the whole record, since a merge would keep the cards that have lost their player.
    if (!isSame) this.states.setState(states, true);
  }
}

/**
 * The end is left out: a clip that only ends elsewhere needs no new load.
 */
const clipKeyOf = ({ hlsUrl, clipStart }: SceneClip) => `${hlsUrl}#${clipStart}`;

export function silence(player: VideoPlayer): void {
  player.pause();
  player.setMuted(true);
}

/** `clips` are those of the queue, the card on screen first; only the first three count. */
export function useSceneClipPool(clips: readonly (SceneClip | null)[], enabled: boolean) {
  // Hooks can't run in a loop, so there is one call for each player; their number has to match
  // `SCENE_POOL_SIZE`.
  const first = useVideoPlayer(SETUP);
  const second = useVideoPlayer(SETUP);
  const third = useVideoPlayer(SETUP);
  const [pool] = useState(() => new SceneClipPool([first, second, third]));
  useEffect(() => {
    // Cut first, filtered afterwards: a card without a clip uses up its place, and no fourth card
    // moves up. When disabled, the empty list frees and silences all players.
    const head = enabled ? clips.slice(0, SCENE_POOL_SIZE) : [];
    pool.reconcile(head.filter((clip) => clip !== null));
  }, [pool, clips, enabled]);
  useEffect(() => () => pool.close(), [pool]);
  return { states: useStore(pool.states), getPlayer: pool.getPlayer };
}
