import { type ReactElement, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { TAP_TRAVEL_PX } from './tapRule';

/** Around a list whose rows are tapped by gestures: it scrolls as soon as the finger has slipped further than a tap may. */
export function LateScroll({ children }: { children: ReactElement }) {
  const ref = useRef<View>(null);
  useEffect(() => {
    const area: unknown = ref.current;
    if (!(area instanceof HTMLElement)) return undefined;
    let from = 0;
    const begin = ({ touches: [finger] }: TouchEvent) => {
      from = finger?.clientY ?? 0;
    };
    const wait = (event: TouchEvent) => {
      const [finger] = event.touches;
      const isTap = finger && Math.abs(finger.clientY - from) <= TAP_TRAVEL_PX;
      if (isTap && event.cancelable) event.preventDefault();
    };
    const hearing = new AbortController();
    area.addEventListener('touchstart', begin, { passive: true, signal: hearing.signal });
    area.addEventListener('touchmove', wait, { passive: false, signal: hearing.signal });
    return () => hearing.abort();
  }, []);
  return (
    <View ref={ref} style={styles.area}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
