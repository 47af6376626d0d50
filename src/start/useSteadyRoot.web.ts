import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

/**
 * After a reload, Back and Forward of a browser set the whole navigation state anew, without the key of its root. The
 * router would take that for another root and start the app once more: here the root that is mounted keeps its key.
 */
export function useSteadyRoot(): void {
  const ref = useNavigationContainerRef();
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
