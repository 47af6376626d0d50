import type { VideoGrammarGroup } from '@/api/shapes/grammar';
import type { VideoLearningItem } from './learningItems';

const SCENE_MS = 3000;

/** Each grammar point of a video as an item beside its words and phrases, in the backend's order. */
export const mapGrammarGroupsToVideoLearningItems = (groups: VideoGrammarGroup[], isFaLocale: boolean) =>
  groups.flatMap((group) => {
    const phrase = (isFaLocale ? group.title_fa : group.title).trim() || group.title;
    return group.points.map((point): VideoLearningItem => {
      const startMs = Math.max(0, point.subtitle_timestamp) * 1000;
      return {
        id: point.id,
        phrase,
        meaningFa: point.note_fa?.trim() || group.explanation_fa?.trim() || undefined,
        category: 'grammar',
        startMs,
        endMs: startMs + SCENE_MS,
        contextSentence: point.example_sentence,
        conceptKey: group.concept_key,
      };
    });
  });
