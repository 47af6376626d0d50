/*
 * Records analytics calls in memory for tests. Every client writes to the same `reports`, so their
 * calls mix in the order they were made, while session replay is a flag with its own list of
 * steps.
 */
import type { AnalyticsClient, EventProperties } from '../analyticsClient';

export type { AnalyticsClient, EventProperties };

/** What reached the service, in order, such as ["capture", "word_tapped", {...}]. */
export const reports: unknown[][] = [];
export const createdClients: { key: string; options: object }[] = [];
export const replay = { active: false, steps: [] as string[] };

export function createAnalyticsClient(key: string, options: object): AnalyticsClient {
  createdClients.push({ key, options });
  return {
    capture: (event, properties) => void reports.push(['capture', event, properties]),
    screen: (name, properties) => void reports.push(['screen', name, properties]),
    identify: (distinctId, properties) => void reports.push(['identify', distinctId, properties]),
    register: (properties) => void reports.push(['register', properties]),
    reset: () => void reports.push(['reset']),
  };
}

/**
 * Both changes happen during the call itself, so `active` and `steps` are up to date even before
 * the promise is awaited.
 */
export const sessionReplay = {
  isActive: async () => replay.active,
  async stop() {
    replay.active = false;
    replay.steps.push('stop');
  },
  async resume() {
    replay.active = true;
    replay.steps.push('resume');
  },
};
