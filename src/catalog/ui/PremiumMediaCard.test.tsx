/*
 * Checks the poster card's height formula, which texts each layout shows, and which handler each
 * button calls. The later tests rerender one card with changed props.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { posterCardHeight } from '../model/posterCard';
import { PremiumMediaCard } from './PremiumMediaCard';

// The band never falls below 0.45 of the width: 150 with 1.166 gives 225 + 68 = 293. In the first
// row 2.05 - 1.5 lands just under 0.55 in floating point, so the band is 71 and not 72.
it.each([
  [130, 2.05, 266],
  [160, 1.95, 312],
  [112, 1.95, 218],
  [150, 1.166, 293],
])('a card %d wide with the multiplier %d is %d high', (width, multiplier, height) => {
  expect(posterCardHeight(width, multiplier)).toBe(height);
});

it('shows badges in the place of subtitle and footnote, and of the minimal card the title alone', () => {
  const card = { title: 'Salt', width: 130, subtitle: 'Comedy', footnote: '0', footnoteAccessibilityLabel: 'nobody' };
  render(<PremiumMediaCard {...card} badges={[]} level="" />);
  expect(screen.getByText('Comedy')).toBeOnTheScreen();
  expect(screen.getByLabelText('nobody')).toBeOnTheScreen();
  screen.rerender(<PremiumMediaCard {...card} badges={['Soon']} level="B1" accent="British" />);
  for (const badge of ['Soon', 'B1', 'British']) expect(screen.getByText(badge)).toBeOnTheScreen();
  expect(screen.queryByText('Comedy')).toBeNull();
  // Minimal drops the metrics and the footnote although both are passed, but keeps the time; 59.9
  // seconds are cut to 59, not rounded up.
  screen.rerender(<PremiumMediaCard {...card} metaLayout="minimal" metrics={{ idiom: 3 }} durationSeconds={59.9} />);
  expect(screen.getAllByText(/./).map(({ props }) => props.children)).toEqual(['Salt', '00:59']);
});

it('plays and saves by its buttons; a dimmed play button starts nothing', () => {
  const [onPress, onPressPlay, onPressSave] = [jest.fn(), jest.fn(), jest.fn()];
  const card = { title: 'Salt', width: 130, onPress, onPressPlay, onPressSave };
  render(<PremiumMediaCard {...card} playDisabled />);
  fireEvent.press(screen.getByRole('button', { name: 'Play' }));
  fireEvent.press(screen.getByRole('button', { name: 'Add to watchlist' }));
  // The card's own count stays 0 because the buttons are its siblings, not its children.
  expect([onPress, onPressPlay, onPressSave].map(({ mock }) => mock.calls.length)).toEqual([0, 0, 1]);
  screen.rerender(<PremiumMediaCard {...card} isSaved />);
  fireEvent.press(screen.getByRole('button', { name: 'Play' }));
  fireEvent.press(screen.getByRole('button', { name: 'Remove from watchlist' }));
  fireEvent.press(screen.getByRole('button', { name: 'Salt' }));
  // The mocks are not reset, so these counts include the first round: two saves in all.
  expect([onPress, onPressPlay, onPressSave].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 2]);
});
