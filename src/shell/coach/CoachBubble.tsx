/*
 * Draws the caption box that the coach marks share: the outer view carries border, background and
 * shadow, the inner one the padded surface with the text. Where it stands is up to the caller.
 */
import { View } from 'react-native';
import type { PlayerChrome } from '../theme/playerChrome';
import { CoachText } from './CoachText';

interface CoachBubbleProps {
  caption: string;
  themeColors: PlayerChrome;
  /**
   * CoachMark passes width 1 in the sheet's border colour, SheetCoachMark 1.5 in the primary
   * colour.
   */
  border: { borderWidth: number; borderColor: string };
}

export function CoachBubble({ caption, themeColors, border }: CoachBubbleProps) {
  return (
    <View
      className="w-full max-w-[340px] overflow-hidden rounded-[18px]"
      style={{
        ...border,
        backgroundColor: themeColors.bg, // the surface alone lets the texts under it shine through
        boxShadow: '0px 10px 28px rgba(4, 10, 22, 0.32)',
      }}
    >
      <View className="px-5 py-3.5" style={{ backgroundColor: themeColors.sheetSurfaceBg }}>
        <CoachText className="text-base font-semibold leading-relaxed" color={themeColors.textPrimary}>
          {caption}
        </CoachText>
      </View>
    </View>
  );
}
