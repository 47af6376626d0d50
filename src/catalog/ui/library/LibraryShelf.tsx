/*
 * Lays out the signed-in library as a single virtualized list. ShelfHead is the list header and
 * holds the progress card, the challenge and the titles in progress; the rows below are the
 * watchlist, three tiles across. Removal takes two steps: a tile's options open the sheet with
 * that title's details, and the sheet's confirmation hands the id back to useWatchlist. The same
 * hook supplies the media type both for opening a title and for removing it.
 */
import { FlashList } from '@shopify/flash-list';
import { useRouter } from 'expo-router';
import Bookmark from 'lucide-react-native/icons/bookmark';
import CirclePlay from 'lucide-react-native/icons/circle-play';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { LibraryFeedResponse, LibraryWatchlistItem } from '@/api/shapes/feeds';
import { formatMediaTitle } from '@/core/text/localizedText';
import { usePathsHome } from '@/path/data/usePathsHome';
import { PATH_TAB_HREF } from '@/path/model/pathHrefs';
import { playerHref } from '@/player/model/playerHref';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { useWatchlist } from '../../data/useWatchlist';
import { inRowsOf } from '../../model/inRowsOf';
import { LIBRARY_LEVELS, titlesInProgress, titlesOnWatchlist, watchlistNavigationTarget } from '../../model/library';
import { HEADER_HEIGHT } from '../MainScreenHeader';
import { Rail } from '../Rail';
import { EmptySection } from './EmptySection';
import { IN_PROGRESS_CARD_WIDTH, InProgressCard } from './InProgressCard';
import { LibraryChallengeCard } from './LibraryChallengeCard';
import { LibraryProgressCard } from './LibraryProgressCard';
import { FindFilmTile, WatchlistPosterTile } from './WatchlistPosterTile';
import { type WatchlistRemoveHandle, WatchlistRemoveBottomSheet } from './WatchlistRemoveBottomSheet';

/**
 * Sets both the length of a row and the tile width, but the 56 taken off the window width below
 * fits three columns only and has to change with it.
 */
const COLUMNS = 3;
/** Ends the watchlist. */
const FIND = 'find';

/** Everything on the learner's shelf, as one list that ends in the watchlist. */
export function LibraryShelf({ library }: { library: LibraryFeedResponse }) {
  const { t } = useTranslation();
  const router = useRouter();
  const { locale } = useContentLocale();
  const { top } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const sheet = useRef<WatchlistRemoveHandle>(null);
  const { change, isChanging, mediaTypeOf } = useWatchlist();
  const watchlist = titlesOnWatchlist(library.my_watchlist);
  // The 56 is the room a row needs beside its tiles: 16 of padding at each side and two gaps of
  // 12. A window 390 wide gives (390 - 56) / 3 = 111.33, so 111; rounding down keeps three tiles
  // from overflowing the row.
  const tileWidth = Math.floor((width - 56) / COLUMNS);

  const levelText = (level: string) => {
    // Looking the level up in the list narrows a free string to a known translation key. A level
    // that is not in the list is shown as it came, and not as a missing key.
    const known = LIBRARY_LEVELS.find((name) => name === level);
    return known ? t(`library.levels.${known}`) : level;
  };
  // The sheet gets its texts at the moment of opening, already localized, so it need not look the
  // title up again. Nothing is changed until onConfirm.
  const askToRemove = (item: LibraryWatchlistItem) =>
    sheet.current?.open({
      mediaId: item.id,
      title: formatMediaTitle(item.title, locale),
      coverUri: item.cover_url ?? null,
      levelLabel: item.level ? levelText(item.level) : null,
    });
  // FIND is added only when there are titles; otherwise the data stays empty so that the list
  // shows its empty state and not a lone tile. Seven titles make eight cells with FIND at the end.
  // A row's key joins the ids in it, so removing a title changes the keys of its row and of the
  // later rows that move up.
  return (
    <>
      <FlashList
        data={watchlist.length > 0 ? inRowsOf<LibraryWatchlistItem | typeof FIND>(COLUMNS, [...watchlist, FIND]) : []}
        keyExtractor={(row) => row.map((item) => (item === FIND ? FIND : item.id)).join()}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingTop: top + HEADER_HEIGHT + 16, paddingBottom: 130 }}
        ListHeaderComponent={<ShelfHead library={library} watchlistCount={watchlist.length} />}
        ListEmptyComponent={
          <EmptySection
            icon={Bookmark}
            title={t('library.watchlistEmpty')}
            body={t('library.watchlistEmptyBody')}
            actionLabel={t('library.browse')}
            onAction={() => router.push('/explore')}
          />
        }
        renderItem={({ item: row }) => (
          <View className="flex-row gap-3 px-4 pb-4">
            {row.map((item) =>
              item === FIND ? (
                <FindFilmTile key={FIND} width={tileWidth} onPress={() => router.push('/explore')} />
              ) : (
                <WatchlistPosterTile
                  key={item.id}
                  item={item}
                  width={tileWidth}
                  levelText={item.level && levelText(item.level)}
                  removing={isChanging(item.id)}
                  onPressOpen={() => router.push(watchlistNavigationTarget(item.id, mediaTypeOf(item.id)))}
                  onPressOptions={() => askToRemove(item)}
                />
              ),
            )}
          </View>
        )}
      />
      <WatchlistRemoveBottomSheet
        ref={sheet}
        onConfirm={(mediaId) => change({ mediaId, mediaType: mediaTypeOf(mediaId) }, false)}
      />
    </>
  );
}

