/*
 * Lays out a title's facts in one card, from the heading down to the synopsis, and leaves out
 * whatever has no value. SeriesInfoDeck takes the props that need their own block by name and
 * passes the rest on to Chips, which turns them into small labels. CatalogLine and the line of
 * resolutions share QuietLine for their look. The same deck serves a series' page and a single
 * video: the optional props decide which blocks appear. Values are formatted during render, and
 * nothing is stored.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { SeriesFormat } from '@/api/model/seriesFormat';
import type { VideoContentType } from '@/api/model/videoContentType';
import { formatAppInteger } from '@/core/text/numbers';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import type { LearningCategory } from '../../model/learningCategories';
import type { MediaLearningStats } from '../../model/movieViewModel';
import { seriesFormatDetailsLabelKey } from '../../model/seriesFormats';
import { useCatalogTexts } from '../useCatalogTexts';
import { MediaLearningStatsGrid } from './MediaLearningStatsGrid';

interface SeriesInfoDeckProps {
  /**
   * Stands alone in the heading, or is followed by a dash and the season label when seasonNumber
   * is given.
   */
  title: string;
  /** The season that a series' page shows. */
  seasonNumber?: number;
  /**
   * Only null leaves the chip out.
   */
  year: number | null;
  ageRating: string | null;
  level: string | null;
  genres: string[];
  description: string;
  /**
   * An empty note counts as none, so no empty box is drawn.
   */
  availabilityNote?: string;
  seriesFormat?: SeriesFormat;
  /** From here on: of a single video. */
  runtimeMinutes?: number | null;
  contentType?: VideoContentType | null;
  catalogSeasonNumber?: number | null;
  catalogEpisodeNumber?: number | null;
  /**
   * May mix numbers and strings; they are made into text and trimmed before they are joined.
   */
  resolutions?: (string | number)[] | null;
  /**
   * Without it the whole grid is left out, unlike stats with zero counts, which still draw their
   * cells.
   */
  learningStats?: MediaLearningStats;
  onLearningCategoryPress?: (category: LearningCategory) => void;
  /**
   * A finished element from the caller, placed right after the learning counts, so this card needs
   * no knowledge of flashcards.
   */
  savedWords?: ReactNode;
}

/** The card with everything there is to know about a title; it overlaps the picture above it. */
export function SeriesInfoDeck({
  title,
  seasonNumber,
  description,
  availabilityNote,
  resolutions,
  catalogSeasonNumber,
  catalogEpisodeNumber,
  learningStats,
  onLearningCategoryPress,
  savedWords,
  ...facts
}: SeriesInfoDeckProps) {
  const { t } = useTranslation();
  // Blank entries are removed after trimming, so they leave no stray comma: [1080, ' 720p ', '']
  // becomes "1080, 720p". Null, an empty list and a list of blanks all end as an empty array, and
  // the line is then not drawn.
  const qualities = (resolutions ?? []).map((resolution) => String(resolution).trim()).filter(Boolean);
  return (
    <InfoCard>
      <AppText accessibilityRole="header" keepsLatinDigits numberOfLines={3} className="text-xl font-bold">
        {seasonNumber === undefined ? title : `${title} — ${t('details.season_label', { n: String(seasonNumber) })}`}
      </AppText>
      <Chips {...facts} />
      <CatalogLine season={catalogSeasonNumber ?? null} episode={catalogEpisodeNumber ?? null} />
      {learningStats && (
        <MediaLearningStatsGrid learningStats={learningStats} onCategoryPress={onLearningCategoryPress} />
      )}
      {savedWords}
      {qualities.length > 0 && <QuietLine>{t('details.resolutions_line', { list: qualities.join(', ') })}</QuietLine>}
      {availabilityNote ? (
        <View className="rounded-xl border border-noka-primary/35 bg-noka-primary/12 px-4 py-3">
          <AppText className="text-sm leading-[22px] text-noka-text-gold">{availabilityNote}</AppText>
        </View>
      ) : null}
      {description.trim() ? (
        <AppText className="text-sm leading-6">
          {t('details.synopsis_text', { text: normalizeEscapedNewlines(description) })}
        </AppText>
      ) : null}
    </InfoCard>
  );
}

