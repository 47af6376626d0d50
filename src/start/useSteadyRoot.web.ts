import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

declare global {
  interface Window {
    /** What the browser knows of its history. Older ones don't tell. */
    navigation?: { currentEntry: NavigationHistoryEntry | null; entries(): NavigationHistoryEntry[] };
  }
}

/**
 * Back and Forward of a browser set the whole navigation state anew, often without the key of its root. The router would
 * take that for another root and start the app once more: here the root that is mounted keeps its key.
 */
export function useSteadyRoot(): void {
  const ref = useNavigationContainerRef();
  useEffect(stayInApp, []);
  useEffect(() => {
    const navigation = ref.current;
    if (!navigation) return;
    const { resetRoot } = navigation;
    navigation.resetRoot = (state) => {
      const [root] = navigation.getRootState().routes;
      if (!state || state.stale === false || !root) return resetRoot(state);
      const routes = state.routes.map((route) => (route.name === root.name ? { ...route, key: root.key } : route));
      resetRoot({ ...state, routes });
    };
    return () => {
      navigation.resetRoot = resetRoot;
    };
  }, [ref]);
}

/**
 * After Back in the browser, the router takes itself for a page further than it is. Its own next step back would then
 * lead to where the learner came from: such a step is left out, and the router only writes the new address.
 */
function stayInApp() {
  const { history, navigation } = window;
  if (!navigation) return;
  history.go = (steps = 0) => {
    const here = navigation.currentEntry?.index ?? 0;
    if (navigation.entries()[here + steps]?.sameDocument) History.prototype.go.call(history, steps);
  };
}
