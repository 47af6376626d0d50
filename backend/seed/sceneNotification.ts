import { phrasesOf, type Scene } from '../content/scenes';
import type { NotificationContent } from '../routes/notifications';

/** Invites to a scene of the day and opens it. */
export const sceneNotification = (scene: Scene): NotificationContent => ({
  title: `صحنه‌ی امروز: ${scene.title.fa}`,
  body: scene.hook.fa,
  imageUrl: scene.video.backdropUrl,
  actionData: {
    type: 'internal',
    screen: 'scene-player',
    params: {
      sceneId: scene.id,
      videoId: scene.video.id,
      ...(scene.video.seriesId && { seriesId: scene.video.seriesId }),
      startMs: String(scene.startMs),
      endMs: String(scene.endMs),
      level: scene.video.level,
      phraseCount: String(phrasesOf(scene).length),
      sceneNumber: String(scene.number),
      sceneTotal: String(scene.total),
    },
  },
  deepLinkData: null,
});
