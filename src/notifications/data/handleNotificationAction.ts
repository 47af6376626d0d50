/*
 * Turns the data of a message into at most one step: a link opened outside the router, or one push
 * onto it. parseActionData decides whether there is an action at all; one that names a screen goes
 * through destination, whose null means that the learner stays where they are.
 */
import type { Href, ImperativeRouter } from 'expo-router';
import { StartWatchSessionDtoSource } from '@/api/model/startWatchSessionDtoSource';
import { ACADEMY_STACK_HREF } from '@/catalog/model/academyHref';
import { pathMissionHref, PATH_TAB_HREF } from '@/path/model/pathHrefs';
import { openUrl } from '@/platform/links';
import { playerHref } from '@/player/model/playerHref';
import { useAppStore } from '@/shell/preferences/appStore';
import { parseActionData, pickSceneParams, type PushNotificationData } from '../model/notificationAction';

/** Does what a push message or an item of the inbox asks for; one that asks for nothing known does nothing. */
export async function handleNotificationAction(
  router: Pick<ImperativeRouter, 'push'>,
  data: PushNotificationData,
): Promise<void> {
  const action = parseActionData(data);
  if (!action) return;
  if (action.type === 'external') {
    await openUrl(action.url);
    return;
  }
  const href = destination(action.screen, action.params ?? {});
  if (href) router.push(href);
}

function destination(screen: string, params: Record<string, string>): Href | null {
  switch (screen) {
    case 'home':
      return '/(tabs)';
    case 'library':
      return '/(tabs)/library';
    case 'academy':
      return ACADEMY_STACK_HREF;
    case 'explore':
      return '/explore';
    case 'path': {
      // Read at the moment of the tap, not subscribed to. Unless the flag is exactly true, a path
      // message leads home, even with a nodeId.
      if (useAppStore.getState().remotePathTabEnabled !== true) return '/(tabs)';
      const nodeId = params.nodeId?.trim();
      return nodeId ? pathMissionHref({ nodeId }) : PATH_TAB_HREF;
    }
    case 'scene-player':
      return { pathname: '/scene-player', params: { ...pickSceneParams(params, {}), source: 'deeplink' } };
    case 'media': {
      const videoId = params.videoId?.trim();
      // An id that is absent or only spaces gives null, so no player opens without a video; a path
      // without a node still has its tab to show.
      return videoId ? playerHref(videoId, StartWatchSessionDtoSource.other) : null;
    }
    default:
      return null;
  }
}
