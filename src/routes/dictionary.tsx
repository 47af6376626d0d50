/*
 * Renders ThemedStatusBar beside the dictionary screen, so the bar does not wait for the screen's
 * dynamic import.
 */
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';
import { later } from '@/shell/routing/later';

const DictionaryScreen = later(() => import('@/dictionary/ui/DictionaryScreen'), 'DictionaryScreen');

export default function DictionaryRoute() {
  return (
    <>
      <ThemedStatusBar />
      <DictionaryScreen />
    </>
  );
}
