/*
 * Renders ThemedStatusBar beside the settings screen of the learn dictionary, so the bar does not
 * wait for the screen's dynamic import.
 */
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';
import { later } from '@/shell/routing/later';

const LearnDictionarySettingsScreen = later(
  () => import('@/leitner/ui/LearnDictionarySettingsScreen'),
  'LearnDictionarySettingsScreen',
);

export default function LearnDictionarySettingsRoute() {
  return (
    <>
      <ThemedStatusBar />
      <LearnDictionarySettingsScreen />
    </>
  );
}
