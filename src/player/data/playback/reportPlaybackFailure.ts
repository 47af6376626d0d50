import { logger } from '@/core/logger';
import { errorText } from '@/core/errorText';
import type { VideoStatus } from '@/platform/videoPlayerTypes';
import { isDeviceNetworkPlaybackError } from '../../model/playbackErrors';

const MOST_KEYS = 50;

/** Everything reported since the app started: a film that fails again and again is reported once. */
const reportedKeys = new Set<string>();

export interface PlaybackFailure {
  reason: 'replaceAsync' | 'statusChange';
  error: unknown;
  videoId: string;
  playbackHlsUrl: string;
  rawHlsUrl: string | null;
  processingStatus: string | null;
  canPlayStreaming: boolean;
  videoStatus: VideoStatus;
  oldStatus?: VideoStatus;
  /** The load's number. */
  generation?: number;
}

const MESSAGES = {
  replaceAsync: 'Video source replaceAsync failed',
  statusChange: 'Video playback failed',
};

/** Logs a failure of a film, and reports it unless the device is only offline. Returns what it is known by. */
export function reportPlaybackFailure({ error, ...failure }: PlaybackFailure, lastKey: string): string {
  const { reason, videoId, playbackHlsUrl } = failure;
  const message = errorText(error) || reason;
  const key = [videoId, playbackHlsUrl, reason, message].join('|');
  if (key === lastKey) return key;
  if (isDeviceNetworkPlaybackError(message)) {
    logger.warn('PlayerScreen', `${MESSAGES[reason]} (device offline)`, message);
    return key;
  }
  if (reportedKeys.has(key)) return key;
  if (reportedKeys.size >= MOST_KEYS) reportedKeys.clear();
  reportedKeys.add(key);
  logger.error('PlayerScreen', MESSAGES[reason], error instanceof Error ? error : new Error(message), {
    source: 'playback',
    platform: 'android',
    sourceShape: resolveHlsSourceShape(playbackHlsUrl),
    ...(reason === 'statusChange' && { playerErrorMessage: message }),
    ...failure,
  });
  return key;
}

function resolveHlsSourceShape(address: string): string | undefined {
  if (!address) return undefined;
  return address.toLowerCase().endsWith('.m3u8') ? 'm3u8-uri' : 'hls-contentType';
}
