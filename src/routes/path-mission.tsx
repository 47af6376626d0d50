import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';

export default function PathMissionRoute() {
  return <NotBuiltScreen route="path-mission" />;
}
