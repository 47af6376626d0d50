import { Fragment, startTransition, useEffect, useState, type ReactNode } from 'react';
import { ScrollView, View, useWindowDimensions } from 'react-native';
import { useHorizontalListDirection } from '@/shell/direction/useAppRtl';

interface RailProps<Item> {
  items: Item[];
  /** With the gap behind it. */
  itemWidth: number;
  /** Given where rails come into view while a list scrolls: the cards then follow their place, one for each frame. */
  itemHeight?: number;
  keyOf: (item: Item) => string;
  renderItem: (item: Item) => ReactNode;
}

/**
 * A row of cards that scrolls sideways, from the reading start. It begins with the cards that can be seen; the others
 * follow when it is moved, faster than any finger.
 */
export function Rail<Item>({ items, itemWidth, itemHeight, keyOf, renderItem }: RailProps<Item>) {
  const direction = useHorizontalListDirection();
  const inView = Math.min(items.length, Math.ceil(useWindowDimensions().width / itemWidth));
  const [drawn, setDrawn] = useState(itemHeight === undefined ? inView : 0);
  useEffect(() => {
    if (drawn < inView) return inFrameOfItsOwn(() => startTransition(() => setDrawn(drawn + 1)));
  }, [drawn, inView]);
  const isComplete = drawn >= items.length;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={[direction, { height: itemHeight }]}
      contentContainerStyle={{ ...direction, paddingStart: 16, paddingEnd: 8 }}
      scrollEventThrottle={16}
      onScroll={isComplete ? undefined : () => setDrawn(drawn + CARDS_A_FRAME)}
    >
      {items.slice(0, drawn).map((item) => (
        <Fragment key={keyOf(item)}>{renderItem(item)}</Fragment>
      ))}
      {!isComplete && <View style={{ width: (items.length - drawn) * itemWidth }} />}
    </ScrollView>
  );
}

const CARDS_A_FRAME = 2;

const waiting = new Set<() => void>();
let isFrameAsked = false;

/** Runs one task a frame, whichever rail it comes from. Returns what takes it back. */
function inFrameOfItsOwn(task: () => void): () => void {
  waiting.add(task);
  askForFrame();
  return () => void waiting.delete(task);
}

function askForFrame(): void {
  if (isFrameAsked || waiting.size === 0) return;
  isFrameAsked = true;
  requestAnimationFrame(() => {
    isFrameAsked = false;
    const [task] = waiting;
    if (task) waiting.delete(task);
    task?.();
    askForFrame();
  });
}
