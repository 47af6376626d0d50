/*
 * Tests the ways to look up a word: `translate`, the cache of word definitions, and the hook for
 * words tapped outside the player. The installed dictionaries hold just "run", so "kettle" has to
 * go to the AI, whose part a local HTTP server plays. The dictionaries serve the whole file, while
 * the server's answer, its log and the cache are set back before each test.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { installEnglishDictionary, shipPersianDictionary } from '@tests/dictionaries';
import { startHttpServer, type TestServer } from '@tests/httpServer';
import { closeDictionaryDatabases } from '@/dictionary/data/dictionaryDatabases';
import { forgetFiles } from '@/platform/fakes/files';
import { useAppStore } from '@/shell/preferences/appStore';
import { parseWebVttToCues } from '../model/webVtt';
import { translate } from './hybridTranslation';
import { cleanWordToken, useReviewWordLookup } from './useReviewWordLookup';
import {
  clearPlayerWordCaches,
  getCachedWordDefinition,
  preHydrateCueWords,
  setCachedWordDefinition,
} from './wordDefinitions';
import { useWordSheetStore } from './wordSheetStore';

jest.mock('@/core/buildSettings', () => ({ OBJECT_STORE_URL: 'http://store.example' }));
/**
 * Jest lifts the mock factories above the imports and lets them refer only to outer variables
 * whose names begin with "mock".
 */
const mockFocus = { enter: (): (() => void) => () => undefined };
jest.mock('expo-router', () => ({
  useRouter: () => ({ push: () => undefined }),
  // Keeps the focus callback instead of running it, so that a test enters the screen itself and
  // gets back the function that leaves it.
  useFocusEffect: (enter: () => () => void) => void (mockFocus.enter = enter),
}));

let server: TestServer;
beforeAll(async () => {
  server = await startHttpServer();
  // The address exists only once the server runs, after the modules were imported, so it reaches
  // just the code that reads the setting at the time of a request.
  jest.requireMock('@/core/buildSettings').DIRECT_API_URL = server.url;
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
  shipPersianDictionary([{ word: 'run', fa: 'دویدن', pos: 'verb' }]);
  installEnglishDictionary([{ word: 'run', definition: 'to go fast', example: 'Run home.' }]);
});
beforeEach(() => {
  server.received.length = 0;
  server.answer = () => ({ body: { translation: 'از هوش مصنوعی' } });
  clearPlayerWordCaches();
});
afterAll(async () => {
  await closeDictionaryDatabases();
  forgetFiles();
  await server.stop();
});

describe('a translation', () => {
  it('comes from the dictionaries for a word in any of its forms, without the network', async () => {
    // Every connection would break, so a result proves that the network was not needed.
    server.answer = () => ({ fault: 'drop' });
    const result = await translate({ text: ' running ', isSentence: false });
    expect(result).toMatchObject({
      source: 'local',
      translation: 'دویدن',
      explanation: 'to go fast',
      enEn: {},
      enFa: {},
    });

    useAppStore.setState({ enableEnEnDict: false });
    // Switching the English dictionary off takes `enEn` out of the result itself, while `details`
    // still carries it.
    expect(await translate({ text: 'run', isSentence: false })).toMatchObject({
      enEn: undefined,
      details: { enEn: {} },
    });
    // The tests share the store, so the setting is turned on again for those that follow.
    useAppStore.setState({ enableEnEnDict: true });
  });

  it.each([
    ['a phrase', { text: 'run', isSentence: true }],
    ['a word that no dictionary has', { text: 'kettle', isSentence: false }],
    ['whoever wants it', { text: 'run', isSentence: false, forceAi: true }],
  ])('comes from the AI for %s', async (_whom, request) => {
    const result = await translate({ ...request, contextSentence: 'The line.' });
    expect(result).toEqual({ source: 'ai', translation: 'از هوش مصنوعی' });
    // The exact comparison also shows that `isSentence` and `forceAi` are not sent to the server.
    expect(JSON.parse(server.received[0]?.body ?? '')).toEqual({ text: request.text, contextSentence: 'The line.' });
  });

  it('fails when neither can give one', async () => {
    await expect(translate({ text: ' ', isSentence: false })).rejects.toThrow('Text is required for translation.');
    server.answer = () => ({ status: 500 });
    await expect(translate({ text: 'kettle', isSentence: false })).rejects.toThrow('500');
  });
});

it('prepares the words of a line, and forgets the word that it has known longest', async () => {
  const [line] = parseWebVttToCues('00:01.000 --> 00:02.000\nRun, kettle — run!');
  if (line) preHydrateCueWords(line);
  // The lookup runs on after `preHydrateCueWords` has returned, hence the wait. Case and
  // punctuation do not matter, as the word is normalized before it is looked for.
  await waitFor(() => expect(getCachedWordDefinition('RUN!')).toMatchObject({ faTranslation: 'دویدن' }));
  expect(getCachedWordDefinition('kettle')).toBeNull();

  const details = getCachedWordDefinition('run');
  // With "run" stored first, word0 to word198 bring the cache to exactly 200 entries, its limit,
  // and nothing is dropped yet. The next word pushes out "run", the oldest, and word0 stays.
  for (let word = 0; details && word < 199; word++) setCachedWordDefinition(`word${word}`, details);
  expect(getCachedWordDefinition('run')).not.toBeNull();
  if (details) setCachedWordDefinition('one more', details);
  expect([getCachedWordDefinition('run'), getCachedWordDefinition('word0')]).toEqual([null, details]);
});

describe('a word tapped outside the player', () => {
  const entity = () => useWordSheetStore.getState().selectedSubtitleEntity;
  const open = () => renderHook(useReviewWordLookup).result.current;

  it('opens with what the dictionaries know, and waits for the AI else', async () => {
    const { openWordLookup, lookupWordFromExample } = open();
    await act(() => openWordLookup('“Running,”', ' Keep running. '));
    expect(useWordSheetStore.getState().open).toBe(true);
    expect(entity()).toMatchObject({ originalText: 'Running', word: 'run', faTranslation: 'دویدن' });

    server.answer = () => ({ delayMs: 50, body: { translation: 'کتری' } });
    // Not awaited, so that the pending state can be seen during the 50 ms that the answer takes.
    void lookupWordFromExample('kettle');
    await waitFor(() => expect(entity()).toMatchObject({ originalText: 'kettle', dictionaryLookupPending: true }));
    await waitFor(() => expect(entity()).toMatchObject({ translationFa: 'کتری', dictionaryLookupPending: false }));
    // The AI's translation goes into `translationFa`, and the dictionary's field stays null. The
    // sentence is still that of the first lookup, since this call gave none.
    expect(entity()).toMatchObject({ faTranslation: null, contextSentence: 'Keep running.' });
  });

  it('stays closed when the screen was left meanwhile', async () => {
    const { openWordLookup } = open();
    const leave = mockFocus.enter();
    const lookup = openWordLookup('run');
    // The screen is left while the lookup is still under way, so its result comes too late to open
    // the sheet.
    leave();
    await lookup;
    expect(useWordSheetStore.getState()).toMatchObject({ open: false, selectedSubtitleEntity: null });
  });

  it.each([
    ['(don’t)', 'don’t'],
    ["'twas-", 'twas'],
    ['café', 'caf'],
    ['«می\u200Cروم»', 'می\u200Cروم'],
    ['…', ''],
  ])('is looked up without what clings to it: %s', (token, word) => {
    // Marks inside a word stay, such as the apostrophe of "don’t" or the zero-width non-joiner in
    // the Persian word. A token made of marks alone becomes empty.
    expect(cleanWordToken(token)).toBe(word);
  });
});
