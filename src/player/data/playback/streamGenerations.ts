import { useEffect, useState } from 'react';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';

/** Tells work on a player's source whether newer work has overtaken it. */
export interface StreamGenerations {
  beginGeneration(): number;
  isStale(generation: number): boolean;
}

export function createStreamGenerations(): StreamGenerations {
  let current = 0;
  return {
    beginGeneration: () => ++current,
    isStale: (generation) => generation !== current,
  };
}

/** The same record for the caller's whole life; what was begun ends with the player or the caller. */
export function useVideoPlayerStreamLifecycle(player: VideoPlayer): StreamGenerations {
  const [generations] = useState(createStreamGenerations);
  useEffect(() => () => void generations.beginGeneration(), [player, generations]);
  return generations;
}
