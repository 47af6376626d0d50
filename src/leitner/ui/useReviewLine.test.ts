/*
 * Sets the clock by hand to check that the line from useReviewLine goes by calendar days, and that
 * a hook already mounted catches up once the app becomes active again.
 */
import { act, renderHook } from '@testing-library/react-native';
import { setAppState } from '@/platform/fakes/appState';
import appI18n from '@/shell/i18n/appI18n';
import type { LeitnerWordRow } from '../model/leitnerWord';
import { useReviewLine } from './useReviewLine';

afterEach(() => jest.useRealTimers());

it('counts the days to a review from the day on which the learner looks', async () => {
  await appI18n.changeLanguage('en');
  jest.useFakeTimers({ now: new Date('2027-01-01T22:00') });
  // Only 14 hours after the first look, yet on the next calendar day, so the line must say
  // 'tomorrow'. The times carry no zone and are read as local ones.
  const card = { level: 'review', next_review_date: new Date('2027-01-02T12:00').toISOString() } as LeitnerWordRow;
  const { result } = renderHook(useReviewLine);
  expect(result.current(card)).toBe('Review · Next review: tomorrow');
  jest.setSystemTime(new Date('2027-01-02T09:00'));
  act(() => setAppState('active'));
  expect(result.current(card)).toBe('Review · Next review: today');
});
