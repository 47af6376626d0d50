/*
 * Presses an answer tile once in each of several conditions and checks whether the handler ran and
 * which name is read out.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { PathAnswerOption } from './PathAnswerOption';

type Props = Partial<Parameters<typeof PathAnswerOption>[0]>;

it.each<[string, Props, number, string]>([
  ['an open answer', {}, 1, 'A. since'],
  ['a chosen one', { state: 'selected' }, 1, 'A. since'],
  ['a judged one', { state: 'missed' }, 0, 'A. since'],
  ['one that waits', { disabled: true }, 0, 'A. since'],
  ['one that is ruled out', { eliminated: true, eliminatedLabel: 'removed' }, 0, 'A. since. removed'],
])('takes presses or not: %s', (_, props, presses, name) => {
  const onPress = jest.fn();
  render(<PathAnswerOption letter="A" text="since" state="idle" onPress={onPress} {...props} />);
  // The name must match in full, so the ruled-out case also shows that its label is announced. The
  // judged case is not disabled: the component's own check stops its press.
  fireEvent.press(screen.getByRole('radio', { name }));
  expect(onPress).toHaveBeenCalledTimes(presses);
});
