/*
 * Loads a title by kind and id and leads on to the player, to the page of an episode, or to
 * sign-in. The outer screen chooses between a failure notice, a skeleton and the page, so the page
 * is mounted only once there is a view model. The page works out whether the title can be played
 * and, if not, what to say about it, and shares that with the hero, the floating dock and the
 * parts below the hero. Those parts differ for a series, which has seasons to pick, and a movie,
 * which has learning categories to open.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Dimensions, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { CatalogVideo } from '@/api/shapes/catalog';
import { useAuthStore } from '@/core/session/authStore';
import { playerHref } from '@/player/model/playerHref';
import { Notice } from '@/shell/kit/Notice';
import { Screen } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useGoBack } from '@/shell/routing/useGoBack';
import { useIsDark } from '@/shell/theme/useIsDark';
import { rememberTitlePreview, useTitlePreview } from '../../data/titlePreview';
import { useMediaDetails } from '../../data/useMediaDetails';
import { useWatchlist } from '../../data/useWatchlist';
import type { LearningCategory } from '../../model/learningCategories';
import { mediaDetailsHref, type MediaKind } from '../../model/mediaDetailsHref';
import type { MovieViewModel } from '../../model/movieViewModel';
import { episodeIsAccessibleForPlayback, type MediaViewModel, type SeriesViewModel } from '../../model/seriesViewModel';
import { VideoLearningSheet } from '../learning/VideoLearningSheet';
import { MediaDetailsSkeleton } from './MediaDetailsSkeleton';
import { MediaSavedWords } from './MediaSavedWords';
import { SeriesCinematicHero } from './SeriesCinematicHero';
import { DOCK_ROOM, SeriesFloatingActionDock } from './SeriesFloatingActionDock';
import { SeriesInfoDeck } from './SeriesInfoDeck';
import { SeriesSeasonEpisodes } from './SeriesSeasonEpisodes';

interface MediaDetailsScreenProps {
  kind: MediaKind;
  id: string;
  /** Of a series: the episode that a link points at. */
  focusVideoId?: string;
}

/** The page of a title: the hub between the catalogue and the player. */
export function MediaDetailsScreen({ kind, id, focusVideoId }: MediaDetailsScreenProps) {
  const { t } = useTranslation();
  const goBack = useGoBack();
  const isDark = useIsDark();
  // Measured once at mount and kept, so a later change of the window does not resize the hero.
  // Skeleton and page get the same number, and the hero keeps its width when one gives way to the
  // other.
  const [width] = useState(() => Dimensions.get('window').width);
  const preview = useTitlePreview(id);
  const details = useMediaDetails(kind, id);
  const { vm, isBlockingPending, isError, isRetrying, refetch } = details;

  // The notice is for a failure that leaves nothing to show: if there is a view model, an error
  // keeps the page up. While the first load is still blocking, the skeleton goes before the
  // notice.
  if (!isBlockingPending && isError && !vm) {
    return (
      <Screen>
        <ScreenHeader />
        <Notice
          kind="failed"
          message={t('details.load_error')}
          onRetry={() => void refetch()}
          retryLabel={t('details.retry')}
          isRetrying={isRetrying}
        />
      </Screen>
    );
  }
  // Catches a missing view model without an error too, and so narrows vm for the page below.
  if (isBlockingPending || !vm) {
    return <MediaDetailsSkeleton kind={kind} preview={preview} width={width} isDark={isDark} onBack={goBack} />;
  }
  // The spread brings a vm whose type may still be empty; the narrowed one has to come after it,
  // since the later prop wins.
  return <MediaDetailsPage {...details} vm={vm} id={id} focusVideoId={focusVideoId} width={width} />;
}

/**
 * Follows whatever the hook returns, but insists on a vm that is there.
 */
interface MediaDetailsPageProps extends ReturnType<typeof useMediaDetails> {
  vm: MediaViewModel;
  id: string;
  focusVideoId?: string;
  width: number;
}

