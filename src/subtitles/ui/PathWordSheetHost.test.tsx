// First: it replaces modules that the router would load for real.
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { router, Stack } from 'expo-router';
import type { AiExplainRequest } from '@/api/shapes/ai';
import { customInstance } from '@/core/http/customInstance';
import type { LeitnerAddWordInput } from '@/leitner/model/leitnerWord';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAiScholarSheetStore } from '../data/aiScholarSheetStore';
import { useWordSheetStore } from '../data/wordSheetStore';
import { PathWordSheetHost, type PathWordSheetHandle } from './PathWordSheetHost';

// A wide window, where sheets are panels that need no device's measures.
jest.mock('react-native/Libraries/Utilities/useWindowDimensions', () => ({
  // 844 is more than 390, so LookupSheet takes its SideDrawer branch in these tests and ReadySheet
  // is not drawn by it.
  default: () => ({ width: 844, height: 390, scale: 1, fontScale: 1 }),
}));
// The rest of the module stays real. Only the request function is replaced, and beforeEach gives
// it its answer.
jest.mock('@/core/http/customInstance', () => ({
  ...jest.requireActual('@/core/http/customInstance'),
  customInstance: jest.fn(),
}));
jest.mock('@/dictionary/data/lookupWord', () => ({ lookupWordDetails: async () => null }));
/**
 * Jest lifts jest.mock above the other statements and lets its factory name an outer variable only
 * if the name begins with "mock". It is read when addWord is taken from the hook, by which time it
 * is set.
 */
const mockAddWord = jest.fn<Promise<string | null>, [LeitnerAddWordInput]>();
jest.mock('@/leitner/data/addWord', () => ({
  useAddLeitnerWord: () => ({ addWord: mockAddWord, isPending: false }),
}));

const EXPLANATION = { type: 'phrasal_verb', translation: 'بیدار شدن', explanation_fa: 'ف', explanation_en: 'e' };
/**
 * The blanks around the middle line are deliberate: a caller passes the trimmed line, which must
 * still find its neighbours.
 */
const LINES = ['Morning!', ' I get up at five. ', 'Great.'];

/**
 * The fetch stub adds the parsed body of each request here. beforeEach empties this same array
 * instead of making another.
 */
const asked: AiExplainRequest[] = [];
let words: PathWordSheetHandle | null;
/**
 * Moves the fake clock on by 400 ms inside act. The async variant also lets promises run, so
 * stubbed answers reach the stores before a test looks at them.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(400));
// The card dialog is a window above the panel, but counts as hidden by it here.
const press = (name: string) => fireEvent.press(screen.getByText(name, { includeHiddenElements: true }));

/**
 * The host attaches its handle anew after each render, and React passes null in between and on
 * unmount. `?? words` keeps the last handle through those nulls.
 */
const Mission = () => (
  <PathWordSheetHost ref={(handle) => void (words = handle ?? words)} videoId="v1" videoTimestamp={12} lines={LINES} />
);

beforeEach(async () => {
  // press finds buttons by their texts in en.json, so the language has to be set before anything
  // is drawn.
  await appI18n.changeLanguage('en');
  asked.length = 0;
  // mockReset also drops one-time answers that an earlier test queued. After it, a save succeeds
  // unless a test says otherwise.
  mockAddWord.mockReset().mockResolvedValue('card-1');
  jest.spyOn(globalThis, 'fetch').mockImplementation(async (_address, init) => {
    asked.push(JSON.parse(String(init?.body)));
    return Response.json({ data: EXPLANATION });
  });
  jest.mocked(customInstance).mockResolvedValue({ translation: 'از هوش مصنوعی' } as never);
  const client = new QueryClient();
  renderRouter(
    {
      _layout: () => (
        <QueryClientProvider client={client}>
          <Stack />
        </QueryClientProvider>
      ),
      index: Mission,
      'path-mission': Mission,
      about: () => null,
    },
    { initialUrl: '/' },
  );
  await settle();
});

it.each<[string, string, string, Partial<AiExplainRequest['context']>]>([
  ['between its neighbours', ' get up ', 'I get up at five.', { previousLine: 'Morning!', nextLine: 'Great.' }],
  ['at the end', 'Great', 'Great.', { previousLine: 'I get up at five.' }],
  ['that is none of the clip', 'wake up', 'Wake up!', {}],
])('explains a phrase in a line %s', async (_where, phrase, line, neighbours) => {
  act(() => words?.explain(phrase, line));
  await settle();
  // Compares what was sent after JSON, so a missing neighbour must be left out: a null in its
  // place would fail.
  expect(asked).toEqual([{ selectedPhrase: phrase.trim(), context: { currentLine: line, ...neighbours } }]);
});

it('keeps an explained phrase as a card of the clip, and the dialog when that fails', async () => {
  act(() => words?.explain('get up', 'I get up at five.'));
  await settle();
  press(en.player.ai_scholar.add_to_leitner);
  // Holds for the next save only. The second press of the save button gets 'card-1' again.
  mockAddWord.mockResolvedValueOnce(null);
  press(en.player.flashcards.modal.save);
  await settle();
  expect(useWordSheetStore.getState().addFlashcardModalOpen).toBe(true);

  press(en.player.flashcards.modal.save);
  await settle();
  expect(mockAddWord).toHaveBeenLastCalledWith(
    expect.objectContaining({ word: 'get up', type: 'collocation', videoId: 'v1', videoTimestamp: 12 }),
  );
  expect(useWordSheetStore.getState().addFlashcardModalOpen).toBe(false);
  expect(useAiScholarSheetStore.getState().open).toBe(false);
});

it('leaves the answers to the screen in front, and closes when its own is left', async () => {
  // The first screen stays mounted under the new one, so two hosts now share the same stores. A
  // single request shows that only one of them answers.
  act(() => router.push('/path-mission'));
  await settle();
  act(() => words?.explain('get up', 'I get up at five.'));
  await settle();
  expect(asked).toHaveLength(1);

  await act(async () => words?.open('five.', 'I get up at five.'));
  await settle();
  expect(useWordSheetStore.getState()).toMatchObject({ open: true, selectedSubtitleEntity: { originalText: 'five' } });
  // The screen left behind is still mounted in the stack, so the sheets must close because it is
  // no longer in front, not because it is gone.
  act(() => router.push('/about'));
  await settle();
  expect(useWordSheetStore.getState()).toMatchObject({ open: false, selectedSubtitleEntity: null });
  expect(useAiScholarSheetStore.getState().open).toBe(false);
});
