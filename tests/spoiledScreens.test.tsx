/*
 * Opens screens on recorded answers of which one is spoiled, and fails when a screen throws, shows
 * the error page or keeps more signs of waiting than usual. The setup records the development
 * backend once; from then on a mocked `customInstance` serves copies of the recordings. Each test
 * opens its screen unspoiled to learn what it asks and how much waiting is usual, then opens it
 * again for a share of the faults. The router's parameters, the spoiled answer and the usual
 * waiting are shared by the whole module, so openings must run one after another.
 */
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { createElement, type ComponentType, type PropsWithChildren } from 'react';
import { ActivityIndicator } from 'react-native';
import type { ReactTestInstance } from 'react-test-renderer';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { initActiveWordsSchema } from '@/active-words/data/activeWordsTable';
import type { Endpoint, ReplyOf } from '@/api/operations';
import { readReply } from '@/api/readReply';
import { replyShapes } from '@/api/replyShapes';
import { useAuthStore } from '@/core/session/authStore';
import { fetchedOnce } from '@/core/sync/fetchedOnce';
import { UserDatabaseContext } from '@/core/userDatabase';
import { initSubtitleCacheSchema } from '@/subtitles/data/subtitleCache';
import { initSmartGrammarSchema, upsertSmartGrammarConcept } from '@/grammar/data/smartGrammarTable';
import { initLeitnerSchema } from '@/leitner/data/leitnerTable';
import { insertLeitnerWordLocal } from '@/leitner/data/leitnerWrites';
import { clearGrammarProgress, writeGrammarProgress } from '@/path/data/grammarProgress';
import { bootAttempt, submitComplete, submitPre } from '@/path/data/missionAttempt';
import { usePathMissionStore } from '@/path/data/pathMissionStore';
import { useEnrollPath } from '@/path/data/pathQueries';
import type { MissionStep } from '@/path/model/missionRules';
import { memoryDb } from '@/platform/fakes/database';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { learners } from '../backend/seed/learners';
import { TestBackend } from '../backend/testing';
import { collectReplies } from './realReplies';
import { spoil, type Spoiled } from './spoiled';

// Whatever part of an answer is missing or wrong, the screens that read it open: none closes, none waits for ever.
// `SPOILED=all` tries every part of every answer on every screen; otherwise missions and lessons stand for all, with a
// few.

const TRIES_ALL = process.env.SPOILED === 'all';
/**
 * One fault in five is tried, by its index: of 12 faults those at 0, 5 and 10. The first is always
 * among them.
 */
const SHARE = TRIES_ALL ? 1 : 5;

/**
 * Emptied and refilled for each visit but never replaced, as the mocked hooks hand out this very
 * object. The prefix `mock` is needed too: Jest lifts `jest.mock` above the other code and refuses
 * outside variables with other names in its factories.
 */
const mockParams: Record<string, string> = {};
const mockLeave = () => {
  mockRouter.hasLeft = true;
};
const mockRouter = {
  /** The screen has closed itself in good order. */
  hasLeft: false,
  canGoBack: () => true,
  back: mockLeave,
  replace: mockLeave,
  dismissTo: mockLeave,
  // Going on to another screen does not count as leaving, so the screen is still judged by its
  // signs of waiting.
  push: () => undefined,
};
jest.mock('expo-router', () => {
  const { createContext, useEffect } = jest.requireActual<typeof import('react')>('react');
  const stay = () => undefined;
  return {
    router: mockRouter,
    useRouter: () => mockRouter,
    useLocalSearchParams: () => mockParams,
    useGlobalSearchParams: () => mockParams,
    // A mounted screen counts as focused. The effect runs again whenever its function is a new
    // one, so screens must keep it stable with `useCallback`.
    useFocusEffect: (effect: () => void) => useEffect(effect, [effect]),
    useIsFocused: () => true,
    useNavigation: () => ({ addListener: () => stay, isFocused: () => true, setOptions: stay, setParams: stay }),
    usePathname: () => '/',
    useSegments: () => [],
    Redirect: () => null,
    Stack: Object.assign(() => null, { Screen: () => null }),
    NavigationContext: createContext(undefined),
  };
});
// The real one waits for a device's measures.
jest.mock('@gorhom/bottom-sheet', () => ({ __esModule: true, ...jest.requireActual('@gorhom/bottom-sheet/mock') }));
jest.mock('@/shell/kit/AppBottomSheet', () => require('@tests/bottomSheet'));
// Without the measures of a device it draws no row.
jest.mock('@shopify/flash-list', () => ({ FlashList: jest.requireActual('react-native').FlatList }));

