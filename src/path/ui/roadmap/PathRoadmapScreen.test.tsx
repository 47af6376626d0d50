/*
 * Renders the whole roadmap screen on seeded data and checks what a learner can read and press.
 * The open helper sets the route's parameters, mounts the screen with its providers and waits for
 * late text; the tests then press buttons and compare the calls that reached the mocked router.
 * Recorded pushes and alerts are shared between tests, so both are emptied before each one.
 */
import { QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactTestInstance } from 'react-test-renderer';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { alerts } from '@/platform/fakes/alert';
import { setNetworkState } from '@/platform/fakes/networkState';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { createSeededClient } from '../../data/createSeededClient';
import { PathFixtureProvider } from '../../data/pathFixtures';
import { pathDayHref, pathGrammarHref, pathMissionHref } from '../../model/pathHrefs';
import { buildDayScenario, FIXTURE_DAY_CHALLENGE_ID } from '../../model/preview/dayScenarios';
import { findScenario, FIXTURE_CHALLENGE_ID, fromDays, type PathScenario } from '../../model/preview/pathScenarios';
import { PathRoadmapScreen } from './PathRoadmapScreen';

/**
 * Jest lifts jest.mock above the rest of the file and lets its factory refer to outer variables
 * whose names begin with mock, so this name and the next must keep that prefix.
 */
const mockRouter = { canGoBack: () => true, back: jest.fn(), push: jest.fn(), replace: jest.fn() };
let mockParams: Record<string, string> = {};
jest.mock('expo-router', () => ({
  ...jest.requireActual('expo-router/build/useFocusEffect'),
  useRouter: () => mockRouter,
  useIsFocused: () => true,
  // Reads the variable when the hook is called, so the screen sees the parameters that open has
  // just set.
  useLocalSearchParams: () => mockParams,
}));
jest.mock('@/shell/kit/AppBottomSheet', () => require('@tests/bottomSheet'));

/**
 * Given up front because the provider holds its children back until it knows the insets.
 */
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const texts = en.path;

beforeAll(async () => {
  // Both settings are needed: translations follow i18next, and the titles of clips follow the
  // language in the store.
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
});
beforeEach(() => {
  mockRouter.push.mockClear();
  alerts.length = 0;
});

/**
 * Waits 10 ms on a real timer, so a test may switch to fake timers only after it.
 */
async function open(scenario: PathScenario) {
  mockParams = { challengeId: scenario.day ? FIXTURE_DAY_CHALLENGE_ID : FIXTURE_CHALLENGE_ID };
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <PathFixtureProvider value={true}>
        <QueryClientProvider client={createSeededClient(scenario)}>
          <PathRoadmapScreen />
        </QueryClientProvider>
      </PathFixtureProvider>
    </SafeAreaProvider>,
  );
  // Nok speaks a moment later.
  await act(() => new Promise((resolve) => setTimeout(resolve, 10)));
}

/**
 * A string has to match the whole accessible name, while a pattern may match a part of it.
 */
const button = (name: string | RegExp) => screen.getByRole('button', { name });
const press = (element: ReactTestInstance) => act(async () => void fireEvent.press(element));
/** The way on that stands below the map. */
const ways = () =>
  screen.queryAllByRole('button', { name: /^(Start|Continue)/ }).map((one) => one.props.accessibilityLabel);

