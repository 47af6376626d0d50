import { readFileSync } from 'node:fs';
import Database from 'better-sqlite3';

/** Modules that a release build lacks, or that the app finds out about by itself. */
const MISSING = /^(EXDevLauncher|ExpoGo|PlatformLocalStorage|Noka|VuzoZezIcon)/;

const app = JSON.parse(readFileSync('app.json', 'utf8'));
const size = { width: 1080, height: 2340, scale: 2.75, fontScale: 1, densityDpi: 440 };

/** The modules on whose answers the start depends. Whatever else the app asks for is made up as it is named. */
const knownModules = () => ({
  PlatformConstants: {
    getConstants: () => ({ Version: 34, Release: '14', reactNativeVersion: { major: 0, minor: 0, patch: 0 } }),
  },
  DeviceInfo: {
    getConstants: () => ({ Dimensions: { windowPhysicalPixels: size, screenPhysicalPixels: size } }),
  },
  NativeMicrotasksCxx: { queueMicrotask },
  ExponentConstants: { manifest: JSON.stringify(app.expo), executionEnvironment: 'bare', statusBarHeight: 24 },
  ExpoUpdates: { isEnabled: false, manifestString: undefined },
  ExpoLinking: { getLinkingURL: () => null },
  IntentAndroid: { getInitialURL: async () => null },
  RNCNetInfo: { getCurrentState: async () => ({ type: 'none', isConnected: false, isInternetReachable: false }) },
  ExpoFetchModule: { NativeRequest: RequestWithoutNetwork },
  ExpoSQLite: { defaultDatabaseDirectory: '/databases', NativeDatabase, NativeStatement },
  RNC_AsyncSQLiteDBStorage: keyValueStore(),
});

/** All native modules by their names, each made when it is first asked for. */
export function createNativeModules() {
  const known = knownModules();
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
  if (/^[A-Z]/.test(name)) return class {};
  if (/^add.*Listener$/.test(name)) return () => ({ remove() {} });
  return name.endsWith('Async') ? async () => null : () => undefined;
}

class RequestWithoutNetwork {
  async start() {
    throw new Error('There is no network');
  }
  cancel() {}
}

function keyValueStore() {
  const values = new Map();
  return {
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

/** Real SQLite in memory, by the names under which the phone's library offers it. */
class NativeDatabase {
  #db = new Database(':memory:');
  initSync() {}
  closeSync = () => this.#db.close();
  execSync = (sql) => void this.#db.exec(sql);
  prepareSync = (statement, sql) => statement.take(this.#db.prepare(sql));
  initAsync = async () => this.initSync();
  closeAsync = async () => this.closeSync();
  execAsync = async (sql) => this.execSync(sql);
  prepareAsync = async (statement, sql) => this.prepareSync(statement, sql);
}

class NativeStatement {
  #statement;
  #rows = [];
  take(statement) {
    this.#statement = statement;
  }
  runSync(_db, values, blobs, isList) {
    const given = { ...values, ...blobs };
    const bound = isList ? Object.values(given) : [given];
    if (this.#statement.reader) {
      this.#rows = this.#statement.raw().all(...bound);
      return { changes: 0, lastInsertRowId: 0, firstRowValues: this.#rows.shift() ?? [] };
    }
    const { changes, lastInsertRowid } = this.#statement.run(...bound);
    return { changes, lastInsertRowId: Number(lastInsertRowid), firstRowValues: [] };
  }
  stepSync = () => this.#rows.shift() ?? null;
  getAllSync = () => this.#rows.splice(0);
  getColumnNamesSync = () => this.#statement.columns().map(({ name }) => name);
  resetSync() {}
  finalizeSync() {}
  runAsync = async (...all) => this.runSync(...all);
  stepAsync = async () => this.stepSync();
  getAllAsync = async () => this.getAllSync();
  getColumnNamesAsync = async () => this.getColumnNamesSync();
  resetAsync = async () => {};
  finalizeAsync = async () => {};
}
