import { useLocalSearchParams } from 'expo-router';
import { firstParam } from '@/core/routeParams';
import { GalleryScreen } from '../GalleryScreen';

export default function GalleryRoute() {
  return <GalleryScreen title={firstParam(useLocalSearchParams().section)} />;
}
