import { useEffect, useRef, useState } from 'react';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useScreenReader } from '@/platform/screenReader';

const PORTRAIT_CHROME_FADE_MS = 220;
const PORTRAIT_AUTO_HIDE_MS = 3000;

interface PortraitChromeOptions {
  isHidden: boolean;
  /** The film has no picture yet: a film that opens, waits, and the learner must see how to start it. */
  isOpening?: boolean;
}

/**
 * The bar over the picture and the controls under it: they fade out by themselves until the picture is tapped. For a
 * screen reader they would be gone, and so would the way to start a film: while one is on, they stay.
 */
export function usePortraitChrome({ isHidden, isOpening = false }: PortraitChromeOptions) {
  const [isWanted, setIsWanted] = useState(true);
  const isShown = useScreenReader() || isWanted;
  const opacity = useSharedValue(1);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const hideLater = () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setIsWanted(false), PORTRAIT_AUTO_HIDE_MS);
  };
  useEffect(() => {
    opacity.set(withTiming(isShown ? 1 : 0, { duration: PORTRAIT_CHROME_FADE_MS, easing: Easing.out(Easing.cubic) }));
    if (isShown && !isOpening) hideLater();
    return () => clearTimeout(timer.current);
  }, [isShown, isOpening, opacity]);

  const style = useAnimatedStyle(() => ({ opacity: isHidden ? 0 : opacity.get() }));
  return {
    /** A chrome that is out of sight takes no touches. */
    isShown: isShown && !isHidden,
    style,
    show: () => {
      setIsWanted(true);
      if (!isOpening) hideLater();
    },
    /** It stays until it is told to show itself again. */
    hold: () => {
      clearTimeout(timer.current);
      setIsWanted(true);
    },
    toggle: () => setIsWanted(!isWanted),
  };
}
