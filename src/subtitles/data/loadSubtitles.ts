import type { Db } from '@/platform/databaseTypes';
import { fetchWhole } from '@/platform/fetchWhole';
import type { SubtitleCue } from '../model/cue';
import { cuesFromBody } from '../model/cuesFromBody';
import { enrichCuesWithTokenVisualCache } from '../model/tokenVisuals';
import { persistSubtitleBody, resolveCachedSubtitleBody } from './subtitleCache';

interface TrackRequest {
  db: Db;
  videoId: string;
  subtitleTrackKey: string;
  fileUrl: string;
  signal?: AbortSignal;
  /** Asks the network even when the device has the track. */
  forceNetwork?: boolean;
}

/** The lines of a track, from the device when they are there; then the track is renewed for the next time. */
export async function loadSubtitleCuesForVideo({
  forceNetwork = false,
  ...request
}: TrackRequest): Promise<SubtitleCue[]> {
  const { db, videoId, subtitleTrackKey, fileUrl, signal } = request;
  const cached = forceNetwork ? null : await resolveCachedSubtitleBody(db, videoId, subtitleTrackKey);
  const cachedCues = cached ? cuesFromBody(cached, null, fileUrl) : [];
  if (cachedCues.length > 0) {
    renewTrack(request).catch(() => undefined);
    return enrichCuesWithTokenVisualCache(cachedCues);
  }
  const { body, cues } = await readTrack(await fetchSubtitleResponse(fileUrl, signal), fileUrl);
  await persistSubtitleBody(db, videoId, subtitleTrackKey, body);
  return enrichCuesWithTokenVisualCache(cues);
}

/** Asks a second time at once when a server on the way is out of order. */
export async function fetchSubtitleResponse(fileUrl: string, signal?: AbortSignal): Promise<Response> {
  let response = await getTrack(fileUrl, signal);
  if ([502, 503, 504].includes(response.status) && !signal?.aborted) response = await getTrack(fileUrl, signal);
  if (!response.ok) throw new Error(`Subtitle download failed: ${response.status}`);
  return response;
}

/** Fails when an answer holds no line. */
export async function readTrack(response: Response, fileUrl: string): Promise<{ body: string; cues: SubtitleCue[] }> {
  const body = await response.text();
  const cues = cuesFromBody(body, response.headers.get('Content-Type'), fileUrl);
  if (cues.length === 0) throw new Error('No valid subtitle cues in downloaded payload.');
  return { body, cues };
}

async function renewTrack({ db, videoId, subtitleTrackKey, fileUrl, signal }: TrackRequest): Promise<void> {
  const response = await getTrack(fileUrl, signal);
  if (response.ok) await persistSubtitleBody(db, videoId, subtitleTrackKey, (await readTrack(response, fileUrl)).body);
}

/**
 * The object store is no part of the backend: it gets neither the app's headers nor its cookies. It is to send the track
 * unpacked, since only then a phone notices when the end is missing.
 */
const getTrack = (fileUrl: string, signal?: AbortSignal) =>
  fetchWhole(fileUrl, { signal, credentials: 'omit', headers: { 'Accept-Encoding': 'identity' } });
