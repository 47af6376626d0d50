/*
 * Checks that the dialog closes only after a card was made. It renders the real dialog with the
 * card writer and the dictionary lookup mocked, then presses save twice: the first attempt yields
 * null, the second an id.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { SaveItemDialog } from './SaveItemDialog';

/**
 * Jest lifts mock factories above the imports and lets them refer to outer variables only if the
 * name begins with 'mock'.
 */
const mockAddWord = jest.fn<Promise<string | null>, []>();
jest.mock('@/leitner/data/addWord', () => ({ useAddLeitnerWord: () => ({ addWord: mockAddWord, isPending: false }) }));
jest.mock('@/dictionary/data/lookupWord', () => ({ lookupWordDetails: async () => null }));

/**
 * Given up front, because the provider otherwise waits for a native measurement before it renders
 * its children.
 */
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };

it('stays, with what the learner wrote, as long as there is no card', async () => {
  await appI18n.changeLanguage('en');
  const onClose = jest.fn();
  const item = { phrase: 'cake', category: 'target_vocab', meaningFa: 'کیک', startMs: 0 };
  render(
    <SafeAreaProvider initialMetrics={METRICS}>
      <SaveItemDialog item={item as never} videoId="film" onClose={onClose} />
    </SafeAreaProvider>,
  );
  await act(async () => undefined); // the dictionary answers
  // The async act lets the promise of addWord and its then run before the next expectation.
  const save = () => act(async () => void fireEvent.press(screen.getByText(en.player.flashcards.modal.save)));
  mockAddWord.mockResolvedValueOnce(null); // the device could not write it
  await save();
  expect(onClose).not.toHaveBeenCalled();
  mockAddWord.mockResolvedValueOnce('a');
  await save();
  expect(onClose).toHaveBeenCalledTimes(1);
});
