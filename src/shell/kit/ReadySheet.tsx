import BottomSheet, {
  BottomSheetFooter,
  BottomSheetScrollView,
  type BottomSheetFooterProps,
} from '@gorhom/bottom-sheet';
import { useEffect, useLayoutEffect, useRef, useState, type ReactNode } from 'react';
import { useAnimatedReaction, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { ReadAlone } from '@/platform/readAlone';
import { DirectionView } from '../direction/DirectionView';
import { BackButtonHold, SheetTitle, useSheetLook } from './sheetParts';

interface ReadySheetProps {
  open: boolean;
  /** The learner closes the sheet. It is not called when the owner does. */
  onClose: () => void;
  /** It has left the screen, whoever closed it. */
  onGone?: () => void;
  /** The heights at which it stands: how it opens, and how far it can be pulled up. */
  snapPoints: string[];
  title?: string;
  dismissible?: boolean;
  /** Stays at the lower edge while the content scrolls. */
  footer?: ReactNode;
  /** Lies over the content and does not scroll with it. */
  overlay?: ReactNode;
  /** Room around the content. */
  padding: { paddingHorizontal: number; paddingBottom: number };
  children: ReactNode;
}

/**
 * A damped spring, one frame further on: so the sheet answers a touch in its very first frame. On a slow processor the
 * next frame may bear a time from before the start.
 */
const rise = (time: number) => {
  'worklet';
  const moved = 0.3 + 8 * Math.max(0, time);
  return 1 - (1 + moved) * Math.exp(-moved);
};
const RISING = { duration: 440, easing: rise };

/**
 * A sheet for what must answer a touch at once. It is drawn before it is needed and lies below the edge of the screen,
 * so that opening only moves it. It belongs to its screen: let it stand last there.
 */
export function ReadySheet({
  open,
  onClose,
  onGone,
  snapPoints,
  title,
  dismissible = true,
  footer,
  overlay,
  padding,
  children,
}: ReadySheetProps) {
  const sheet = useRef<BottomSheet>(null);
  const [isDown, setIsDown] = useState(!open);
  const isAway = isDown && !open;
  const look = useSheetLook(dismissible);

  /** The sheet may call back what it was given before the last change. */
  const owner = useRef({ open, onClose, onGone });
  useLayoutEffect(() => {
    owner.current = { open, onClose, onGone };
  });

  // What the sheet tells comes a little late: its owner may have opened it again meanwhile. So openings have numbers.
  const opening = useRef(0);
  const openingToShow = useSharedValue(0);
  /** The opening for which the sheet is up, as far as it has told; 0 when it lies below. */
  const shown = useRef(0);
  const [startIndex] = useState(open ? 0 : -1);
  useLayoutEffect(() => {
    if (open) {
      opening.current += 1;
      openingToShow.set(opening.current);
      sheet.current?.snapToIndex(0, RISING);
    } else sheet.current?.close();
  }, [open, openingToShow]);

  // The library forgets an opening that comes before it has measured the screen: ask until the sheet is on its way.
  useEffect(() => {
    if (!open) return undefined;
    const timer = setInterval(() => {
      if (shown.current === opening.current) clearInterval(timer);
      else sheet.current?.snapToIndex(0, RISING);
    }, 50);
    return () => clearInterval(timer);
  }, [open]);

  const noticeClosing = () => {
    if (owner.current.open && shown.current === opening.current) owner.current.onClose();
  };
  // Neither does it tell of a sheet that is closed while it still rises, as by the second tap of a quick pair.
  const noteShown = (number: number) => {
    if (number === 0) noticeClosing();
    shown.current = number;
    setIsDown(number === 0);
  };
  const animatedIndex = useSharedValue(-1);
  useAnimatedReaction(
    () => (animatedIndex.value > -1 ? openingToShow.value : 0),
    (number, before) => {
      if (number !== before) scheduleOnRN(noteShown, number);
    },
  );

  const wasAway = useRef(isAway);
  useEffect(() => {
    if (isAway && !wasAway.current) owner.current.onGone?.();
    wasAway.current = isAway;
  }, [isAway]);

  return (
    <ReadAlone
      isOn={open}
      aria-hidden={isAway}
      pointerEvents="box-none"
      className={`absolute inset-0 ${isAway ? 'web:invisible' : ''}`}
    >
      <BottomSheet
        {...look}
        ref={sheet}
        index={startIndex}
        animatedIndex={animatedIndex}
        snapPoints={snapPoints}
        enableDynamicSizing={false}
        enablePanDownToClose={dismissible}
        onAnimate={(_from, to) => {
          if (to === -1) noticeClosing();
        }}
        // The body is as tall as the sheet can become; only this stays in view at every height.
        footerComponent={footer ? (props) => <Footer {...props}>{footer}</Footer> : undefined}
      >
        <DirectionView>
          {open && <BackButtonHold onPress={() => dismissible && onClose()} />}
          {title && <SheetTitle title={title} />}
          <BottomSheetScrollView
            nestedScrollEnabled
            keyboardShouldPersistTaps="handled"
            showsVerticalScrollIndicator={false}
            contentContainerStyle={[{ flexGrow: 1 }, padding]}
          >
            {children}
          </BottomSheetScrollView>
          {overlay}
        </DirectionView>
      </BottomSheet>
    </ReadAlone>
  );
}

/** It is drawn beside the sheet's body, where no direction is set. */
const Footer = ({ children, ...props }: BottomSheetFooterProps & { children: ReactNode }) => (
  <BottomSheetFooter {...props}>
    <DirectionView>{children}</DirectionView>
  </BottomSheetFooter>
);
