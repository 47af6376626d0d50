/*
 * Turns an action type and payload from the backend into a navigation, an opened link or a modal.
 * The video and series cases, like an empty payload, go through one helper that chooses between
 * the player and the series page; an in-app path comes back to that helper when it names a series.
 * Payloads are read leniently: text that is not a JSON record serves as a bare id, or as the
 * modal's id and body. No state is kept between calls.
 */
import type { Href, ImperativeRouter } from 'expo-router';
import type { FeedBanner } from '@/api/shapes/feeds';
import { openUrl } from '@/platform/links';
import { playerHref, type WatchSource } from '@/player/model/playerHref';
import { mediaDetailsHref } from '../model/mediaDetailsHref';

/** What the screen lends to an action that the backend has put on a banner or a block. */
interface DynamicActionContext {
  router: Pick<ImperativeRouter, 'push'>;
  watchSource?: WatchSource;
  onOpenModal?: (id: string, body: string) => void;
}

interface MediaIds {
  videoId?: string;
  seriesId?: string;
}

export const resolveFeedBannerHeroAction = (banner: FeedBanner, context: DynamicActionContext): Promise<void> =>
  resolveDynamicAction(banner.action_type, banner.action_payload, context, {
    videoId: banner.video_id,
    seriesId: banner.series_id,
  });

/** Does what the backend wants a tap to do. What it does not know or cannot read does nothing. */
export async function resolveDynamicAction(
  actionType: string | null | undefined,
  actionPayload: string | undefined,
  context: DynamicActionContext,
  fallback: MediaIds = {},
): Promise<void> {
  const payload = actionPayload?.trim() ?? '';
  // Checked before the type, so even a null or unknown type opens the banner's own video, else its
  // series.
  if (!payload) return openMedia(context, fallback, 'videoId');
  switch (actionType) {
    case 'NAVIGATE_SERIES':
    case 'NAVIGATE_VIDEO': {
      const first = actionType === 'NAVIGATE_VIDEO' ? 'videoId' : 'seriesId';
      const named = readMediaIdsFromPayload(payload, first);
      // With `||`, an id that was trimmed to '' also gives way to the fallback.
      const ids = { videoId: named.videoId || fallback.videoId, seriesId: named.seriesId || fallback.seriesId };
      return openMedia(context, ids, first);
    }
    case 'NAVIGATE_INTERNAL':
    case 'NAVIGATE_SCREEN':
      return openPath(context, payload);
    case 'NAVIGATE_WEB':
      await openUrl(payload);
      return;
    case 'OPEN_MODAL': {
      const { id, body } = parseModalPayload(payload);
      context.onOpenModal?.(id, body);
    }
  }
}

function openMedia({ router, watchSource = 'other' }: DynamicActionContext, ids: MediaIds, first: keyof MediaIds) {
  const videoId = ids.videoId?.trim();
  const seriesId = ids.seriesId?.trim();
  // `first` decides only when both ids are there: { videoId: 'v1' } opens the player even for a
  // series action.
  if (videoId && (first === 'videoId' || !seriesId)) router.push(playerHref(videoId, watchSource));
  else if (seriesId) router.push(mediaDetailsHref('series', seriesId));
}

/** A link to a series names it in the path; what follows the id is dropped. */
function openPath(context: DynamicActionContext, path: string) {
  if (!path.startsWith('/')) return;
  const [, kind, segment] = /^\/media\/(series|movie)\/([^/?#]+)/.exec(path) ?? [];
  const id = segment && decodeSegment(segment);
  // A broken escape such as '%E0%A4%A' ends the action, for movies too. A path that did not match
  // has no segment and goes on to the push.
  if (segment && id === null) return;
  if (kind === 'series' && id) openMedia(context, { seriesId: id }, 'seriesId');
  else context.router.push(path as Href);
}

function decodeSegment(segment: string): string | null {
  try {
    return decodeURIComponent(segment);
  } catch {
    return null;
  }
}

/** The ids in a JSON record; any other payload is itself the id of what the action opens. */
function readMediaIdsFromPayload(payload: string, bare: keyof MediaIds): MediaIds {
  const record = parseRecord(payload);
  if (!record) return { [bare]: payload };
  return {
    videoId: readStringField(record, 'video_id')?.trim(),
    seriesId: readStringField(record, 'series_id')?.trim(),
  };
}

function parseModalPayload(payload: string): { id: string; body: string } {
  const record = parseRecord(payload) ?? {};
  const id = readStringField(record, 'id');
  // Without a body the raw payload is shown: {"id":"tips"} gives 'tips' and that JSON text.
  return id ? { id, body: readStringField(record, 'body') ?? payload } : { id: payload, body: payload };
}

function parseRecord(text: string): Record<string, unknown> | null {
  // A bare id such as '123' is valid JSON too and would come back as a number, not a record.
  if (!text.startsWith('{')) return null;
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

function readStringField(record: Record<string, unknown>, name: string): string | undefined {
  const value = record[name];
  // A number does not count as an id: {"video_id":5} falls back to the banner's video.
  return typeof value === 'string' ? value : undefined;
}
