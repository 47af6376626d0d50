import { useEffect, useMemo, useState } from 'react';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { afterInteractions } from '@/platform/afterInteractions';
import { useReviewScenePlayback } from '@/player/data/clips/scenePlayback';
import { useVideoDetails } from '@/player/data/videoDetails';
import { resolveHeadPlayback } from '../model/reviewCard';

interface HeadSceneOptions {
  /** The first card's scene is played, the second one's loaded ahead. */
  queue: readonly LeitnerWordRow[];
  /** Somebody can see the clip. */
  isVisible: boolean;
  loadsAhead: boolean;
}

/** The film scene inside a card. An older card asks the catalogue for its stream first. */
export function useHeadScene({ queue, isVisible, loadsAhead }: HeadSceneOptions) {
  const [head, next] = useSettled(queue, isVisible);
  const playback = resolveHeadPlayback(head);
  const isLegacy = playback?.kind === 'legacy';
  const details = useVideoDetails(isLegacy ? playback.sceneVideoId : '', { enabled: isLegacy });
  const streamAddress = isLegacy ? details.streamAddress : (playback?.hlsUrl ?? '');
  const canPlay = isLegacy ? details.canPlayStreaming : streamAddress !== '';

  const ahead = loadsAhead ? resolveHeadPlayback(next) : null;
  const { hlsUrl = '', clipStart = 0 } = ahead ?? {};
  // The player loads anew for each new record.
  const nextPrefetch = useMemo(() => (hlsUrl === '' ? null : { hlsUrl, clipStart }), [hlsUrl, clipStart]);

  const controls = useReviewScenePlayback({
    cardId: head?.id,
    hasVideoContext: playback !== null,
    canPlayStreaming: canPlay,
    effectiveHlsUrl: streamAddress,
    sceneClipStart: playback?.clipStart ?? 0,
    sceneClipEnd: playback?.clipEnd ?? 0,
    isSurfaceVisible: isVisible,
    nextPrefetch,
  });
  return { playback, canPlay, controls, details: isLegacy ? details : null };
}

/** Players take their time over a new film: they get it when the new card has come to rest, or is turned. */
function useSettled<Value>(value: Value, isUrgent: boolean): Value {
  const [settled, setSettled] = useState(value);
  if (isUrgent && settled !== value) setSettled(value);
  useEffect(() => (settled === value ? undefined : afterInteractions(() => setSettled(value))), [settled, value]);
  return isUrgent ? value : settled;
}

export type HeadScene = ReturnType<typeof useHeadScene>;
