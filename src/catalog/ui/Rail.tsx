import { Fragment, useState, type ReactNode } from 'react';
import { ScrollView, View, useWindowDimensions } from 'react-native';
import { useHorizontalListDirection } from '@/shell/direction/useAppRtl';

interface RailProps<Item> {
  items: Item[];
  /** With the gap behind it. */
  itemWidth: number;
  keyOf: (item: Item) => string;
  renderItem: (item: Item) => ReactNode;
}

/**
 * A row of cards that scrolls sideways, from the reading start. It begins with the cards that can be seen; the others
 * follow when it is moved, faster than any finger.
 */
export function Rail<Item>({ items, itemWidth, keyOf, renderItem }: RailProps<Item>) {
  const direction = useHorizontalListDirection();
  const { width } = useWindowDimensions();
  const [extra, setExtra] = useState(0);
  const count = Math.min(items.length, Math.ceil(width / itemWidth) + extra);
  const isComplete = count === items.length;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={direction}
      contentContainerStyle={{ ...direction, paddingStart: 16, paddingEnd: 8 }}
      scrollEventThrottle={16}
      onScroll={isComplete ? undefined : () => setExtra(extra + CARDS_A_FRAME)}
    >
      {items.slice(0, count).map((item) => (
        <Fragment key={keyOf(item)}>{renderItem(item)}</Fragment>
      ))}
      {!isComplete && <View style={{ width: (items.length - count) * itemWidth }} />}
    </ScrollView>
  );
}

const CARDS_A_FRAME = 2;
