import { QueryClient } from '@tanstack/react-query';
import Sqlite from 'better-sqlite3';
import * as React from 'react';
import type { AuthSession } from '@/core/session/authStore';
import { COOKIE_DOCUMENT, SESSION_DOCUMENT } from '@/core/session/sessionKeys';
import type { Db } from '@/platform/databaseTypes';
import { connectAnew, wrapSqlite } from '@/platform/fakes/database';
import type { KeyValueStore } from '@/platform/keyValueStore';

/** What the tests use of a running app: its own modules with their own state, as after a start. */
function loadApp(device: Device, life: Life) {
  const app = {} as {
    leitner: typeof import('@/leitner/data/leitnerSync');
    add: typeof import('@/leitner/data/addWord').addLeitnerWord;
    change: typeof import('@/leitner/data/cardMutations');
    recordGrade: typeof import('@/leitner/data/recordGrade').recordGrade;
    compareClocks: typeof import('@/core/sync/actionAge').compareClocks;
    auth: typeof import('@/core/session/authStore').useAuthStore;
    getStoredSession: typeof import('@/core/session/authSession').getCachedAuthSession;
    isSignOutUnfinished: typeof import('@/core/session/logout').isSignOutUnfinished;
    openSession: typeof import('@/core/session/openSession').openSession;
    settleDataOwner: typeof import('@/core/session/openSession').settleDataOwner;
    logout: typeof import('@/core/session/logout').logout;
    setLogoutLocalDeps: typeof import('@/core/session/logoutDeps').setLogoutLocalDeps;
    initializeDatabase: typeof import('@/start/learnerData').initializeAppDatabase;
    sessionSteps: typeof import('@/start/sessionSteps').sessionSteps;
    finishSettling: typeof import('@/core/session/openSession').finishSettling;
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
    jest.doMock('@/platform/uuid', () => ({ randomUuid: () => device.newId() }));
    jest.doMock('@/platform/secureStore', () => ({ secureStore: device.openSecureStore(life) }));
    jest.doMock('@/platform/keyValueStore', () => ({ keyValueStore: device.openKeyValueStore(life) }));
    jest.doMock('@/platform/networkState', () => ({
      getNetworkState: async () => ({
        isConnected: !life.isOver && device.network !== 'none',
        isInternetReachable: null,
      }),
      onNetworkChange: () => () => undefined,
    }));
    jest.doMock('@/platform/fetchWhole', () => ({
      fetchWhole: (address: string, request: RequestInit) => device.fetch(life, address, request),
    }));
    Object.assign(app, {
      leitner: require('@/leitner/data/leitnerSync'),
      add: require('@/leitner/data/addWord').addLeitnerWord,
      change: require('@/leitner/data/cardMutations'),
      recordGrade: require('@/leitner/data/recordGrade').recordGrade,
      compareClocks: require('@/core/sync/actionAge').compareClocks,
      auth: require('@/core/session/authStore').useAuthStore,
      getStoredSession: require('@/core/session/authSession').getCachedAuthSession,
      isSignOutUnfinished: require('@/core/session/logout').isSignOutUnfinished,
      openSession: require('@/core/session/openSession').openSession,
      settleDataOwner: require('@/core/session/openSession').settleDataOwner,
      logout: require('@/core/session/logout').logout,
      setLogoutLocalDeps: require('@/core/session/logoutDeps').setLogoutLocalDeps,
      initializeDatabase: require('@/start/learnerData').initializeAppDatabase,
      sessionSteps: require('@/start/sessionSteps').sessionSteps,
      finishSettling: require('@/core/session/openSession').finishSettling,
    });
  });
  return app;
}

/** That of an app, from its start on. When it is killed, whatever it waits for never comes. */
interface Life {
  isOver: boolean;
  /** How many more times it reads or writes on the device; then it dies in the middle of something. */
  stepsLeft: number;
}
const isOver = (life: Life) => (life.isOver ||= life.stepsLeft-- <= 0);
const never = () => new Promise<never>(() => undefined);

/** How much gets lost each way, and how long the rest takes at most. */
const NETWORKS = {
  good: { loss: 0, longestMs: 400 },
  bad: { loss: 0.3, longestMs: 20_000 },
  /** The phone says that it is connected. */
  'leads nowhere': { loss: 1, longestMs: 0 },
  none: { loss: 1, longestMs: 0 },
};
type Network = keyof typeof NETWORKS;

