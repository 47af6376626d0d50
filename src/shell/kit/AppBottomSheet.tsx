import {
  BottomSheetModal,
  BottomSheetScrollView,
  BottomSheetView,
  useBottomSheet,
  type BottomSheetModalProps,
} from '@gorhom/bottom-sheet';
import { useImperativeHandle, useRef, useState, type ReactNode, type Ref } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { ReadAlone } from '@/platform/readAlone';
import { onWheelDown } from '@/platform/wheel';
import { DirectionView } from '../direction/DirectionView';
import { BackButtonHold, SheetTitle, useSheetLook } from './sheetParts';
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
    | 'onChange'
    | 'backgroundStyle'
    | 'handleIndicatorStyle'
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
  /** Dims what lies below more than usual. */
  hidesBelow?: boolean;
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
  hidesBelow = false,
  scrollable = false,
  scrollContentContainerStyle,
  enablePanDownToClose = true,
  enableContentPanningGesture = true,
  enableDynamicSizing = true,
  backgroundStyle,
  handleIndicatorStyle,
  ...sheet
}: AppBottomSheetProps) {
  const modal = useRef<BottomSheetModal>(null);
  useImperativeHandle(ref, () => ({
    present: () => modal.current?.present(),
    dismiss: () => modal.current?.dismiss(),
  }));
  const look = useSheetLook(dismissible, hidesBelow);
  const marginHorizontal = useWebSheetMargin();
  const header = headerContent ?? (title ? <SheetTitle title={title} trailing={headerTrailing} /> : null);
  return (
    <BottomSheetModal
      {...sheet}
      ref={modal}
      containerComponent={AboveTheApp}
      index={0}
      style={{ marginHorizontal }}
      enableContentPanningGesture={enableContentPanningGesture}
      enableDynamicSizing={enableDynamicSizing}
      enablePanDownToClose={dismissible && enablePanDownToClose}
      {...look}
      backgroundStyle={[look.backgroundStyle, backgroundStyle]}
      handleIndicatorStyle={[look.handleIndicatorStyle, handleIndicatorStyle]}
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

const AboveTheApp = ({ children }: { children?: ReactNode }) => (
  <ReadAlone pointerEvents="box-none" style={StyleSheet.absoluteFill}>
    {children}
  </ReadAlone>
);

/** A finger draws the sheet up before it scrolls. Without that, its last lines would stay below the screen. */
const useExpandingWheel = () => onWheelDown(useBottomSheet().expand);

/** A sheet that takes its height from its content needs the body's own height; any other is filled by its body. */
function Body({ fillsSheet, children }: { fillsSheet: boolean; children: ReactNode }) {
  const directed = <DirectionView>{children}</DirectionView>;
  const wheel = useExpandingWheel();
  if (!fillsSheet) return <BottomSheetView>{directed}</BottomSheetView>;
  return (
    <View {...wheel} className="flex-1">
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
  const wheel = useExpandingWheel();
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
        <View {...wheel} style={[grow, contentContainerStyle]}>
          {children}
        </View>
      </BottomSheetScrollView>
    </DirectionView>
  );
}

const styles = StyleSheet.create({
  toTheBottom: { bottom: 0 },
  grow: { flexGrow: 1 },
});
