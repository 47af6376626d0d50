/*
 * Shows the device's cards as a list of words or of the titles they come from, and lets the
 * learner pick cards for a review. The rows pass from the query through a deferred copy, then
 * through the chosen title, then through search and level, into the list that is drawn. All that
 * the learner sets is state of LeitnerWordsScreen; the smaller components draw it and report
 * presses. Opening a title leads back to the words, narrowed to that title. Picked ids are kept
 * apart from the filters, so changing a filter does not drop them.
 */
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useQuery } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import Film from 'lucide-react-native/icons/film';
import ListChecks from 'lucide-react-native/icons/list-checks';
import X from 'lucide-react-native/icons/x';
import { useDeferredValue, useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Keyboard, Pressable, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isToCome, useArrival } from '@/core/sync/firstFetch';
import { useUserDatabase } from '@/core/userDatabase';
import { buildReviewHref } from '@/review/model/reviewParams';
import { DirectionalPlayIcon } from '@/shell/header/DirectionalPlayIcon';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';
import { MainButton } from '@/shell/kit/MainButton';
import { Notice } from '@/shell/kit/Notice';
import { Screen } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { SearchField } from '@/shell/kit/SearchField';
import { Segments } from '@/shell/kit/Segments';
import { useColors } from '@/shell/theme/useColors';
import { leitnerWordsQuery } from '../../data/leitnerCache';
import { firstCards } from '../../data/leitnerReads';
import { useLeitnerTitleGroups } from '../../data/useLeitnerTitleGroups';
import { LEITNER_BUCKETS, type LeitnerBucket, type LeitnerWordRow } from '../../model/leitnerWord';
import { aggregateLeitnerRowsByBucket } from '../../model/levels';
import { holdsQuery, searchLeitnerWords } from '../../model/searchWords';
import { NO_TITLE_GROUP_KEY, videoIdOf, type LeitnerTitleGroup } from '../../model/titleGroups';
import { FirstCardsNotice } from '../FirstCardsNotice';
import { LEITNER_LEVEL_DOT } from '../levelDot';
import { TITLE_ICONS, TitleCard, useTitleName } from './TitleCard';
import { WordRow } from './WordRow';

type ListView = 'words' | 'titles';
type LevelFilter = 'all' | LeitnerBucket;

/**
 * One array for all renders: a fresh [] as the default would look like new data to
 * useDeferredValue each time.
 */
const NO_CARDS: LeitnerWordRow[] = [];
/**
 * Shared as the starting value and for clearing, so it must never be changed in place; toggle
 * works on a copy.
 */
const NOTHING_PICKED: ReadonlySet<string> = new Set();
/** As many rows as a phone shows: drawn a few at a time, each time with a measurement, they take twice as long. */
const DRAWN_AT_ONCE = { initialDrawBatchSize: 12 };