/** A phone: its disk and its sign-in outlive the app, which can be killed at any moment. */
export class Device {
  network: Network = 'good';
  /** Nothing can be written on it. */
  isFull = false;
  /** How far its clock is ahead of the time. */
  clockMs = 0;
  readonly logger = { debug: () => undefined, info: () => undefined, warn: () => undefined, error: () => undefined };
  private readonly secrets = new Map<string, string>();
  private readonly disk = new Sqlite(':memory:');
  private readonly items = new Map<string, string>();
  private lastId = 0;
  private life: Life = { isOver: false, stepsLeft: Infinity };
  app!: ReturnType<typeof loadApp>;
  db!: Db;
  queryClient!: QueryClient;

  constructor(
    readonly name: string,
    private readonly random: () => number,
    private readonly answer: (address: string, request: RequestInit) => Response,
  ) {}

  async start(): Promise<void> {
    this.life = { isOver: false, stepsLeft: Infinity };
    this.db = this.openDisk(this.life);
    await connectAnew(this.db);
    this.queryClient = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
    this.app = loadApp(this, this.life);
    const { db, queryClient, app } = this;
    await app.initializeDatabase(db);
    const steps = app.sessionSteps(db, queryClient);
    app.setLogoutLocalDeps(steps);
    app.auth.getState().setSession(app.isSignOutUnfinished() ? null : app.getStoredSession());
    await app.settleDataOwner(steps);
    app.auth.getState().setHasBootstrapped(true);
    this.synchronise();
  }

  /** As the app does after each start and sign-in. */
  synchronise(): void {
    if (this.isSignedIn) this.app.leitner.scheduleLeitnerFullSync(this.db, this.queryClient);
  }

  /** The learner leaves the app for that, and comes back. */
  async makeRoom(): Promise<void> {
    this.isFull = false;
    await this.app.finishSettling();
  }

  get isSignedIn(): boolean {
    return this.app.auth.getState().isAuthenticated;
  }

  /** The service has let a learner in, and the device keeps that. The app may still be closed before it takes them in. */
  keepSession(session: AuthSession): void {
    this.secrets.set(SESSION_DOCUMENT, JSON.stringify(session));
    this.secrets.set(COOKIE_DOCUMENT, JSON.stringify({ session_token: { value: session.session.token } }));
  }

  kill(): void {
    this.life.isOver = true;
    if (this.disk.inTransaction) this.disk.exec('ROLLBACK');
  }

  /** Kills the app after so many more steps on the device, or at the latest with `kill`. */
  killWithin(steps: number): void {
    this.life.stepsLeft = steps;
  }

  newId = () => `${this.name}-${++this.lastId}`;

  /** Reads the disk past the app. */
  rows<T>(sql: string, ...params: unknown[]): T[] {
    return this.disk.prepare(sql).all(...params) as T[];
  }

  /** Whether this stands in a text under some key. */
  hasNoted(part: string): boolean {
    return [...this.items.values()].some((text) => text.includes(part));
  }

  async fetch(life: Life, address: string, request: RequestInit): Promise<Response> {
    if (life.isOver) return never();
    if (this.network === 'none') throw new TypeError('Network request failed');
    const givenUp = new Promise<never>((_, reject) => {
      request.signal?.addEventListener('abort', () => reject(new Error('aborted')));
    });
    const answer = async () => {
      await this.oneWay();
      if (life.isOver) return never(); // its connections are closed
      const response = this.answer(address, request);
      await this.oneWay();
      return response;
    };
    return Promise.race([answer(), givenUp]);
  }

  /** What is lost never arrives: the app has to give up waiting for it. */
  private oneWay(): Promise<unknown> {
    const { loss, longestMs } = NETWORKS[this.network];
    return this.random() < loss ? never() : new Promise((resolve) => setTimeout(resolve, this.random() * longestMs));
  }

  openSecureStore(life: Life) {
    return {
      getItem: (key: string) => this.secrets.get(key) ?? null,
      setItem: (key: string, value: string) => void (life.isOver || this.secrets.set(key, value)),
    };
  }

  openKeyValueStore(life: Life): KeyValueStore {
    const alive = async <T>(task: () => T): Promise<T> => (isOver(life) ? never() : task());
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

  private openDisk(life: Life): Db {
    const db = wrapSqlite(this.disk, () => undefined);
    const alive =
      <Args extends unknown[], T>(call: (...args: Args) => Promise<T>) =>
      (...args: Args): Promise<T> =>
        isOver(life) ? never() : call(...args).then((value) => (life.isOver ? never() : value));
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