function MediaDetailsPage({ vm, movieCatalogVideo, latestPlayableId, id, focusVideoId, width }: MediaDetailsPageProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const goBack = useGoBack();
  const isDark = useIsDark();
  const { top, bottom } = useSafeAreaInsets();
  // Read here again so that the hero is given the same preview picture that the skeleton had.
  const preview = useTitlePreview(id);
  const { isListed, isChanging, change } = useWatchlist();

  const canPlay = latestPlayableId !== null;
  const isComingSoon = isTitleComingSoon(vm, movieCatalogVideo, canPlay);
  const playText = t(vm.kind === 'series' ? 'details.actions.play_latest' : 'details.actions.play');
  // Spoken in place of the play text when nothing can be played; "coming soon" goes before the
  // general reason.
  const whyNot = t(isComingSoon ? 'content.comingSoon' : 'details.watchDisabledAccessibility');
  // Shared by the hero and the dock. Without a playable id it does nothing.
  const play = () => {
    if (latestPlayableId) router.push(playerHref(latestPlayableId, vm.kind === 'series' ? 'series' : 'other'));
  };
  // The dock stands outside the scroll view and stays put while the page moves; the bottom padding
  // lets the last content scroll clear of it. The hero's watchlist button only adds: for a title
  // that is already listed the press changes nothing.
  return (
    <View className="flex-1 bg-noka-background">
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{ paddingBottom: bottom + DOCK_ROOM }}>
        <SeriesCinematicHero
          backdropUrl={vm.backdropUrl || vm.posterUrl}
          previewUrl={preview?.pictureUrl}
          width={width}
          topInset={top}
          isDark={isDark}
          onBack={goBack}
          onPlayPress={play}
          playDisabled={!canPlay}
          playAccessibilityLabel={canPlay ? playText : whyNot}
          onAddWatchlist={() => !isListed(id) && change({ mediaId: id, mediaType: vm.kind }, true)}
          isInWatchlist={isListed(id)}
          isWatchlistPending={isChanging(id)}
        />
        {vm.kind === 'series' ? (
          <SeriesParts vm={vm} isComingSoon={isComingSoon} focusVideoId={focusVideoId} />
        ) : (
          <MovieParts vm={vm} isComingSoon={isComingSoon} canPlay={canPlay} />
        )}
      </ScrollView>
      <SeriesFloatingActionDock
        label={isComingSoon ? t('content.comingSoon') : playText}
        accessibilityLabel={canPlay ? playText : whyNot}
        disabled={!canPlay}
        onPress={play}
      />
    </View>
  );
}

/**
 * A movie goes by the flag of its catalogue video, and without a video the answer is false. A
 * series must have nothing to play and all its episodes marked: with two of three marked it is not
 * coming soon.
 */
function isTitleComingSoon(vm: MediaViewModel, video: CatalogVideo | null, canPlay: boolean): boolean {
  if (vm.kind === 'movie') return video?.isComingSoon === true;
  const episodes = vm.seasons.flatMap((season) => season.episodes);
  // The length is checked because every() is true for an empty list; a series without episodes
  // would otherwise pass as coming soon.
  return !canPlay && episodes.length > 0 && episodes.every((episode) => episode.isComingSoon);
}

interface SeriesPartsProps {
  vm: SeriesViewModel;
  isComingSoon: boolean;
  focusVideoId?: string;
}

