import { execFileSync } from 'node:child_process';
import { mkdirSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expoCommand } from '../../scripts/project/expoCommand.mjs';
import { atEnd } from './atEnd';

const files = {
  'package.json': JSON.stringify({ name: 'empty', version: '1.0.0', main: 'expo-router/entry' }),
  'app.json': JSON.stringify({
    expo: { name: 'Empty', slug: 'empty', web: { bundler: 'metro', output: 'single' }, plugins: ['expo-router'] },
  }),
  'metro.config.js': `
    const config = require('expo/metro-config').getDefaultConfig(__dirname);
    const packages = require('node:fs').realpathSync('node_modules');
    config.watchFolders = [packages];
    // The place of the routes is written into transformed packages: no other app may find those in the cache.
    config.cacheVersion = __dirname + packages;
    module.exports = config;`,
  'src/app/index.js': `
    import { Text } from 'react-native';
    export default () => <Text>Hello</Text>;`,
};

let built: string | undefined;

/** The web build of an app of one line of text, made from the project's own packages. */
export function emptyApp(): string {
  if (built) return built;
  const app = join(tmpdir(), 'noka-empty-app');
  const remove = () => rmSync(app, { recursive: true, force: true });
  remove();
  atEnd(remove);
  mkdirSync(join(app, 'src/app'), { recursive: true });
  for (const [name, text] of Object.entries(files)) writeFileSync(join(app, name), text);
  symlinkSync(resolve('node_modules'), join(app, 'node_modules'));
  const { command, args, env } = expoCommand('export', '--platform', 'web', '--output-dir', 'dist');
  execFileSync(command, args, { cwd: app, env, stdio: ['ignore', 'ignore', 'inherit'] });
  built = join(app, 'dist');
  return built;
}
