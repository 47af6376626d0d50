/*
 * Keeps a React copy of the caption model's download state, which the native side holds and which
 * is read by asking. It is read at the start, when the app becomes active, every half second
 * during a download, and shortly after each action. An action goes to the native module first; the
 * readings that follow bring its effect into the state.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { atTimes } from '@/core/atTimes';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { onAppStateChange } from '@/platform/appState';
import { bubbleAnalytics, type LocalModelAction } from './bubbleAnalytics';
import { deleteLocalModel, downloadLocalModel, getLocalModelState, pauseLocalModel } from './bubbleService';

/**
 * The slash at the end is required by `downloadLocalModel`.
 */
const MODEL_FOLDER = 'models/captions/kroko-en-2025-08-06/';
const READ_AGAIN_MS = 500;
/** The phone answers an action a moment later. */
const AFTER_ACTION_MS = [150, 600];

/** The caption model that comes from the app's own server. */
export function useLocalModel(isEnabled: boolean) {
  const [state, setState] = useState(getLocalModelState);
  const isDownloading = state.status === 'downloading';

  // An effect event sees the latest `isDownloading` without being a dependency, so timers are not
  // restarted for it. Only a change from downloading to installed is reported; a model found
  // installed at the start is not.
  const read = useEffectEvent(() => {
    const next = getLocalModelState();
    if (isDownloading && next.status === 'installed') bubbleAnalytics.captionModel('installed');
    setState(next);
  });

  useEffect(() => {
    if (!isEnabled) return;
    return onAppStateChange((appState) => {
      if (appState === 'active') read();
    });
  }, [isEnabled]);

  useEffect(() => {
    if (!isEnabled || !isDownloading) return;
    const timer = setInterval(() => read(), READ_AGAIN_MS);
    return () => clearInterval(timer);
  }, [isEnabled, isDownloading]);

  /** Each action reads anew after it, and ends the readings of the one before. */
  const [acted, setActed] = useState<object | null>(null);
  // A reading that finds "downloading" also starts the interval above.
  useEffect(() => (acted ? atTimes(AFTER_ACTION_MS, () => read()) : undefined), [acted]);

  return {
    state,
    act(action: LocalModelAction) {
      bubbleAnalytics.captionModel(action);
      if (action === 'pause') pauseLocalModel();
      else if (action === 'download' || action === 'resume')
        downloadLocalModel(toObjectStorageUrl(MODEL_FOLDER) ?? MODEL_FOLDER);
      else deleteLocalModel();
      // A new object each time, so that the same action twice in a row still runs the effect
      // again.
      setActed({});
    },
  };
}
