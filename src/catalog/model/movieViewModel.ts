import type { VideoContentType } from '@/api/model/videoContentType';
import type { CatalogVideo } from '@/api/shapes/catalog';
import { pickCatalogBackdropUrl, pickCatalogPosterUrl } from '@/core/objectStorage';
import { pickLocalized } from '@/core/text/localizedText';

/** A single video as its page shows it: a film, an episode opened on its own, a song or a tutorial. */
export interface MovieViewModel {
  kind: 'movie';
  id: string;
  title: string;
  description: string;
  posterUrl: string;
  backdropUrl: string;
  year: number | null;
  ageRating: string | null;
  genres: string[];
  level: string | null;
  runtimeMinutes: number | null;
  learningStats: MediaLearningStats;
  contentType: VideoContentType | null;
  resolutions: (string | number)[] | null;
  /** Where the video stands in its series. */
  catalogSeasonNumber: number | null;
  catalogEpisodeNumber: number | null;
}

/** How much of each kind the video teaches; nothing where the backend does not say. */
export interface MediaLearningStats {
  targetVocabCount?: number | null;
  phrasalVerbCount?: number | null;
  idiomCount?: number | null;
  collocationCount?: number | null;
  grammarPointCount: number;
}

export function buildMovieViewModel(video: CatalogVideo, locale: string): MovieViewModel {
  return {
    kind: 'movie',
    id: video.id,
    title: pickLocalized(video.title, locale),
    description: pickLocalized(video.description, locale),
    posterUrl: pickCatalogPosterUrl(video) ?? '',
    backdropUrl: pickCatalogBackdropUrl(video) ?? '',
    year: video.releaseYear ?? null,
    ageRating: video.ageRating?.toString() ?? null,
    genres: video.genres ?? [],
    level: video.level ?? null,
    runtimeMinutes: wholeMinutes(video.durationSeconds),
    learningStats: {
      targetVocabCount: video.targetVocabCount,
      phrasalVerbCount: video.phrasalVerbCount,
      idiomCount: video.idiomCount,
      collocationCount: video.collocationCount,
      grammarPointCount: video.grammarPointCount ?? 0,
    },
    contentType: video.contentType ?? null,
    resolutions: video.resolutions ?? null,
    catalogSeasonNumber: video.seasonNumber ?? null,
    catalogEpisodeNumber: video.episodeNumber ?? null,
  };
}

/** A running time for people: at least a minute; nothing when it is not known. */
export const wholeMinutes = (seconds: number | null | undefined): number | null =>
  typeof seconds === 'number' && seconds > 0 ? Math.max(1, Math.round(seconds / 60)) : null;
