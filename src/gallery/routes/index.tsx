import { useLocalSearchParams } from 'expo-router';
import { GalleryScreen } from '@/gallery/GalleryScreen';
import { firstParam } from '@/shell/routing/params';

export default function GalleryRoute() {
  return <GalleryScreen title={firstParam(useLocalSearchParams().section)} />;
}
