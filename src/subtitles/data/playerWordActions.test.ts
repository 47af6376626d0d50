/*
 * Drives `PlayerWordActions` with a simple player object, the real sheet stores and translations
 * that end when the test says so. `openPlayer` builds the actions and starts them; its `tap` and
 * `drag` select words in the second line, and the tests then read the stores and whether the film
 * plays. The stores are shared by all tests, so each one has to call `openPlayer`: it sets `stop`,
 * which empties both sheets afterwards.
 */
import { playerFunnelAnalytics } from '@/core/analytics/playerFunnelAnalytics';
import type { HybridTranslationResult } from '../model/hybridTranslation';
import { parseWebVttToCues } from '../model/webVtt';
import { useAiScholarSheetStore } from './aiScholarSheetStore';
import { PlayerWordActions } from './playerWordActions';
import { usePortraitPlayerStore } from './portraitPlayerStore';
import { useWordSheetStore } from './wordSheetStore';

/** Lookups under way, by word: the test decides when they end. */
const mockLookups = new Map<string, (result: HybridTranslationResult | null) => void>();
// Jest lifts this call above the imports and lets the factory use outer variables only if their
// names begin with `mock`. The map is touched first when a translation is asked for, and exists by
// then.
jest.mock('./hybridTranslation', () => ({
  translate: ({ text }: { text: string }) =>
    new Promise((resolve, reject) => {
      // A null result rejects, as a lost connection would. A second lookup of the same text
      // replaces the first one here.
      mockLookups.set(text, (result) => (result ? resolve(result) : reject(new Error('offline'))));
    }),
}));
jest.mock('@/dictionary/data/lookupWord', () => ({ lookupWordDetails: async () => null }));

const cues = parseWebVttToCues(
  '00:01.000 --> 00:02.000\nfirst line\n\n00:03.000 --> 00:04.000\nsecond one\n\n00:05.000 --> 00:06.000\nlast words',
);
const sheet = useWordSheetStore.getState;
const explanation = useAiScholarSheetStore.getState;

function openPlayer({ sceneTimeOffsetMs = 0 } = {}) {
  // The actions get a spread copy, whose `playing` never changes. `play` and `pause` work on this
  // object, so tests must read the state here.
  const player = { playing: true, currentTime: 3.4, play: () => void (player.playing = true) };
  // The answer tells whether the film was playing, from which the actions decide if it goes on
  // when the sheet closes.
  const pause = () => {
    const wasPlaying = player.playing;
    player.playing = false;
    return wasPlaying;
  };
  const addWord = jest.fn(async (): Promise<string | null> => 'card-1');
  const storeScene = jest.fn();
  const openPage = jest.fn();
  const noteChoice = jest.fn();
  const onCardSaved = jest.fn();
  const actions = new PlayerWordActions({
    player: { ...player, play: player.play, pause } as never,
    bridge: {
      getIsPlayerPlayingSafely: () => player.playing,
      play: player.play,
      pauseAndFlushSafely: pause,
      flushPlaybackFromPlayer: () => undefined,
      noteChoice,
    },
    getActiveCueIndex: () => 2, // the line has ended under the finger
    subscribeActiveCue: () => () => undefined,
    videoId: 'film',
    analyticsSource: 'player',
    sceneTimeOffsetMs,
    addWord,
    storeScene,
    openPage,
    onCardSaved,
  });
  stop = actions.start();
  const tap = (phrase: string) => actions.openWordDetails({ phrase, cue: cues[1]!, tokenIndices: [0] });
  // The finger pauses the film before the phrase is known, so `openWordDetails` finds it standing.
  // That it was playing must survive from the first call, else closing would leave the film
  // paused.
  const drag = (phrase: string) => {
    actions.pauseVideoForSelection();
    actions.openWordDetails({ phrase, cue: cues[1]!, tokenIndices: [0, 1], selectionSource: 'pan' });
  };
  return { actions, player, addWord, storeScene, onCardSaved, noteChoice, tap, drag };
}

let stop: () => void;
beforeEach(() => {
  usePortraitPlayerStore.getState().initSession(cues);
  mockLookups.clear();
});
afterEach(() => stop());

/**
 * Gives work that was put off until idle, and the promises after it, time to run.
 */
const later = () => new Promise((done) => setTimeout(done, 5));
const translated = (translation: string): HybridTranslationResult => ({ translation, source: 'ai' });

