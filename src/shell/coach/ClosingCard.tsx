import type { ReactNode } from 'react';
import { Modal, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { webPanelStyle } from '../kit/webPanel';
import type { PlayerChrome } from '../theme/playerChrome';

interface ClosingCardProps {
  themeColors: PlayerChrome;
  /** What the phone's back button does; without it, nothing. */
  onBack?: () => void;
  children: ReactNode;
}

/** A card at the lower edge that ends a part of the tour. Only what stands in it leads on. */
export function ClosingCard({ themeColors, onBack, children }: ClosingCardProps) {
  const insets = useSafeAreaInsets();
  const { isDark, bg, sheetSurfaceBg, sheetBorder } = themeColors;
  return (
    <Modal transparent animationType="fade" statusBarTranslucent navigationBarTranslucent onRequestClose={onBack}>
      <View className={`flex-1 justify-end ${isDark ? 'bg-[#050a14]/92' : 'bg-[#0a1628]/72'}`}>
        <Animated.View
          entering={FadeInDown.duration(360)}
          className="overflow-hidden rounded-t-[28px] border-t"
          style={[{ backgroundColor: bg, borderColor: sheetBorder }, webPanelStyle]}
        >
          <View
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
