/*
 * Checks the speech bubble's typing and the whole course of a peek on fake time. The bubble tests
 * follow the talking callbacks and the visible part of the text; the peek tests press the button
 * to learn whether it can be touched, and read the side from the row's padding.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { setReducedMotion } from '@/platform/fakes/reducedMotion';
import '@/shell/i18n/appI18n';
import { useAppStore } from '@/shell/preferences/appStore';
import { NokPeek, type NokPeekProps } from './NokPeek';
import { NokSpeechBubble } from './NokSpeechBubble';

jest.useFakeTimers();
beforeEach(() => setReducedMotion(false));
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

/** What stands typed so far: the rest of the text is there too, but cannot be seen. */
function typedText(): string {
  // The first child is the typed part when it is a string; anything else counts as nothing typed.
  const [text] = screen.getByLabelText(/./).findAllByType('Text' as never);
  const first = (text?.children as unknown[] | undefined)?.[0];
  return typeof first === 'string' ? first : '';
}

describe('the speech bubble', () => {
  // Ten characters in 220 ms make 22 ms each; a hundred at that pace would need 2200 ms, but the
  // bubble is expected to finish in 900.
  it.each([
    ['a short text letter by letter', 'سلام دوست!', 220],
    ['a long one in 900 ms', 'آ'.repeat(100), 900],
    ['an empty one at once', '', 16],
  ])('types %s, and is done 4 s later', (_what, text, ms) => {
    const told: string[] = [];
    render(
      <NokSpeechBubble
        speech={{ key: 'a', text }}
        onTalkingChange={(isTalking) => told.push(isTalking ? 'talks' : 'listens')}
        onDone={() => told.push('done')}
      />,
    );
    // Stops about a frame before the end, then steps past it: for 220 ms the checks fall at 203
    // and 236. The shortest case would give 16 - 17 = -1, hence the floor of 0.
    pass(ms - 17 < 0 ? 0 : ms - 17);
    expect(told).toEqual(['talks']);
    pass(33);
    expect(told).toEqual(['talks', 'listens']);
    // The end of the speech must come between 3976 and 4026 ms after the typing time.
    pass(3960);
    expect(told).toHaveLength(2);
    pass(50);
    expect(told).toEqual(['talks', 'listens', 'done']);
  });

  it('never shows half a sign, and starts over with a new speech', () => {
    const { rerender } = render(<NokSpeechBubble speech={{ key: 'a', text: '😀😀' }} />);
    pass(16);
    // Each of these signs is two UTF-16 units, so cutting by string index would show a broken half
    // here.
    expect(typedText()).toBe('😀');
    rerender(<NokSpeechBubble speech={{ key: 'b', text: 'نه' }} />);
    expect(typedText()).toBe('');
    pass(48);
    expect(typedText()).toBe('نه');
  });
});

describe('a peek', () => {
  const log: string[] = [];
  const note = (event: string) => () => void log.push(event);
  const peek = (props: Partial<NokPeekProps> = {}) => (
    <NokPeek
      visible
      message="پیست!"
      button={{ label: 'نشونم بده', onPress: note('pressed') }}
      onClose={note('close')}
      onHidden={note('hidden')}
      {...props}
    />
  );
  beforeEach(() => {
    log.length = 0;
    useAppStore.getState().setLanguage('fa');
  });
  // Empties the log before and after the press, so a probe leaves no entries for later
  // expectations.
  const canTouch = () => {
    log.length = 0;
    fireEvent.press(screen.getByText('نشونم بده'));
    return log.splice(0).length > 0;
  };

  it('can be touched, and speaks, once he has arrived', () => {
    render(peek());
    pass(350);
    expect(canTouch()).toBe(false);
    // He enters after waiting 350 ms for the animation and arrives 520 ms later, so 869 ms is
    // still too early and 870 is the first moment he can be touched.
    pass(519);
    expect(canTouch()).toBe(false);
    pass(1);
    expect(screen.getByLabelText('پیست!')).toBeTruthy();
    fireEvent.press(screen.getByText('نشونم بده'));
    expect(log).toEqual(['pressed', 'close']);
  });

  it('is gone at once when it is hidden before he has entered', () => {
    const { rerender } = render(peek());
    // 100 ms is before the entrance, so there is no way out to play and onHidden comes without any
    // wait.
    pass(100);
    rerender(peek({ visible: false }));
    expect(log).toEqual(['hidden']);
    expect(screen.toJSON()).toBeNull();
  });

  it('waits for nothing when the learner asked for less motion', () => {
    setReducedMotion(true);
    render(peek());
    expect(canTouch()).toBe(true);
  });

  it('keeps its side until it has gone', () => {
    const { rerender } = render(peek());
    // The wider padding is on the side where he stands.
    const side = () => {
      const { paddingLeft, paddingRight } = StyleSheet.flatten(screen.root.props.style) as Record<string, number>;
      return Number(paddingLeft) < Number(paddingRight) ? 'right' : 'left';
    };
    expect(side()).toBe('right');
    rerender(peek({ side: 'left' }));
    expect(side()).toBe('right');
    // He has not entered yet, so hiding ends this showing at once and the next one may take the
    // new side.
    rerender(peek({ visible: false }));
    rerender(peek({ side: 'left' }));
    expect(side()).toBe('left');
  });
});
