import type { SubtitleTrack } from '@/api/shapes/catalog';

/** Such as "EN"; a track without a language goes by its id. */
export const trackLabel = ({ id, language }: SubtitleTrack): string => language?.trim().toUpperCase() || id.slice(0, 8);

/** The track to begin with: the one before, else that of the learner's language, else the first. */
export function chooseTrack(tracks: SubtitleTrack[], before: string | null, locale: string): SubtitleTrack | null {
  return (
    tracks.find(({ id }) => id === before) ?? tracks.find(({ language }) => language === locale) ?? tracks[0] ?? null
  );
}
