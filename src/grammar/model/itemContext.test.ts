/*
 * Checks how a concept and one of its film examples become the content of a lesson. Two small
 * builders supply the records, and the blank fields in them make the mapping fall back to other
 * sources.
 */
import type { GrammarConceptDetail, GrammarConceptExample } from '@/api/shapes/grammar';
import { mapGrammarItemContext } from './itemContext';

const example = (id: string, rest: Partial<GrammarConceptExample> = {}): GrammarConceptExample => ({
  id,
  video_id: `film-${id}`,
  video_title: { en: 'The Van', fa: 'ون' },
  example_sentence: 'She Has Gone home.',
  highlight_en: ' has gone ',
  note_fa: 'یادداشت',
  subtitle_timestamp: 12.9,
  ...rest,
});
const concept = (rest: Partial<GrammarConceptDetail> = {}): GrammarConceptDetail => ({
  concept_key: 'perfect',
  title: 'Present perfect',
  title_fa: 'حال کامل',
  description_en: null,
  description_fa: ' ',
  structure_en: ' ',
  example_en: null,
  examples: ['a', 'b', 'c', 'd', 'e'].map((id) => example(id)),
  ...rest,
});

it('begins with the chosen example and adds two others', () => {
  // The scene is read from the concept's own entry with the same id, so its 12.9 seconds become 12
  // and the -3 passed here has no effect.
  const context = mapGrammarItemContext(concept(), example('d', { subtitle_timestamp: -3 }), 'en');
  expect(context.scenes.map(({ exampleId }) => exampleId)).toEqual(['d', 'a', 'b']);
  expect(context).toMatchObject({
    exampleId: 'd',
    videoId: 'film-d',
    videoTitle: 'The Van',
    highlightText: 'Has Gone',
    timestampSec: 12,
  });
});

it('fills in what the concept does not say', () => {
  // The second pair is dropped because its Persian side is blank after trimming.
  const curated_examples = [
    { en: ' I have eaten. ', fa: 'خورده‌ام.' },
    { en: 'Half an example', fa: ' ' },
  ];
  expect(mapGrammarItemContext(concept({ curated_examples }), example('a'), 'fa')).toMatchObject({
    formula: 'Subject + Verb + Object',
    explanationEn: 'This grammar structure is used in everyday English sentences.',
    explanationFa: 'یادداشت',
    exampleEn: 'I have eaten.',
    curatedExamples: [curated_examples[0]],
  });
});
