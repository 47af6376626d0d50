import { QueryClient } from '@tanstack/react-query';
import Sqlite from 'better-sqlite3';
import * as React from 'react';
import type { AuthSession } from '@/core/session/authStore';
import { COOKIE_DOCUMENT, SESSION_DOCUMENT } from '@/core/session/sessionKeys';
import type { Db } from '@/platform/databaseTypes';
import { wrapSqlite } from '@/platform/fakes/database';
import type { KeyValueStore } from '@/platform/keyValueStore';
import type { TestBackend } from '../../backend/testing';

interface Timer {
  at: number;
  owner: Clock;
  callback: () => void;
}

/** How far a phone's clock is ahead of the time. */
interface Clock {
  clockMs: number;
}

/**
 * The time of all phones and the backend. It stands still until it is told to pass. What happens in between belongs to
 * one phone, which sees its own clock, and starts timers of its own.
 */
export class PassingTime {
  now = Date.UTC(2026, 0, 1);
  private readonly realStart = Date.now() - performance.now();
  private backendTime = 0;
  private acting: Clock = { clockMs: 0 };
  private readonly timers = new Set<Timer>();

  constructor(
    private readonly backend: TestBackend,
    /** Waits until nothing moves any more. */
    private readonly quiet: () => Promise<void>,
  ) {
    jest.useFakeTimers({
      doNotFake: ['hrtime', 'nextTick', 'performance', 'queueMicrotask', 'setImmediate', 'clearImmediate'],
    });
    const setTimer = (callback: () => void, ms = 0) => {
      const timer = { at: this.now + ms, owner: this.acting, callback };
      this.timers.add(timer);
      return timer;
    };
    const clearTimer = (timer: unknown) => void this.timers.delete(timer as Timer);
    jest.spyOn(globalThis, 'setTimeout').mockImplementation(setTimer as never);
    jest.spyOn(globalThis, 'clearTimeout').mockImplementation(clearTimer);
  }

  /** From now on this phone acts. */
  become(phone: Clock): void {
    this.acting = phone;
    jest.setSystemTime(this.now + phone.clockMs);
  }

  async pass(ms: number): Promise<void> {
    const { acting } = this;
    const end = this.now + ms;
    for (;;) {
      const [next] = [...this.timers].filter(({ at }) => at <= end).sort((a, b) => a.at - b.at);
      if (!next) break;
      this.timers.delete(next);
      this.now = Math.max(this.now, next.at);
      this.become(next.owner);
      next.callback();
      await this.quiet();
    }
    this.now = end;
    this.become(acting);
  }

  async tellBackend(): Promise<void> {
    if (this.backendTime === this.now) return;
    this.backendTime = this.now;
    const offsetMs = Math.round(this.now - this.realStart - performance.now());
    await this.backend.control('POST', 'clock', { offsetMs });
  }

  stop(): void {
    jest.restoreAllMocks();
    jest.useRealTimers();
  }
}

/** What may become of a request that is on its way. */
export type Fate = 'answered' | 'answered later' | 'answer lost' | 'never arrives';

interface OnItsWay {
  /** Tells whether the backend did it and the phone does not know. */
  settle(fate: Fate): Promise<boolean>;
}