/** All cards on the device: to look through, to search, by film, and to pick some for a review. */
export function LeitnerWordsScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  // The room under the last row is at least 40: an inset of 34 gives 48, an inset of 0 gives 40.
  const endRoom = Math.max(useSafeAreaInsets().bottom + 14, 40);
  const { data = NO_CARDS, isLoading: isReading } = useQuery(leitnerWordsQuery(useUserDatabase()));
  const arrival = useArrival(firstCards);
  // Thousands of cards that arrive at once are drawn bit by bit, between touches.
  const cards = useDeferredValue(data);
  // The last condition covers the moment when the rows have been read but the deferred copy is
  // still empty. Without it the screen would briefly say that the box is empty.
  const isLoading = isReading || isToCome(arrival, data.length === 0) || (cards.length === 0 && data.length > 0);
  const [text, setText] = useState('');
  const [level, setLevel] = useState<LevelFilter>('all');
  const [expanded, setExpanded] = useState<string | null>(null);
  const [view, setView] = useState<ListView>('words');
  const [titleKey, setTitleKey] = useState<string | null>(null);
  const [isPicking, setIsPicking] = useState(false);
  const [picked, setPicked] = useState(NOTHING_PICKED);
  // Titles are looked up only once their view has been opened; until then the hook gets no cards.
  // It is not set back to false, so returning to the words keeps the groups, which the title
  // filter there needs.
  const [hasAskedForTitles, setHasAskedForTitles] = useState(false);

  const { groups } = useLeitnerTitleGroups(hasAskedForTitles ? cards : NO_CARDS, hasAskedForTitles);
  // The key is what is kept in state, and the group is found anew on each render, so it shows the
  // latest title. If no group has that key, the scope falls back to all cards.
  const group = groups.find(({ key }) => key === titleKey);
  const scope = group ? cards.filter((card) => belongsTo(group, card)) : cards;
  const results = searchLeitnerWords(scope, text, level);
  // The same search text serves both views: here it is held against the titles, above against the
  // cards.
  const titles = groups.filter(({ title }) => holdsQuery(title, text));
  const isWords = view === 'words';

  // The best match stands first: whoever has scrolled through the last results must see it.
  const list = useRef<FlashListRef<LeitnerWordRow>>(null);
  // The ref is empty while the cards load and in the titles view, where this list is not mounted.
  useEffect(() => list.current?.scrollToOffset({ offset: 0, animated: false }), [text, level, titleKey]);

  // Going to the titles empties the search, since its text was meant for words. Going back to the
  // words changes the view alone, so a chosen title and level are still in force.
  const showView = (next: ListView) => {
    setView(next);
    if (next === 'words') return;
    setHasAskedForTitles(true);
    setText('');
  };
  // Level and search are cleared along with the move, so that all cards of the title show. With
  // 'mastered' left on, a title whose cards are all new would open as an empty list.
  const openTitle = (key: string) => {
    setTitleKey(key);
    setView('words');
    setLevel('all');
    setText('');
    setExpanded(null);
  };
  const startPicking = () => {
    setExpanded(null);
    setIsPicking(true);
  };
  // Both cancelling and starting the review end here, so each new round of picking begins with
  // nothing picked.
  const stopPicking = () => {
    setIsPicking(false);
    setPicked(NOTHING_PICKED);
  };
  // Builds a new set because React compares state by reference and would miss a change made in
  // place. Adding an id twice does nothing, so picking all results works when some of them are
  // picked already.
  const toggle = (ids: string[], isOn: boolean) => {
    const next = new Set(picked);
    for (const id of ids) {
      if (isOn) next.add(id);
      else next.delete(id);
    }
    setPicked(next);
  };
  const reviewPicked = () => {
    // The ids are taken from the cards, not from the set, so they follow the order of the cards
    // and leave out any card that has gone since. With cards a, b, c and picks made as c, then a,
    // the review gets a, c. The filters play no part: cards picked under another search or level
    // are included.
    const ids = cards.map(({ id }) => id).filter((id) => picked.has(id));
    if (ids.length === 0) return;
    // The ids are already held in a local array, so clearing the picks here loses nothing, and the
    // learner comes back to a list that is no longer in picking mode.
    stopPicking();
    router.push(buildReviewHref({ mode: 'words', ids, source: 'leitner_words' }));
  };

  // In the list of words, extraData carries the state that a row draws besides its card, so that
  // opening or picking reaches rows whose data stayed the same. While picking, the list gets 190
  // of room at its end, because PickingBar lies over it and would cover the last rows.
  return (
    <Screen toTheBottom>
      <ScreenHeader
        trailing={
          isWords &&
          cards.length > 0 && <PickingSwitch isOn={isPicking} onPress={isPicking ? stopPicking : startPicking} />
        }
      >
        <AppText accessibilityRole="header" numberOfLines={2} className="flex-1 text-base leading-5 font-bold">
          {t('leitner_words.title')}
        </AppText>
      </ScreenHeader>
      <View className="gap-3 pb-2">
        <View className="flex-row px-5">
          <SearchField
            value={text}
            onChange={setText}
            hint={t(isWords ? 'leitner_words.search_placeholder' : 'leitner_words.search_titles_placeholder')}
          />
        </View>
        {cards.length > 0 && (
          <View className="px-5">
            <Segments
              options={[
                { value: 'words', label: t('leitner_words.view_words') },
                { value: 'titles', label: t('leitner_words.view_titles'), icon: Film },
              ]}
              value={view}
              onChange={showView}
            />
          </View>
        )}
        {isWords && group && <TitleFilter group={group} onClear={() => setTitleKey(null)} />}
        {isWords && (
          <LevelFilters cards={isLoading || arrival === 'failed' ? null : scope} value={level} onChange={setLevel} />
        )}
        {cards.length > 0 && (
          <AppText className="px-5 text-sm text-noka-text-secondary">
            {isWords
              ? t('leitner_words.result_count', { count: results.length })
              : t('leitner_words.title_count', { count: titles.length })}
          </AppText>
        )}
      </View>
      {isLoading && <FirstCardsNotice />}
      {!isLoading && !isWords && (
        <FlashList
          key="titles"
          // Series become known later than their films, and then stand higher up.
          maintainVisibleContentPosition={{ disabled: true }}
          data={titles}
          keyExtractor={({ key }) => key}
          keyboardShouldPersistTaps="handled"
          onScrollBeginDrag={Keyboard.dismiss}
          contentContainerStyle={{ paddingBottom: endRoom }}
          ListEmptyComponent={<Notice kind="empty" message={t('leitner_words.no_results')} />}
          renderItem={({ item }) => <TitleCard group={item} onPress={openTitle} />}
        />
      )}
      {!isLoading && isWords && (
        <FlashList
          key="words"
          ref={list}
          overrideProps={DRAWN_AT_ONCE}
          maintainVisibleContentPosition={{ disabled: true }}
          data={results}
          extraData={[expanded, isPicking, picked]}
          keyExtractor={({ id }) => id}
          keyboardShouldPersistTaps="handled"
          onScrollBeginDrag={Keyboard.dismiss}
          contentContainerStyle={{ paddingBottom: isPicking ? 190 : endRoom }}
          ListHeaderComponent={arrival === 'failed' ? <FirstCardsNotice /> : null}
          ListEmptyComponent={
            <Notice
              kind="empty"
              message={t(cards.length === 0 ? 'leitner_words.empty_box' : 'leitner_words.no_results')}
            />
          }
          renderItem={({ item }) => (
            <WordRow
              row={item}
              expanded={item.id === expanded}
              onToggle={(id) => setExpanded(id === expanded ? null : id)}
              selecting={isPicking}
              selected={picked.has(item.id)}
              onSelect={(id) => toggle([id], !picked.has(id))}
            />
          )}
        />
      )}
      {isWords && isPicking && (
        <PickingBar
          pickedCount={picked.size}
          resultCount={results.length}
          areAllPicked={results.length > 0 && results.every(({ id }) => picked.has(id))}
          onToggleAll={(isOn) =>
            toggle(
              results.map(({ id }) => id),
              isOn,
            )
          }
          onReview={reviewPicked}
        />
      )}
    </Screen>
  );
}

