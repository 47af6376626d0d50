import type { SceneRound } from './sceneRound';

/** How far a session has come, or its round where it runs in rounds. */
export interface SessionProgress {
  /** Of the card on screen, from 1. */
  position: number;
  total: number;
  cardsLeft: number;
  /** From 0 to 1. */
  ratio: number;
}

/** A card that comes back makes no way. */
export function progressOfSession(total: number, cardsLeft: number): SessionProgress {
  const done = Math.min(total, Math.max(0, total - cardsLeft));
  return { position: done + 1, total, cardsLeft, ratio: total === 0 ? 1 : done / total };
}

export function progressOfRound({ size, items }: SceneRound): SessionProgress {
  return {
    position: Math.max(1, Math.min(size, items.length + 1)),
    total: size,
    cardsLeft: Math.max(0, size - items.length),
    ratio: size === 0 ? 0 : Math.min(1, items.length / size),
  };
}
