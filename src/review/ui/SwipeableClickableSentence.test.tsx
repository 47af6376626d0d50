/*
 * Checks the sentence component from outside: a drag over several lines must report the phrase and
 * mark each line, and a sentence without words must still appear. The test renderer measures
 * nothing, so the first test supplies the word positions itself before it plays the gesture.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { GestureDetector, State } from 'react-native-gesture-handler';
import { fireGestureHandler } from 'react-native-gesture-handler/jest-utils';
import { SwipeableClickableSentence } from './SwipeableClickableSentence';
import '@/shell/i18n/appI18n';

const show = (sentence: string) => {
  const onPhraseSwipe = jest.fn();
  render(<SwipeableClickableSentence sentence={sentence} onWordPress={jest.fn()} onPhraseSwipe={onPhraseSwipe} />);
  return onPhraseSwipe;
};

it('marks a dragged phrase on every line, however many there are', async () => {
  const onPhraseSwipe = show('She’ll never, ever do it again');
  // Puts each of the six words on a line of its own, 30 apart: the first covers 0 to 28, the last
  // 150 to 178.
  for (const [line, word] of screen.getAllByRole('button').entries()) {
    fireEvent(word, 'layout', { nativeEvent: { layout: { x: 0, y: line * 30, width: 100, height: 28 } } });
  }
  await act(() => new Promise(requestAnimationFrame));
  const { gesture } = screen.UNSAFE_getByType(GestureDetector).props;
  // The touch begins on the first word at 10, but becomes active at 35, already on the second. The
  // phrase must still start with the first.
  act(() =>
    fireGestureHandler(gesture, [
      { state: State.BEGAN, x: 20, y: 10 },
      { state: State.ACTIVE, x: 20, y: 35 }, // only here it is known for a drag
      { x: 20, y: 165 },
    ]),
  );
  await act(() => new Promise(requestAnimationFrame));
  // The commas are gone and the apostrophe is a straight one.
  expect(onPhraseSwipe).toHaveBeenCalledWith("She'll never ever do it again");
  const marks = screen.root.findAll(
    ({ type, props }) => String(type) === 'View' && StyleSheet.flatten(props.style)?.position === 'absolute',
  );
  // One mark for each line.
  expect(marks).toHaveLength(6);
});

it('shows a sentence of symbols only', () => {
  show('♪ … ♪');
  expect(screen.getByText('♪ … ♪')).toBeOnTheScreen();
});
