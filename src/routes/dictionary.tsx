import { DictionaryScreen } from '@/dictionary/ui/DictionaryScreen';
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';

export default function DictionaryRoute() {
  return (
    <>
      <ThemedStatusBar />
      <DictionaryScreen />
    </>
  );
}
