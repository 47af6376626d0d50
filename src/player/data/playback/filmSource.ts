import { useEffect, useEffectEvent } from 'react';
import type { VideoPlayer, VideoSource } from '@/platform/videoPlayerTypes';
import { LEAST_SECOND } from '../../model/findPlace';
import type { PlaybackBridge } from './playbackBridge';
import type { StreamGenerations } from './streamGenerations';
import { settleWithin, waitForPlaybackDurationSeconds } from './waits';

/** The film waits this long for the learner's place in it; a later answer still moves it there. */
const RESUME_PATIENCE_MS = 800;

interface LoadedFilm {
  player: VideoPlayer;
  bridge: PlaybackBridge;
  source: VideoSource | null;
  /** Chosen by who opened the player; it wins over the place where the learner left off. */
  startSeconds?: number;
  /** Where the learner left off; asked with each load. Who has chosen a place before it is known stays there. */
  getResumeSeconds?: (hasChosen: () => boolean) => Promise<number | null>;
  startsPlaying?: boolean;
}

interface FilmSource extends LoadedFilm {
  generations: StreamGenerations;
  /** Another one loads the source; the same one leaves a running film alone. */
  sourceKey: string;
  onFailure: (error: unknown, generation: number) => void;
}

/** Loads a film into the player and moves it to its place. It then waits for the learner to play it. */
export function useFilmSource(film: FilmSource): void {
  const { player, generations, sourceKey } = film;
  const load = useEffectEvent(async (generation: number) => {
    try {
      await loadFilm(film, () => !generations.isStale(generation));
    } catch (error) {
      if (!generations.isStale(generation)) film.onFailure(error, generation);
    }
  });
  useEffect(() => {
    void load(generations.beginGeneration());
    return () => void generations.beginGeneration();
  }, [player, generations, sourceKey]);
}

export async function loadFilm(
  { player, bridge, source, startSeconds, getResumeSeconds, startsPlaying = false }: LoadedFilm,
  isCurrent: () => boolean,
): Promise<void> {
  const hasStart = startSeconds !== undefined && startSeconds >= 0 && startSeconds < Infinity;
  let choicesBefore = Infinity; // there is nothing to choose from until the film is loaded
  const hasChosen = () => bridge.choices > choicesBefore;
  const resume = source && !hasStart ? getResumeSeconds?.(hasChosen) : null;
  const inTime = resume && (await settleWithin(resume, RESUME_PATIENCE_MS));
  if (!isCurrent()) return;
  await player.replaceAsync(source);
  if (!source || !isCurrent()) return;
  choicesBefore = bridge.choices;

  const start = hasStart ? Math.floor(startSeconds) : 0;
  if (start > 0) player.seekTo(start);
  if (startsPlaying || bridge.isAwaited) player.play();
  bridge.isAwaited = false;
  bridge.flushPlaybackFromPlayer();

  const place = hasStart ? start : ((inTime === undefined ? await resume : inTime) ?? 0);
  if (!isCurrent() || place < (hasStart ? 1 : LEAST_SECOND)) return;
  if (!hasStart) player.seekTo(place);
  bridge.flushPlaybackFromPlayer();

  const duration = await waitForPlaybackDurationSeconds(() => player.duration);
  const last = Math.max(0, Math.floor(duration) - 1);
  if (!isCurrent() || hasChosen() || !(place > last)) return;
  player.seekTo(hasStart || last >= LEAST_SECOND ? last : 0);
  bridge.flushPlaybackFromPlayer();
}
