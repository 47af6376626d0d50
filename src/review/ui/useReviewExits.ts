import { useRouter } from 'expo-router';

const LEARN_TAB = '/(tabs)/learn';
const LIBRARY_TAB = '/(tabs)/library';

/** The ways out of a review. `source` is what its address says, also after further sessions. */
export function useReviewExits(source: string | null) {
  const router = useRouter();
  const goToTabs = (tab: '/(tabs)' | typeof LEARN_TAB | typeof LIBRARY_TAB) =>
    router.canGoBack() ? router.dismissTo(tab) : router.replace(tab);
  return {
    goToTabs,
    exitReview() {
      if (!router.canGoBack()) router.replace(LEARN_TAB);
      else if (source === 'widget') router.dismissTo(LEARN_TAB);
      else router.back();
    },
    goToScenes: () => goToTabs(LIBRARY_TAB),
  };
}