/**
 * A card with a video belongs to the group that lists this video. A card without one belongs only
 * to the group under NO_TITLE_GROUP_KEY.
 */
function belongsTo({ key, videoIds }: LeitnerTitleGroup, card: LeitnerWordRow): boolean {
  const videoId = videoIdOf(card);
  return videoId ? videoIds.has(videoId) : key === NO_TITLE_GROUP_KEY;
}

function PickingSwitch({ isOn, onPress }: { isOn: boolean; onPress: () => void }) {
  const { t } = useTranslation();
  const { text, primary } = useColors();
  return (
    <Chip
      label={t(isOn ? 'leitner_words.select_cancel' : 'leitner_words.select_start')}
      leading={isOn ? <X size={16} color={primary} /> : <ListChecks size={16} color={text} />}
      isSelected={isOn}
      onPress={onPress}
    />
  );
}

/**
 * The whole pill is one button that lifts the filter, which is why its spoken label names that
 * action and not the title.
 */
function TitleFilter({ group, onClear }: { group: LeitnerTitleGroup; onClear: () => void }) {
  const { t } = useTranslation();
  const { primary } = useColors();
  const name = useTitleName()(group);
  const Icon = group.kind === 'series' ? TITLE_ICONS.series : TITLE_ICONS.movie;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('leitner_words.clear_group')}
      onPress={onClear}
      className="mx-5 min-h-10 flex-row items-center gap-2 self-start rounded-full border border-noka-primary bg-noka-primary/15 px-4 active:opacity-70"
    >
      <Icon size={16} color={primary} />
      <AppText numberOfLines={1} className="shrink text-sm font-semibold">
        {name}
      </AppText>
      <X size={16} color={primary} />
    </Pressable>
  );
}

