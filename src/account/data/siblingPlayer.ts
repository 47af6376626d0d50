import { useQuery } from '@tanstack/react-query';
import { openUrlInPackage } from '@/bubble/data/bubbleService';
import { analytics } from '@/core/analytics/analytics';
import { openUrl } from '@/platform/links';
import { fetchConfigDocument } from '@/shell/config/readRemoteConfig';
import type { RemotePlayerBlock } from '@/shell/config/remoteAppConfig';

// The sibling app plays the films on the learner's own phone, with the same account and the same flashcards.

const NOKA_PLAYER_PACKAGE = 'com.noka.player';

/** Opens a link in the sibling app; false when it is not there or does not take it. */
export const openInRaziVidove = async (link: string): Promise<boolean> =>
  // Only a build that cannot open a link inside one app leaves the choice to the system.
  openUrlInPackage(link, NOKA_PLAYER_PACKAGE) ?? (await openUrl(link));

/** The sibling app's newest release; null while it is not known. */
export const useRaziVidoveRelease = (): RemotePlayerBlock | null =>
  useQuery({
    queryKey: ['remote-app-config', 'player'],
    queryFn: async ({ signal }) => {
      const [document, { parsePlayerBlock }] = await Promise.all([
        fetchConfigDocument(signal),
        import('@/shell/config/parseRemoteConfig'),
      ]);
      return parsePlayerBlock(document);
    },
    staleTime: CONFIG_FRESH_MS,
    retry: 1,
  }).data ?? null;

/** How long a part of the remote configuration stays fresh in the cache. */
export const CONFIG_FRESH_MS = 1_800_000;

type LinkFailure = 'network' | 'server' | 'invalid_request' | 'player_missing';

export const raziVidoveAnalytics = {
  linkShown: ({ signedIn }: { signedIn: boolean }) =>
    analytics.capture('noka_player_link_shown', { signed_in: signedIn }),
  linkApproved: () => analytics.capture('noka_player_link_approved'),
  linkDeclined: () => analytics.capture('noka_player_link_declined'),
  linkFailed: ({ reason }: { reason: LinkFailure }) => analytics.capture('noka_player_link_failed', { reason }),
  sceneOpened: ({ opened }: { opened: boolean }) => analytics.capture('noka_player_scene_opened', { opened }),
  downloadOpened: ({ source, version }: { source: 'settings'; version: string }) =>
    analytics.capture('noka_player_download_opened', { source, version }),
};
