import { LearnDictionarySettingsScreen } from '@/leitner/ui/LearnDictionarySettingsScreen';
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';

export default function LearnDictionarySettingsRoute() {
  return (
    <>
      <ThemedStatusBar />
      <LearnDictionarySettingsScreen />
    </>
  );
}
