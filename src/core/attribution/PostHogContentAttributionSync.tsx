import { useEffect } from 'react';
import { onIncomingUrl } from '@/platform/links';
import { getStartingLink } from '@/platform/startingLink';
import { analytics } from '../analytics/analytics';
import { createQueue } from '../queue';
import {
  hasContentAttribution,
  loadPersistedContentAttribution,
  mergeContentAttribution,
  parseContentAttributionFromUrl,
  persistContentAttribution,
} from './contentAttribution';

/** Lets every event say which campaign brought the learner: what is stored, then the launch link, then later links. */
export function PostHogContentAttributionSync() {
  useEffect(() => {
    inTurn(async () => {
      const stored = await loadPersistedContentAttribution();
      if (stored) analytics.register(stored);
    });
    inTurn(async () => applyLink(await getStartingLink()));
    return onIncomingUrl((url) => inTurn(() => applyLink(url)));
  }, []);
  return null;
}

async function applyLink(url: string | null): Promise<void> {
  const incoming = url ? parseContentAttributionFromUrl(url) : {};
  if (!hasContentAttribution(incoming)) return;
  const merged = mergeContentAttribution((await loadPersistedContentAttribution()) ?? {}, incoming);
  await persistContentAttribution(merged);
  analytics.register(merged);
}

/** One after the other, so that no link loses what another has just stored. */
const queue = createQueue();
const inTurn = (task: () => Promise<void>) => void queue(task).catch(() => undefined);
