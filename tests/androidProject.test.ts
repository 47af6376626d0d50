/*
 * Asks Expo's command line for the evaluated Android configuration and looks for expected entries
 * in the manifest's JSON text. Each call starts a process of its own, so the settings of one case
 * cannot reach the next.
 */
import { execFileSync } from 'node:child_process';

function manifestFor(settings: Record<string, string>): string {
  // `settings` comes last and so wins over inherited variables. A failing command throws, which
  // fails the test.
  const printed = execFileSync('node', ['node_modules/expo/bin/cli', 'config', '--type', 'introspect', '--json'], {
    env: { ...process.env, EXPO_OFFLINE: '1', CI: '1', ...settings },
    encoding: 'utf8',
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  // Anything printed before the first brace is cut off, as it would break the parsing.
  const { _internal } = JSON.parse(printed.slice(printed.indexOf('{')));
  return JSON.stringify(_internal.modResults.android.manifest);
}

/** The parts of the generated project that a forgotten plugin would leave out. */
it('gives the Android project what widget, links, microphone and punctual reminders need', () => {
  const manifest = manifestFor({});
  expect(manifest).toContain('"android:name":".widget.NokStreak"');
  expect(manifest).toContain('"android:scheme":"vuzozez"');
  expect(manifest).toContain('android.permission.RECORD_AUDIO');
  expect(manifest).toContain('android.permission.SCHEDULE_EXACT_ALARM'); // Android 12
  expect(manifest).toContain('android.permission.USE_EXACT_ALARM'); // and later
});

const https = { EXPO_PUBLIC_API_URL: 'https://noka.example' };
it.each<[string, Record<string, string>, boolean]>([
  ["a developer's computer", {}, true],
  ['https alone', https, false],
  ['films that come by http', { ...https, EXPO_PUBLIC_OBJECT_STORE_URL: 'http://films.noka.example/' }, true],
])('allows plain http to a build for %s only where it needs it', (_, settings, isAllowed) => {
  // Comparing with `toBe` also proves the absence where plain http is not allowed.
  expect(manifestFor(settings).includes('"android:usesCleartextTraffic":"true"')).toBe(isAllowed);
});
