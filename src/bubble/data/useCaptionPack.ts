import { useEffect, useEffectEvent, useState } from 'react';
import { onAppStateChange } from '@/platform/appState';
import type { CaptionPackStatus } from '@/platform/nokaBubbleTypes';
import { bubbleAnalytics } from './bubbleAnalytics';
import { downloadCaptionPack, getCaptionPackStatus } from './bubbleService';

const READ_AGAIN_MS = 4_000;
/** The system may begin late, or never: it does not tell. */
const EXPECTED_FOR_MS = 120_000;

/** The system's English pack for live captions, as the phone tells of it. It can be asked for, not watched. */
export function useCaptionPack(isEnabled: boolean) {
  const [status, setStatus] = useState<CaptionPackStatus | null>(null);
  /** A new record for each tap on the download. */
  const [request, setRequest] = useState<object | null>(null);
  const isWaiting = status === 'pending' || (request !== null && status !== 'installed');

  const take = useEffectEvent((answer: CaptionPackStatus) => {
    if (status === null) bubbleAnalytics.captionPackShown(answer);
    setStatus(answer);
  });

  useEffect(() => {
    if (!isEnabled) return;
    const read = () => void getCaptionPackStatus().then((answer) => take(answer));
    read();
    return onAppStateChange((state) => {
      if (state === 'active') read();
    });
  }, [isEnabled]);

  useEffect(() => {
    if (!isEnabled || !isWaiting) return;
    const timer = setInterval(() => void getCaptionPackStatus().then((answer) => take(answer)), READ_AGAIN_MS);
    return () => clearInterval(timer);
  }, [isEnabled, isWaiting]);

  useEffect(() => {
    if (!request) return;
    const timer = setTimeout(() => setRequest(null), EXPECTED_FOR_MS);
    return () => clearTimeout(timer);
  }, [request]);

  return {
    status,
    isWaiting,
    isRequested: request !== null,
    download() {
      bubbleAnalytics.captionPackDownloadTapped();
      downloadCaptionPack();
      setRequest({});
    },
  };
}
