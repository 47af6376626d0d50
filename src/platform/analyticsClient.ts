import type { PostHog, PostHogOptions } from 'posthog-react-native';
import { afterInteractions } from './afterInteractions';

export type EventProperties = Record<string, string | number | boolean | string[] | null | undefined>;

/** What the app asks of the product-analytics service. */
export interface AnalyticsClient {
  capture(event: string, properties?: EventProperties): void;
  screen(name: string, properties?: EventProperties): void;
  /** Ties the following events to a user and sets what is known of that person. */
  identify(distinctId: string, properties?: EventProperties): void;
  /** Adds properties to every later event. */
  register(properties: EventProperties): void;
  /** Forgets the identity and all registered properties. */
  reset(): void;
}

/** The library is large: it waits until the first screen has been drawn. */
const LOAD_DELAY_MS = 1_000;

let library: Promise<PostHog | null> = Promise.resolve(null);

/** Returns at once; what is reported before the library has loaded waits in order and keeps its time. */
export function createAnalyticsClient(key: string, options: PostHogOptions): AnalyticsClient {
  library = load(key, options);
  const send = (report: (client: PostHog, at: { timestamp: Date }) => void) => {
    const at = { timestamp: new Date() };
    void library.then((client) => client && report(client, at));
  };
  return {
    capture: (event, properties) => send((client, at) => client.capture(event, known(properties), at)),
    screen: (name, properties) => send((client, at) => void client.screen(name, known(properties), at)),
    identify: (distinctId, properties) => send((client, at) => client.identify(distinctId, known(properties), at)),
    register: (properties) => send((client) => void client.register(known(properties))),
    reset: () => send((client) => client.reset()),
  };
}

/** The recording of the screen, in builds that have it on. */
export const sessionReplay = {
  isActive: async (): Promise<boolean> => (await (await library)?.isSessionReplayActive()) ?? false,
  stop: async (): Promise<void> => (await library)?.stopSessionRecording(),
  resume: async (): Promise<void> => (await library)?.startSessionRecording(true),
};

async function load(key: string, options: PostHogOptions): Promise<PostHog | null> {
  try {
    await new Promise((resolve) => setTimeout(resolve, LOAD_DELAY_MS));
    await new Promise<void>(afterInteractions);
    const { PostHog } = await import('posthog-react-native');
    const client = new PostHog(key, options);
    await client.ready();
    return client;
  } catch {
    return null;
  }
}

const known = (properties: EventProperties = {}) =>
  Object.fromEntries(
    Object.entries(properties).flatMap(([name, value]) => (value === undefined ? [] : [[name, value]])),
  );