const mockBackend = {
  replies: new Map<Endpoint, unknown>(),
  spoiled: null as { endpoint: Endpoint; answer: unknown } | null,
  asked: new Set<Endpoint>(),
  // Hands out a copy each time, so a screen that changes its answer can't spoil the recording for
  // the next opening. A request that fits no known endpoint gets null.
  async answer(request: string): Promise<unknown> {
    const endpoint = endpointOf(request);
    if (!endpoint) return null;
    // Noted even when the answer is spoiled. This set tells the test which endpoints a screen
    // depends on.
    mockBackend.asked.add(endpoint);
    const { spoiled, replies } = mockBackend;
    return structuredClone(spoiled?.endpoint === endpoint ? spoiled.answer : replies.get(endpoint));
  },
};
jest.mock('@/core/http/customInstance', () => ({
  ...jest.requireActual('@/core/http/httpError'),
  // The answer is a promise with a `cancel` that does nothing, so a request that is given up still
  // runs to its end.
  customInstance: ({ method = 'GET', url }: { method?: string; url: string }) =>
    Object.assign(mockBackend.answer(`${method} ${url}`), { cancel: () => undefined }),
}));

/**
 * A place stands for exactly one segment: `GET /api/v1/videos/{id}` becomes `^GET
 * /api/v1/videos/[^/]+$`. That also fits `GET /api/v1/videos/explore`, so the exact name has to be
 * tried before the patterns.
 */
const read = (Object.keys(replyShapes) as Endpoint[]).map((endpoint) => ({
  endpoint,
  pattern: new RegExp(`^${endpoint.replace(/\{\w+\}/g, '[^/]+')}$`),
}));
/** A name without places goes first. */
const endpointOf = (request: string) =>
  (read.find(({ endpoint }) => endpoint === request) ?? read.find(({ pattern }) => pattern.test(request)))?.endpoint;

const backend = new TestBackend();
const database = memoryDb();
const replyTo = <Name extends Endpoint>(endpoint: Name) => mockBackend.replies.get(endpoint) as ReplyOf<Name>;

// The order counts: the replies are collected while the backend still runs, and the card and the
// topic stored below take their ids from those replies.
beforeAll(async () => {
  for (const level of ['error', 'warn', 'info', 'debug'] as const) jest.spyOn(console, level).mockImplementation();
  await backend.start();
  mockBackend.replies = await collectReplies(backend);
  await backend.dispose();
  // From here on, whatever goes around the mocked `customInstance` fails as on a device without a
  // network.
  globalThis.fetch = () => Promise.reject(new TypeError('no network'));
  for (const init of [initLeitnerSchema, initSmartGrammarSchema, initActiveWordsSchema, initSubtitleCacheSchema])
    await init(database);
  // The learner has used this device before: no screen waits for their first cards and topics.
  const card = { id: 'a', word: 'home', level: 'new', video_id: filmId(), is_synced: 1 } as const;
  await insertLeitnerWordLocal(database, card);
  await upsertSmartGrammarConcept(database, conceptKey());
  fetchedOnce.setState({ names: ['cards', 'grammar concepts'] });
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en', remotePathTabEnabled: true });
  const { id } = learners.midway;
  useAuthStore.getState().setSession({ session: { id, token: 't' }, user: { id, cefrLevel: 'B1' } });
  useAuthStore.getState().completeBootstrap();
}, 120_000);

interface Visit {
  /** A file of `src/routes/`. */
  route: string;
  /**
   * A function, since `visits` is built when the module loads and the replies come only in
   * `beforeAll`.
   */
  params?: () => Record<string, string>;
  /** What the learner has done before, with the right answers. */
  before?: () => Promise<unknown>;
  /** What asks the backend, when opening the screen is not enough. */
  ask?: (client: QueryClient) => Promise<unknown>;
  /** What makes the open screen ask. */
  press?: string;
  /** The only answer that is spoiled; what it has left is there when the screen opens again. */
  only?: Endpoint;
  /** The steps of a mission that show what the answer has left. */
  steps?: MissionStep[];
}

const filmId = () => replyTo('GET /api/v1/videos/{id}').data.id;
const conceptKey = () => replyTo('GET /api/v1/grammar/concepts/{conceptKey}').data.concept_key;
/**
 * Chooses the node and the lesson as `collectReplies` does, the first of each, so the recorded
 * attempt and completion belong to them.
 */
