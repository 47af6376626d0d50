import { useEffect, useRef } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useSharedValue } from 'react-native-reanimated';
import type { TokenRects } from '../model/tokenRects';

/** Where the words stand, for the display thread. All that are laid out in one frame are handed over together. */
export function useTokenRects() {
  const rects = useSharedValue<TokenRects>({});
  const gathered = useRef<{ known: TokenRects; frame: number | null }>({ known: {}, frame: null });

  useEffect(() => {
    const pending = gathered.current;
    return () => {
      if (pending.frame !== null) cancelAnimationFrame(pending.frame);
    };
  }, []);

  const reportLayout = (tokenIndex: number, { nativeEvent: { layout } }: LayoutChangeEvent) => {
    const pending = gathered.current;
    const { x, y, width, height } = layout;
    const before = pending.known[tokenIndex];
    if (before?.x === x && before.y === y && before.width === width && before.height === height) return;
    pending.known = { ...pending.known, [tokenIndex]: { x, y, width, height } };
    pending.frame ??= requestAnimationFrame(() => {
      pending.frame = null;
      rects.value = pending.known;
    });
  };
  return { rects, reportLayout };
}
