import { useRouter } from 'expo-router';

/** One step back; a screen that a link has opened has nothing behind it and leads to the tabs. */
export function useGoBack(): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace('/(tabs)'));
}
