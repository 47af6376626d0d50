import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { useSharedValue, type SharedValue } from 'react-native-reanimated';
import { layoutNow, type LayoutReport } from '@/platform/layoutNow';
import type { TokenRects } from '../model/tokenRects';

/** Where the words stand, for the display thread. */
export function useTokenRects() {
  const layoutRectsByIndexSV = useSharedValue<TokenRects>({});
  const [places] = useState(() => new TokenPlaces(layoutRectsByIndexSV));
  const { width } = useWindowDimensions();
  useEffect(() => places.read(), [places, width]);
  useEffect(() => places.forget, [places]);
  return { layoutRectsByIndexSV, reportLayout: places.report };
}

/** All words that are laid out in one frame are handed over together. */
class TokenPlaces {
  /** Not the events themselves: React Native empties them as soon as they are told. */
  private readonly layouts = new Map<number, LayoutReport['nativeEvent']>();
  private frame: number | null = null;

  constructor(private readonly rects: SharedValue<TokenRects>) {}

  readonly report = (tokenIndex: number, { nativeEvent }: LayoutReport): void => {
    this.layouts.set(tokenIndex, nativeEvent);
    this.read();
  };

  read(): void {
    if (this.layouts.size === 0) return;
    this.frame ??= requestAnimationFrame(() => {
      this.frame = null;
      const rects: TokenRects = {};
      for (const [tokenIndex, nativeEvent] of this.layouts) {
        const { x, y, width, height } = layoutNow(nativeEvent);
        if (width > 0) rects[tokenIndex] = { x, y, width, height }; // else it has gone
      }
      this.rects.set(rects);
    });
  }

  readonly forget = (): void => {
    if (this.frame !== null) cancelAnimationFrame(this.frame);
    this.frame = null;
  };
}
