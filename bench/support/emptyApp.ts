/*
 * Builds tiny Expo apps for the web, to have something to compare the real one with. Each is
 * written into a temporary folder, linked to the project's packages, exported by Expo's own
 * command, and returned as the path of its output. A second request in the same process gets the
 * finished build, and the folders stay until the final cleanup.
 */
import { execFileSync } from 'node:child_process';
import { mkdirSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expoCommand } from '../../scripts/project/expoCommand.mjs';
import { atEnd } from './atEnd';

/**
 * What both apps share; only the screen differs. The packages are reached through a link, so their
 * real folder is added to those that Metro watches, as it does not serve files from outside them.
 */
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
};

const ONE_LINE = `
  import { Text } from 'react-native';
  export default () => <Text>Hello</Text>;`;

/** What an app like ours cannot do without before its first text: its fonts, and the libraries that stand around all screens. */
const ONE_LINE_IN_OUR_FRAME = `
  import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
  import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
  import { createAuthClient } from 'better-auth/react';
  import { useFonts } from 'expo-font';
  import i18next from 'i18next';
  import { I18nextProvider, initReactI18next, useTranslation } from 'react-i18next';
  import { GestureHandlerRootView } from 'react-native-gesture-handler';
  import Animated from 'react-native-reanimated';
  import { Path, Svg } from 'react-native-svg';
  import { Text } from 'react-native';

  const texts = i18next.createInstance();
  void texts.use(initReactI18next).init({ lng: 'en', resources: { en: { translation: { hello: 'Hello' } } }, showSupportNotice: false });
  const queries = new QueryClient();
  createAuthClient({ baseURL: location.origin });

  function Line() {
    const { t } = useTranslation();
    return <Animated.View><Svg width={24} height={24}><Path d="M0 0h24" /></Svg><Text style={{ fontFamily: 'Regular' }}>{t('hello')}</Text></Animated.View>;
  }
  export default function Frame() {
    const [areLoaded] = useFonts({
      Regular: require('@expo-google-fonts/inter/400Regular/Inter_400Regular.ttf'),
      Medium: require('@expo-google-fonts/inter/500Medium/Inter_500Medium.ttf'),
      Bold: require('@expo-google-fonts/inter/700Bold/Inter_700Bold.ttf'),
    });
    return areLoaded && (
      <GestureHandlerRootView>
        <I18nextProvider i18n={texts}>
          <QueryClientProvider client={queries}>
            <BottomSheetModalProvider><Line /></BottomSheetModalProvider>
          </QueryClientProvider>
        </I18nextProvider>
      </GestureHandlerRootView>
    );
  }`;

/** The web build of an app of one line of text, made from the project's own packages. */
export const emptyApp = (): string => build('noka-empty-app', ONE_LINE);

/**
 * The same kind of build with the libraries around its line; its own name gives it its own folder.
 */
export const framedApp = (): string => build('noka-framed-app', ONE_LINE_IN_OUR_FRAME);

/**
 * Finished builds by name alone: a different screen under a known name would get the earlier
 * output.
 */
const built = new Map<string, string>();

function build(name: string, screen: string): string {
  const before = built.get(name);
  if (before) return before;
  const app = join(tmpdir(), name);
  // Removes the link to the packages, not the packages behind it; force lets it pass when there is
  // no folder yet.
  const remove = () => rmSync(app, { recursive: true, force: true });
  // The folder's name is the same in each run, so whatever an interrupted one left behind has to
  // go first.
  remove();
  // Registered before the export, so that the folder also goes when the build fails.
  atEnd(remove);
  // Creates the app's own folder on the way, which the files and the link below need.
  mkdirSync(join(app, 'src/app'), { recursive: true });
  for (const [file, text] of Object.entries({ ...files, 'src/app/index.js': screen }))
    writeFileSync(join(app, file), text);
  // Resolved from the current directory, so this has to run from the root of the project.
  symlinkSync(resolve('node_modules'), join(app, 'node_modules'));
  const { command, args, env } = expoCommand('export', '--platform', 'web', '--output-dir', 'dist');
  // Throws when the export fails, so the line below remembers only builds that were finished.
  // Normal output is dropped, errors still reach the terminal.
  execFileSync(command, args, { cwd: app, env, stdio: ['ignore', 'ignore', 'inherit'] });
  built.set(name, join(app, 'dist'));
  return join(app, 'dist');
}
