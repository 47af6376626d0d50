import Clapperboard from 'lucide-react-native/icons/clapperboard';
import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { PictureView } from '@/platform/pictureView';
import { Scrim } from '@/platform/scrim';
import { usePicture } from './usePicture';

interface PictureProps {
  /** An object-store key or a full address. */
  source: string | null | undefined;
  /** Such as the title's id: a missing picture gets a blank poster, always the same for it. Without one, only a tint. */
  seed?: string;
  /** Size and corners. */
  className?: string;
  style?: StyleProp<ViewStyle>;
  /** Drawn over the picture. */
  children?: ReactNode;
}

/** Any picture from the net. While it loads its place is tinted. */
export function Picture({ source, seed, className = '', style, children }: PictureProps) {
  const picture = usePicture(source);
  return (
    <View className={`overflow-hidden bg-noka-text-secondary/15 ${className}`} style={style}>
      {picture ? <PictureView {...picture} /> : seed !== undefined && <BlankPoster seed={seed} />}
      {children}
    </View>
  );
}

const BLANK_POSTERS = [
  ['#24456f', '#101f3a'],
  ['#5b4a78', '#221a3d'],
  ['#2f6a68', '#10292f'],
  ['#7d5a3c', '#33211b'],
] as const;

function BlankPoster({ seed }: { seed: string }) {
  const sum = [...seed].reduce((total, character) => total + character.charCodeAt(0), 0);
  const colors = BLANK_POSTERS[sum % BLANK_POSTERS.length] ?? BLANK_POSTERS[0];
  return (
    <View className="absolute inset-0 items-center justify-center">
      <Scrim colors={colors} />
      <View>
        <Clapperboard size={28} strokeWidth={1.4} color="rgba(232, 220, 196, 0.45)" />
      </View>
    </View>
  );
}
