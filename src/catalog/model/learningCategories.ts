/** What a video teaches. The first four are found in its subtitle lines, grammar comes from the backend. */
export type LearningCategory = ExtractedLearningCategory | 'grammar';
/**
 * Derived from the list below, so a category added there widens this type, and the lookups stop
 * compiling until each table has an entry for it.
 */
export type ExtractedLearningCategory = (typeof ALL_LEARNING_CATEGORIES)[number];

/**
 * The extraction runs once for each entry. Without "as const" the entries would be plain strings
 * and the type above would accept any string.
 */
export const ALL_LEARNING_CATEGORIES = ['target_vocab', 'phrasal_verb', 'idiom', 'collocation'] as const;

/**
 * Some keys are plural where the category is singular, as "phrasal_verbs" for "phrasal_verb", so
 * they cannot be built from the category's name.
 */
const LABEL_KEYS = {
  target_vocab: 'details.learning.target_vocab',
  phrasal_verb: 'details.learning.phrasal_verbs',
  idiom: 'details.learning.idioms',
  collocation: 'details.learning.collocations',
  grammar: 'details.learning.grammar',
} as const;

const SHEET_TITLE_KEYS = {
  target_vocab: 'details.learning.sheet_title_target_vocab',
  phrasal_verb: 'details.learning.sheet_title_phrasal_verbs',
  idiom: 'details.learning.sheet_title_idioms',
  collocation: 'details.learning.sheet_title_collocations',
  grammar: 'details.learning.sheet_title_grammar',
} as const;

/** The kind of card that a saved item becomes: phrasal verbs are grammar cards. */
const FLASHCARD_TYPES = {
  target_vocab: 'word',
  phrasal_verb: 'grammar',
  idiom: 'idiom',
  collocation: 'collocation',
  grammar: 'grammar',
} as const;

/**
 * "dark" and "light" name the theme in which a text colour is used, not its shade: the one for
 * dark is pale. Background and border serve both themes.
 */
const ACCENTS: Record<LearningCategory, { bg: string; border: string; dark: string; light: string }> = {
  idiom: { bg: 'rgba(244, 63, 94, 0.14)', border: 'rgba(244, 63, 94, 0.45)', dark: '#FECDD3', light: '#BE123C' },
  phrasal_verb: {
    bg: 'rgba(20, 184, 166, 0.14)',
    border: 'rgba(20, 184, 166, 0.45)',
    dark: '#99F6E4',
    light: '#0F766E',
  },
  target_vocab: {
    bg: 'rgba(14, 165, 233, 0.14)',
    border: 'rgba(14, 165, 233, 0.48)',
    dark: '#BAE6FD',
    light: '#0369A1',
  },
  collocation: { bg: 'rgba(245, 158, 11, 0.18)', border: 'rgba(245, 158, 11, 0.5)', dark: '#FDE68A', light: '#B45309' },
  grammar: { bg: 'rgba(99, 102, 241, 0.14)', border: 'rgba(129, 140, 248, 0.45)', dark: '#C7D2FE', light: '#4338CA' },
};

export const learningCategoryLabelKey = (category: LearningCategory) => LABEL_KEYS[category];
export const learningCategorySheetTitleKey = (category: LearningCategory) => SHEET_TITLE_KEYS[category];
/**
 * Cannot be reversed: "phrasal_verb" and "grammar" both give "grammar".
 */
export const learningCategoryToFlashcardType = (category: LearningCategory) => FLASHCARD_TYPES[category];

/**
 * An idiom, for example, gets the text colour #FECDD3 in the dark theme and #BE123C in the light
 * one.
 */
export function learningCategoryAccent(category: LearningCategory, isDark: boolean) {
  const { bg, border, dark, light } = ACCENTS[category];
  return { bg, border, text: isDark ? dark : light };
}
