import type { ReactNode } from 'react';
import { Modal, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsSettled } from '@/shell/kit/SettledView';
import { webPanelStyle } from '@/shell/kit/webPanel';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

const RISES_FOR_MS = 360;

interface ClosingCardProps {
  themeColors: PlayerChrome;
  /** What the phone's back button does; without it, nothing. */
  onBack?: () => void;
  children: ReactNode;
}

/**
 * A card at the lower edge that ends a part of the tour. Only what stands in it leads on, and not before it has risen:
 * the second of two quick taps on the button before it would else choose something that nobody has read.
 */
export function ClosingCard({ themeColors, onBack, children }: ClosingCardProps) {
  const insets = useSafeAreaInsets();
  const hasRisen = useIsSettled(RISES_FOR_MS);
  const { isDark, bg, sheetSurfaceBg, sheetBorder } = themeColors;
  return (
    <Modal transparent animationType="fade" statusBarTranslucent navigationBarTranslucent onRequestClose={onBack}>
      <View className={`flex-1 justify-end ${isDark ? 'bg-[#050a14]/92' : 'bg-[#0a1628]/72'}`}>
        <Animated.View
          entering={FadeInDown.duration(RISES_FOR_MS)}
          className="overflow-hidden rounded-t-[28px] border-t"
          style={[{ backgroundColor: bg, borderColor: sheetBorder }, webPanelStyle]}
        >
          <View
            pointerEvents={hasRisen ? 'auto' : 'none'}
            className="items-center px-6"
            style={{ backgroundColor: sheetSurfaceBg, paddingBottom: Math.max(insets.bottom, 20) + 12 }}
          >
            {children}
          </View>
        </Animated.View>
      </View>
    </Modal>
  );
}
