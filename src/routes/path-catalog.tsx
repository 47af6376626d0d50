import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function PathCatalogRoute() {
  return <NotBuiltScreen route="path-catalog" />;
}
