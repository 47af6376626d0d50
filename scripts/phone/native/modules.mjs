import { readFileSync } from 'node:fs';
import { NativeDatabase, NativeStatement } from './database.mjs';
import { SharedObject } from './emitter.mjs';
import { emptyFiles } from './files.mjs';

/** Modules that a release build lacks, or that the app finds out about by itself. */
const MISSING = /^(EXDevLauncher|ExpoAppMetrics|ExpoGo|ExpoObserve|PlatformLocalStorage|Noka|VuzoZezIcon)/;

const app = JSON.parse(readFileSync('app.json', 'utf8'));
const size = { width: 1080, height: 2340, scale: 2.75, fontScale: 1, densityDpi: 440 };

/**
 * The modules on whose answers the start depends. Whatever else the app asks for is made up as it is named. After the modules
 * of these names in each library's `android` folder; React Native's own are in its ReactAndroid and ReactCommon.
 */
const knownModules = (copyIn) => ({
  // Animations take them along into the other runtime, which takes only objects of the app's own world.
  PlatformConstants: {
    getConstants: () => copyIn({ Version: 34, Release: '14', reactNativeVersion: { major: 0, minor: 0, patch: 0 } }),
  },
  DeviceInfo: {
    getConstants: () => ({ Dimensions: { windowPhysicalPixels: size, screenPhysicalPixels: size } }),
  },
  NativeMicrotasksCxx: { queueMicrotask },
  AppState: {
    getConstants: () => ({ initialAppState: 'active' }),
    getCurrentAppState: (tell) => tell({ app_state: 'active' }),
  },
  ExponentConstants: { manifest: JSON.stringify(app.expo), executionEnvironment: 'bare', statusBarHeight: 24 },
  ExpoApplication: { nativeApplicationVersion: app.expo.version, nativeBuildVersion: '1' },
  ExpoUpdates: { isEnabled: false, manifestString: undefined },
  NativeIdleCallbacksCxx: {
    requestIdleCallback: (run) => setTimeout(() => run({ didTimeout: false, timeRemaining: () => 40 })),
    cancelIdleCallback: clearTimeout,
  },
  ExponentFileSystem: emptyFiles,
  FileSystem: emptyFiles,
  // After expo-asset/android/src/main/java/expo/modules/asset/AssetModule.kt.
  ExpoAsset: { downloadAsync: async (_url, hash, type) => `${emptyFiles.cacheDirectory}ExponentAsset-${hash}.${type}` },
  ExpoSQLite: { defaultDatabaseDirectory: '/databases', NativeDatabase, NativeStatement },
  RNC_AsyncSQLiteDBStorage: keyValueStore(),
});

/** All native modules by their names, each made when it is first asked for. `own` are those that know their phone. */
export function createNativeModules(copyIn, own) {
  const known = { ...knownModules(copyIn), ...own };
  const made = new Map();
  return (name) => {
    if (typeof name !== 'string' || MISSING.test(name)) return null;
    if (!made.has(name)) made.set(name, Object.setPrototypeOf(known[name] ?? {}, anything()));
    return made.get(name);
  };
}

/** Has a function for every name, and can be constructed. What ends in "Async" answers with a promise. */
export function anything() {
  const members = new Map();
  return new Proxy(class {}, {
    get(_, name) {
      if (typeof name === 'symbol' || name === 'then' || name === 'toJSON') return undefined;
      if (!members.has(name)) members.set(name, answerTo(name));
      return members.get(name);
    },
    construct: anything,
  });
}

function answerTo(name) {
  if (name === 'getConstants' || name.startsWith('create')) return () => ({});
  if (/^[A-Z]/.test(name)) return class extends SharedObject {};
  if (/^add.*Listener$/.test(name)) return () => ({ remove() {} });
  return name.endsWith('Async') ? async () => null : () => undefined;
}

/** After @react-native-async-storage/async-storage/android: AsyncStorageModule.java. */
function keyValueStore() {
  const values = new Map();
  return {
    getAllKeys: (done) => done(null, [...values.keys()]),
    multiGet: (keys, done) =>
      done(
        null,
        keys.map((key) => [key, values.get(key) ?? null]),
      ),
    multiSet(pairs, done) {
      for (const [key, value] of pairs) values.set(key, value);
      done(null);
    },
    multiRemove(keys, done) {
      for (const key of keys) values.delete(key);
      done(null);
    },
  };
}
