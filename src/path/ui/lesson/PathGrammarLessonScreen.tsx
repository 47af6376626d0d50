/*
 * Turns the route params into a grammar lesson and decides what the page shows: a sample lesson, a
 * spinner, the lesson itself or a message with a way back. The day comes from a query and the
 * earlier answers from the device. LessonFlow is mounted only when both are settled, so it has the
 * saved answers from its first render. A sample goes before all of this and starts with no saved
 * answers.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, View } from 'react-native';
import type { PathGrammarLesson } from '@/api/shapes/paths';
import { PATH_TEST_TOOLS } from '@/core/buildSettings';
import { singleParam } from '@/core/routeParams';
import { useAuthStore } from '@/core/session/authStore';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { readGrammarProgress, type PathGrammarProgress } from '../../data/grammarProgress';
import { mapPathErrorToKey } from '../../data/pathErrors';
import { useChallengeDay } from '../../data/pathQueries';
import { parseDayIndex } from '../../model/dayNumber';
import { isGrammarItem } from '../../model/dayRules';
import { firstNameOf } from '../../model/firstNameOf';
import { pathBack } from '../../model/pathHrefs';
import { GRAMMAR_FIXTURES } from '../../model/preview/sampleLessons';
import { PathScreenHeader } from '../kit/PathScreenHeader';
import { LessonFlow } from './LessonFlow';

/** The grammar step of a day: a short lesson, its exercises and the result. */
export function PathGrammarLessonScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { background, gold, textSecondary } = usePathTheme();
  const params = useLocalSearchParams<{ challengeId?: string; dayIndex?: string; itemId?: string; fixture?: string }>();
  const sample = sampleLesson(singleParam(params.fixture));
  // Hooks must run on every render, so a sample cannot skip the query below. It passes an empty
  // challenge id and a null day instead.
  const challengeId = sample ? '' : (singleParam(params.challengeId) ?? '');
  const dayIndex = sample ? null : parseDayIndex(singleParam(params.dayIndex));
  const itemId = singleParam(params.itemId) ?? '';
  const { data, error, isLoading } = useChallengeDay(challengeId, dayIndex);
  const saved = useSavedProgress(itemId);
  const name = useAuthStore((state) => firstNameOf(state.user?.name));

  // Stays undefined while the day loads, and also when the item is absent, is no grammar item or
  // has no lesson. Those last cases end in the "not found" message.
  const lesson = data?.day.items.find((item) => item.id === itemId && isGrammarItem(item))?.lesson;
  const body = () => {
    if (sample) {
      return <LessonFlow isSample lesson={sample} challengeId="" dayIndex={0} itemId="" name={name} saved={null} />;
    }
    // Here undefined means "still reading" and null means "nothing saved". This check must stay
    // ahead of the lesson check, or the flow could start without answers that arrive a moment
    // later.
    if (isLoading || saved === undefined)
      return (
        <View className="flex-1 items-center justify-center">
          <ActivityIndicator size="large" color={gold} />
        </View>
      );
    // The key mounts a fresh flow for another item, so no state carries over from one lesson to
    // the next. The day is compared with null because 0 is a usable index.
    if (lesson && dayIndex !== null)
      return <LessonFlow key={itemId} {...{ lesson, challengeId, dayIndex, itemId, name, saved }} />;
    // Reached after loading without a lesson to show: a failed query gets its own error text,
    // anything else "not found".
    return (
      <View className="flex-1 justify-center gap-4 p-6">
        <AppText className="text-center text-[14px]" style={{ color: textSecondary }}>
          {t(error ? `path.errors.${mapPathErrorToKey(error)}` : 'path.grammar.notFound')}
        </AppText>
        <RaisedButton label={t('path.close')} withPlayIcon={false} onPress={() => pathBack(router)} />
      </View>
    );
  };
  return (
    <View className="flex-1" style={{ backgroundColor: background }}>
      <PathScreenHeader title={t('path.grammar.kicker')} onBack={() => pathBack(router)} />
      {body()}
    </View>
  );
}

/** In builds with the path's test tools, a lesson that needs no backend. */
const sampleLesson = (name: string | undefined): PathGrammarLesson | undefined =>
  PATH_TEST_TOOLS && (name === 'full' || name === 'minimal') ? GRAMMAR_FIXTURES[name] : undefined;

/** The answers that the device holds of this lesson; undefined until they are read. */
function useSavedProgress(itemId: string): PathGrammarProgress | null | undefined {
  // The item id is kept beside the progress. After a change of item, the first render still holds
  // the old entry, and the mismatch makes it count as unread.
  const [read, setRead] = useState<{ itemId: string; progress: PathGrammarProgress | null } | null>(null);
  useEffect(() => {
    if (!itemId) return undefined;
    let isWanted = true;
    // A read may end after the item has changed or the page has closed; the flag drops such a late
    // result.
    void readGrammarProgress(itemId).then((progress) => {
      if (isWanted) setRead({ itemId, progress });
    });
    return () => {
      isWanted = false;
    };
  }, [itemId]);
  // The effect reads nothing without an id, so undefined would keep the spinner up for good.
  if (!itemId) return null;
  return read?.itemId === itemId ? read.progress : undefined;
}