it('opens the sheet in the same turn, and the film goes on when it closes', async () => {
  const { actions, player, noteChoice, tap } = openPlayer();
  const wordTapped = jest.spyOn(playerFunnelAnalytics, 'wordTapped');
  tap('second');
  // Checked before any await, so the sheet can't have waited for the translation.
  expect(sheet()).toMatchObject({ open: true, selectedSubtitleEntity: { dictionaryLookupPending: true } });
  expect(player.playing).toBe(false);
  expect(noteChoice).toHaveBeenCalled(); // the film stays there, so that a card gets the right scene
  expect(wordTapped).toHaveBeenCalledWith(expect.objectContaining({ source: 'player', videoId: 'film' }));
  // The lookup starts only when idle. Without this pause the map would have no entry yet, and `?.`
  // would skip the answer silently.
  await later();
  mockLookups.get('second')?.(translated('دوم'));
  await later();
  expect(sheet().selectedSubtitleEntity).toMatchObject({ translationFa: 'دوم', dictionaryLookupPending: false });
  actions.onCloseWordDefinition();
  expect(player.playing).toBe(true);
});

it('stays at lines that the learner reads: a late place takes nobody away from them', () => {
  const { actions, noteChoice } = openPlayer();
  actions.pauseVideoForSelection();
  expect(noteChoice).toHaveBeenCalled();
});

it('lets nothing that ends under an open sheet play the film', () => {
  const { actions, player, tap, drag } = openPlayer();
  tap('second');
  // This call comes late, from a scroll that has ended. It must neither play the film nor use up
  // the intention to go on, which the close below still needs.
  actions.resumePlaybackAfterSelectionPause();
  expect(player.playing).toBe(false);
  actions.onCloseWordDefinition();
  expect(player.playing).toBe(true);
  drag('second one');
  actions.resumePlaybackAfterSelectionPause();
  expect(player.playing).toBe(false);
  actions.closeAiScholar();
  expect(player.playing).toBe(true);
});

it('lets only the newest lookup into the sheet, and ends the waiting when it fails', async () => {
  const { tap } = openPlayer();
  tap('second');
  await later();
  tap('one');
  await later();
  // This answer belongs to lookup 1, while the tap on `one` has started lookup 2, so it must be
  // dropped.
  mockLookups.get('second')?.(translated('late'));
  await later();
  expect(sheet().selectedSubtitleEntity).toMatchObject({ originalText: 'one', dictionaryLookupPending: true });
  // A failed lookup leaves the word as it is and only ends the waiting.
  mockLookups.get('one')?.(null);
  await later();
  expect(sheet().selectedSubtitleEntity).toMatchObject({ originalText: 'one', dictionaryLookupPending: false });
});

describe('the film afterwards', () => {
  type Player = ReturnType<typeof openPlayer>;
  // Each case has a name, what the learner does, and whether the film plays after the last sheet
  // is closed. Pressing pause takes two toggles, as the film already waits: the first plays it,
  // the second pauses it, and that last wish has to win over the resume.
  it.each<[string, (player: Player) => void, boolean]>([
    [
      'goes on after a word and another one in the sheet',
      ({ tap, actions }) => (tap('a'), actions.onLookupWord('b')),
      true,
    ],
    ['waits when it waited before', ({ player, tap }) => ((player.playing = false), tap('a')), false],
    [
      'waits when it was paused under the sheet',
      ({ tap, actions }) => (tap('a'), actions.togglePlay(), actions.togglePlay()),
      false,
    ],
    [
      'waits when it was paused after a scroll through its lines',
      ({ tap, actions }) => (actions.pauseVideoForSelection(), actions.togglePlay(), actions.togglePlay(), tap('a')),
      false,
    ],
    [
      "waits after a visit to the word's own page",
      ({ tap, actions }) => {
        const leave = actions.untilBlur();
        // Arriving at the screen has paused the film. It has to play again before the tap, or it
        // would wait afterwards for the wrong reason.
        actions.togglePlay();
        tap('a');
        actions.onOpenFullDetails();
        leave();
        // Coming back opens the sheet that was left for the page.
        actions.untilBlur();
        expect(sheet().open).toBe(true);
      },
      false,
    ],
    [
      'goes on after an explanation that was asked for in the sheet',
      ({ tap, actions }) => (tap('a'), actions.openAiScholarFromWordSheet()),
      true,
    ],
    ['goes on after a dragged phrase', ({ drag }) => drag('second one'), true],
  ])('%s', (_what, act, goesOn) => {
    const player = openPlayer();
    act(player);
    // An explanation takes the place of the word sheet, so there is just one of the two to close.
    if (explanation().open) player.actions.closeAiScholar();
    else player.actions.onCloseWordDefinition();
    expect(player.player.playing).toBe(goesOn);
    expect([sheet().open, explanation().open]).toEqual([false, false]);
  });
});

