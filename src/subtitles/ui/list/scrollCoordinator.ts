import { computeCenteredScrollOffset } from '../../model/rowGeometry';

/** What a list must offer to be followed. The offset counts from the top of its content. */
export interface SubtitleListHandle {
  scrollToOffset: (request: { offset: number; animated: boolean }) => void;
}

/** As of the last drawing. */
export interface ScrollInputs {
  cueCount: number;
  rowHeightPx: number;
  contentTopPadding: number;
  /** 0 until the list is measured. */
  listViewportHeight: number;
  isPlaying: boolean;
  /** Some time after the learner has scrolled: following goes on. */
  onAutoScrollResume: () => void;
}

interface ScrollRequest {
  targetIndex: number;
  animated: boolean;
}

const GAP_MS = 50;
const BLOCKED_RECHECK_MS = 100;
const RESUME_AFTER_DRAG_MS = 1_500;
/** A finger whose end was never told must not stop the following for good. */
const STALE_AFTER_MS = 3_000;
const UNANIMATED_AFTER_SNAP_MS = 800;
const MAX_ANIMATED_ROWS = 5;
const DEFAULT_HOLD_MS = 400;

/**
 * Makes every scroll of the subtitle list that is not the learner's own, one at a time. There are steps, with which the
 * list follows the film, and snaps, which were asked for: a tapped line, a seek, the end of a drag. Steps wait while a
 * finger is on the list, drags across words or seeks in the film. Only the newest of each kind waits, so that the list
 * never runs through old ones.
 */
export function createScrollCoordinator() {
  let list: SubtitleListHandle | null = null;
  let inputs: ScrollInputs | null = null;
  let waitingSnap: ScrollRequest | null = null;
  let waitingStep: ScrollRequest | null = null;
  let isResting = false;
  let lastExecutedIndex = -1;
  let lastAnimatedSnapAt = 0;
  let suppressedUntil = 0;
  let lastInteractionAt = 0;
  let isDragging = false;
  let isGestureActive = false;
  let isVideoSeeking = false;
  let processTimer: ReturnType<typeof setTimeout> | undefined;
  let resumeTimer: ReturnType<typeof setTimeout> | undefined;

  const process = () => {
    if (isResting) return;
    if (waitingSnap) {
      const snap = waitingSnap;
      waitingSnap = null;
      execute(snap);
    } else if (waitingStep && (isDragging || isGestureActive || isVideoSeeking)) {
      processAfter(BLOCKED_RECHECK_MS);
    } else if (waitingStep) {
      const step = waitingStep;
      waitingStep = null;
      if (Date.now() >= suppressedUntil) execute(step);
    }
  };

  const processAfter = (ms: number) => {
    clearTimeout(processTimer);
    processTimer = setTimeout(() => {
      isResting = false;
      process();
    }, ms);
  };

  const execute = ({ targetIndex, animated }: ScrollRequest) => {
    if (!inputs || !list || !isRow(targetIndex)) return;
    const { rowHeightPx, contentTopPadding, listViewportHeight } = inputs;
    const viewportHeight = listViewportHeight > 0 ? listViewportHeight : rowHeightPx;
    const offset = computeCenteredScrollOffset(targetIndex, rowHeightPx, contentTopPadding, viewportHeight);
    lastExecutedIndex = targetIndex;
    isResting = true;
    processAfter(GAP_MS);
    list.scrollToOffset({ offset, animated });
  };

  const isRow = (index: number) => index >= 0 && index < (inputs?.cueCount ?? 0);

  const cancelResume = () => {
    clearTimeout(resumeTimer);
    resumeTimer = undefined;
  };

  const scheduleResume = () => {
    cancelResume();
    lastInteractionAt = Date.now();
    resumeTimer = setTimeout(() => {
      resumeTimer = undefined;
      isDragging = false;
      inputs?.onAutoScrollResume();
      process();
    }, RESUME_AFTER_DRAG_MS);
  };

  /** Refuses steps for a while; 0 ends that. */
  const suppressAutoScroll = (ms = DEFAULT_HOLD_MS) => {
    suppressedUntil = Date.now() + ms;
  };

  return {
    update: (next: ScrollInputs) => {
      inputs = next;
    },
    setList: (next: SubtitleListHandle | null) => {
      list = next;
    },
    suppressAutoScroll,

    scrollToIndexAuto: (targetIndex: number) => {
      const now = Date.now();
      if (!resumeTimer && now - lastInteractionAt > STALE_AFTER_MS) {
        isDragging = false;
        isGestureActive = false;
      }
      if (now < suppressedUntil || targetIndex === lastExecutedIndex) return;
      const isNear = lastExecutedIndex >= 0 && Math.abs(targetIndex - lastExecutedIndex) <= MAX_ANIMATED_ROWS;
      const isCalm = now - lastAnimatedSnapAt > UNANIMATED_AFTER_SNAP_MS;
      waitingStep = { targetIndex, animated: Boolean(inputs?.isPlaying) && isNear && isCalm };
      process();
    },

    snapToIndex: (targetIndex: number, { animated = false } = {}) => {
      if (!isRow(targetIndex)) return;
      cancelResume();
      isDragging = false;
      isVideoSeeking = false;
      if (animated) lastAnimatedSnapAt = Date.now();
      waitingSnap = { targetIndex, animated };
      waitingStep = null;
      process();
    },

    handleScrollBeginDrag: () => {
      lastInteractionAt = Date.now();
      isDragging = true;
      waitingStep = null;
      cancelResume();
    },
    handleScrollEndDrag: scheduleResume,
    /** A flung list rests later than the finger has left it. */
    handleMomentumScrollEnd: () => {
      if (isDragging) scheduleResume();
    },

    /** A finger drags across words. */
    setGestureActive: (isActive: boolean) => {
      lastInteractionAt = Date.now();
      isGestureActive = isActive;
      if (!isActive) process();
    },
    setVideoSeeking: (isSeeking: boolean) => {
      isVideoSeeking = isSeeking;
      if (!isSeeking) process();
    },

    dispose: () => {
      cancelResume();
      clearTimeout(processTimer);
      waitingSnap = null;
      waitingStep = null;
      inputs = null;
    },
  };
}
