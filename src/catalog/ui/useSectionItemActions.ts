/*
 * Gives rails two actions for a title: opening its page and playing it directly. Both depend on
 * the same navigation check, so a title without a destination does nothing. Playing may first have
 * to look up an episode, and it falls back to opening the page when none is found.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import type { FeedSectionItem } from '@/api/shapes/feeds';
import { pickCatalogPosterUrl } from '@/core/objectStorage';
import { playerHref, type WatchSource } from '@/player/model/playerHref';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { fetchLatestPlayableVideoIdForSeries } from '../data/latestPlayableVideo';
import { rememberTitlePreview } from '../data/titlePreview';
import { sectionItemNavigation } from '../model/feedItems';

export type OpenableItem = Pick<FeedSectionItem, 'kind' | 'id' | 'status' | 'title' | 'posterUrl' | 'poster_url'>;

/** What a title in a rail does when it is tapped, and when its play button is. */
export function useSectionItemActions(source: WatchSource) {
  const router = useRouter();
  const queryClient = useQueryClient();
  const { locale } = useContentLocale();
  const isStillHere = useIsStillHere();

  const open = (item: OpenableItem) => {
    const href = sectionItemNavigation(item);
    if (!href) return;
    // Stored before the push, so the title and picture are there when the page mounts.
    rememberTitlePreview(queryClient, item.id, { title: item.title, pictureUrl: pickCatalogPosterUrl(item) });
    router.push(href);
  };

  /** A series starts with its latest episode; without one its page opens. */
  const play = async (item: OpenableItem) => {
    // Checked before the lookup, so no request is made for a title that cannot be played.
    if (item.status === 'COMING_SOON' || !sectionItemNavigation(item)) return;
    const videoId =
      item.kind === 'series' ? await fetchLatestPlayableVideoIdForSeries(queryClient, item.id, locale) : item.id;
    // The lookup takes time. Without this check, a learner who has moved on would have a player
    // pushed over another screen.
    if (!isStillHere()) return;
    if (videoId) router.push(playerHref(videoId, source));
    else open(item);
  };

  return { open, play };
}
