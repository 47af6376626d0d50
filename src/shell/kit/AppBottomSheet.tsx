import {
  BottomSheetBackdrop,
  BottomSheetModal,
  BottomSheetScrollView,
  BottomSheetView,
  type BottomSheetBackdropProps,
  type BottomSheetModalProps,
} from '@gorhom/bottom-sheet';
import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { onBackButton } from '@/platform/backButton';
import { DirectionView } from '@/shell/direction/DirectionView';
import { useColors } from '@/shell/theme/useColors';
import { AppText } from './AppText';
import { useWebSheetMargin } from './webPanel';

export interface AppBottomSheetHandle {
  present(): void;
  dismiss(): void;
}

interface AppBottomSheetProps
  extends Pick<
    BottomSheetModalProps,
    | 'snapPoints'
    | 'footerComponent'
    | 'onDismiss'
    | 'enableContentPanningGesture'
    | 'enablePanDownToClose'
    | 'enableDynamicSizing'
    | 'stackBehavior'
  > {
  ref?: Ref<AppBottomSheetHandle>;
  children?: ReactNode;
  title?: string;
  /** Stands in the place of the title row. */
  headerContent?: ReactNode;
  /** At the end of the title row. */
  headerTrailing?: ReactNode;
  /** The user may close the sheet, with the backdrop, the back button or by dragging. */
  dismissible?: boolean;
  scrollable?: boolean;
  scrollContentContainerStyle?: StyleProp<ViewStyle>;
}

/** The app's bottom sheet. It is drawn above the whole app, so that it sets its own direction. */
export function AppBottomSheet({
  ref,
  children,
  title,
  headerContent,
  headerTrailing,
  dismissible = true,
  scrollable = false,
  scrollContentContainerStyle,
  enablePanDownToClose = true,
  enableContentPanningGesture = true,
  enableDynamicSizing = true,
  ...sheet
}: AppBottomSheetProps) {
  const modal = useRef<BottomSheetModal>(null);
  useImperativeHandle(ref, () => ({
    present: () => modal.current?.present(),
    dismiss: () => modal.current?.dismiss(),
  }));
  const { background, outline } = useColors();
  const marginHorizontal = useWebSheetMargin();
  const header = headerContent ?? (title ? <TitleRow title={title} trailing={headerTrailing} /> : null);
  return (
    <BottomSheetModal
      {...sheet}
      ref={modal}
      index={0}
      style={{ marginHorizontal }}
      accessible={false} // else a screen reader takes the whole sheet for one element
      enableContentPanningGesture={enableContentPanningGesture}
      enableDynamicSizing={enableDynamicSizing}
      enablePanDownToClose={dismissible && enablePanDownToClose}
      backdropComponent={dismissible ? ClosingBackdrop : FixedBackdrop}
      backgroundStyle={[styles.surface, { backgroundColor: background }]}
      handleStyle={styles.handle}
      handleIndicatorStyle={[styles.handleBar, { backgroundColor: outline }]}
    >
      <BackButtonHold onPress={() => dismissible && modal.current?.dismiss()} />
      {scrollable ? (
        <ScrollingBody
          header={header}
          fillsSheet={!enableDynamicSizing}
          contentContainerStyle={scrollContentContainerStyle}
        >
          {children}
        </ScrollingBody>
      ) : (
        <Body fillsSheet={!enableDynamicSizing}>
          {header}
          {children}
        </Body>
      )}
    </BottomSheetModal>
  );
}

/** Stands in the sheet while it is open, and keeps the phone's back button from what lies under it. */
function BackButtonHold({ onPress }: { onPress: () => void }) {
  const press = useEffectEvent(onPress);
  useEffect(
    () =>
      onBackButton(() => {
        press();
        return true;
      }),
    [],
  );
  return null;
}

/** A sheet that takes its height from its content needs the body's own height; any other is filled by its body. */
function Body({ fillsSheet, children }: { fillsSheet: boolean; children: ReactNode }) {
  const directed = <DirectionView>{children}</DirectionView>;
  if (!fillsSheet) return <BottomSheetView>{directed}</BottomSheetView>;
  return (
    <View className="flex-1">
      <BottomSheetView style={styles.toTheBottom}>{directed}</BottomSheetView>
    </View>
  );
}

interface ScrollingBodyProps {
  header: ReactNode;
  fillsSheet: boolean;
  contentContainerStyle: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * The header lies over the scrolling part, which leaves its height free. A header above it would not count when the
 * sheet takes its height from its content, and would push the last lines out of the sheet.
 */
function ScrollingBody({ header, fillsSheet, contentContainerStyle, children }: ScrollingBodyProps) {
  const [headerHeight, setHeaderHeight] = useState(0);
  const grow = fillsSheet && styles.grow;
  return (
    <DirectionView>
      {header && (
        <View
          className="absolute inset-x-0 top-0 z-10 bg-noka-background"
          onLayout={({ nativeEvent }) => setHeaderHeight(nativeEvent.layout.height)}
        >
          {header}
        </View>
      )}
      <BottomSheetScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={grow}
      >
        {header && <View style={{ height: headerHeight }} />}
        <View style={[grow, contentContainerStyle]}>{children}</View>
      </BottomSheetScrollView>
    </DirectionView>
  );
}

function TitleRow({ title, trailing }: { title: string; trailing: ReactNode }) {
  return (
    <View className="flex-row items-center gap-3 px-6 pb-3 pt-1">
      <AppText accessibilityRole="header" className="flex-1 text-lg font-bold">
        {title}
      </AppText>
      {trailing}
    </View>
  );
}

const ClosingBackdrop = (props: BottomSheetBackdropProps) => <Backdrop {...props} pressBehavior="close" />;
const FixedBackdrop = (props: BottomSheetBackdropProps) => <Backdrop {...props} pressBehavior="none" />;

function Backdrop({ pressBehavior, ...props }: BottomSheetBackdropProps & { pressBehavior: 'close' | 'none' }) {
  const { t } = useTranslation();
  return (
    <BottomSheetBackdrop
      {...props}
      opacity={0.55}
      appearsOnIndex={0}
      disappearsOnIndex={-1}
      pressBehavior={pressBehavior}
      accessible={pressBehavior === 'close'}
      accessibilityLabel={t('path.close')}
      accessibilityHint=" " // an empty one brings the library's English words back
    />
  );
}

const styles = StyleSheet.create({
  surface: { borderTopLeftRadius: 24, borderTopRightRadius: 24 },
  handle: { borderTopLeftRadius: 24, borderTopRightRadius: 24, paddingVertical: 12 },
  handleBar: { width: 44, height: 5, borderRadius: 3 },
  toTheBottom: { bottom: 0 },
  grow: { flexGrow: 1 },
});
