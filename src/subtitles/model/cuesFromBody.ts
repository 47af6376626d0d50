import { perfTime } from '@/core/perf';
import type { SubtitleCue } from './cue';
import { mapSubtitlePayloadToCues } from './subtitlePayload';
import { parseWebVttToCues } from './webVtt';

/**
 * Reads a track whatever its server calls it: the announced type and the address only decide which reader is asked
 * first. A body from the device has no type.
 */
export function cuesFromBody(body: string, contentType: string | null | undefined, address: string): SubtitleCue[] {
  return perfTime('subtitle_parse', () => {
    const type = contentType?.toLowerCase() ?? '';
    const soundsLikeVtt = /text\/vtt|application\/octet-stream|text\/plain/.test(type) || /\.vtt$/i.test(address);
    const readers =
      soundsLikeVtt && !type.includes('json') ? [parseWebVttToCues, readJson] : [readJson, parseWebVttToCues];
    for (const read of readers) {
      const cues = read(body);
      if (cues.length > 0) return cues;
    }
    return [];
  });
}

function readJson(body: string): SubtitleCue[] {
  if (!body.trimStart().startsWith('{')) return [];
  try {
    return mapSubtitlePayloadToCues(JSON.parse(body));
  } catch {
    return [];
  }
}
