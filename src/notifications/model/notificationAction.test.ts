/*
 * Feeds message data to `parseActionData` and compares the action it reads, or null where there is
 * none. The rows cover the newer JSON field, older fields beside it, broken input and which source
 * wins.
 */
import { parseActionData, type PushNotificationData } from './notificationAction';

const json = JSON.stringify;

// Each row holds a name, the message and the expected action. In the older deep link the empty
// `screen` is filled with "media", the number 3 becomes the text "3", and the null `seriesId` is
// left out.
it.each<[string, PushNotificationData, object | null]>([
  ['nothing', {}, null],
  ['an address', { actionData: json({ type: 'external', url: ' https://a.b ' }) }, { url: 'https://a.b' }],
  [
    'a screen, completed from the message',
    {
      actionData: json({ type: 'internal', screen: 'scene-player', params: { sceneId: 's1', more: 'x' } }),
      startMs: '5',
    },
    { screen: 'scene-player', params: { sceneId: 's1', startMs: '5', more: 'x' } },
  ],
  [
    'a number that hides the text of the message',
    { actionData: json({ type: 'internal', screen: 'scene-player', params: { startMs: 7 } }), startMs: '5' },
    { screen: 'scene-player', params: {} },
  ],
  ['an id that is no text', { actionData: json({ type: 'internal', screen: 'path', params: { nodeId: 7 } }) }, null],
  [
    'a blank address beside a screen',
    { actionData: json({ type: 'external', url: ' ' }), screen: 'home' },
    { screen: 'home' },
  ],
  ['broken data beside a screen', { actionData: '{', screen: 'media', videoId: 'v1' }, { params: { videoId: 'v1' } }],
  [
    'an older deep link',
    { screen: '', deepLinkData: json({ screen: 'media', videoId: 3, seriesId: null }) },
    { screen: 'media', params: { videoId: '3' } },
  ],
  [
    'both, of which the newer counts',
    { screen: 'library', deepLinkData: json({ screen: 'home' }) },
    { screen: 'library' },
  ],
])('reads %s', (_, data, action) => {
  // `toMatchObject` compares only the fields a row names, so rows may leave out `type`.
  if (action) expect(parseActionData(data)).toMatchObject(action);
  else expect(parseActionData(data)).toBeNull();
});