interface ShelfHeadProps {
  library: LibraryFeedResponse;
  /**
   * Counts titles only, without the extra FIND cell.
   */
  watchlistCount: number;
}

function ShelfHead({ library, watchlistCount }: ShelfHeadProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { locale } = useContentLocale();
  // Undefined until the path data is there. The points tile and the challenge card are then left
  // out, while the rest of the head, which needs only the library feed, is shown.
  const { data: path } = usePathsHome();
  const { daily_study_time_minutes, daily_goal_minutes, current_streak_days } = library.user_stats;
  const inProgress = titlesInProgress(library.continue_watching);
  // The first title in progress feeds the progress card's button, so that button and the first
  // card of the rail lead to the same video. With an empty list this is undefined, continueTitle
  // becomes null and the button turns to exploring.
  const [latest] = inProgress;
  // Shared by the button and the rail cards, so both open the player with the same
  // continue_watching source.
  const resume = (videoId: string) => router.push(playerHref(videoId, 'continue_watching'));
  const explore = () => router.push('/explore');
  // Any minutes at all count as having studied today, so 1 minute brightens the flame even if the
  // goal is 20. The rail's item width is the card's 232 plus 12 for the space after it.
  return (
    <View className="gap-4 pb-3">
      <Heading className="text-2xl">{t('library.title')}</Heading>
      <View className="gap-3 px-4">
        <LibraryProgressCard
          minutesDone={daily_study_time_minutes}
          goalMinutes={daily_goal_minutes}
          streak={current_streak_days}
          studiedToday={daily_study_time_minutes > 0}
          lastActiveDate={path?.streak.lastActiveDate}
          xpTotal={path?.xpTotal ?? null}
          continueTitle={latest ? formatMediaTitle(latest.title, locale) : null}
          onContinue={() => latest && resume(latest.id)}
          onFind={explore}
          onPressXp={() => router.push('/path-xp')}
        />
        {path && <LibraryChallengeCard home={path} onOpen={() => router.push(PATH_TAB_HREF)} />}
      </View>
      <Heading className="pt-3 text-lg">{t('home.continueWatching')}</Heading>
      {inProgress.length > 0 ? (
        <Rail
          items={inProgress}
          itemWidth={IN_PROGRESS_CARD_WIDTH + 12}
          keyOf={({ id }) => id}
          renderItem={(item) => <InProgressCard item={item} onPress={() => resume(item.id)} />}
        />
      ) : (
        <EmptySection
          icon={CirclePlay}
          title={t('library.continueWatchingEmpty')}
          body={t('library.continueWatchingEmptyBody')}
          actionLabel={t('library.browse')}
          onAction={explore}
        />
      )}
      <View className="flex-row items-baseline justify-between pe-4 pt-3">
        <Heading className="text-lg">{t('library.myWatchlist')}</Heading>
        {watchlistCount > 0 && (
          <AppText className="text-[13px] text-noka-text-secondary">
            {t('library.watchlistCount', { count: watchlistCount, value: watchlistCount })}
          </AppText>
        )}
      </View>
    </View>
  );
}

/**
 * Marks the text as a header for screen readers. The size is left to className, as the page title
 * is larger than the section titles.
 */
const Heading = ({ className, children }: { className: string; children: string }) => (
  <AppText accessibilityRole="header" className={`px-4 font-bold ${className}`}>
    {children}
  </AppText>
);
