import { execFileSync } from 'node:child_process';

/** The parts of the generated project that a forgotten plugin would leave out. */
it('gives the Android project what widget, links and microphone need', () => {
  const printed = execFileSync('node', ['node_modules/expo/bin/cli', 'config', '--type', 'introspect', '--json'], {
    env: { ...process.env, EXPO_OFFLINE: '1', CI: '1' },
    encoding: 'utf8',
    stdio: ['ignore', 'pipe', 'ignore'],
  });
  const { _internal } = JSON.parse(printed.slice(printed.indexOf('{')));
  const manifest = JSON.stringify(_internal.modResults.android.manifest);
  expect(manifest).toContain('"android:name":".widget.NokStreak"');
  expect(manifest).toContain('"android:scheme":"vuzozez"');
  expect(manifest).toContain('android.permission.RECORD_AUDIO');
});
