/*
 * Opens the word sheet, the AI explanation sheet and the line meaning sheet in chosen states from
 * fixed sample data, without asking a dictionary or a model. Word buttons put an entity into the
 * word sheet store; explanation buttons write a complete state straight into the AI store. The
 * line meaning sheet runs on local state instead. Closing goes back through the same stores, and
 * the word sheet's close also ends the onboarding coach.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAiScholarSheetStore, type AiScholarStatus } from '@/subtitles/data/aiScholarSheetStore';
import { useWordSheetStore } from '@/subtitles/data/wordSheetStore';
import type { AiExplainPartial } from '@/subtitles/model/explanation';
import type { SubtitleEntity } from '@/subtitles/model/subtitleEntity';
import { AiScholarContent } from '@/subtitles/ui/aiScholar/AiScholarContent';
import { DualSubtitleBar } from '@/subtitles/ui/DualSubtitleBar';
import { SubtitleLineMeaningSheet } from '@/subtitles/ui/LineMeaning';
import { LookupSheet } from '@/subtitles/ui/LookupSheet';
import { WordDefinitionModal } from '@/subtitles/ui/WordDefinitionModal';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { MainButton } from '@/shell/kit/MainButton';

/**
 * Translation, definition and example each hold two senses split by a newline, in the same order:
 * the first lines are about moving on foot, the second ones about being in charge. Keep the order
 * aligned when editing one of them.
 */
const WORD: SubtitleEntity = {
  originalText: 'running',
  word: 'run',
  phonetic: '/rʌn/',
  pos: 'verb',
  faTranslation: 'دویدن؛ با پا تند حرکت کردن\nاداره کردن',
  definition: 'to move with your legs, faster than walking\nto be in charge of something',
  example: "She's running late again.\nThey run a small café.",
  translationSource: 'local',
};
/**
 * The three cards leave out different fields: the first is full, the second has no Persian meaning
 * and an empty explanation, the third has no level.
 */
const PHRASE: SubtitleEntity = {
  originalText: 'get up',
  mode: 'phrase',
  faTranslation: 'از خواب بلند شدن',
  definition: 'to leave your bed',
  translationSource: 'local',
  phraseCards: [
    {
      phrase: 'a piece of cake',
      type: 'IDIOM',
      meaning: 'something very easy',
      meaningFa: 'مثل آب خوردن',
      explanation: 'The test was a piece of cake.',
      level: 'B1',
    },
    { phrase: 'get up', type: 'PHRASAL_VERB', meaning: 'to leave your bed', explanation: '', level: 'A1' },
    { phrase: 'menu', type: 'TARGET_VOCAB', meaning: 'the list of food', meaningFa: 'منو', explanation: '' },
  ],
};
/**
 * The label is both the button's text and its React key, so labels must stay distinct. The pending
 * entry already carries a translation, and the last one has a translation of a single space, which
 * is not an empty string.
 */
const WORDS: [string, SubtitleEntity][] = [
  ['Word', WORD],
  ['Phrase', PHRASE],
  ['Looking up', { originalText: 'kettle', dictionaryLookupPending: true, faTranslation: 'کتری' }],
  ['Nothing found', { originalText: 'supercalifragilistic', faTranslation: ' ', definition: 'x' }],
];

const LINE_FA = 'آره! ساعت پنج بیدار شدم و کل منو رو حفظ کردم.';
/**
 * Without as const, type would widen to string and no longer be the literal 'idiom'.
 */
const ANSWER = {
  type: 'idiom' as const,
  translation: 'مثل آب خوردن',
  explanation_fa: 'یعنی کاری خیلی آسان بود. معانی دیگر: راحت، بی‌دردسر، ساده. کل جمله: «امتحان مثل آب خوردن بود.»',
  explanation_en: 'Something that was very easy to do.',
  grammar_notes: 'بعد از be می‌آید و جمع بسته نمی‌شود.',
  example: 'The test was a piece of cake.',
};
/**
 * The third element is the partial answer; where it is left out, the button stores null. 'Half
 * written' spreads ANSWER first and then overrides two fields, giving a grammar note cut off in
 * the middle and no example.
 */