interface LevelFiltersProps {
  /** Those of the current title; a search does not change the numbers. Null while they are still to come. */
  cards: LeitnerWordRow[] | null;
  value: LevelFilter;
  onChange: (level: LevelFilter) => void;
}

function LevelFilters({ cards, value, onChange }: LevelFiltersProps) {
  const { t } = useTranslation();
  const integer = useAppInteger();
  // Stays null while the cards are to come, and the chips then show their names without a number,
  // not a misleading 0. With 3 new cards and 2 in review, 'all' shows 5.
  const counts = cards && { all: cards.length, ...aggregateLeitnerRowsByBucket(cards) };
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      // The chips take touches around them, too, but never outside the list.
      className="-my-1"
      contentContainerClassName="gap-2 px-5 py-1"
    >
      {(['all', ...LEITNER_BUCKETS] as const).map((level) => (
        <Chip
          key={level}
          label={[
            t(level === 'all' ? 'leitner_words.filter_all' : `learn.boxes.${level}`),
            ...(counts ? [integer(counts[level])] : []),
          ].join(' ')}
          leading={
            level !== 'all' && (
              <View className="size-2.5 rounded-full" style={{ backgroundColor: LEITNER_LEVEL_DOT[level] }} />
            )
          }
          isSelected={level === value}
          onPress={() => onChange(level)}
        />
      ))}
    </ScrollView>
  );
}

interface PickingBarProps {
  pickedCount: number;
  resultCount: number;
  /**
   * False when there are no results: every() is true for an empty list, so the screen checks the
   * length as well.
   */
  areAllPicked: boolean;
  onToggleAll: (isOn: boolean) => void;
  onReview: () => void;
}

/**
 * The count covers all picks, including those that the filters hide, while the switch beside it
 * acts on the current results only. With 12 picked, among them all 5 results, it offers to select
 * none, and a press leaves 7 picked.
 */
function PickingBar({ pickedCount, resultCount, areAllPicked, onToggleAll, onReview }: PickingBarProps) {
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  return (
    <View
      className="absolute inset-x-0 bottom-0 gap-3 border-t border-noka-surface-outlineVariant/60 bg-noka-background px-5 pt-3"
      style={{ paddingBottom: bottom + 16 }}
    >
      <View className="min-h-8 flex-row items-center justify-between gap-3">
        <AppText className="text-sm text-noka-text-secondary">
          {t('leitner_words.selected_count', { count: pickedCount })}
        </AppText>
        <Pressable accessibilityRole="button" hitSlop={10} onPress={() => onToggleAll(!areAllPicked)}>
          <AppText className="text-sm font-semibold text-noka-text-gold">
            {areAllPicked
              ? t('leitner_words.select_none')
              : t('leitner_words.select_all_results', { count: resultCount })}
          </AppText>
        </Pressable>
      </View>
      <MainButton
        icon={DirectionalPlayIcon}
        label={t('leitner_words.review_selected')}
        disabled={pickedCount === 0}
        onPress={onReview}
      />
    </View>
  );
}