const today = () => {
  const { challengeId, day } = replyTo('GET /api/v1/challenges/{id}/days/{dayIndex}').data;
  const nodeId = day.items.find((item) => item.nodeId)?.nodeId ?? '';
  const lesson = day.items.find(({ type }) => type === 'grammar_node');
  return { challengeId, dayIndex: day.dayIndex, nodeId, lesson };
};
/**
 * The parameters of a route are text, so the number of the day is turned into text.
 */
const placeOfDay = () => ({ challengeId: today().challengeId, dayIndex: String(today().dayIndex) });
const missionParams = () => ({ ...placeOfDay(), nodeId: today().nodeId });
const lessonParams = () => ({ ...placeOfDay(), itemId: today().lesson?.id ?? '' });

/**
 * Drops what the opening before left in the store, then starts an attempt. `open` runs this while
 * nothing is spoiled, so the start itself is sound.
 */
const beginMission = async () => {
  usePathMissionStore.getState().reset();
  await bootAttempt(new QueryClient(), today());
};
/**
 * Returns a function that takes the client, so the same step can be the `ask` of one visit and
 * part of the `before` of another.
 */
const handIn = (submit: typeof submitPre) => (queryClient: QueryClient) =>
  submit(today(), { queryClient, since: 0, onCounted: () => undefined });

/**
 * The keys are the names of the tests. Visits with `only` run every time, five in all; the others
 * run only with `SPOILED=all`.
 */
const visits: Record<string, Visit> = {
  home: { route: '(tabs)/index' },
  library: { route: '(tabs)/library' },
  learn: { route: '(tabs)/learn' },
  'the path': { route: '(tabs)/path' },
  academy: { route: 'academy' },
  explore: { route: 'explore' },
  'a film': { route: 'media/[kind]/[id]', params: () => ({ kind: 'movie', id: filmId() }) },
  'a series': { route: 'media/[kind]/[id]', params: () => ({ kind: 'series', id: 'any' }) },
  'a playing film': { route: 'media/player/[videoId]', params: () => ({ videoId: filmId() }) },
  'the scene of the day': { route: 'scene-player' },
  'the end of a scene': {
    route: 'scene-complete',
    // An id can be `any` where it only fills a place in a path: the mocked backend gives the same
    // recording for every id.
    params: () => ({ sceneId: 'any', videoId: filmId(), phraseCount: '3', savedIds: '', tappedCount: '0' }),
  },
  'saved words': { route: 'leitner-words', press: en.leitner_words.view_titles },
  'the course of grammar': { route: 'grammar-roadmap' },
  'a topic of grammar': { route: 'grammar-concept/[conceptKey]', params: () => ({ conceptKey: conceptKey() }) },
  'a lesson of grammar': {
    route: 'grammar-item/[conceptKey]/[exampleId]',
    params: () => {
      const { examples } = replyTo('GET /api/v1/grammar/concepts/{conceptKey}').data;
      return { conceptKey: conceptKey(), exampleId: examples[0]?.id ?? '' };
    },
  },
  'the review of grammar': { route: 'smart-grammar-review' },
  'the results of grammar': { route: 'smart-grammar' },
  notifications: { route: 'notifications' },
  profile: { route: 'profile-manager' },
  'the catalogue of paths': { route: 'path-catalog' },
  'the map of a path': { route: 'path-roadmap', params: placeOfDay },
  'a step of a path': { route: 'path-day', params: placeOfDay },
  'a lesson of a path': {
    route: 'path-grammar',
    params: lessonParams,
    // Another visit saves answers for this same lesson, so each opening starts from none.
    before: async () => clearGrammarProgress(lessonParams().itemId),
  },
  'the points of a path': { route: 'path-xp' },
  'a path that was entered': {
    route: 'path-roadmap',
    params: () => ({ challengeId: replyTo('POST /api/v1/paths/enroll').data?.challenge.id ?? '' }),
    // Enrols through the real hook, with the client that the screen gets afterwards, so whatever
    // the answer leaves in the cache is there when it opens. A refused answer may make the call
    // fail; that is swallowed, as only the screen is judged.
    async ask(client) {
      const wrapper = ({ children }: PropsWithChildren) => createElement(QueryClientProvider, { client }, children);
      const { result, unmount } = renderHook(() => useEnrollPath(), { wrapper });
      await act(() => result.current.mutateAsync({ pathKey: 'any', trackMinutes: 10 }).catch(() => undefined));
      unmount();
    },
    only: 'POST /api/v1/paths/enroll',
  },
  'a mission': {
    route: 'path-mission',
    params: missionParams,
    // With the store empty, the mission has to be started by the screen itself, and that answer is
    // the spoiled one.
    before: async () => usePathMissionStore.getState().reset(),
    only: 'POST /api/v1/nodes/{id}/attempts',
    steps: ['pre_answering'],
  },
  'a mission after the guesses': {
    route: 'path-mission',
    params: missionParams,
    before: beginMission,
    ask: handIn(submitPre),
    only: 'POST /api/v1/attempts/{id}/pre',
    steps: ['learn', 'post_playing', 'post_answering'],
  },
  'the end of a mission': {
    route: 'path-mission',
    params: missionParams,
    // Goes through the start and the guesses with good answers and a client of its own, so only
    // the completion is spoiled.
    async before() {
      await beginMission();
      await handIn(submitPre)(new QueryClient());
    },
    ask: handIn(submitComplete),
    only: 'POST /api/v1/attempts/{id}/complete',
  },
  'the end of a lesson': {
    route: 'path-grammar',
    params: lessonParams,
    // Saves the first option for each exercise, by its id. The lesson then opens with every
    // exercise answered, and the button that sends the completion can be pressed.
    async before() {
      const { lesson } = today();
      const answers = lesson?.lesson?.exercises.map(({ id, options }): [number, string] => [id, options[0] ?? '']);
      writeGrammarProgress(lesson?.id ?? '', new Map(answers));
    },
    press: en.path.grammar.seeResult,
    only: 'POST /api/v1/challenges/{id}/days/{dayIndex}/items/{itemId}/complete',
  },
};

