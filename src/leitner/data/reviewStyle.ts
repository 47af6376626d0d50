import { useEffect } from 'react';
import { useShallow } from 'zustand/react/shallow';
import { reviewAnalytics } from '@/review/data/reviewAnalytics';
import { useAppStore, type ReviewStyle } from '@/shell/preferences/appStore';

interface StyleInForce {
  style: ReviewStyle;
  /** Chosen by the learner, or drawn for this installation. */
  source: 'chosen' | 'assigned';
}

/** How reviews run, and how the learner changes that. The first screen that shows it draws the style of a new learner. */
export function useReviewStyle() {
  const { reviewStyle, reviewStyleAssigned, hasHydrated } = useAppStore(
    useShallow(({ reviewStyle, reviewStyleAssigned, hasHydrated }) => ({
      reviewStyle,
      reviewStyleAssigned,
      hasHydrated,
    })),
  );
  useEffect(() => {
    if (hasHydrated && !reviewStyleAssigned) useAppStore.getState().assignReviewStyle();
  }, [hasHydrated, reviewStyleAssigned]);

  const previous = reviewStyle ?? reviewStyleAssigned ?? 'scene';
  const choose = (style: ReviewStyle, where: 'entry' | 'settings') => {
    if (style === previous) return;
    reviewAnalytics.styleChosen({ style, previous, where });
    useAppStore.getState().setReviewStyle(style);
  };
  const inForce: StyleInForce = { style: previous, source: reviewStyle ? 'chosen' : 'assigned' };
  return { ...inForce, choose };
}

/** The style at this moment, for work without a screen. */
export function currentReviewStyle(): StyleInForce {
  const { reviewStyle, reviewStyleAssigned, hasHydrated, assignReviewStyle } = useAppStore.getState();
  if (reviewStyle) return { style: reviewStyle, source: 'chosen' };
  return { style: hasHydrated ? assignReviewStyle() : (reviewStyleAssigned ?? 'scene'), source: 'assigned' };
}
