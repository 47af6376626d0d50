import {
  BottomSheetBackdrop,
  BottomSheetHandle,
  useBottomSheet,
  type BottomSheetBackdropProps,
  type BottomSheetBackgroundProps,
  type BottomSheetHandleProps,
} from '@gorhom/bottom-sheet';
import { createContext, use, type ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, View } from 'react-native';
import { Easing } from 'react-native-reanimated';
import { PAST_TAP } from '@/platform/tapGesture';
import { useBackButton } from '../routing/useBackButton';
import { useColors } from '../theme/useColors';
import { AppText } from './AppText';

// What all bottom sheets have in common.

/** The library's own for Android. Elsewhere its spring keeps the screen under a closing sheet from touches for a second. */
const MOVEMENT = { duration: 250, easing: Easing.out(Easing.exp) };

export function useSheetLook(dismissible: boolean, hidesBelow = false) {
  const { background, outline } = useColors();
  return {
    animationConfigs: MOVEMENT,
    // A phone takes the finger from the sheet's buttons as soon as it drags the sheet: by itself after 8 px to any side.
    activeOffsetY: PAST_TAP,
    // Else a screen reader takes the whole sheet for one element, with an English name.
    accessible: false,
    accessibilityRole: null,
    accessibilityLabel: null,
    backdropComponent: hidesBelow ? DarkBackdrop : dismissible ? ClosingBackdrop : FixedBackdrop,
    backgroundComponent: Background,
    backgroundStyle: [styles.surface, { backgroundColor: background }],
    handleComponent: Handle,
    handleStyle: styles.handle,
    handleIndicatorStyle: [styles.handleBar, { backgroundColor: outline }],
  };
}

/** The library's own stands before the content for a screen reader, as an element with an English name. */
const Background = ({ style }: BottomSheetBackgroundProps) => <View style={[style, styles.untouchable]} />;

/** What a screen reader calls the bar at the sheet's upper edge. Without a name it passes over it. */
export const SheetHandleLabel = createContext<string | null>(null);

/** The library's own words for it are English. */
function Handle(props: BottomSheetHandleProps) {
  const label = use(SheetHandleLabel);
  return (
    <BottomSheetHandle
      {...props}
      accessible={label !== null}
      accessibilityRole={label === null ? null : 'adjustable'}
      accessibilityLabel={label}
      accessibilityHint={null}
    />
  );
}

/** Stands in the sheet while it is open, and keeps the phone's back button from what lies under it. */
export function BackButtonHold({ onPress }: { onPress: () => void }) {
  useBackButton(onPress);
  return null;
}

export function SheetTitle({ title, trailing }: { title: string; trailing?: ReactNode }) {
  return (
    <View className="flex-row items-center gap-3 px-6 pb-3 pt-1">
      <AppText accessibilityRole="header" className="flex-1 text-lg font-bold">
        {title}
      </AppText>
      {trailing}
    </View>
  );
}

const ClosingBackdrop = (props: BottomSheetBackdropProps) => <Backdrop {...props} closes />;
const DarkBackdrop = (props: BottomSheetBackdropProps) => <Backdrop {...props} closes opacity={0.65} />;
const FixedBackdrop = (props: BottomSheetBackdropProps) => <Backdrop {...props} />;

function Backdrop({
  closes = false,
  opacity = 0.55,
  ...props
}: BottomSheetBackdropProps & { closes?: boolean; opacity?: number }) {
  const { t } = useTranslation();
  const { close } = useBottomSheet();
  return (
    <BottomSheetBackdrop
      {...props}
      opacity={opacity}
      appearsOnIndex={0}
      disappearsOnIndex={-1}
      pressBehavior="none"
      // A screen reader meets the button in it, not the library's English one.
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
      accessibilityHint=" " // an empty one brings the library's words back
    >
      {closes && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('path.close')}
          onPress={() => close()}
          className="flex-1"
        />
      )}
    </BottomSheetBackdrop>
  );
}

const styles = StyleSheet.create({
  surface: { borderTopLeftRadius: 24, borderTopRightRadius: 24 },
  untouchable: { pointerEvents: 'none' },
  handle: { borderTopLeftRadius: 24, borderTopRightRadius: 24, paddingVertical: 12 },
  handleBar: { width: 44, height: 5, borderRadius: 3 },
});