/** What the tests use of a running app: its own modules with their own state, as after a start. */
function loadApp(device: Device, dies: Death) {
  const app = {} as {
    leitner: typeof import('@/leitner/data/leitnerSync');
    add: typeof import('@/leitner/data/addWord').addLeitnerWord;
    change: typeof import('@/leitner/data/cardMutations');
    grades: typeof import('@/leitner/data/recordGrade');
    ReviewSession: typeof import('@/review/data/reviewSession').ReviewSession;
    grammar: typeof import('@/grammar/data/smartGrammarTable');
    grammarSync: typeof import('@/grammar/data/smartGrammarSync');
    activeWords: typeof import('@/active-words/data/activeWordsTable');
    auth: typeof import('@/core/session/authStore').useAuthStore;
    getStoredSession: typeof import('@/core/session/authSession').getCachedAuthSession;
    isSignOutUnfinished: typeof import('@/core/session/logout').isSignOutUnfinished;
    openSession: typeof import('@/core/session/openSession').openSession;
    settleDataOwner: typeof import('@/core/session/openSession').settleDataOwner;
    logout: typeof import('@/core/session/logout').logout;
    setLogoutLocalDeps: typeof import('@/core/session/logoutDeps').setLogoutLocalDeps;
    initializeDatabase: typeof import('@/start/learnerData').initializeAppDatabase;
    sessionSteps: typeof import('@/start/sessionSteps').sessionSteps;
  };
  jest.isolateModules(() => {
    // One copy of these for all starts: loading them takes longest, and they keep nothing of the learner.
    jest.doMock('react', () => React);
    jest.doMock('@tanstack/react-query', () => jest.requireActual('@tanstack/react-query'));
    jest.doMock('expo-router', () => ({}));
    jest.doMock('react-i18next', () => ({}));
    jest.doMock('@/shell/i18n/appI18n', () => ({}));
    jest.doMock('@/core/analytics/analytics', () => ({
      analytics: { reset: () => undefined, capture: () => undefined },
    }));
    jest.doMock('@/core/logger', () => ({ logger: device.logger }));
    jest.doMock('@/core/session/loadAuthClient', () => ({ loadAuthClient: () => ({ signOut: async () => ({}) }) }));
    jest.doMock('@/core/buildSettings', () => ({
      ...jest.requireActual('@/core/buildSettings'),
      DIRECT_API_URL: device.backend.address,
    }));
    jest.doMock('@/platform/uuid', () => ({ randomUuid: () => device.newId() }));
    jest.doMock('@/platform/secureStore', () => ({ secureStore: device.openSecureStore(dies) }));
    jest.doMock('@/platform/keyValueStore', () => ({ keyValueStore: device.openKeyValueStore(dies) }));
    jest.doMock('@/platform/networkState', () => ({
      getNetworkState: async () => ({ isConnected: device.isOnline || device.seemsOnline, isInternetReachable: null }),
    }));
    jest.doMock('@/core/http/exchange', () => {
      const { exchange } = jest.requireActual<typeof import('@/core/http/exchange')>('@/core/http/exchange');
      const { HttpError } = jest.requireActual<typeof import('@/core/http/httpError')>('@/core/http/httpError');
      return {
        exchange: ((request, cancellation) =>
          device.send(
            dies,
            () => exchange(request, cancellation),
            () => new HttpError('Network Error', 'ERR_NETWORK'),
          )) satisfies typeof exchange,
      };
    });
    Object.assign(app, {
      leitner: require('@/leitner/data/leitnerSync'),
      add: require('@/leitner/data/addWord').addLeitnerWord,
      change: require('@/leitner/data/cardMutations'),
      grades: require('@/leitner/data/recordGrade'),
      ReviewSession: require('@/review/data/reviewSession').ReviewSession,
      grammar: require('@/grammar/data/smartGrammarTable'),
      grammarSync: require('@/grammar/data/smartGrammarSync'),
      activeWords: require('@/active-words/data/activeWordsTable'),
      auth: require('@/core/session/authStore').useAuthStore,
      getStoredSession: require('@/core/session/authSession').getCachedAuthSession,
      isSignOutUnfinished: require('@/core/session/logout').isSignOutUnfinished,
      openSession: require('@/core/session/openSession').openSession,
      settleDataOwner: require('@/core/session/openSession').settleDataOwner,
      logout: require('@/core/session/logout').logout,
      setLogoutLocalDeps: require('@/core/session/logoutDeps').setLogoutLocalDeps,
      initializeDatabase: require('@/start/learnerData').initializeAppDatabase,
      sessionSteps: require('@/start/sessionSteps').sessionSteps,
    });
  });
  return app;
}

/** A killed app does nothing any more: what it waits for never comes. */
interface Death {
  isDead: boolean;
  /** How many more times it reads or writes on the device; then it dies in the middle of something. */
  stepsLeft: number;
}
const isDeadBy = (death: Death) => (death.isDead ||= death.stepsLeft-- <= 0);
const never = () => new Promise<never>(() => undefined);

/** A phone: its disk and its sign-in outlive the app, which can be killed at any moment. */
export class Device {
  readonly onTheirWay: OnItsWay[] = [];
  isOnline = true;
  /** It is connected to a network that leads nowhere. */
  seemsOnline = false;
  /** Nothing can be written on it. */
  isFull = false;
  /** Rises with everything that happens, so that a test can wait until nothing does. */
  activity = 0;
  readonly warnings: unknown[][] = [];
  readonly logger = {
    debug: () => undefined,
    info: () => undefined,
    warn: (...line: unknown[]) => void this.warnings.push(line),
    error: (...line: unknown[]) => void this.warnings.push(line),
  };
  private readonly secrets = new Map<string, string>();
  private readonly disk = new Sqlite(':memory:');
  private readonly items = new Map<string, string>();
  private lastId = 0;
  private death: Death = { isDead: false, stepsLeft: Infinity };
  app!: ReturnType<typeof loadApp>;
  db!: Db;
  queryClient!: QueryClient;

  constructor(
    readonly name: string,
    readonly backend: TestBackend,
  ) {}

