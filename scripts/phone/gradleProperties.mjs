import { execFileSync } from 'node:child_process';
import { expoCommand } from '../project/expoCommand.mjs';

/** The settings of the Android build, as `npx expo prebuild` writes them into its `gradle.properties`. */
export function gradleProperties() {
  const { command, args, env } = expoCommand('config', '--type', 'introspect', '--json');
  const config = JSON.parse(execFileSync(command, args, { env, encoding: 'utf8' }));
  const lines = config._internal.modResults.android.gradleProperties;
  return Object.fromEntries(lines.map(({ key, value }) => [key, value]));
}
