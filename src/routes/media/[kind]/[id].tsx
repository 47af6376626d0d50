import { useLocalSearchParams } from 'expo-router';
import { EmptyDarkScreen } from '@/shell/kit/EmptyDarkScreen';
import { NotBuiltScreen } from '@/shell/kit/NotBuiltScreen';
import { firstParam, singleParam } from '@/shell/routing/params';

export default function MediaDetailsRoute() {
  const params = useLocalSearchParams();
  const kind = singleParam(params.kind);
  const id = singleParam(params.id);
  if ((kind !== 'movie' && kind !== 'series') || !id) return <EmptyDarkScreen />;
  return (
    <NotBuiltScreen route="media/[kind]/[id]" params={{ kind, id, focusVideoId: firstParam(params.focusVideoId) }} />
  );
}