  async start(): Promise<void> {
    this.death = { isDead: false, stepsLeft: Infinity };
    this.db = this.openDisk(this.death);
    this.queryClient = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
    this.app = loadApp(this, this.death);
    const { db, queryClient, app } = this;
    await app.initializeDatabase(db);
    const steps = app.sessionSteps(db, queryClient);
    app.setLogoutLocalDeps(steps);
    app.auth.getState().setSession(app.isSignOutUnfinished() ? null : app.getStoredSession());
    await app.settleDataOwner(steps);
    app.auth.getState().setHasBootstrapped(true);
  }

  /** The service has let a learner in, and the device keeps that. The app may still be closed before it takes them in. */
  keepSession(session: AuthSession): void {
    this.secrets.set(SESSION_DOCUMENT, JSON.stringify(session));
    this.secrets.set(COOKIE_DOCUMENT, JSON.stringify({ session_token: { value: session.session.token } }));
  }

  /** Whether it has noticed how far its clock is ahead. */
  hasNoticed(clockMs: number): boolean {
    const known: { aheadMs: number } | null = JSON.parse(this.items.get('noka.clock') ?? 'null');
    return !known || Math.abs(known.aheadMs - clockMs) < 60_000;
  }

  /** Whether this stands in a text under some key. */
  hasNoted(part: string): boolean {
    return [...this.items.values()].some((text) => text.includes(part));
  }

  kill(): void {
    this.death.isDead = true;
    this.onTheirWay.length = 0;
    if (this.disk.inTransaction) this.disk.exec('ROLLBACK');
  }

  /** Kills the app after so many more steps on the device, or at the latest with `kill`. */
  killWithin(steps: number): void {
    this.death.stepsLeft = steps;
  }

  newId = () => `${this.name}-${++this.lastId}`;

  /** Reads the disk past the app. */
  rows<T>(sql: string, ...params: unknown[]): T[] {
    return this.disk.prepare(sql).all(...params) as T[];
  }

  /** A request waits here until the test decides what becomes of it. */
  send<T>(death: Death, exchange: () => Promise<T>, failure: () => Error): Promise<T> {
    this.activity += 1;
    if (death.isDead) return never();
    if (!this.isOnline) return Promise.reject(failure());
    return new Promise((resolve, reject) => {
      let answer: (() => void) | null = null;
      const request: OnItsWay = {
        settle: async (fate) => {
          if (!answer && fate !== 'never arrives') {
            answer = await exchange().then(
              (value) => () => resolve(value),
              (error: unknown) => () => reject(error as Error),
            );
          }
          const isLost = answer !== null && fate !== 'answered' && fate !== 'answered later';
          if (death.isDead) return isLost;
          if (fate === 'answered later') this.onTheirWay.push(request);
          else if (fate === 'answered' && answer) answer();
          else reject(failure());
          return isLost;
        },
      };
      this.onTheirWay.push(request);
    });
  }

  openSecureStore(death: Death) {
    return {
      getItem: (key: string) => this.secrets.get(key) ?? null,
      setItem: (key: string, value: string) => void (death.isDead || this.secrets.set(key, value)),
    };
  }

  openKeyValueStore(death: Death): KeyValueStore {
    const alive = async <T>(task: () => T): Promise<T> => (isDeadBy(death) ? never() : task());
    return {
      getItem: (key) => alive(() => this.items.get(key) ?? null),
      setItem: (key, value) =>
        alive(() => {
          if (this.isFull) throw new Error('no space left on device');
          this.items.set(key, value);
        }),
      removeItem: (key) => alive(() => void this.items.delete(key)),
      getKeys: () => alive(() => [...this.items.keys()]),
    };
  }

  private openDisk(death: Death): Db {
    const db = wrapSqlite(this.disk, () => undefined);
    const alive =
      <Args extends unknown[], T>(call: (...args: Args) => Promise<T>) =>
      (...args: Args): Promise<T> => {
        this.activity += 1;
        return isDeadBy(death) ? never() : call(...args).then((value) => (death.isDead ? never() : value));
      };
    const write =
      <Args extends unknown[], T>(call: (...args: Args) => Promise<T>) =>
      (...args: Args): Promise<T> =>
        this.isFull ? Promise.reject(new Error('database or disk is full')) : call(...args);
    return {
      execAsync: alive(db.execAsync),
      runAsync: alive(write(db.runAsync)),
      getAllAsync: alive(db.getAllAsync) as Db['getAllAsync'],
      getFirstAsync: alive(db.getFirstAsync) as Db['getFirstAsync'],
      prepareAsync: async (sql) => {
        const statement = await db.prepareAsync(sql);
        return { ...statement, executeAsync: alive(write(statement.executeAsync)) };
      },
      closeAsync: db.closeAsync,
    };
  }
}
