/*
 * Serves the grammar concepts of the content: a roadmap by acts, one concept in detail, a quiz on
 * it and the grammar found in a video. Guests may read all of it; only the roadmap looks at the
 * learner, whose progress it reads from the table that the progress route fills. Quiz items and
 * examples come from the same subtitle lines, so their ids lead back to one another.
 */
import { z } from 'zod';
import type { GrammarConceptDetail, GrammarQuizItem, GrammarRoadmapAct } from '@/api/shapes/grammar';
import { type Concept, concepts, gapIn, grammarOf } from '../content/grammar';
import { type Family, Refusal, route } from '../contract';
import { readGrammarProgress } from './grammarProgress';
import { videoWithId } from './titles';

export const grammar: Family = {
  routes: [
    route({
      method: 'GET',
      path: '/api/v1/grammar/roadmap',
      access: 'guest',
      handler({ learner, db }) {
        // Null for a guest, and it stays null in progress_percent below, which sets a guest apart
        // from a learner at 0 percent.
        const progress = learner && readGrammarProgress(db, learner.id);
        // A Map keeps the order of insertion, so the acts come out in the order in which their
        // first concepts appear, not sorted by number.
        const acts = new Map<number, GrammarRoadmapAct>();
        let mastered = 0;
        for (const concept of concepts().values()) {
          // A concept without a row counts as neither mastered nor passed. The loop runs over the
          // content, so progress on a concept no longer there does not count.
          const own = progress?.get(concept.key);
          if (own?.mastered) mastered += 1;
          const act = acts.get(concept.act) ?? { act_order: concept.act, concepts: [] };
          act.concepts.push({
            concept_key: concept.key,
            title: concept.title,
            title_fa: concept.titleFa,
            cefr_level: concept.level,
            mastered: own?.mastered ?? false,
            quiz_passed: own?.quizPassed ?? false,
          });
          acts.set(concept.act, act);
        }
        // The percentage goes by mastered concepts alone, not by passed quizzes: 3 of 24 give
        // 12.5, rounded to 13.
        return {
          data: {
            level: learner?.cefrLevel,
            progress_percent: progress && Math.round((100 * mastered) / concepts().size),
            acts: [...acts.values()],
          },
        };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/grammar/concepts/:conceptKey',
      access: 'guest',
      handler: ({ params }) => ({ data: showConcept(conceptWithKey(params.conceptKey)) }),
    }),

    route({
      method: 'GET',
      path: '/api/v1/grammar/concepts/:conceptKey/quiz',
      access: 'guest',
      query: z.object({ limit: z.coerce.number().int().min(1).max(50).default(20) }),
      handler({ params, query }) {
        const { lines, level } = conceptWithKey(params.conceptKey);
        // The quiz is the first lines in their stored order, so the same request gives the same
        // questions. A concept with fewer lines than the limit gives a shorter quiz.
        const items = lines.slice(0, query.limit).map(
          (line): GrammarQuizItem => ({
            id: `quiz-${line.id}`,
            type: 'cloze',
            prompt_en: gapIn(line),
            answer_en: line.highlight,
            distractors_en: line.wrong,
            explanation_fa: line.noteFa,
            difficulty: level,
            source_example_id: line.id,
          }),
        );
        return { data: { items } };
      },
    }),

    route({
      method: 'GET',
      path: '/api/v1/videos/:videoId/grammar',
      access: 'guest',
      handler({ params }) {
        // Cues are timed in milliseconds but the response is in seconds: a cue at 83500 becomes
        // 83.5.
        const groups = grammarOf(videoWithId(params.videoId)).map(({ key, title, titleFa, descriptionFa, lines }) => ({
          concept_key: key,
          title,
          title_fa: titleFa,
          explanation_fa: descriptionFa,
          points: lines.map(({ id, cue, noteFa }) => ({
            id,
            subtitle_timestamp: cue.startMs / 1000,
            note_fa: noteFa,
            example_sentence: cue.text,
          })),
        }));
        return { data: { groups } };
      },
    }),
  ],
};

function conceptWithKey(key: string): Concept {
  const concept = concepts().get(key);
  if (!concept) throw new Refusal(404, 'CONCEPT_NOT_FOUND', 'There is no such concept');
  return concept;
}

/**
 * Without examples, example_en is null and the list is empty. The id of a mistake comes from its
 * place, counted from 1, so reordering the mistakes in the content changes their ids.
 */
const showConcept = (concept: Concept): GrammarConceptDetail => ({
  concept_key: concept.key,
  title: concept.title,
  title_fa: concept.titleFa,
  description_fa: concept.descriptionFa,
  description_en: concept.descriptionEn,
  structure_en: concept.structure,
  example_en: concept.examples[0]?.en ?? null,
  curated_examples: concept.examples,
  common_mistakes: concept.mistakes.map(({ fa, wrong, correct }, index) => ({
    id: `${concept.key}-${index + 1}`,
    mistake_fa: fa,
    wrong_en: wrong,
    correct_en: correct,
  })),
  examples: concept.lines.map((line) => ({
    id: line.id,
    video_id: line.video.id,
    video_title: line.video.title,
    example_sentence: line.cue.text,
    highlight_en: line.highlight,
    note_fa: line.noteFa,
    subtitle_timestamp: line.cue.startMs / 1000,
  })),
});
