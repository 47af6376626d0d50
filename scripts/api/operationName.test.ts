/*
 * Checks operationName on plain, hyphenated and braced path parts: each separator disappears and
 * the next word gets a capital, so library-updates becomes LibraryUpdates and {id} becomes Id,
 * after the method in small letters.
 */
import { operationName } from './operationName';

it.each([
  ['GET', '/api/v1/home/feed', 'getApiV1HomeFeed'],
  ['GET', '/api/user/library-updates', 'getApiUserLibraryUpdates'],
  ['PUT', '/api/v1/admin/home/sections/{sectionId}/items/reorder', 'putApiV1AdminHomeSectionsSectionIdItemsReorder'],
  [
    'POST',
    '/api/v1/challenges/{id}/days/{dayIndex}/items/{itemId}/complete',
    'postApiV1ChallengesIdDaysDayIndexItemsItemIdComplete',
  ],
  ['PATCH', '/api/v1/me/notifications/read-all', 'patchApiV1MeNotificationsReadAll'],
  ['POST', '/api/auth/sign-up/email', 'postApiAuthSignUpEmail'],
])('%s %s is %s', (method, path, name) => {
  expect(operationName(method, path)).toBe(name);
});
