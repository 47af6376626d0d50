/*
 * Runs the explore screen from one state record with the typed query, type, goal and filters. The
 * record goes down to the list and its controls, which send back partial changes that are merged
 * into it. On the way to useExploreResults the query is debounced and the goal deferred, so the
 * controls answer at once and the results follow. The same settled values are written to the
 * route's params, and the state is read from those params when the screen mounts.
 */
import { FlashList } from '@shopify/flash-list';
import { useQueryClient } from '@tanstack/react-query';
import { useLocalSearchParams, useNavigation, useRouter } from 'expo-router';
import SearchX from 'lucide-react-native/icons/search-x';
import SlidersHorizontal from 'lucide-react-native/icons/sliders-horizontal';
import X from 'lucide-react-native/icons/x';
import { useDeferredValue, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Dimensions, Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { firstParams } from '@/core/routeParams';
import { useAuthStore } from '@/core/session/authStore';
import { useDebouncedValue } from '@/core/useDebouncedValue';
import { GlassHeader } from '@/shell/header/GlassHeader';
import type { AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { IconButton } from '@/shell/kit/IconButton';
import { Notice } from '@/shell/kit/Notice';
import { SearchField } from '@/shell/kit/SearchField';
import { useGoBack } from '@/shell/routing/useGoBack';
import { useColors } from '@/shell/theme/useColors';
import { useHeaderStreak } from '../../data/feedQueries';
import { rememberTitlePreview } from '../../data/titlePreview';
import { useExploreResults } from '../../data/useExploreResults';
import { useWatchlist } from '../../data/useWatchlist';
import {
  countActiveFilters,
  EXPLORE_PARAMS,
  type ExploreFilterDraft,
  exploreSortLabelKey,
  type ExploreState,
  NO_FILTERS,
  readExploreParams,
  takesSeriesFormat,
  writeExploreParams,
} from '../../model/exploreParams';
import { type ExploreGridItem, navigationTarget, watchlistMediaType } from '../../model/exploreResults';
import { inRowsOf } from '../../model/inRowsOf';
import { HEADER_HEIGHT } from '../MainScreenHeader';
import { DiscoverGoalsSection } from './DiscoverGoalsSection';
import { ExploreFiltersBottomSheet } from './ExploreFiltersBottomSheet';
import { ExploreGridCard } from './ExploreGridCard';
import { ExploreGridSkeleton } from './ExploreGridSkeleton';
import { ExploreTypePills } from './ExploreTypePills';

/**
 * Milliseconds that must pass without a change before the text is searched for. Typing "cat" with
 * 100 ms between letters gives one search, 350 ms after the last letter.
 */
const QUIET_MS = 350;
/** The backend refuses to search for more. */
const LONGEST_QUERY = 200;

/** Finds titles by name, or by type, learning goal and filters. What it shows stands in its address. */
export function ExploreScreen() {
  // These include what useOwnAddress has written, so a screen mounted again with the same params
  // starts with the same search.
  const params = useLocalSearchParams();
  // The initialiser runs at mount only. Later changes of the params don't flow back into the
  // state, so the screen's own writes can't overwrite what is being typed.
  const [state, setState] = useState(() => readExploreParams(firstParams(params, EXPLORE_PARAMS)));
  const { type, filters } = state;
  // Trimmed before the delay, so "cat" and "cat " are one query and a trailing space starts no new
  // search. The field itself shows state.query, where the space is kept.
  const query = useDebouncedValue(state.query.trim(), QUIET_MS);
  const goal = useDeferredValue(state.goal); // the tapped card lights up before the grid follows
  // Type and filters take effect at once; only the query and the goal arrive late.
  const results = useExploreResults({ query, type, goal, filters });

  // Takes the delayed query and not state.query, so the address is not rewritten for each letter.
  useOwnAddress(writeExploreParams({ query, type, goal, filters }));
  return (
    <View className="flex-1 bg-noka-background">
      <ExploreList state={state} onChange={(change) => setState({ ...state, ...change })} results={results} />
      <ExploreHeader hasText={state.query !== ''} onClear={() => setState({ ...state, query: '' })} />
    </View>
  );
}

/** Writes what is shown into the screen's own address. */
function useOwnAddress(params: ReturnType<typeof writeExploreParams>): void {
  const navigation = useNavigation<{ setParams: (params: object) => void }>();
  // Lets the timer use the params of the latest render without making them a dependency of the
  // effect.
  const write = useEffectEvent(() => navigation.setParams(params));
  // The params may be a new object on each render, so they are compared by their content. Without
  // this the effect could run after renders that changed nothing.
  const address = JSON.stringify(params);
  // Depends on the text of the address: it runs once at mount and again when that text changes.
  useEffect(() => {
    // When the app starts here, the navigation around the screen is set up after the screen itself.
    const timer = setTimeout(() => write());
    // Drops a write that is still waiting when the address changes again or the screen goes away,
    // so the newest address wins.
    return () => clearTimeout(timer);
  }, [address]);
}

/**
 * hasText follows the raw text and not the delayed query, so the clear button comes with the first
 * character, even a space, and goes as soon as the field is empty.
 */
function ExploreHeader({ hasText, onClear }: { hasText: boolean; onClear: () => void }) {
  const { t } = useTranslation();
  const goBack = useGoBack();
  const { text } = useColors();
  const streak = useHeaderStreak();
  return (
    <GlassHeader
      streakCount={streak}
      onBack={goBack}
      rightSlot={
        hasText ? (
          <IconButton label={t('explore.accessibility.clearSearch')} onPress={onClear}>
            <X size={18} color={text} />
          </IconButton>
        ) : (
          <View />
        )
      }
    />
  );
}

interface ExploreListProps {
  state: ExploreState;
  /**
   * The change is merged over the state of the render that made this callback. Fields that change
   * together must go in one call, as a second call in the same event would undo the first.
   */
  onChange: (change: Partial<ExploreState>) => void;
  results: ReturnType<typeof useExploreResults>;
}

function ExploreList({ state, onChange, results }: ExploreListProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const queryClient = useQueryClient();
  const { top, bottom } = useSafeAreaInsets();
  // A guest's cards get no onToggleSaved at all, instead of one that does nothing.
  const isAuthenticated = useAuthStore((store) => store.isAuthenticated);
  const { isSaved, toggle } = useWatchlist();
  // Half of the window after 44 points are taken off: (390 - 44) / 2 = 173. It is measured once at
  // mount, and the skeleton gets the same number, so placeholders and cards agree.
  const [cardWidth] = useState(() => (Dimensions.get('window').width - 44) / 2);
  // The flags split the work between header and empty state. While isLoading holds, the header
  // leaves out the goals because the browse skeleton draws its own; isRefreshing only dims the
  // rows that are already there.
  const { rows, isSearching, isLoading, isRefreshing, hasSearchFailed, isEmpty, retry } = results;

  // The preview is stored before the push, so it is already in place when the next screen mounts.
  // A missing poster is stored as null.
  const open = (item: ExploreGridItem) => {
    rememberTitlePreview(queryClient, item.id, { title: item.title, pictureUrl: item.posterUrl ?? null });
    router.push(navigationTarget(item));
  };
  // The watchlist needs the media type besides the id, and it is worked out from the item here so
  // that the card need not know of it.
  const toggleSaved = (item: ExploreGridItem) => toggle(item.id, watchlistMediaType(item));
  // Each list item is a row of cards, not a single card. Its key joins the keys of its cards, for
  // example "a,b", so a row counts as new when one of its cards changes. With
  // keyboardShouldPersistTaps set to "handled", a tap on a card works at once while the keyboard
  // is open.
  return (
    <FlashList
      data={inRowsOf(2, rows)}
      keyExtractor={(row) => row.map(({ key }) => key).join()}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={{ opacity: isRefreshing ? 0.55 : 1 }}
      contentContainerStyle={{ paddingTop: top + HEADER_HEIGHT + 12, paddingBottom: bottom + 42 }}
      ListHeaderComponent={
        <View className="gap-4 pb-4">
          <SearchRow state={state} onChange={onChange} />
          <ExploreTypePills
            selected={state.type}
            onSelect={(type) =>
              onChange({
                type,
                // Playlists are a format of their own.
                filters: type === 'playlist' ? { ...state.filters, seriesFormat: 'all' } : state.filters,
              })
            }
          />
          {!isSearching && !isLoading && (
            <DiscoverGoalsSection selected={state.goal} onSelect={(goal) => onChange({ goal })} />
          )}
          {isSearching && rows.length > 0 && <ResultsLine count={rows.length} filters={state.filters} />}
        </View>
      }
      ListEmptyComponent={
        <>
          {isLoading && <ExploreGridSkeleton cardWidth={cardWidth} variant={isSearching ? 'search' : 'browse'} />}
          {hasSearchFailed && (
            <Notice
              kind="failed"
              title={t('explore.errorTitle')}
              retryLabel={t('explore.errorRetry')}
              onRetry={() => void retry()}
            />
          )}
          {isEmpty && (
            <Notice kind="empty" icon={SearchX} title={t('explore.empty')} message={t('explore.emptyHint')} />
          )}
        </>
      }
      renderItem={({ item: row }) => (
        <View className="flex-row ps-4">
          {row.map((item) => (
            <ExploreGridCard
              key={item.key}
              item={item}
              width={cardWidth}
              isSaved={isSaved(item.id)}
              onOpen={open}
              onToggleSaved={isAuthenticated ? toggleSaved : undefined}
            />
          ))}
        </View>
      )}
    />
  );
}

/**
 * Owns the filter sheet and the button that opens it. The sheet gets state.filters itself, which
 * stays the same object while the learner types, so a change of the query does not wipe an
 * unapplied draft. Clearing passes a fresh copy of NO_FILTERS: the sheet resets on a new object,
 * and the copy makes that happen even when no filter was in force.
 */
function SearchRow({ state, onChange }: Omit<ExploreListProps, 'results'>) {
  const { t } = useTranslation();
  const { text } = useColors();
  const sheet = useRef<AppBottomSheetHandle>(null);
  // Counts the filters in force and not the sheet's unapplied draft. At 0 the badge is left out.
  const filterCount = countActiveFilters(state.filters, state.type);
  return (
    <View className="flex-row gap-2 px-4">
      <SearchField
        value={state.query}
        onChange={(query) => onChange({ query })}
        hint={t('explore.searchPlaceholder')}
        maxLength={LONGEST_QUERY}
      />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('explore.filtersTitle')}
        hitSlop={10}
        onPress={() => sheet.current?.present()}
        className="size-[52px] items-center justify-center rounded-2xl border border-noka-surface-outlineVariant bg-noka-surface-containerHigh active:opacity-80 dark:bg-noka-surface-containerLow"
      >
        <SlidersHorizontal size={20} color={text} />
        {filterCount > 0 && (
          <View
            aria-hidden
            className="absolute -end-1.5 -top-1.5 size-5 items-center justify-center rounded-full bg-noka-primary"
            style={{ pointerEvents: 'none' }}
          >
            <AppText className="text-[11px] font-bold leading-[14px] text-noka-text-onPrimary">{filterCount}</AppText>
          </View>
        )}
      </Pressable>
      <ExploreFiltersBottomSheet
        ref={sheet}
        initialDraft={state.filters}
        showSeriesFormatFilter={takesSeriesFormat(state.type)}
        onApply={(filters) => onChange({ filters })}
        onClearAll={() => onChange({ filters: { ...NO_FILTERS } })}
      />
    </View>
  );
}

/**
 * The count is of titles and not of list rows: 7 titles read as 7 though they are laid out in
 * pairs. The polite live region lets a screen reader announce a new count without cutting off what
 * it is saying.
 */
function ResultsLine({ count, filters }: { count: number; filters: ExploreFilterDraft }) {
  const { t } = useTranslation();
  return (
    <View className="flex-row items-center justify-between px-4">
      <AppText accessibilityLiveRegion="polite" className="text-sm font-semibold">
        {t('explore.resultsCount', { count })}
      </AppText>
      <AppText className="text-xs text-noka-text-secondary">{t(exploreSortLabelKey(filters.sort))}</AppText>
    </View>
  );
}
