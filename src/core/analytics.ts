export type EventProperties = Record<string, string | number | boolean | null | undefined>;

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

let client: AnalyticsClient | null = null;

export function setAnalyticsClient(next: AnalyticsClient | null): void {
  client = next;
}

/** The one way in which the app reports usage. Silent until a client is set. */
export const analytics: AnalyticsClient = {
  capture: (event, properties) => client?.capture(event, properties),
  screen: (name, properties) => client?.screen(name, properties),
  identify: (distinctId, properties) => client?.identify(distinctId, properties),
  register: (properties) => client?.register(properties),
  reset: () => client?.reset(),
};
