import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function LibraryRoute() {
  return <NotBuiltScreen route="(tabs)/library" />;
}
