/*
 * Draws one episode as a card of fixed width with two targets: the card itself opens the episode,
 * and the round button over its picture plays it. Whether the episode is accessible decides
 * between that button and a mere icon; whether it is coming soon decides the badge and which icon
 * it is. The card keeps no state and hands the whole episode back through its callbacks. Its last
 * text line comes from a hook that sums up the learning counts.
 */
import Calendar from 'lucide-react-native/icons/calendar';
import Clock from 'lucide-react-native/icons/clock';
import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { boxNone } from '@/shell/kit/boxNone';
import { Picture } from '@/shell/kit/Picture';
import { episodeIsAccessibleForPlayback, type MediaEpisode } from '../../model/seriesViewModel';
import { PlayGlyph } from '../PlayGlyph';

/**
 * MediaDetailsSkeleton gives its episode placeholders the same width.
 */
export const EPISODE_CARD_WIDTH = 158;
/**
 * Sets both the picture and the layer over it that centres the button; with two different heights
 * the button would leave the middle of the picture.
 */
const THUMB_HEIGHT = 88;
/**
 * Stands in for a duration that is null or undefined; a duration of 0 is kept and shown as 0.
 */
const USUAL_MINUTES = 24;
/** The name of the row with which a series may offer to go on. */
const RESUMED = 'Continue watching';

interface EpisodeCardProps {
  item: MediaEpisode;
  highlighted: boolean;
  onEpisodePress: (episode: MediaEpisode) => void;
  onEpisodePlayPress: (episode: MediaEpisode) => void;
}

/** Memoised by hand: the row grows while it is moved. */
export const EpisodeCard = memo(function EpisodeCard({
  item,
  highlighted,
  onEpisodePress,
  onEpisodePlayPress,
}: EpisodeCardProps) {
  const { t } = useTranslation();
  const isAccessible = episodeIsAccessibleForPlayback(item);
  // Either source is enough. This is read apart from isAccessible, which alone decides whether
  // there is a play button.
  const isComingSoon = item.isComingSoon === true || item.catalogStatus === 'COMING_SOON';
  const learningLine = useEpisodeLearningLine(item);
  // The title serves only to recognise the resumed row; other episodes are named by number.
  // Through || a missing number or 0 reads as 1, while 7 stays 7.
  const heading =
    item.title === RESUMED
      ? t('home.continueWatching')
      : t('details.series.episode_display_title', { n: item.episodeNumber || 1 });
  // The play button lies beside the card's Pressable and not inside it, which keeps the two
  // presses and their spoken labels apart. The icon that replaces it takes no touches, through
  // pointerEvents "none".
  return (
    <View className={`me-3 ${isAccessible ? '' : 'opacity-72'}`} style={{ width: EPISODE_CARD_WIDTH }}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={heading}
        onPress={() => onEpisodePress(item)}
        className={`flex-1 overflow-hidden rounded-2xl border bg-white/70 active:opacity-90 dark:bg-white/6 ${
          highlighted ? 'border-noka-primary' : 'border-noka-background-dark/8 dark:border-white/10'
        }`}
        style={highlighted ? { boxShadow: '0 4px 12px rgba(201, 169, 98, 0.4)' } : undefined}
      >
        <Picture source={item.thumbUrl} seed={item.id} className="items-start p-2" style={{ height: THUMB_HEIGHT }}>
          <View className="absolute inset-0 bg-black/25" />
          {isComingSoon && (
            <View className="rounded-full bg-[#f59e0b] px-2 py-0.5">
              <AppText className="text-[10px] font-semibold leading-[14px] text-[#0a1628]">
                {t('content.comingSoon')}
              </AppText>
            </View>
          )}
        </Picture>
        <View className="gap-1 p-3">
          <AppText numberOfLines={2} className="text-sm font-bold">
            {heading}
          </AppText>
          <AppText className="text-xs text-noka-text-secondary">
            {t('details.series.episode_minutes', { count: item.durationMinutes ?? USUAL_MINUTES })}
          </AppText>
          {learningLine && (
            <AppText numberOfLines={2} className="text-[10px] leading-[15px] text-noka-text-secondary">
              {learningLine}
            </AppText>
          )}
        </View>
      </Pressable>
      <View
        className="absolute inset-x-0 top-0 items-center justify-center"
        style={[boxNone, { height: THUMB_HEIGHT }]}
      >
        {isAccessible ? (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('details.actions.play')}
            hitSlop={8}
            onPress={() => onEpisodePlayPress(item)}
            className="size-10 items-center justify-center rounded-full border border-white/40 bg-white/25 ps-0.5 active:opacity-80"
            style={{ boxShadow: '0 0 14px rgba(201, 169, 98, 0.9)' }}
          >
            <PlayGlyph size={18} color="white" />
          </Pressable>
        ) : (
          <View
            className="size-10 items-center justify-center rounded-full bg-[#0a1628]/60"
            style={{ pointerEvents: 'none' }}
          >
            {isComingSoon ? <Calendar size={18} color="white" /> : <Clock size={18} color="white" />}
          </View>
        )}
      </View>
    </View>
  );
});

/** What the episode teaches, such as "12 vocab · 3 phrasal"; nothing when the backend says nothing about it. */
function useEpisodeLearningLine(episode: MediaEpisode): string | null {
  const { t } = useTranslation();
  const { targetVocabCount, phrasalVerbCount, idiomCount, collocationCount } = episode;
  const counts = [targetVocabCount, phrasalVerbCount, idiomCount, collocationCount];
  // One known count is enough for the whole line, and 0 counts as known. With 12 words and the
  // other three undefined, the line still has four parts: 12, 0, 0 and 0.
  if (counts.every((count) => count === undefined)) return null;
  return [
    t('details.learning.count_vocab', { count: targetVocabCount ?? 0 }),
    t('details.learning.count_phrasal', { count: phrasalVerbCount ?? 0 }),
    t('details.learning.count_idioms', { count: idiomCount ?? 0 }),
    t('details.learning.count_colloc', { count: collocationCount ?? 0 }),
  ].join(' · ');
}
