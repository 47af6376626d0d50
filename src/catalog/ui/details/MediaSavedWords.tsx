/*
 * Picks the flashcards made from the given videos out of the cached Leitner words and lists them
 * under a title with their count. The filter runs on each render, so a change in the query's data
 * shows at once. At first a handful of rows is drawn directly; the toggle swaps them for a
 * scrolling list of fixed height. A row leads to the word's own page, and the button below starts
 * a review of the same videos. Whether the list is open is the only state held here.
 */
import { FlashList } from '@shopify/flash-list';
import { useQuery } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useArrival } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import { wordDetailHref } from '@/dictionary/model/wordDetailParams';
import { leitnerWordsQuery } from '@/leitner/data/leitnerCache';
import { firstCards } from '@/leitner/data/leitnerReads';
import type { LeitnerWordRow } from '@/leitner/model/leitnerWord';
import { LEITNER_LEVEL_DOT } from '@/leitner/ui/levelDot';
import { buildReviewHref } from '@/review/model/reviewParams';
import { AppText } from '@/shell/kit/AppText';
import { MainButton } from '@/shell/kit/MainButton';

/**
 * How many rows the closed list shows. The number of further words is counted from it too, so the
 * label and the rows agree.
 */
const FIRST_WORDS = 5;

interface MediaSavedWordsProps {
  /**
   * Decides which cards belong here, and goes on unchanged to the review, so both cover the same
   * videos.
   */
  videoIds: string[];
  /**
   * Changes the wording of the title only; the choice of cards rests on videoIds.
   */
  scope: 'movie' | 'episode';
}

/** The learner's flashcards from this video; nothing without any, or before all of them are known. */
export function MediaSavedWords({ videoIds, scope }: MediaSavedWordsProps) {
  const { t } = useTranslation();
  const router = useRouter();
  // Until the query has data the cards count as an empty list, which leads to the early return
  // below rather than to an error in the filter.
  const { data: cards = [] } = useQuery(leitnerWordsQuery(useUserDatabase()));
  // While the first cards are still arriving the section stays hidden even if some already match,
  // because the count and the "more" label would be too low.
  const areToCome = useArrival(firstCards) === 'arriving';
  const [isExpanded, setIsExpanded] = useState(false);
  // A card without a video has a null video_id and never belongs to a title; the null check also
  // narrows the type for includes.
  const words = cards.filter(({ video_id }) => video_id !== null && videoIds.includes(video_id));
  // Zero or negative when all words fit: 3 words give -2 and 5 give 0, so no toggle is drawn,
  // while 8 give 3 and the label speaks of 3 more.
  const others = words.length - FIRST_WORDS;
  // This return has to stay below the hooks, since React needs them called in the same order on
  // every render.
  if (words.length === 0 || areToCome) return null;
  return (
    <View className="gap-3">
      <View className="flex-row flex-wrap items-baseline justify-between gap-x-3">
        <AppText accessibilityRole="header" className="text-sm font-bold">
          {t(scope === 'episode' ? 'details.my_words.title_episode' : 'details.my_words.title_movie')}
        </AppText>
        <AppText className="text-xs text-noka-text-secondary">
          {t('details.my_words.count', { count: words.length })}
        </AppText>
      </View>
      <View className="rounded-xl border border-noka-background-dark/8 dark:border-[#e8dcc4]/16">
        {isExpanded ? (
          <View className="h-[360px]">
            <FlashList
              data={words}
              nestedScrollEnabled
              keyExtractor={({ id }) => id}
              renderItem={({ item, index }) => <WordRow card={item} isFirst={index === 0} />}
            />
          </View>
        ) : (
          words.slice(0, FIRST_WORDS).map((card, index) => <WordRow key={card.id} card={card} isFirst={index === 0} />)
        )}
        {others > 0 && (
          <Pressable
            accessibilityRole="button"
            aria-expanded={isExpanded}
            onPress={() => setIsExpanded(!isExpanded)}
            className="items-center border-t border-noka-background-dark/8 py-2.5 active:opacity-70 dark:border-[#e8dcc4]/16"
          >
            <AppText className="text-[13px] font-semibold text-noka-text-gold">
              {isExpanded
                ? t('details.my_words.show_less')
                : `${t('details.my_words.show_all')} (${t('details.my_words.more', { count: others })})`}
            </AppText>
          </Pressable>
        )}
      </View>
      <MainButton
        kind="secondary"
        label={t('details.my_words.review')}
        onPress={() => router.push(buildReviewHref({ mode: 'video', videoIds, source: 'media_details' }))}
      />
    </View>
  );
}

/**
 * The first row has no top border, because the box around the list already draws one there.
 */
function WordRow({ card, isFirst }: { card: LeitnerWordRow; isFirst: boolean }) {
  const { t } = useTranslation();
  const router = useRouter();
  // The level picks both the dot's colour and the box name that is read out, so the colour is not
  // the only sign of it. A missing translation is dropped from the spoken label, which leaves the
  // word without a dangling dash.
  const { word, translation, pos, level } = card;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('details.my_words.level_accessibility', {
        word: [word, translation].filter(Boolean).join(' — '),
        level: t(`learn.boxes.${level}`),
      })}
      onPress={() => router.push(wordDetailHref(word, { translationFa: translation, pos }))}
      className={`flex-row items-center gap-2.5 px-3 py-2.5 active:opacity-70 ${
        isFirst ? '' : 'border-t border-noka-background-dark/8 dark:border-[#e8dcc4]/16'
      }`}
    >
      <View className="size-2 rounded-full" style={{ backgroundColor: LEITNER_LEVEL_DOT[level] }} />
      <AppText numberOfLines={1} className="max-w-[60%] shrink-0 text-sm font-semibold">
        {word}
      </AppText>
      <AppText numberOfLines={1} className="min-w-0 flex-1 text-end text-[13px] text-noka-text-secondary">
        {translation}
      </AppText>
    </Pressable>
  );
}