test.each(Object.entries(visits).filter(([, { only }]) => TRIES_ALL || only))(
  '%s opens whatever an answer lacks',
  async (name, visit) => {
    // Loaded inside the test, as the path is only known from the visit.
    const { default: Screen }: { default: ComponentType } = require(`../src/routes/${visit.route}`);
    for (const key of Object.keys(mockParams)) delete mockParams[key];
    Object.assign(mockParams, visit.params?.());
    mockBackend.asked.clear();
    // Both unspoiled openings are measured against zero. A screen with a lasting sign, say one
    // bar, then never counts as quiet: it uses up all its turns and gives 1, which becomes its
    // usual number.
    usualWaiting = 0;
    await open(Screen, visit, null); // loads it
    const usual = await open(Screen, visit, null);
    usualWaiting = usual.waiting;
    expect(usual.error).toBeNull();
    // Copied into a list now, since the set keeps growing while the spoiled openings run.
    const asked = visit.only ? [visit.only] : [...mockBackend.asked];
    expect(asked).not.toEqual([]);

    const faults = asked.flatMap((endpoint) => differentFaults(endpoint).map((spoiled) => ({ endpoint, ...spoiled })));
    // Counts all faults, also those that look alike, and only for the message below.
    const made = asked.reduce((sum, endpoint) => sum + spoil(mockBackend.replies.get(endpoint)).length, 0);
    const share = faults.filter((_, index) => index % SHARE === 0);
    const bad: string[] = [];
    for (const { endpoint, fault, answer } of share) {
      const { error, waiting } = await open(Screen, visit, { endpoint, answer });
      // Fewer signs than usual are fine, as a spoiled answer may leave a part of the screen out.
      // Faults are collected and not thrown, so one run names all of them.
      if (error !== null || waiting > usualWaiting) bad.push(`${endpoint}: ${fault}: ${error ?? 'waits'}`);
    }
    if (TRIES_ALL) process.stderr.write(`${name}: ${made} spoiled answers, ${share.length} of them different\n`);
    expect(bad).toEqual([]);
  },
  3_600_000,
);

/** Faults that look the same behind the door of `readReply` are the same to every screen. */
function differentFaults(endpoint: Endpoint): Spoiled[] {
  // What a screen would get from this answer, as text to compare. Answers that `readReply` refuses
  // all become `none`, so they count as a single fault.
  const seen = (answer: unknown) => {
    try {
      return JSON.stringify(readReply(endpoint, answer));
    } catch {
      return 'none';
    }
  };
  const reply = mockBackend.replies.get(endpoint);
  const different = new Map<string, Spoiled>();
  for (const spoiled of spoil(reply)) {
    const key = seen(spoiled.answer);
    // The first fault of each kind stays. If five faults read as A, none, none, B and A, and the
    // good reply reads as A, then the first `none` and B are left.
    if (!different.has(key)) different.set(key, spoiled);
  }
  // A fault that reads just like the good reply can't be noticed by a screen, so it is not tried.
  different.delete(seen(reply));
  return [...different.values()];
}

