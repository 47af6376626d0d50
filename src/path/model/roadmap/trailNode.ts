import type { ChallengeDay, RoadmapNode } from '@/api/shapes/paths';

/** The sizes of a trail's nodes: both trails leave room for them. */
export const PATH_NODE_SIZES = {
  base: 56,
  current: 72,
  /** How far the current node's glow reaches beyond its face. */
  glowRing: 7,
};

export type TrailNodeState = RoadmapNode['lockState'];

/** A day in the words of a mission's node. */
export function nodeState({ status }: ChallengeDay): TrailNodeState {
  if (status === 'completed') return 'completed';
  return status === 'current' ? 'available' : 'locked_progress';
}
