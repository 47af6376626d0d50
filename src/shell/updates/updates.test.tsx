/*
 * Runs the real reporter, event shaping and debug card against a fake update service, a fake
 * clipboard and a spy on the analytics capture. Each publish pushes a change into the service and
 * returns just the events it caused, so the expectations read as a timeline. The faked clock
 * starts at 10,000 ms, which makes durations exact.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { analytics } from '@/core/analytics/analytics';
import { clipboard } from '@/platform/fakes/clipboard';
import { idleUpdates, setUpdateState } from '@/platform/fakes/updates';
import { OtaDebugTrigger } from './OtaDebugTrigger';
import { OtaUpdatesBootstrap } from './OtaUpdatesBootstrap';

const facts = {
  IS_UPDATES_ENABLED: true,
  UPDATE_ID: '0123456789abcdef',
  RUNTIME_VERSION: '1.0.0',
  IS_EMBEDDED_LAUNCH: false,
  UPDATE_CREATED_AT: new Date(0),
  IS_EMERGENCY_LAUNCH: false,
  EMERGENCY_LAUNCH_REASON: null,
  BUILD_COMMIT: 'c0ffee0123456789',
};
// Jest lifts this call above the imports, so the factory cannot use `facts`. It gives an empty
// object, which runBuildWith fills in place before a render.
jest.mock('@/core/buildFacts', () => ({}));
/**
 * Later sources win: `facts` first undoes what an earlier test changed, then `others` overrides
 * it.
 */
const runBuildWith = (others: object) => Object.assign(jest.requireMock('@/core/buildFacts'), facts, others);

const capture = jest.spyOn(analytics, 'capture').mockImplementation(() => undefined);
/**
 * Reading also clears the spy, so each call gives only the events since the last one.
 */
const taken = () => {
  const events = capture.mock.calls.map(([event, properties]) => [event, properties]);
  capture.mockClear();
  return events;
};
const publish = (change: Parameters<typeof setUpdateState>[0]) => {
  // Inside act, the effects that report have run before the events are read.
  act(() => setUpdateState(change));
  return taken();
};

beforeEach(() => {
  jest.useFakeTimers({ now: 10_000 });
  setUpdateState(idleUpdates);
  runBuildWith({});
});
afterEach(() => jest.useRealTimers());

it('reports what the update service does, each thing once', () => {
  render(<OtaUpdatesBootstrap />);
  expect(taken()).toEqual([
    ['ota_update_applied', { update_id: facts.UPDATE_ID, created_at: '1970-01-01T00:00:00.000Z' }],
  ]);

  const running = { runtime_version: '1.0.0', current_update_id: facts.UPDATE_ID };
  expect(publish({ isChecking: true })).toEqual([['ota_check_started', running]]);
  // The check started at 10,000 and ended at 10,250, hence the 250 ms.
  const found = {
    isChecking: false,
    lastCheckTime: new Date(10_250),
    isUpdateAvailable: true,
    availableUpdateId: 'u2',
  };
  const completed = { is_update_available: true, available_update_id: 'u2', duration_ms: 250 };
  expect(publish(found)).toEqual([['ota_check_completed', completed]]);
  // The same time in a new Date is no new check, as the reporter compares milliseconds.
  expect(publish({ lastCheckTime: new Date(10_250) })).toEqual([]);
  // An end without a start seen is still reported, with a null duration.
  expect(publish({ lastCheckTime: new Date(99_000) })).toEqual([
    ['ota_check_completed', { ...completed, duration_ms: null }],
  ]);

  expect(publish({ isDownloading: true })).toEqual([]);
  // The download was first seen at 10,000, so its end at 12,000 gives 2,000 ms.
  jest.setSystemTime(12_000);
  const downloaded = { updateId: 'u2', createdAt: new Date(5) };
  expect(publish({ isDownloading: false, downloadedUpdate: downloaded })).toEqual([
    ['ota_download_completed', { new_update_id: 'u2', duration_ms: 2_000 }],
  ]);
  expect(publish({ downloadedUpdate: { ...downloaded } })).toEqual([]);
  // A rollback has no id and is told apart by its creation time, so 5 and 6 are two rollbacks.
  for (const time of [5, 6]) {
    expect(publish({ downloadedUpdate: { updateId: null, createdAt: new Date(time) } })).toEqual([
      ['ota_rollback_received', { commit_time: `1970-01-01T00:00:00.00${time}Z` }],
    ]);
  }
});

it('reports a failed check once, and the next failure again', () => {
  runBuildWith({ IS_EMBEDDED_LAUNCH: true, IS_EMERGENCY_LAUNCH: true, EMERGENCY_LAUNCH_REASON: 'bundle missing' });
  render(<OtaUpdatesBootstrap />);
  expect(taken()).toEqual([['ota_emergency_launch', { reason: 'bundle missing' }]]);

  // A new object each time, so the test fails if errors are compared by reference and not by their
  // text.
  const failure = () => ({ code: 'ERR_UPDATES_FETCH', message: 'no answer' });
  const reported = ['ota_error', { phase: 'check', message: 'ERR_UPDATES_FETCH: no answer' }];
  // The service keeps the last error until the next check has ended.
  const start = () => publish({ isChecking: true });
  const fail = () => publish({ isChecking: false, checkError: failure() });
  // The second failure in a row is silent. The next start makes the reporter forget the message,
  // so the same words count as new after it: five steps, four events.
  const seen = [start(), fail(), fail(), start(), fail()].flat();
  const started = ['ota_check_started', expect.anything()];
  expect(seen).toEqual([started, reported, started, reported]);
});

it('reports nothing in a build without updates', () => {
  runBuildWith({ IS_UPDATES_ENABLED: false });
  render(<OtaUpdatesBootstrap />);
  expect(publish({ isChecking: true, checkError: new Error('x') })).toEqual([]);
});

it('shows the facts after a long press and copies them', async () => {
  runBuildWith({ UPDATE_ID: null, IS_EMBEDDED_LAUNCH: true });
  render(
    <OtaDebugTrigger>
      <Text>Version 1.0.0</Text>
    </OtaDebugTrigger>,
  );
  expect(screen.queryByText('Copy')).toBeNull();
  fireEvent(screen.getByText('Version 1.0.0'), 'longPress');
  // The async act lets the clipboard promise settle, so the label has changed before the next
  // step.
  const press = () => act(async () => void fireEvent.press(screen.getByRole('button')));
  await press();
  expect(clipboard.text.split('\n')).toEqual(
    expect.arrayContaining(['Source: embedded (store build)', 'Update id: —', 'Build commit: c0ffee01']),
  );
  act(() => jest.advanceTimersByTime(1_000));
  await press();
  // This is 2,499 ms after the first press but 1,499 after the second, whose timer alone still
  // counts; one more millisecond brings 'Copy' back.
  act(() => jest.advanceTimersByTime(1_499));
  expect(screen.getByText('Copied')).toBeOnTheScreen();
  act(() => jest.advanceTimersByTime(1));
  expect(screen.getByText('Copy')).toBeOnTheScreen();
});
