/*
 * Checks that the strip moves its ring to the new day when the app becomes active again. The clock
 * is faked, and the strip stays mounted throughout, so the change has to reach it through the app
 * state.
 */
import { act, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { setAppState } from '@/platform/fakes/appState';
import '@/shell/i18n/appI18n';
import { PathWeekStrip } from './PathWeekStrip';

afterEach(() => jest.useRealTimers());

it('knows the day on which the learner comes back to it', () => {
  jest.useFakeTimers({ now: new Date('2027-01-01T12:00') });
  render(<PathWeekStrip streak={3} advancedToday={false} />);
  const ringed = () =>
    screen.root.children.findIndex(
      (day) =>
        typeof day !== 'string' && day.findAll(({ props }) => StyleSheet.flatten(props.style)?.borderWidth).length,
    );
  expect(ringed()).toBe(6); // a Friday, at the end of the Persian week
  jest.setSystemTime(new Date('2027-01-03T12:00'));
  act(() => setAppState('active'));
  // 3 January 2027 is a Sunday, second in a week that starts on Saturday.
  expect(ringed()).toBe(1);
});
