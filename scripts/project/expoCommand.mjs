/** How Expo's command line is started: without questions, file watching or calls to the outside. */
export function expoCommand(...args) {
  return {
    command: process.execPath,
    args: ['node_modules/expo/bin/cli', ...args],
    env: { ...process.env, CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' },
  };
}