function SeriesParts({ vm, isComingSoon, focusVideoId }: SeriesPartsProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const queryClient = useQueryClient();
  // The pick remembers the view model it was made in, so a new one makes it stale without an
  // effect to reset it. The null at the start equals no view model, which lets the linked
  // episode's season win at first.
  const [picked, setPicked] = useState<{ index: number; in: MediaViewModel | null }>({ index: 0, in: null });

  // The season of the episode that a link points at comes first, again whenever the series has been read anew.
  const focused = vm.seasons.findIndex(({ episodes }) => episodes.some((episode) => episode.id === focusVideoId));
  // Say the linked episode is in the season at index 2. At first picked.in is null, which gives 2;
  // picking 0 stores this vm, which gives 0; a new vm object gives 2 again. Without such an
  // episode findIndex returns -1, and the pick then holds across reloads.
  const seasonIndex = focused >= 0 && picked.in !== vm ? focused : picked.index;
  // A kept index may lie past the end when a reload brings fewer seasons; the season number then
  // comes from the first season, or is 1 if there are none.
  return (
    <>
      <SeriesInfoDeck
        title={vm.title}
        seasonNumber={(vm.seasons[seasonIndex] ?? vm.seasons[0])?.seasonNumber ?? 1}
        year={vm.year}
        ageRating={vm.ageRating}
        level={vm.level}
        genres={vm.genres}
        description={vm.description}
        seriesFormat={vm.formatType}
        availabilityNote={isComingSoon ? t('details.comingSoonTeaser') : undefined}
      />
      {vm.seasons.length > 0 && (
        <SeriesSeasonEpisodes
          seasons={vm.seasons}
          selectedSeasonIndex={seasonIndex}
          onSelectSeasonIndex={(index) => setPicked({ index, in: vm })}
          focusVideoId={focusVideoId}
          onEpisodePress={(episode) => {
            // Stored before the push, under the id that the next page looks up, so that its
            // skeleton can show this name and picture.
            rememberTitlePreview(queryClient, episode.id, { title: episode.title, pictureUrl: episode.thumbUrl });
            // An episode's page is of kind 'movie' and is drawn by MovieParts, where the content
            // type 'EPISODE' sets the scope of the saved words.
            router.push(mediaDetailsHref('movie', episode.id));
          }}
          onEpisodePlayPress={(episode) => {
            // The same test by which EpisodeCard decides whether to show its play button.
            if (episodeIsAccessibleForPlayback(episode)) router.push(playerHref(episode.id, 'series'));
          }}
        />
      )}
    </>
  );
}

interface MoviePartsProps {
  vm: MovieViewModel;
  isComingSoon: boolean;
  canPlay: boolean;
}

function MovieParts({ vm, isComingSoon, canPlay }: MoviePartsProps) {
  const { t } = useTranslation();
  const router = useRouter();
  // Decides what a tap on a learning category does: it opens the sheet for a signed-in learner and
  // leads anyone else to sign-in, with the category left at null.
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  // Null means that no sheet is open. Closing it sets null again and unmounts the sheet, so none
  // of its own state lasts until the next opening.
  const [category, setCategory] = useState<LearningCategory | null>(null);
  // Worked out in any case, but handed to the deck only when the movie cannot be played.
  const whyNot = t(isComingSoon ? 'details.comingSoonTeaser' : 'details.playbackNotReady');
  return (
    <>
      <SeriesInfoDeck
        title={vm.title}
        year={vm.year}
        ageRating={vm.ageRating}
        level={vm.level}
        genres={vm.genres}
        description={vm.description}
        runtimeMinutes={vm.runtimeMinutes}
        contentType={vm.contentType}
        catalogSeasonNumber={vm.catalogSeasonNumber}
        catalogEpisodeNumber={vm.catalogEpisodeNumber}
        resolutions={vm.resolutions}
        learningStats={vm.learningStats}
        availabilityNote={canPlay ? undefined : whyNot}
        onLearningCategoryPress={isAuthenticated ? setCategory : () => router.push('/auth')}
        savedWords={<MediaSavedWords videoIds={[vm.id]} scope={vm.contentType === 'EPISODE' ? 'episode' : 'movie'} />}
      />
      {category && <VideoLearningSheet videoId={vm.id} category={category} onClose={() => setCategory(null)} />}
    </>
  );
}
