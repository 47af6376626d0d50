import { createCrashClient } from './crashClientCalls';
import type { CrashClient, CrashClientSettings } from './crashClientCalls';

/** Set once there is an address to report to. The library is large: it loads beside the app, and reports wait for it. */
let loading: Promise<CrashClient | null> | null = null;

export const crashClient: CrashClient = {
  start(settings) {
    if (settings.dsn) loading ??= load(settings);
  },
  captureException: (error, details) => void loading?.then((client) => client?.captureException(error, details)),
  captureMessage: (message) => void loading?.then((client) => client?.captureMessage(message)),
  flush: async () => (await loading)?.flush() ?? false,
  wrap: (root) => root,
};

async function load(settings: CrashClientSettings): Promise<CrashClient | null> {
  try {
    // Called while the page's first scripts still run; `import()` works once they have.
    await new Promise((resolve) => setTimeout(resolve));
    const client = createCrashClient(await import('@sentry/react-native'));
    client.start({ ...settings, enableNative: false });
    return client;
  } catch {
    return null;
  }
}
