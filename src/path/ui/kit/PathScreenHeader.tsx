/*
 * Draws a screen's top bar as one row: a round back button, the title with an optional second
 * line, and optional content at the end. The chosen size picks one set of measures, which the row,
 * the button and the title share. Where the back button or the end content is missing, an empty
 * view takes its place, so the title's column keeps room on both sides. Nothing is held in state
 * here, and a press on the button goes straight to the caller's handler.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BackChevronIcon } from '@/shell/header/DirectionalChevron';
import { AppText } from '@/shell/kit/AppText';
import { SpringButton } from '@/shell/kit/SpringButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { PathStepBar, type PathSteps } from './PathStepBar';

interface PathScreenHeaderProps {
  title: string;
  /** Without it there is no back button, and the title stays where it is. */
  onBack?: () => void;
  subtitle?: string;
  /** A step bar in the place of the subtitle. */
  steps?: PathSteps;
  /** At the end of the row. */
  right?: ReactNode;
  size?: 'default' | 'large';
}

/**
 * In the default size the title starts 12 + 40 + 8 = 60 from the edge, with or without a back
 * button, because the spacer is as wide as the button. In the large size it starts at 16 + 44 + 12
 * = 72.
 */
const SIZES = {
  default: { side: 12, bottom: 8, height: 44, gap: 8, button: 40, chevron: 24, title: 'text-lg font-bold' },
  large: { side: 16, bottom: 4, height: 48, gap: 12, button: 44, chevron: 22, title: 'text-[22px] font-extrabold' },
};

/** The top bar of the path's screens, right below the status bar. */
export function PathScreenHeader({ title, onBack, subtitle, steps, right, size = 'default' }: PathScreenHeaderProps) {
  const { top } = useSafeAreaInsets();
  const { borderMuted, textPrimary, textSecondary } = usePathTheme();
  const sizes = SIZES[size];
  // The bar adds the top inset itself, so an inset of 47 gives a padding of 51. The large size has
  // no line below it.
  const frame = {
    paddingTop: top + 4,
    paddingHorizontal: sizes.side,
    paddingBottom: sizes.bottom,
    borderBottomWidth: size === 'large' ? 0 : StyleSheet.hairlineWidth,
    borderBottomColor: borderMuted,
  };
  return (
    <View style={frame}>
      <View style={[styles.row, { minHeight: sizes.height, gap: sizes.gap }]}>
        {onBack ? (
          <BackCircle size={sizes.button} chevron={sizes.chevron} onPress={onBack} />
        ) : (
          <View style={{ width: sizes.button }} />
        )}
        <View style={styles.titles}>
          <AppText accessibilityRole="header" numberOfLines={1} className={sizes.title} style={{ color: textPrimary }}>
            {title}
          </AppText>
          {steps ? (
            <PathStepBar {...steps} />
          ) : (
            subtitle && (
              <View style={styles.subtitle}>
                <AppText numberOfLines={1} className="text-xs" style={{ color: textSecondary }}>
                  {subtitle}
                </AppText>
              </View>
            )
          )}
        </View>
        {right ? <View style={styles.right}>{right}</View> : <View style={styles.noRight} />}
      </View>
    </View>
  );
}

function BackCircle({ size, chevron, onPress }: { size: number; chevron: number; onPress: () => void }) {
  const { t } = useTranslation();
  const { glassBorder, glassFill, textPrimary } = usePathTheme();
  // Half the size as radius gives a full circle in both sizes: 20 for 40, 22 for 44.
  const circle = {
    width: size,
    height: size,
    borderRadius: size / 2,
    borderColor: glassBorder,
    backgroundColor: glassFill,
  };
  return (
    <SpringButton
      label={t('common.back')}
      onPress={onPress}
      hitSlop={12}
      scaleTo={0.9}
      faceStyle={[styles.circle, circle]}
    >
      <BackChevronIcon size={chevron} color={textPrimary} />
    </SpringButton>
  );
}

/**
 * The titles take the free width and may shrink below their content, so a long title is cut to its
 * one line. The end content does not shrink and would otherwise be pushed out.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  titles: { flex: 1, minWidth: 0 },
  subtitle: { marginTop: 2 },
  right: { flexShrink: 0, alignItems: 'flex-end' },
  noRight: { width: 40 },
  circle: { alignItems: 'center', justifyContent: 'center', borderWidth: 1 },
});
