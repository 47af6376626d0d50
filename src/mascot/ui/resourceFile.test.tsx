/*
 * Checks which moods reach the animation when every source starting with "file:" fails to open:
 * five moods are asked for and four are written.
 */
import { act, render } from '@testing-library/react-native';
import { animations, installRuntime, runtime } from '@/platform/fakes/animation/animationRuntime';
import { Nok } from './Nok';

it('shows the nearest mood where only the copy among the raw resources opens, which has fewer', async () => {
  installRuntime();
  runtime.failingSources = /^file:/;
  const screen = render(<Nok size={100} mood="laugh" />);
  // Lets pending promises settle, so that the animation exists before the moods change.
  await act(async () => undefined);
  for (const mood of ['surprised', 'cool', 'confused', 'sad'] as const) screen.rerender(<Nok size={100} mood={mood} />);
  const moods = animations[0]?.calls.filter((call) => call.startsWith('mood'));
  // Laughter and surprise are both shown as happiness, so the second is no change.
  expect(moods).toEqual(['mood = happy', 'mood = victory', 'mood = thinking', 'mood = sad']);
});