/**
 * Opens one screen with a new client, so no answer is cached from the opening before. Errors are
 * returned as text and not thrown, which lets the test go on to the next fault. Without retries a
 * failed query settles at once.
 */
async function open(Screen: ComponentType, visit: Visit, spoiled: typeof mockBackend.spoiled) {
  const client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
  const look = async () => {
    // Reset for each look, or a screen that closed the first time would pass the second without
    // being judged.
    mockRouter.hasLeft = false;
    render(
      <SafeAreaProvider initialMetrics={METRICS}>
        <QueryClientProvider client={client}>
          <UserDatabaseContext value={database}>{createElement(Screen)}</UserDatabaseContext>
        </QueryClientProvider>
      </SafeAreaProvider>,
    );
    let waiting = await comeToRest(client);
    const button = visit.press && screen.queryByText(visit.press);
    if (button) {
      fireEvent.press(button);
      // The press may start new requests, so the count from before it no longer holds.
      waiting = await comeToRest(client);
    }
    // The boundary catches what a screen throws while drawing, so the title of its page is the
    // only trace. Thrown here, it reaches the `catch` below like any other error.
    if (screen.queryByText(en.errors.boundary.title)) throw new Error('The error page');
    screen.unmount();
    // A screen that has closed itself may leave signs of waiting behind; nobody sees them any
    // more.
    return mockRouter.hasLeft ? 0 : waiting;
  };
  try {
    mockBackend.spoiled = null;
    await visit.before?.();
    // Set only after `before` has run, so the learner's earlier steps are made with good answers.
    mockBackend.spoiled = spoiled;
    await visit.ask?.(client);
    let waiting = await look();
    if (visit.only) {
      // The backend is sound again, but the client and the stores are the same: now the screen
      // must open with what the spoiled answer has left in them.
      mockBackend.spoiled = null;
      // What was asked for before is stored since before the first look.
      if (!visit.ask) waiting = Math.max(waiting, await look());
      for (const step of visit.steps ?? []) {
        // Puts the mission at a step where the remains of the answer are shown, without playing up
        // to it.
        usePathMissionStore.getState().setStep(step);
        waiting = Math.max(waiting, await look());
      }
    }
    return { error: null, waiting };
  } catch (error) {
    // An error can skip the `unmount` in `look`, and a screen left mounted would be found by the
    // next opening.
    cleanup();
    return { error: String(error).slice(0, 300), waiting: 0 };
  } finally {
    // Drops the cache of this client, whichever way the opening ended.
    client.clear();
  }
}

/**
 * `SafeAreaProvider` draws its children only once it knows the insets, and no device tells them
 * here.
 */
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };

/** Signs that a screen always has, such as a bar that tells its progress by its name. */
let usualWaiting = 0;

/** How many signs of waiting are left. */
async function comeToRest(client: QueryClient): Promise<number> {
  let waiting = 0;
  // At rest after four quiet turns in a row; any unrest starts the count again. Quiet counts of 1,
  // 2, 0, 1, 2, 3, 4 end it after the seventh turn. After 100 turns it gives up, so a screen that
  // waits for ever returns its signs and does not hang the test.
  for (let turn = 0, quiet = 0; turn < 100 && quiet < 4; turn += 1) {
    // Uses real timers: each turn gives promises and short timers 2 ms to go on, inside `act` so
    // that React draws what comes of it.
    await act(() => new Promise((resolve) => setTimeout(resolve, 2)));
    // The tree holds components as well as host elements. The indicator is known by its component
    // and a bar by the role of its host element, so a wrapper that passes its role down isn't
    // counted twice.
    waiting = screen.UNSAFE_root.findAll(isSignOfWaiting).length;
    // A turn is quiet when nothing is fetched or sent and no more signs are left than the screen
    // always has.
    quiet = client.isFetching() + client.isMutating() === 0 && waiting <= usualWaiting ? quiet + 1 : 0;
  }
  return waiting;
}

/** A bar that shows how far something has come has a value. */
const isSignOfWaiting = ({ type, props }: ReactTestInstance): boolean =>
  type === ActivityIndicator ||
  (typeof type === 'string' &&
    (props.accessibilityRole ?? props.role) === 'progressbar' &&
    (props.accessibilityValue?.now ?? props['aria-valuenow']) === undefined);