describe('the map of days', () => {
  const mission = (dayIndex: number, order: number) =>
    pathMissionHref({ nodeId: `fx-node-${dayIndex}-${order}`, challengeId: FIXTURE_DAY_CHALLENGE_ID, dayIndex });

  // Titles count days from 1 and links from 0: "Step 3 of 8" goes with day index 2, here at its
  // item of order 1.
  test.each([
    ['day-10-fresh', 'Step 1 of 8', 'Start step 1', mission(0, 0)],
    ['day-30-mid', 'Step 3 of 8', 'Continue step 3', mission(2, 1)],
    [
      'day-20-grammar-left',
      'Step 2 of 8',
      'Continue step 2',
      pathGrammarHref({ challengeId: FIXTURE_DAY_CHALLENGE_ID, dayIndex: 1, itemId: 'fx-item-1-1-g' }),
    ],
  ])('%s leads on with the next step', async (key, title, way, href) => {
    await open(findScenario(key));
    expect(screen.getByText(title)).toBeTruthy();
    expect(ways()).toEqual([way]);
    await press(button(way));
    // Compares the full list of calls, which also proves that nothing else was pushed.
    expect(mockRouter.push.mock.calls).toEqual([[href]]);
  });

  test('a finished challenge says so, and leads nowhere', async () => {
    await open(findScenario('day-finished'));
    expect(screen.getByText(texts.day.finishedTitle)).toBeTruthy();
    expect(ways()).toEqual([]);
  });

  test('a day tells what it holds; a locked one only shows it', async () => {
    await open(findScenario('day-30-mid'));
    await press(button(/^Step 5،.+، Locked$/));
    expect(screen.getByText('30 min · 0 of 3')).toBeTruthy();
    expect(screen.getByText(texts.day.lockedProgress)).toBeTruthy();
    // The row of a locked day can be seen but is disabled, so the press has no effect.
    await press(button(/^Clip: Scene 13/));
    expect(mockRouter.push).not.toHaveBeenCalled();
    await press(button(texts.noka.gotIt));
    expect(screen.queryByText(texts.day.lockedProgress)).toBeNull();

    await press(button(/^Step 2،/));
    expect(screen.getByText(texts.day.replayNote)).toBeTruthy();
    // The exact name picks the sheet's button and passes over the map's node, whose name goes on
    // after the number.
    await press(button('Step 2'));
    expect(mockRouter.push.mock.calls).toEqual([[pathDayHref(FIXTURE_DAY_CHALLENGE_ID, 1)]]);
    expect(screen.queryByText(texts.day.replayNote)).toBeNull();
  });

  test('a day in a state that the app does not know counts as locked, on the map and in itself', async () => {
    const data = buildDayScenario({ track: 20, dayCount: 3, currentDayIndex: 0, doneToday: 0 });
    // Index 1 is the day labelled Step 2. With null for a status, its node must be announced as
    // locked and its sheet must show the locked note.
    data.days.days[1]!.status = null;
    await open(fromDays({ key: 'unknown', label: '', note: '', data }));
    await press(button(/^Step 2،.+، Locked$/));
    expect(screen.getByText(texts.day.lockedProgress)).toBeTruthy();
    await press(button(/^Clip: /));
    expect(mockRouter.push).not.toHaveBeenCalled();
  });

  test('a clip does not begin without the network, and a lesson does', async () => {
    await open(findScenario('day-30-mid'));
    setNetworkState({ isConnected: false });
    // Comes after open, which needs a real timer. The alert is then looked for once 2000 ms of
    // fake time have passed.
    jest.useFakeTimers();
    await press(button(/^Step 3 · You are here/));
    await press(button(/^Clip: Scene 8/));
    await act(() => jest.advanceTimersByTimeAsync(2000));
    expect([alerts.map(({ title }) => title), mockRouter.push.mock.calls]).toEqual([[texts.needsInternet], []]);
    // The sheet is still open, so the lesson can be pressed without going back to the map.
    await press(button(/^Grammar lesson/));
    expect(mockRouter.push).toHaveBeenCalledTimes(1);
    jest.useRealTimers();
    setNetworkState({ isConnected: true });
  });

  test('of a long path only the stretch in sight is drawn', async () => {
    const data = buildDayScenario({ track: 20, dayCount: 300, currentDayIndex: 150, doneToday: 0 });
    await open(fromDays({ key: 'long', label: '', note: '', data }));
    // Takes the day numbers from the labels: slice drops the 5 characters of "Step ", and parseInt
    // stops at the first character that is not a digit, so "Step 151 · …" gives 151.
    const shown = () =>
      screen
        .getAllByRole('button', { name: /^Step \d+.*،/ })
        .map(({ props }) => parseInt(props.accessibilityLabel.slice(5), 10));
    expect(shown()).toContain(151);
    expect(shown().length).toBeLessThan(25);
    // The event climbs from the title to the nearest parent that handles scrolling. An offset of 0
    // must replace the opening window around day 151 with the first days.
    fireEvent.scroll(screen.getByText('Step 151 of 300'), { nativeEvent: { contentOffset: { x: 0, y: 0 } } });
    expect(shown().slice(0, 3)).toEqual([1, 2, 3]);
    expect(shown().length).toBeLessThan(25);
  });
});

describe('the trail of missions', () => {
  // A row holds the scenario, the texts that must be on screen and the expected ways on; an empty
  // list means that none is offered.
  test.each([
    ['mid', ['2/8', '54٪'], ['Continue: Who ordered twelve umbrellas?']],
    ['fresh', ['0/8', '—'], ['Continue: The shop opens late']],
    ['assessment', ['8/8', '90٪'], ['Continue: Level assessment']],
    ['complete', ['8/8', '88٪', texts.noka.roadmapDone], []],
    ['empty', ['0/0', '—', texts.roadmapTitle], []],
  ])('%s', async (key, shown, expectedWays) => {
    await open(findScenario(key));
    for (const text of shown) expect(screen.getByText(text)).toBeTruthy();
    expect(ways()).toEqual(expectedWays);
  });

  test('what is done can be played again, what is locked cannot be opened', async () => {
    await open(findScenario('mid'));
    // The locked mission is pressed first, while no push has been recorded, so the single call
    // checked at the end belongs to the finished one.
    await press(button('The wrong change'));
    expect(mockRouter.push).not.toHaveBeenCalled();
    await press(button('The shop opens late'));
    expect(mockRouter.push.mock.calls).toEqual([
      [pathMissionHref({ nodeId: 'fx-node-1', challengeId: FIXTURE_CHALLENGE_ID })],
    ]);
  });
});
