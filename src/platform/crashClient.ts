import type { ComponentType } from 'react';

/** The link to the crash-report service. */
export interface CrashClient {
  /** Reports an exception in a scope of its own, with one named context. */
  captureException(error: unknown, context?: { name: string; fields: Record<string, unknown> }): void;
  /** Wraps the root component, so that the client sees what escapes it. */
  wrap<Props extends object>(root: ComponentType<Props>): ComponentType<Props>;
}

export const crashClient: CrashClient = { captureException: () => undefined, wrap: (root) => root };
