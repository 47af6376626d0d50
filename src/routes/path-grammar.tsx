/*
 * Renders PathGrammarLessonScreen for the path-grammar route, through a dynamic import.
 */
import { later } from '@/shell/routing/later';

const PathGrammarLessonScreen = later(
  () => import('@/path/ui/lesson/PathGrammarLessonScreen'),
  'PathGrammarLessonScreen',
);

export default function PathGrammarRoute() {
  return <PathGrammarLessonScreen />;
}