/** The loading page has the same card. */
export const InfoCard = ({ children }: { children: ReactNode }) => (
  <View className="mx-4 -mt-7 gap-4 rounded-3xl border border-noka-background-dark/8 bg-white/85 p-5 dark:border-white/10 dark:bg-[#13233f]/90">
    {children}
  </View>
);

/** Synopses carry their line breaks in writing: a backslash and an "n". */
const normalizeEscapedNewlines = (text: string): string => text.replaceAll('\\r\\n', '\n').replaceAll('\\n', '\n');

/**
 * Has to match what is left in the deck's rest props. A new fact for the chips belongs in this
 * list; a prop with a block of its own is taken out by name in SeriesInfoDeck instead.
 */
type Facts = Pick<
  SeriesInfoDeckProps,
  'genres' | 'year' | 'ageRating' | 'level' | 'runtimeMinutes' | 'contentType' | 'seriesFormat'
>;

/**
 * Each genre is its own React key, so the list should hold no genre twice. A runtime of 0 is
 * treated like an unknown one and gets no chip. The content type EPISODE gets none either, while
 * other types are shown as text.
 */
function Chips({ genres, year, ageRating, level, runtimeMinutes, contentType, seriesFormat }: Facts) {
  const { t } = useTranslation();
  // Decides the digits of the year. In Persian, 2024 is first formatted as ۲٬۰۲۴, and taking out
  // the separator leaves ۲۰۲۴. Replacing the first match is enough, as a year of four digits has
  // just one separator.
  const { locale } = useContentLocale();
  const { contentTypeText, genreText, levelText } = useCatalogTexts();
  return (
    <View className="flex-row flex-wrap gap-2">
      {genres.map((genre) => (
        <Chip key={genre}>{genreText(genre)}</Chip>
      ))}
      {year !== null && <Chip>{formatAppInteger(year, locale).replace(GROUPING, '')}</Chip>}
      {ageRating ? <Chip>{ageRating}</Chip> : null}
      {level !== null && (
        <View className="justify-center rounded-full bg-[#142a4d] px-3 py-1">
          <AppText className="text-[11px] font-semibold uppercase tracking-wide text-white">{levelText(level)}</AppText>
        </View>
      )}
      {runtimeMinutes ? <Chip>{t('details.runtime_minutes', { count: runtimeMinutes })}</Chip> : null}
      {contentType && contentType !== 'EPISODE' && <Chip>{contentTypeText(contentType)}</Chip>}
      {seriesFormat && <Chip>{t(seriesFormatDetailsLabelKey(seriesFormat))}</Chip>}
    </View>
  );
}

/** The Persian format groups the digits of a year like those of an amount. */
const GROUPING = '٬';

/**
 * Accepts a single string, so numbers such as the year and the runtime are put into text before
 * they get here.
 */
const Chip = ({ children }: { children: string }) => (
  <View className="justify-center rounded-full border border-noka-background-dark/15 px-3 py-1 dark:border-white/20">
    <AppText className="text-xs font-semibold">{children}</AppText>
  </View>
);

/** Where an episode stands in its series. */
function CatalogLine({ season, episode }: { season: number | null; episode: number | null }) {
  const { t } = useTranslation();
  // Only null means unknown, so a season or episode numbered 0 is still shown. After this check at
  // most one of the two is missing, and the next two lines deal with each case; the last return
  // can then rely on both.
  if (season === null && episode === null) return null;
  if (episode === null) return <QuietLine>{t('details.catalog_season_only', { season })}</QuietLine>;
  if (season === null) return <QuietLine>{t('details.catalog_episode_only', { episode })}</QuietLine>;
  return <QuietLine>{t('details.catalog_season_episode', { season, episode })}</QuietLine>;
}

const QuietLine = ({ children }: { children: string }) => (
  <AppText keepsLatinDigits className="text-xs text-noka-text-secondary">
    {children}
  </AppText>
);
