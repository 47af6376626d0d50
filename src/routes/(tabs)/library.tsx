import { LibraryScreen } from '@/catalog/ui/library/LibraryScreen';

export default function LibraryTabScreen() {
  return <LibraryScreen />;
}
