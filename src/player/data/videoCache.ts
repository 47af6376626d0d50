import { logger } from '@/core/logger';
import { setVideoCacheSize } from '@/platform/videoPlayer';
import type { StreamSource } from '@/platform/videoPlayerTypes';

const BYTES = 512 * 1024 * 1024;

/** For players of short clips. By itself a phone's player loads the next 50 seconds, also while it only waits. */
export const CLIP_BUFFER = { ahead: 10, toPlay: 1 };

/** Sets how much of the films the device may keep. */
export function configureVideoCache(): void {
  const warn = (what: string) => (error: unknown) =>
    logger.warn('video-cache', `setVideoCacheSizeAsync ${what}`, error);
  try {
    setVideoCacheSize(BYTES).catch(warn('failed'));
  } catch (error) {
    warn('threw')(error);
  }
}

/** A stream that is kept on the device while there is room. */
export const cachedHlsSource = (uri: string): StreamSource => ({ ...hlsSource(uri), useCaching: true });

/** A stream; an address that does not end like one is described. */
export const hlsSource = (uri: string): StreamSource =>
  uri.toLowerCase().endsWith('.m3u8') ? { uri } : { uri, contentType: 'hls' };
