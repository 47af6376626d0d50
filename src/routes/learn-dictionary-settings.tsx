import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';

export default function LearnDictionarySettingsRoute() {
  return (
    <>
      <ThemedStatusBar />
      <NotBuiltScreen route="learn-dictionary-settings" />
    </>
  );
}
