/*
 * Checks the address before the details screen gets it, and passes on the video to focus.
 */
import { useLocalSearchParams } from 'expo-router';
import { firstParam, singleParam } from '@/core/routeParams';
import { EmptyDarkScreen } from '@/shell/kit/EmptyDarkScreen';
import { later } from '@/shell/routing/later';

const MediaDetailsScreen = later(() => import('@/catalog/ui/details/MediaDetailsScreen'), 'MediaDetailsScreen');

export default function MediaDetailsRoute() {
  const params = useLocalSearchParams();
  const kind = singleParam(params.kind);
  const id = singleParam(params.id);
  // An address such as /media/book/7 ends here; below, kind is narrowed to movie or series and id
  // is not empty.
  if ((kind !== 'movie' && kind !== 'series') || !id) return <EmptyDarkScreen />;
  return <MediaDetailsScreen kind={kind} id={id} focusVideoId={firstParam(params.focusVideoId)} />;
}
