import type { UpsertVideoProgressDto } from '@/api/shapes/watch';
import { createKeptList } from '@/core/sync/keptList';
import type { Claim } from '../model/findPlace';

/** How far a film was watched. What an older version of the app has left here is a place and nothing else. */
export interface ReachedPlace extends UpsertVideoProgressDto, Partial<Claim> {
  at?: string;
}

/** What the backend has not heard of yet, one place for each film. */
export const reachedPlaces = createKeptList<ReachedPlace>('noka-places-in-films', ({ videoId }) => videoId, {
  timeOf: ({ at = '1970-01-01' }) => at,
});
