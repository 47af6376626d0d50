import type { SeriesFormat } from '@/api/model/seriesFormat';
import { isSeries, playableVideos, series, type Series, type Title, type Video, videos } from './catalog';
import { grammarOf } from './grammar';
import { learningCounts } from './learningCounts';

export type ListedType = 'MOVIE' | 'SERIES' | 'MUSIC_VIDEO' | 'EDUCATIONAL';
const ALL_TYPES: ListedType[] = ['MOVIE', 'SERIES', 'MUSIC_VIDEO', 'EDUCATIONAL'];

interface ListingFilters {
  /** Every word has to stand in the title or its description, in either language. */
  text?: string;
  /** All when not given. */
  types?: readonly ListedType[];
  level?: string;
  genre?: string;
  learningGoal?: 'vocabulary' | 'grammar' | 'listening';
  format?: SeriesFormat;
  ageRating?: string;
}

const TYPES: Record<Video['contentType'], ListedType | null> = {
  MOVIE: 'MOVIE',
  MUSIC_VIDEO: 'MUSIC_VIDEO',
  TUTORIAL: 'EDUCATIONAL',
  // Stands in its series; only a search by name finds it.
  EPISODE: null,
};

/** What can be browsed: what can be watched comes first, what is only announced last. */
export function listTitles(filters: ListingFilters = {}): (Video | Series)[] {
  const words = comparable(filters.text ?? '')
    .split(' ')
    .filter(Boolean);
  return [...videos, ...series]
    .filter((title) => title.status !== 'DRAFT' && isOfType(title, filters, words.length > 0))
    .filter((title) => !filters.level || title.level === filters.level)
    .filter((title) => !filters.genre || title.genres.some((genre) => genre === filters.genre))
    .filter((title) => !filters.ageRating || title.ageRating === filters.ageRating)
    .filter((title) => !filters.learningGoal || serves(title, filters.learningGoal))
    .filter((title) => words.every((word) => searchText(title).includes(word)))
    .sort((a, b) => readiness(a) - readiness(b));
}

function isOfType(title: Video | Series, { types = ALL_TYPES, format }: ListingFilters, isSearch: boolean): boolean {
  if (isSeries(title)) return types.includes('SERIES') && (!format || title.format === format);
  if (title.contentType === 'EPISODE')
    return isSearch && types.includes('SERIES') && (format ?? 'tv_show') === 'tv_show';
  const type = TYPES[title.contentType];
  return !format && type !== null && types.includes(type);
}

function serves(title: Video | Series, goal: NonNullable<ListingFilters['learningGoal']>): boolean {
  return playableVideos(title).some((video) => {
    if (goal === 'vocabulary') return learningCounts(video).TARGET_VOCAB > 0;
    return goal === 'listening' || grammarOf(video).length > 0;
  });
}

function readiness(title: Video | Series): number {
  if (playableVideos(title).length > 0) return 0;
  return title.isComingSoon ? 2 : 1;
}

const searchText = ({ title, description }: Title) =>
  comparable([title.en, title.fa, description.en, description.fa].join(' '));

/** Persian is typed with and without half-spaces, and with Arabic letters. Copied text brings other marks that nobody sees. */
const comparable = (text: string) =>
  text
    .toLowerCase()
    .replace(/\p{Cf}/gu, '')
    .replaceAll('ي', 'ی')
    .replaceAll('ك', 'ک')
    .replace(/\s+/g, ' ')
    .trim();