const EXPLANATIONS: [string, AiScholarStatus, AiExplainPartial?][] = [
  ['Asked', 'loading'],
  ['First words', 'loading', { type: 'idiom', translation: 'مثل آب' }],
  ['Half written', 'loading', { ...ANSWER, grammar_notes: 'بعد از', example: undefined }],
  ['Explained', 'success', ANSWER],
  ['Allowance used up', 'quota'],
  ['Guest', 'guest_quota'],
  ['Failed', 'error'],
];

/** What a tapped word and a dragged phrase open, in every state. */
export function LookupSection() {
  // The actions are read once through getState, with no subscription, so changes in the word sheet
  // store do not re-render this section.
  const { setOpen, setSelectedSubtitleEntity } = useWordSheetStore.getState();
  // The same store is used in two ways: called as a hook on the next line, and through setState
  // and getState in the handlers.
  const explanation = useAiScholarSheetStore;
  const isExplaining = explanation((state) => state.open);
  const [isMeaningOpen, setIsMeaningOpen] = useState(false);
  const setTarget = useOnboardingCoachStore((state) => state.setTarget);
  // Used for closing, for the actions inside the word sheet and for skipping the coach, so the
  // coach target is cleared whichever of these ends the sheet.
  const close = () => {
    setOpen(false);
    setTarget('none');
  };
  // The entity is stored before the sheet is marked open, so the sheet does not open on the word
  // chosen before.
  const show = (entity: SubtitleEntity) => {
    setSelectedSubtitleEntity(entity);
    setOpen(true);
  };
  // An explanation button replaces status, partial and data together, so nothing is left over from
  // the state shown before. 'Half written' stores loading, the cut answer and null data;
  // 'Explained' stores success with ANSWER as both partial and data. WordDefinitionModal gets no
  // open prop: show and close reach it through its store. A word looked up from inside it becomes
  // a new entity with the word as its own translation.
  return (
    // The sheets belong to their screen: this one is as large as a phone's.
    <View className="-m-4 h-[844px] gap-4 overflow-hidden p-4">
      <View className="flex-row flex-wrap gap-2">
        {WORDS.map(([label, entity]) => (
          <MainButton key={label} kind="secondary" label={label} onPress={() => show(entity)} />
        ))}
        <MainButton
          kind="secondary"
          label="First word ever"
          onPress={() => {
            // The coach target is set before the sheet opens, and skipping runs close, which takes
            // the sheet away along with the coach.
            setTarget('addToLeitner', { caption: 'این کلمه رو نگه دار', onSkip: close });
            show(WORD);
          }}
        />
      </View>
      <View className="flex-row flex-wrap gap-2">
        {EXPLANATIONS.map(([label, status, answer]) => (
          <MainButton
            key={label}
            kind="secondary"
            label={label}
            onPress={() =>
              explanation.setState({
                open: true,
                selectedPhrase: 'a piece of cake',
                status,
                partial: answer ?? null,
                data: status === 'success' ? ANSWER : null,
                quotaMeta: { used: 20, limit: 20 },
              })
            }
          />
        ))}
      </View>
      <MainButton kind="secondary" label="Whole line" onPress={() => setIsMeaningOpen(true)} />
      <SubtitleLineMeaningSheet open={isMeaningOpen} onClose={() => setIsMeaningOpen(false)} textFa={LINE_FA} />
      <View className="h-40 bg-slate-500">
        <DualSubtitleBar visible textFa={LINE_FA} subtitleColor="yellow" />
        <DualSubtitleBar visible textFa={LINE_FA} subtitleSize="large" variant="videoOverlay" />
      </View>
      <WordDefinitionModal
        onClose={close}
        onAddToLeitner={close}
        onOpenFullDetails={close}
        onExplainWithAi={close}
        onLookupWord={(word) => show({ originalText: word, faTranslation: word })}
        addedWordKeys={new Map([['run', 'word']])}
      />
      <LookupSheet
        open={isExplaining}
        onClose={explanation.getState().reset}
        snapPoints={['75%', '90%']}
        title="AI"
        footer={<MainButton label="Save" onPress={explanation.getState().reset} />}
      >
        <AiScholarContent onRetry={() => undefined} onSignUp={() => undefined} />
      </LookupSheet>
    </View>
  );
}
