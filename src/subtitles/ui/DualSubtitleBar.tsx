/*
 * Draws one Persian text five times in the same place: four dark copies, each shifted by one
 * pixel, and the coloured text over them. Together with a soft shadow this gives the letters an
 * edge. The copies and the top text must share their size, line limit and alignment, or they would
 * wrap differently and the edge would come apart.
 */
import { View, type TextStyle } from 'react-native';
import { Colors } from '@/shell/theme/colors';
import { AppText } from '@/shell/kit/AppText';
import type { SubtitleColor } from './tokenPresentation';

type SubtitleSize = 'normal' | 'large';

export const getSubtitleActiveSizeClass = (size: SubtitleSize) => (size === 'large' ? 'text-2xl' : 'text-xl');
const getSubtitleActiveColorClass = (color: SubtitleColor) => (color === 'yellow' ? 'text-yellow-400' : 'text-white');

interface DualSubtitleBarProps {
  textFa: string | undefined;
  visible: boolean;
  subtitleSize?: SubtitleSize;
  subtitleColor?: SubtitleColor;
  /** Under the English line, or at the lower edge of the picture, which stays touchable. */
  variant?: 'inline' | 'videoOverlay';
}

/** The Persian line of a film with subtitles in both languages, readable over any picture. */
export function DualSubtitleBar({
  textFa,
  visible,
  subtitleSize = 'normal',
  subtitleColor = 'white',
  variant = 'inline',
}: DualSubtitleBarProps) {
  // A missing or blank translation draws nothing, so no empty padding is left behind.
  const text = textFa?.trim();
  if (!visible || !text) return null;
  const isOverlay = variant === 'videoOverlay';
  const className = `font-semibold ${subtitleSize === 'large' ? 'text-2xl leading-9' : 'text-xl leading-8'}`;
  // The blur is wider over the picture (10) than under the English line (6).
  const shadow = { ...SHADOW, textShadowRadius: isOverlay ? 10 : 6 };
  // Order matters: the coloured text comes last and so lies on top. The copies are absolute, so
  // that text alone sets the height, and `aria-hidden` keeps screen readers from reading the line
  // five times.
  return (
    <View
      className={isOverlay ? 'pointer-events-none absolute inset-x-0 bottom-0 z-10 px-4 pb-2' : 'px-2 pt-1'}
      style={{ direction: 'ltr' }}
    >
      <View>
        {DUAL_SUBTITLE_OUTLINE_OFFSETS.map(({ left, top }) => (
          <View key={`${left} ${top}`} aria-hidden className="absolute w-full" style={{ left, top }}>
            <AppText numberOfLines={2} style={[PERSIAN, { color: Colors.noka.background.dark }]} className={className}>
              {text}
            </AppText>
          </View>
        ))}
        <AppText
          numberOfLines={2}
          style={[PERSIAN, shadow]}
          className={`${className} ${getSubtitleActiveColorClass(subtitleColor)}`}
        >
          {text}
        </AppText>
      </View>
    </View>
  );
}

/**
 * Right-to-left belongs to the text alone. The container is fixed to left-to-right, so the layout
 * does not depend on the direction of the interface.
 */
const PERSIAN: TextStyle = { writingDirection: 'rtl', textAlign: 'center' };
const SHADOW: TextStyle = { textShadowColor: 'rgba(10, 22, 40, 0.88)', textShadowOffset: { width: 0, height: 0 } };
/** The same text a little to each side makes a thin dark edge. */
const DUAL_SUBTITLE_OUTLINE_OFFSETS = [
  { left: -1, top: 0 },
  { left: 1, top: 0 },
  { left: 0, top: -1 },
  { left: 0, top: 1 },
];
