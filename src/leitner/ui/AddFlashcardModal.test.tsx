/*
 * Renders the flashcard dialog with a mocked dictionary and checks what reaches onSubmit for new
 * words, for edits and during a save, and how the dialog makes room for the keyboard. The mock has
 * a meaning for "home" and answers null for other words, so a test steers the proposed meaning by
 * the entity it passes. show has to be awaited, because the lookup answers after the first render
 * and may fill the field only then.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { DeviceEventEmitter, KeyboardAvoidingView } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { lookupWordDetails } from '@/dictionary/data/lookupWord';
import appI18n from '@/shell/i18n/appI18n';
import en from '@/shell/i18n/en.json';
import type { SubtitleEntity } from '@/subtitles/model/subtitleEntity';
import { AddFlashcardModal } from './AddFlashcardModal';

jest.mock('@/dictionary/data/lookupWord', () => ({ lookupWordDetails: jest.fn() }));

const texts = en.player.flashcards.modal;
const METRICS = { frame: { x: 0, y: 0, width: 390, height: 844 }, insets: { top: 0, left: 0, right: 0, bottom: 0 } };
const onSubmit = jest.fn();
const onClose = jest.fn();

beforeAll(() => appI18n.changeLanguage('en'));
beforeEach(() => {
  jest.clearAllMocks();
  // The spaces around the meaning are there to be trimmed: the first test expects it without them.
  jest
    .mocked(lookupWordDetails)
    .mockImplementation(async (word) => (word === 'home' ? ({ faTranslation: ' خانه ' } as never) : null));
});

const dialog = (props: Partial<ComponentProps<typeof AddFlashcardModal>>) => (
  <SafeAreaProvider initialMetrics={METRICS}>
    <AddFlashcardModal open onClose={onClose} onSubmit={onSubmit} {...props} />
  </SafeAreaProvider>
);
const show = async (
  initialEntity: SubtitleEntity | null,
  props: Partial<ComponentProps<typeof AddFlashcardModal>> = {},
) => {
  const shown = render(dialog({ initialEntity, ...props }));
  await act(async () => undefined); // the dictionary answers
  return shown;
};
const press = (name: string) => fireEvent.press(screen.getByText(name));
const field = () => screen.getByLabelText(texts.meaning_placeholder);

it("saves the dictionary's meaning, or what the learner makes of it", async () => {
  await show({ originalText: 'home' });
  expect(field()).toHaveProp('value', 'خانه');
  press(texts.save);
  press(texts.custom_meaning);
  fireEvent.changeText(field(), ' خانه‌ی من ');
  press(texts.save);
  // A blank meaning turns the save button off, so the next press adds no third call.
  fireEvent.changeText(field(), '  ');
  press(texts.save);
  expect(onSubmit.mock.calls).toEqual([
    [{ type: 'word', meaning: 'خانه', meaningMode: 'dictionary', isWritten: false }],
    [{ type: 'word', meaning: 'خانه‌ی من', meaningMode: 'custom', isWritten: true }],
  ]);
  expect(onClose).not.toHaveBeenCalled();
});

// The mock does not know "get up", so the entity's own translation stands in for the dictionary's.
// The AI's words win in custom mode although the mock has a meaning for "home".
it.each<[string, SubtitleEntity, object]>([
  [
    'a phrasal verb',
    { originalText: 'get up', phraseType: 'PHRASAL_VERB', translationFa: 'بلند شدن' },
    { type: 'grammar', meaning: 'بلند شدن', meaningMode: 'dictionary' },
  ],
  [
    "the AI's words",
    { originalText: 'home', translationFa: 'وطن', translationSource: 'ai' },
    { type: 'word', meaning: 'وطن', meaningMode: 'custom' },
  ],
  [
    'a plain phrase',
    { originalText: 'by far', faTranslation: 'خیلی' },
    { type: 'collocation', meaning: 'خیلی', meaningMode: 'dictionary' },
  ],
])('proposes a kind and a meaning for %s', async (_what, entity, values) => {
  await show(entity);
  // Nothing has been typed, so isWritten stays false even where the mode is custom.
  press(texts.save);
  expect(onSubmit).toHaveBeenCalledWith({ ...values, isWritten: false });
});

it('keeps what is typed while the word learns more about itself, but never for another word', async () => {
  const { rerender } = await show({ originalText: 'home' });
  press(texts.custom_meaning);
  fireEvent.changeText(field(), 'نوشته');
  // The headword is the same, so the form keeps its key and with it the typed text.
  rerender(dialog({ initialEntity: { originalText: 'home', faTranslation: 'خانه، وطن' } }));
  expect(field()).toHaveProp('value', 'نوشته');
  // Another headword gives the form a new key: it mounts afresh, without the typed text or the
  // chosen mode.
  rerender(dialog({ initialEntity: { originalText: 'kettle' } }));
  await act(async () => undefined);
  expect(field()).toHaveProp('value', '');
});

it('starts an edit with the meaning and the kind of the card, and saves what becomes of them', async () => {
  await show(
    { originalText: 'calm down' },
    { initialValues: { word: 'calm down', meaning: 'آرام شدن', type: 'idiom' } },
  );
  press(texts.update);
  // A press on the kind moves to the next one in turn, here from idiom to grammar.
  press(texts.types.idiom);
  fireEvent.changeText(field(), 'آرام گرفتن');
  press(texts.update);
  expect(onSubmit.mock.calls.map(([{ type, meaning }]) => [type, meaning])).toEqual([
    ['idiom', 'آرام شدن'],
    ['grammar', 'آرام گرفتن'],
  ]);
  // An edit brings its own meaning, which makes the lookup needless.
  expect(lookupWordDetails).not.toHaveBeenCalled();
});

it('leaves the keyboard its room while it is open', async () => {
  await show({ originalText: 'home' });
  // Host elements have a string as their type; the first one is the native view that gets the
  // layout and the padding.
  const [layer] = screen.UNSAFE_getByType(KeyboardAvoidingView).findAll(({ type }) => typeof type === 'string');
  if (!layer) throw new Error('There is no layer');
  fireEvent(layer, 'layout', { persist() {}, nativeEvent: { layout: { x: 0, y: 0, width: 390, height: 844 } } });
  await act(async () => {
    // The keyboard's top at 508 in a layer of 844 leaves 336 to keep clear.
    DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates: { screenY: 508, height: 336 } });
  });
  expect(layer).toHaveStyle({ paddingBottom: 336 });
  // Then the phone's bars are missing in what Android tells.
  await act(async () => {
    // 844 less 796 would be 48, and none of that may stay as padding.
    DeviceEventEmitter.emit('keyboardDidHide', { endCoordinates: { screenY: 796, height: 0 } });
  });
  expect(layer).toHaveStyle({ paddingBottom: 0 });
});

it('saves nothing while a save is under way', async () => {
  await show({ originalText: 'home' }, { submitting: true });
  press(texts.save);
  expect(onSubmit).not.toHaveBeenCalled();
});
