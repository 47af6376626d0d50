import { useEffect, useRef } from 'react';
import { View, type ViewProps } from 'react-native';
import { type DrawnView, drawnView, isSilent, parentOf, setSilent, useIsHeard } from './drawnView';

/** What is silenced, and by how many sheets that lie over it. */
const covers = new Map<DrawnView, number>();

interface ReadAloneProps extends ViewProps {
  isOn?: boolean;
}

/**
 * A view for what lies over the rest of the app, a sheet for instance: while it is on, a screen reader finds it alone.
 * Windows of their own, which `Modal` opens, need none.
 */
export function ReadAlone({ isOn = true, ...view }: ReadAloneProps) {
  const ref = useRef<View>(null);
  const below = useRef<DrawnView[]>([]);
  const isHeard = useIsHeard();
  // Noted at once: what opens later lies above, also when a screen reader is switched on after that.
  useEffect(() => {
    const own = isOn ? drawnView(ref.current) : null;
    below.current = own ? viewsAround(own) : [];
  }, [isOn]);
  useEffect(() => {
    if (!isOn || !isHeard) return undefined;
    const covered = below.current.filter((other) => covers.has(other) || !isSilent(other));
    for (const other of covered) cover(other, 1);
    return () => {
      for (const other of covered) cover(other, -1);
    };
  }, [isOn, isHeard]);
  return <View {...view} ref={ref} />;
}

/** Those beside the view, beside the one around it, and so on. */
function viewsAround(view: DrawnView): DrawnView[] {
  const parent = parentOf(view);
  if (!parent) return [];
  return [...Array.from(parent.children).filter((other) => other !== view), ...viewsAround(parent)];
}

function cover(view: DrawnView, change: 1 | -1): void {
  const count = (covers.get(view) ?? 0) + change;
  if (count > 0) covers.set(view, count);
  else covers.delete(view);
  setSilent(view, count > 0);
}
