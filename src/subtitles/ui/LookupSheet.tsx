import type { ReactNode } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ReadySheet } from '@/shell/kit/ReadySheet';
import { SideDrawer } from '@/shell/kit/SideDrawer';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';

interface LookupSheetProps {
  open: boolean;
  onClose: () => void;
  /** The heights at which the sheet stands: how it opens, and how far it can be pulled up. */
  snapPoints: string[];
  title?: string;
  dismissible?: boolean;
  /** Stays at the lower edge while the content scrolls. */
  footer?: ReactNode;
  /** Lies over the content and does not scroll with it. */
  coachMark?: ReactNode;
  /** A dialog that stands above the sheet. */
  overlayContent?: ReactNode;
  children: ReactNode;
}

/** What a looked-up word shows in: a sheet, or a panel at the right edge where the window is wider than tall. */
export function LookupSheet({
  open,
  onClose,
  footer,
  coachMark,
  overlayContent,
  children,
  ...sheet
}: LookupSheetProps) {
  const { width, height } = useWindowDimensions();
  const isWide = width > height;
  const bottom = Math.max(useSafeAreaInsets().bottom, 16) + 12;
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  const bar = footer && (
    <View
      className={`border-t border-noka-surface-outlineVariant/50 pt-3 ${isWide ? 'px-3' : 'bg-noka-background px-6'}`}
      style={{ paddingBottom: bottom }}
    >
      {footer}
    </View>
  );
  if (isWide) {
    return (
      <SideDrawer open={open} onClose={onClose} themeColors={themeColors} overlayContent={overlayContent}>
        <ScrollView
          nestedScrollEnabled
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ flexGrow: 1, paddingHorizontal: 12, paddingBottom: bottom }}
        >
          {children}
        </ScrollView>
        {bar}
        {coachMark}
      </SideDrawer>
    );
  }
  return (
    <>
      <ReadySheet
        {...sheet}
        open={open}
        onClose={onClose}
        footer={bar}
        overlay={coachMark}
        padding={{ paddingHorizontal: 24, paddingBottom: bar ? bottom + 72 : bottom }}
      >
        {children}
      </ReadySheet>
      {overlayContent}
    </>
  );
}