it('explains a dragged phrase with the lines around it, and saves it from there', async () => {
  const { actions, drag, addWord } = openPlayer();
  drag('second one');
  expect(sheet().open).toBe(false);
  // The playhead is at index 2 by now, but the dragged line at index 1 counts: its neighbours are
  // the first and the last line.
  expect(explanation()).toMatchObject({
    status: 'loading',
    selectedPhrase: 'second one',
    context: { previousLine: 'first line', currentLine: 'second one', nextLine: 'last words' },
  });
  // Nothing can be saved while the explanation is still loading, so the dialog stays shut.
  actions.onAddAiScholarToLeitner();
  expect(sheet().addFlashcardModalOpen).toBe(false);
  explanation().setSuccess({ type: 'phrasal_verb', translation: 'ت', explanation_fa: 'ف', explanation_en: 'e' });
  actions.onAddAiScholarToLeitner();
  // The dialog offers a phrasal verb as a collocation.
  expect(sheet()).toMatchObject({ addFlashcardModalOpen: true, selectedSubtitleEntity: { type: 'collocation' } });
  await actions.submitAddFlashcard({ type: 'collocation', meaning: 'ت', meaningMode: 'dictionary' });
  expect(addWord).toHaveBeenCalledWith(expect.objectContaining({ word: 'second one', aiContextualMeaning: 'ف' }));
  expect([sheet().addFlashcardModalOpen, explanation().open]).toEqual([false, false]);
});

it('saves the word with its scene, and keeps the dialog when there is no card', async () => {
  const { actions, player, tap, addWord, storeScene, onCardSaved } = openPlayer({ sceneTimeOffsetMs: 447_500 });
  const values = { type: 'word', meaning: 'دوم', meaningMode: 'dictionary' } as const;
  tap('second');
  actions.onAddToLeitner();
  // The first press makes no card: the dialog stays for another try, yet `onCardSaved` hears of it
  // with a null id.
  addWord.mockResolvedValueOnce(null);
  await actions.submitAddFlashcard(values);
  expect(sheet()).toMatchObject({ open: true, addFlashcardModalOpen: true });
  expect(onCardSaved).toHaveBeenLastCalledWith({ word: 'second', leitnerRowId: null });

  // The first run follows the sheets, and must not see them close before it hears of the card.
  onCardSaved.mockClear();
  const heardOfCard: boolean[] = [];
  // The check runs in a microtask, after the code that closes the sheets has run on. It finds the
  // call only if `onCardSaved` follows the closing without an await between them.
  const unfollow = useWordSheetStore.subscribe(() =>
    queueMicrotask(() => heardOfCard.push(onCardSaved.mock.calls.length > 0)),
  );
  await actions.submitAddFlashcard(values);
  // The playhead at 3.4 s plus the offset of 447.5 s is 450.9 s in the film, rounded to 451.
  expect(addWord).toHaveBeenLastCalledWith(
    expect.objectContaining({
      word: 'second',
      translation: 'دوم',
      contextSentence: 'second one',
      videoId: 'film',
      videoTimestamp: 451,
    }),
  );
  // The line's 3000 to 4000 ms are moved by 447,500 ms, from the time of the clip to that of the
  // film.
  expect(storeScene).toHaveBeenCalledWith('card-1', { startMs: 450_500, endMs: 451_500, text: 'second one' });
  expect(onCardSaved).toHaveBeenLastCalledWith({ word: 'second', leitnerRowId: 'card-1' });
  expect(sheet()).toMatchObject({ open: false, addFlashcardModalOpen: false });
  unfollow();
  // An empty set would fail too, so the sheet store must have changed at least once.
  expect(new Set(heardOfCard)).toEqual(new Set([true]));
  expect(player.playing).toBe(true);
});

it('leaves the learner alone who has gone on to another word before the card was there', async () => {
  const { actions, player, tap, addWord } = openPlayer();
  let arrive = (_id: string) => {};
  // The promise runs its function at once, so `arrive` already resolves the card before the dialog
  // is submitted.
  addWord.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)));
  tap('second');
  actions.onAddToLeitner();
  const isSaved = actions.submitAddFlashcard({ type: 'word', meaning: 'دوم', meaningMode: 'custom', isWritten: true });
  actions.closeAddFlashcardModal();
  tap('one');
  actions.onAddToLeitner();
  // The card is for `second` while the dialog now shows `one`: it must close nothing and leave the
  // film paused.
  arrive('card-1');
  await isSaved;
  expect(sheet()).toMatchObject({ open: true, addFlashcardModalOpen: true });
  expect(player.playing).toBe(false);
});

it('leaves nothing open for the next film', () => {
  const { tap, drag } = openPlayer();
  tap('second');
  drag('second one');
  // `afterEach` calls this once more, so stopping twice has to do no harm.
  stop();
  // The word itself has to go, not just the open sheet: closing keeps it in the store.
  expect([sheet().selectedSubtitleEntity, explanation().open]).toEqual([null, false]);
});
