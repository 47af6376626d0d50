/*
 * Paints a challenge's artwork in layers. A diagonal gradient in the genre's colours lies at the
 * bottom; above it comes either the picture with a tinted scrim, or, when there is no picture, two
 * pale circles and the genre's icon. The caller's children are rendered last, so they lie on top
 * of both versions. One key, worked out from the category, selects colours and icon together.
 */
import { LinearGradient } from 'expo-linear-gradient';
import Briefcase from 'lucide-react-native/icons/briefcase';
import Coffee from 'lucide-react-native/icons/coffee';
import Film from 'lucide-react-native/icons/film';
import Heart from 'lucide-react-native/icons/heart';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Tv from 'lucide-react-native/icons/tv';
import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { PictureView } from '@/platform/pictureView';
import { Scrim } from '@/platform/scrim';
import type { KitIcon } from '@/shell/kit/icon';
import { usePicture } from '@/shell/kit/usePicture';
import { pathPosterKey, usePathTheme, type PathPosterKey } from '@/shell/theme/pathTheme';

interface PathPosterProps {
  /** The challenge's genre, which gives the colours and the icon. */
  category?: string | null;
  /** An object-store key or a full address. */
  imageUrl?: string | null;
  /** The icon's size where there is no picture. */
  artSize?: number;
  /** Size and corners. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/**
 * The `Record` type asks for an icon for each poster key, so a key added to the theme fails the
 * type check until it has one here.
 */
const ICONS: Record<PathPosterKey, KitIcon> = {
  teen: Heart,
  sitcom: Tv,
  workplace: Briefcase,
  daily: Coffee,
  animation: Film,
  default: Sparkles,
};

/** The artwork of a challenge: its cover, or a drawing in the colours of its genre. */
export function PathPoster({ category, imageUrl, artSize = 88, style, children }: PathPosterProps) {
  const key = pathPosterKey(category);
  const colors = usePathTheme().posters[key];
  // The scrim appends two alpha digits to `light` and `dark`, so the theme must give them as
  // six-digit hex. `33` is 51 of 255, or 20 percent, and `CC` is 80 percent; a short form such as
  // #abc would become an invalid colour.
  const [light = '', middle = '', dark = ''] = colors;
  // Without a usable picture this is falsy and the drawing is shown. The gradient is there in both
  // cases, so it also backs any part that the picture leaves clear.
  const picture = usePicture(imageUrl);
  const Icon = ICONS[key];
  return (
    <View style={[styles.poster, style]}>
      <LinearGradient colors={[light, middle, dark]} start={{ x: 1, y: 0 }} end={{ x: 0, y: 1 }} style={styles.layer} />
      {picture ? (
        <>
          <View style={styles.layer}>
            <PictureView {...picture} />
          </View>
          {/* Keeps text readable that lies on the lower part. */}
          <Scrim colors={[`${light}33`, `${dark}CC`]} />
        </>
      ) : (
        <View style={styles.layer}>
          <View style={[styles.circle, styles.largeCircle]} />
          <View style={[styles.circle, styles.smallCircle]} />
          <View style={styles.icon}>
            <Icon size={artSize} strokeWidth={1.4} color="#FFFFFF" />
          </View>
        </View>
      )}
      {children}
    </View>
  );
}

/**
 * The layers fill the poster and let touches through. The circles reach past its edges on purpose,
 * and `overflow: 'hidden'` on the poster cuts them off. A radius of 90 is half of 180 and more
 * than half of 110, so both come out round.
 */
const styles = StyleSheet.create({
  poster: { overflow: 'hidden' },
  layer: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  circle: { position: 'absolute', borderRadius: 90, backgroundColor: 'rgba(255,255,255,0.14)' },
  largeCircle: { top: -60, end: -50, width: 180, height: 180 },
  smallCircle: { top: 30, start: -30, width: 110, height: 110, opacity: 0.6 },
  icon: { position: 'absolute', top: 18, end: 18, opacity: 0.5, transform: [{ rotate: '-10deg' }] },
});
