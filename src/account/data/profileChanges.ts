import type { ProfileUpdateRequest } from '@/api/shapes/account';
import { putApiV1MeProfile } from '@/api/users';
import { createChangeQueue } from '@/core/sync/changeQueue';

/** The learner's name and picture, and their level. */
export const profileChanges = createChangeQueue<ProfileUpdateRequest>(
  'noka-profile-changes',
  ({ cefrLevel }) => (cefrLevel ? 'level' : 'name and picture'),
  ({ fullName, avatarUrl, cefrLevel }) => putApiV1MeProfile({ fullName, avatarUrl, cefrLevel }),
);
