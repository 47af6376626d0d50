import type { BottomSheetModalProps } from '@gorhom/bottom-sheet';
import { useEffect, useLayoutEffect, useRef, useState, type ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { AppBottomSheet, type AppBottomSheetHandle } from './AppBottomSheet';

interface ControlledSheetProps
  extends Pick<BottomSheetModalProps, 'stackBehavior' | 'enableDynamicSizing' | 'footerComponent'> {
  /** The owner's wish that the sheet be shown. */
  open: boolean;
  /** The learner closed the sheet. It is not called when the owner did. */
  onClose: () => void;
  /** Where the sheet opens, in pixels, unless `snapPoints` are given. */
  sheetHeight?: number;
  snapPoints?: (string | number)[];
  title?: string;
  scrollable?: boolean;
  scrollContentContainerStyle?: StyleProp<ViewStyle>;
  /** Dragging the sheet down closes it. */
  swipeToClose?: boolean;
  /** Neither the backdrop nor a drag closes the sheet when false. */
  dismissible?: boolean;
  /** Drawn after the sheet, and also while it is closed: a dialog that stands above it. */
  overlayContent?: ReactNode;
  children?: ReactNode;
}

/** The app's bottom sheet, opened and closed by a flag. */
export function ControlledSheet({
  open,
  onClose,
  sheetHeight = 0,
  snapPoints = [Math.max(1, Math.round(sheetHeight)), '50%', '60%', '70%', '80%', '90%'],
  scrollable = false,
  swipeToClose = false,
  dismissible = true,
  overlayContent,
  children,
  ...sheetProps
}: ControlledSheetProps) {
  const sheet = useRef<AppBottomSheetHandle>(null);
  /** The sheet may call back what it was given before the last change. */
  const owner = useRef({ open, onClose });
  useLayoutEffect(() => {
    owner.current = { open, onClose };
  });
  const isPresented = useRef(false);
  /** From the owner's close until the sheet is gone: on its way out it cannot be called back. */
  const isLeaving = useRef(false);
  const [isMounted, setMounted] = useState(open);
  const [wasOpen, setWasOpen] = useState(open);
  if (open !== wasOpen) {
    setWasOpen(open);
    if (open) setMounted(true);
  }

  const points = snapPoints.join();
  useEffect(() => {
    if (!isMounted) return undefined;
    if (open) {
      return afterFrames(1, () => {
        if (!isLeaving.current) sheet.current?.present();
        isPresented.current = true;
      });
    }
    // A sheet stands in the tree two frames after it was presented; one dismissed before that would never say so.
    return afterFrames(2, () => {
      if (!isPresented.current) {
        setMounted(false);
        return;
      }
      isLeaving.current = true;
      sheet.current?.dismiss();
    });
  }, [isMounted, open, points]);

  const onDismiss = () => {
    const closedByOwner = isLeaving.current;
    isLeaving.current = false;
    isPresented.current = false;
    if (closedByOwner && owner.current.open) {
      isPresented.current = true;
      sheet.current?.present();
      return;
    }
    setMounted(false);
    if (owner.current.open) owner.current.onClose();
  };

  return (
    <>
      {isMounted && (
        <AppBottomSheet
          {...sheetProps}
          ref={sheet}
          snapPoints={snapPoints}
          scrollable={scrollable}
          enablePanDownToClose={swipeToClose}
          dismissible={dismissible}
          onDismiss={onDismiss}
        >
          {scrollable ? children : <View className="flex-1">{children}</View>}
        </AppBottomSheet>
      )}
      {overlayContent}
    </>
  );
}

/** Runs `task` after so many animation frames; the result calls it off. */
function afterFrames(count: number, task: () => void): () => void {
  let frame = requestAnimationFrame(function next() {
    count -= 1;
    if (count > 0) frame = requestAnimationFrame(next);
    else task();
  });
  return () => cancelAnimationFrame(frame);
}
