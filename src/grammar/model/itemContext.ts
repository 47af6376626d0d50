/*
 * Gathers what a lesson on one film example displays. Up to three scenes are built first, the
 * leading one supplies the video fields at the top level, and blank concept texts give way to the
 * example's note, a curated example or stock wording.
 */
import type { GrammarConceptDetail, GrammarConceptExample } from '@/api/shapes/grammar';
import { pickLocalized } from '@/core/text/localizedText';
import { resolveExampleHighlight } from './highlight';

// What a lesson on one film example of a concept shows.

const MOST_SCENES = 3;
const USUAL_FORMULA = 'Subject + Verb + Object';
const USUAL_EXPLANATION_EN = 'This grammar structure is used in everyday English sentences.';
const USUAL_EXPLANATION_FA = 'این ساختار گرامری در جملات روزمره کاربرد دارد.';

export interface GrammarItemScene {
  exampleId: string;
  videoId: string;
  videoTitle: string;
  subtitleSnippet: string;
  /** The words of the line to mark; may be empty. */
  highlightText: string;
  /** Whole seconds in the video. */
  timestampSec: number;
}

export interface GrammarItemContext extends Omit<GrammarItemScene, 'exampleId'> {
  conceptKey: string;
  exampleId: string;
  title: string;
  titleFa: string;
  formula: string;
  explanationEn: string;
  explanationFa: string;
  exampleEn?: string;
  curatedExamples: { en: string; fa: string }[];
  /** The chosen example first. */
  scenes: GrammarItemScene[];
}

export function mapGrammarItemContext(
  concept: GrammarConceptDetail,
  example: GrammarConceptExample,
  locale: string,
): GrammarItemContext {
  const scenes = buildScenes(concept.examples, example.id, locale);
  // A pair needs both languages. The first one that passes can also become `exampleEn`, so a
  // half-filled pair does not end up there.
  const curatedExamples = (concept.curated_examples ?? []).filter(({ en, fa }) => textOf(en) && textOf(fa));
  // The spread stands first so that the named fields after it win.
  return {
    ...(scenes[0] ?? mapExampleToScene(example, locale)),
    conceptKey: concept.concept_key,
    exampleId: example.id,
    title: concept.title,
    titleFa: concept.title_fa,
    formula: textOf(concept.structure_en) || USUAL_FORMULA,
    explanationEn: textOf(concept.description_en) || USUAL_EXPLANATION_EN,
    explanationFa: textOf(concept.description_fa) || textOf(example.note_fa) || USUAL_EXPLANATION_FA,
    exampleEn: textOf(concept.example_en) || textOf(curatedExamples[0]?.en) || undefined,
    curatedExamples,
    scenes,
  };
}

/**
 * Null, undefined and blank text become '', which is falsy, so the `||` chains above move on to
 * the next source. With `??` they would stop at ''.
 */
const textOf = (text: string | null | undefined) => text?.trim() ?? '';

/**
 * With d chosen from a to e this gives d, a, b. The `slice(0, 1)` drops repeats of the chosen id.
 */
const buildScenes = (examples: GrammarConceptExample[], chosenId: string, locale: string) =>
  [...examples.filter(({ id }) => id === chosenId).slice(0, 1), ...examples.filter(({ id }) => id !== chosenId)]
    .slice(0, MOST_SCENES)
    .map((example) => mapExampleToScene(example, locale));

/**
 * Times are rounded down and then kept from going below zero: 12.9 becomes 12 and -3 becomes 0.
 */
const mapExampleToScene = (example: GrammarConceptExample, locale: string): GrammarItemScene => ({
  exampleId: example.id,
  videoId: example.video_id,
  videoTitle: pickLocalized(example.video_title, locale),
  subtitleSnippet: example.example_sentence,
  highlightText: resolveExampleHighlight(example.example_sentence, example.highlight_en),
  timestampSec: Math.max(0, Math.floor(example.subtitle_timestamp)),
});
