/*
 * Draws a picture of the home screen widget inside the app. On mount it reads the snapshot, the
 * widget's clock and the flashcard record together, lets `widgetPromptPreview` choose what to
 * show, and hands the resulting tree to the platform's preview. It is hidden from screen readers
 * and takes no touches.
 */
import { useEffect, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { HomeWidgetPreview } from '@/platform/homeWidget';
import { nokWidgetTree } from '../data/nokWidgetTree';
import { widgetNowMs } from '../data/widgetClock';
import { readWidgetLeitner, readWidgetSnapshot } from '../data/widgetStore';
import { widgetDeepLink } from '../model/widgetContent';
import { widgetPromptPreview } from '../model/widgetPreview';

const HEIGHT = 132;
const WIDEST = 320;

/** The learner's widget as it would stand on the home screen. */
export function NokWidgetPreviewCard() {
  const window = useWindowDimensions();
  // Leaves 56 of the window's width free and stops at 320: a window of 360 gives 304, one of 400
  // gives 320.
  const width = Math.round(Math.min(WIDEST, window.width - 56));
  const [shown, setShown] = useState<ReturnType<typeof widgetPromptPreview> | null>(null);
  useEffect(() => {
    // The reads may finish after the card has unmounted; the cleanup sets this flag so that their
    // result is then dropped.
    let isGone = false;
    void Promise.all([readWidgetSnapshot(), widgetNowMs(), readWidgetLeitner()]).then(([snapshot, now, record]) => {
      if (!isGone) setShown(widgetPromptPreview(snapshot, record, now));
    });
    return () => {
      isGone = true;
    };
  }, []);

  // The outer box has its full height before the reads are done, so the sheet around it doesn't
  // jump when the picture appears.
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants" style={{ height: HEIGHT, alignItems: 'center' }}>
      {shown && (
        <View style={{ pointerEvents: 'none' }}>
          <HomeWidgetPreview
            width={width}
            height={HEIGHT}
            tree={nokWidgetTree({
              ...shown,
              cheer: null,
              uri: widgetDeepLink(shown.derived.state, shown.derived.target),
              width,
              height: HEIGHT,
            })}
          />
        </View>
      )}
    </View>
  );
}
