import type { Db } from '@/platform/databaseTypes';
import { fetchWhole } from '@/platform/fetchWhole';
import type { SubtitleCue } from '../model/cue';
import { cuesFromBody } from '../model/cuesFromBody';
import { enrichCuesWithTokenVisualCache } from '../model/tokenVisuals';
import { persistSubtitleBody, resolveCachedSubtitleBody } from './subtitleCache';

export interface Track {
  db: Db;
  videoId: string;
  subtitleTrackKey: string;
  fileUrl: string;
  signal?: AbortSignal;
}

/** The lines of a track, from the device when they are there; then the track is renewed for the next time. */
export async function loadSubtitleCuesForVideo({
  forceNetwork = false,
  renews = true,
  ...track
}: Track & {
  /** Asks the network even when the device has the track. */
  forceNetwork?: boolean;
  /** False for who has just had it renewed. */
  renews?: boolean;
}): Promise<SubtitleCue[]> {
  const kept = forceNetwork ? [] : await readKeptCues(track);
  if (kept.length === 0) return downloadCues(track);
  if (renews) downloadCues(track, { tries: 1 }).catch(() => undefined);
  return kept;
}

/** The lines that the device has of a track; none when it has not got it. */
export async function readKeptCues({ db, videoId, subtitleTrackKey, fileUrl }: Track): Promise<SubtitleCue[]> {
  const body = await resolveCachedSubtitleBody(db, videoId, subtitleTrackKey);
  return body ? enrichCuesWithTokenVisualCache(cuesFromBody(body, null, fileUrl)) : [];
}

interface Download {
  /** A server on the way that is out of order is asked again at once. */
  tries?: number;
  onArrival?: () => void;
  /** Has the lines before the device keeps them, which may take a moment. */
  onCues?: (cues: SubtitleCue[]) => void;
}

/** Downloads a track, and keeps it if it has any line. */
export async function downloadCues(
  { db, videoId, subtitleTrackKey, fileUrl, signal }: Track,
  { tries = 2, onArrival, onCues }: Download = {},
): Promise<SubtitleCue[]> {
  const response = await getTrack(fileUrl, tries, signal);
  onArrival?.();
  const body = await response.text();
  const cues = enrichCuesWithTokenVisualCache(cuesFromBody(body, response.headers.get('Content-Type'), fileUrl));
  if (cues.length === 0) throw new Error('No valid subtitle cues in downloaded payload.');
  onCues?.(cues);
  if (!signal?.aborted) await persistSubtitleBody(db, videoId, subtitleTrackKey, body);
  return cues;
}

/**
 * The object store is no part of the backend: it gets neither the app's headers nor its cookies. Packed, a track weighs a
 * fifth, but then a phone does not notice when the end is missing. Only a JSON track tells so itself: it can't be read.
 */
async function getTrack(fileUrl: string, tries: number, signal?: AbortSignal): Promise<Response> {
  const isJson = /\.json$/i.test(fileUrl.replace(/[?#].*/, ''));
  const headers: HeadersInit = isJson ? {} : { 'Accept-Encoding': 'identity' };
  const response = await fetchWhole(fileUrl, { signal, credentials: 'omit', headers });
  if (response.ok) return response;
  const mayRecover = [502, 503, 504].includes(response.status) && !signal?.aborted;
  if (mayRecover && tries > 1) return getTrack(fileUrl, tries - 1, signal);
  throw new Error(`Subtitle download failed: ${response.status}`);
}
