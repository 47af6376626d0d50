import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';
import { ThemedStatusBar } from '@/shell/kit/ThemedStatusBar';

export default function DictionaryRoute() {
  return (
    <>
      <ThemedStatusBar />
      <NotBuiltScreen route="dictionary" />
    </>
  );
}
