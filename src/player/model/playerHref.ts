import type { StartWatchSessionDtoSource } from '@/api/model/startWatchSessionDtoSource';

/** Where a film was started from. */
export type WatchSource = StartWatchSessionDtoSource;

const SOURCES: Record<WatchSource, true> = {
  home: true,
  library: true,
  series: true,
  search: true,
  continue_watching: true,
  academy: true,
  other: true,
};

/** The route that plays a film or an episode, from a given second or from where the learner left off. */
export function playerHref(videoId: string, source: WatchSource, { startAtSeconds = -1 } = {}) {
  const startAt = startAtSeconds >= 0 ? { startAt: String(Math.floor(startAtSeconds)) } : {};
  return {
    pathname: '/media/player/[videoId]' as const,
    params: { videoId: videoId.trim(), source, ...startAt },
  };
}

export const parseWatchSessionSource = (value: string | undefined): WatchSource =>
  value !== undefined && isSource(value) ? value : 'other';

const isSource = (value: string): value is WatchSource => Object.hasOwn(SOURCES, value);

/** A whole second, or nothing where the text holds none. */
export function parsePlayerStartAtSeconds(value: string | undefined): number | undefined {
  const seconds = Number.parseInt(value ?? '', 10);
  return seconds >= 0 ? seconds : undefined;
}
