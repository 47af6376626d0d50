/*
 * Renders the word sheet and the explanation sheet, puts state straight into the stores they read,
 * and looks for the English texts of the app's own JSON file. The stores are shared by the whole
 * module and outlive a test, so `beforeEach` puts the dictionary flags, the installed words and
 * the chosen tab back. The coach's target is not among them, and the test that sets it clears it
 * itself.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { installEnglishDictionary } from '@tests/dictionaries';
import { useDictionaryStore } from '@/dictionary/data/dictionaryStore';
import { forgetFiles } from '@/platform/fakes/files';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import { useAppStore } from '@/shell/preferences/appStore';
import { useAiScholarSheetStore } from '../data/aiScholarSheetStore';
import type { SubtitleEntity } from '../model/subtitleEntity';
import { AiScholarContent } from './aiScholar/AiScholarContent';
import { WordSheetContent } from './wordSheet/WordSheetContent';

const texts = en.player.word_sheet;
const entity: SubtitleEntity = {
  originalText: 'running',
  word: 'run',
  faTranslation: 'دویدن\n\n اداره کردن ',
  definition: 'to go fast',
  example: 'Run home.',
  translationSource: 'local',
  phraseCards: [{ phrase: 'run late', meaning: 'to be late', explanation: '', type: 'COLLOCATION' }],
};

beforeAll(async () => {
  // Awaited, because the tests look for English texts from the first render on. The app store
  // holds a language of its own, which has to agree.
  await appI18n.changeLanguage('en');
  useAppStore.setState({ language: 'en' });
});
// Tests below choose the English tab, empty the English dictionary or lower a ready flag; without
// this the next test would start from what they left.
beforeEach(() => {
  useDictionaryStore.setState({ isDbReady: true, englishDictReady: true });
  installEnglishDictionary([{ word: 'run', definition: 'to go fast' }]);
  useAppStore.setState({ defaultDictionaryTab: 'persian' });
});

afterAll(forgetFiles);

describe('the word sheet', () => {
  const actions = {
    onAddToLeitner: jest.fn(),
    onOpenFullDetails: jest.fn(),
    onLookupWord: jest.fn(),
    onExplainWithAi: jest.fn(),
  };
  const show = (shown: SubtitleEntity = entity) => render(<WordSheetContent entity={shown} {...actions} />);
  const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
  // The four mocks serve the whole block, so calls from one test would otherwise count in the
  // next.
  beforeEach(() => jest.clearAllMocks());

  it('opens with the language that was read last, and looks pressed words up', () => {
    const first = show();
    // The pattern is anchored at both ends, so a node that also held the first sense would not
    // match: the blank line in `faTranslation` has to split the senses. One character may stand
    // before the text.
    expect(screen.getByText(/^.?اداره کردن$/)).toBeOnTheScreen();
    fireEvent.press(screen.getByRole('tab', { name: texts.english_tab }));
    expect(screen.getByText('to go fast')).toBeOnTheScreen();
    // The next sheet is a fresh mount without any component state, so its opening in English shows
    // that the choice was kept outside the sheet.
    first.unmount();

    show();
    expect(screen.getByText('to go fast')).toBeOnTheScreen();
    // This button comes from the example 'Run home.' and carries no full stop. The phrase card has
    // a longer label, but hands on just 'run late'.
    press('home');
    press('Lookup run late Collocation');
    expect(actions.onLookupWord.mock.calls).toEqual([['home'], ['run late']]);
  });

  // The last two rows both have an empty definition. What tells a failed dictionary from a word
  // without a definition is `translationSource`, 'ai' against the 'local' of the shared entity.
  it.each<[string, Partial<SubtitleEntity>, string]>([
    ['a lookup that runs', { dictionaryLookupPending: true }, texts.lookup_loading],
    ['a word without a definition', { definition: '' }, texts.definition_empty_en],
    ['an English dictionary that failed', { definition: '', translationSource: 'ai' }, texts.english_lookup_error],
  ])('tells of %s', (_what, change, text) => {
    useAppStore.setState({ defaultDictionaryTab: 'english' });
    show({ ...entity, ...change });
    expect(screen.getByText(text)).toBeOnTheScreen();
  });

  it('waits for the dictionaries, and offers the English one where it is missing', () => {
    // With no entries installed, the English tab offers the dictionary and leaves the heading of
    // the examples out.
    installEnglishDictionary([]);
    useAppStore.setState({ defaultDictionaryTab: 'english' });
    show();
    expect(screen.getByText(texts.english_upsell.title)).toBeOnTheScreen();
    expect(screen.queryByText(texts.examples)).toBeNull();

    // The first sheet is still mounted and may redraw on this change, hence `act`.
    act(() => useDictionaryStore.setState({ isDbReady: false }));
    // An entity with nothing but its text and a pending lookup must still say that the
    // dictionaries are loading.
    show({ originalText: 'run', dictionaryLookupPending: true });
    expect(screen.getByText(texts.dictionary_loading)).toBeOnTheScreen();
  });

  it('lets a new learner only save the word, or look at a phrase', () => {
    // Set before the sheet is rendered, so the limits hold from its first frame.
    useOnboardingCoachStore.getState().setTarget('addToLeitner', { caption: 'Keep it' });
    show();
    // The details and AI buttons are still there, since `getByRole` throws when it finds none, but
    // their callbacks must be missing from the list of called ones below.
    press(texts.open_full_details);
    press(texts.ask_ai_context);
    press('home');
    fireEvent.press(screen.getByRole('tab', { name: texts.english_tab }));
    expect(screen.queryByText('to go fast')).toBeNull();
    press(en.player.modal.add_to_leitner);
    press(/^Lookup run late/);
    // The names come in the order of the `actions` object, whatever the order of the presses.
    const called = Object.entries(actions).filter(([, action]) => action.mock.calls.length > 0);
    expect(called.map(([name]) => name)).toEqual(['onAddToLeitner', 'onLookupWord']);
    act(() => useOnboardingCoachStore.getState().setTarget('none'));
  });
});

describe('the explanation sheet', () => {
  const store = useAiScholarSheetStore;
  const scholar = en.player.ai_scholar;

  it('shows each part of the answer as it begins, and ends with what there is', () => {
    render(<AiScholarContent onRetry={jest.fn()} onSignUp={jest.fn()} />);
    act(() => store.getState().setRequest({ selectedPhrase: 'get up', context: { currentLine: '' }, cueText: '' }));
    expect(screen.getByText('get up')).toBeOnTheScreen();
    expect(screen.queryByText(scholar.nok_says)).toBeNull();

    // The translation alone has arrived, yet the heading of the grammar notes already stands.
    act(() => store.getState().setPartial({ translation: 'بلند' }));
    expect(screen.getByText(/بلند/)).toBeOnTheScreen();
    expect(screen.getByText(scholar.grammar_notes_title)).toBeOnTheScreen();

    // The English interface leaves the Persian explanation out.
    const answer = { translation: 'بلند شدن', explanation_fa: 'فارسی', explanation_en: 'to leave your bed' };
    act(() => store.getState().setSuccess({ type: 'phrasal_verb', ...answer }));
    expect(screen.getByText('to leave your bed')).toBeOnTheScreen();
    expect(screen.queryByText(/فارسی/)).toBeNull();
    // The answer ended without notes, so the heading that was shown while it came in has to go.
    expect(screen.queryByText(scholar.grammar_notes_title)).toBeNull();
    expect(screen.getByText(scholar.type.phrasal_verb)).toBeOnTheScreen();
  });

  it('says what is used up, and what to do about it', () => {
    const onSignUp = jest.fn();
    render(<AiScholarContent onRetry={jest.fn()} onSignUp={onSignUp} />);
    act(() => store.getState().setQuota({ used: 20, limit: 20 }));
    expect(screen.getByText("You've used 20 of 20 AI explanations today.")).toBeOnTheScreen();
    // The same mounted sheet changes from one quota to the other. A guest's comes without numbers
    // here and must still offer the button.
    act(() => store.getState().setGuestQuota({}));
    fireEvent.press(screen.getByRole('button', { name: scholar.guest_quota_cta }));
    expect(onSignUp).toHaveBeenCalledTimes(1);
  });
});
