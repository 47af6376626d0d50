/*
 * Shows the outcome of a finished scene: the words saved in it, a way to review them, a way home
 * and, if there is one, the next scene. The route parameters carry the scene id and the saved ids,
 * and the words themselves are read from the user's database. The next scene is asked for once the
 * finished one is no longer being sent, and it is offered only from an answer that arrived while
 * this page was open.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import Check from 'lucide-react-native/icons/check';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, ScrollView, View } from 'react-native';
import { getGetApiV1MeDailySceneQueryKey } from '@/api/scenes';
import { useUserDatabase } from '@/core/userDatabase';
import { getLeitnerWordsByIds } from '@/leitner/data/leitnerReads';
import { buildReviewHref } from '@/review/model/reviewParams';
import { AppText } from '@/shell/kit/AppText';
import { ListCard } from '@/shell/kit/Card';
import { Emblem } from '@/shell/kit/Emblem';
import { MainButton } from '@/shell/kit/MainButton';
import { Screen } from '@/shell/kit/Screen';
import { useColors } from '@/shell/theme/useColors';
import { dailySceneAnalytics } from '../../data/dailySceneAnalytics';
import { useDailyScene, useIsSceneSending } from '../../data/finishedScenes';
import {
  parseSceneCompleteParams,
  type SceneCompleteRouteParams,
  type SceneCompleteSummary,
  scenePlayerHref,
} from '../../model/sceneLinks';

/** The end of a scene: what was saved in it, and the ways on. */
export function SceneCompleteScreen({ routeParams }: { routeParams: Partial<SceneCompleteRouteParams> }) {
  const summary = parseSceneCompleteParams(routeParams);
  // Parameters that cannot be parsed give an empty page in the background colour.
  return summary ? <SceneOutcome {...summary} /> : <View className="flex-1 bg-noka-background" />;
}

/**
 * The layout follows the rows found, not the ids passed in. Three ids with two rows left give a
 * count of 2, and with no rows the heading moves to the middle and the review button is absent.
 */
function SceneOutcome({ sceneId, savedIds }: SceneCompleteSummary) {
  const { t } = useTranslation();
  const router = useRouter();
  const { textSecondary } = useColors();
  const db = useUserDatabase();
  // The empty default covers loading, a failed read and the disabled query alike, so the list
  // simply appears once rows are there.
  const { data: cards = [] } = useQuery({
    queryKey: ['scene-complete-saved-rows', savedIds.join(',')],
    // The ids are part of the query key, so another set of saved words gets its own cache entry.
    queryFn: () => getLeitnerWordsByIds(db, savedIds),
    enabled: savedIds.length > 0,
  });
  const queryClient = useQueryClient();
  const isSending = useIsSceneSending();
  // Held back while the finished scene is being sent, because the server cannot take into account
  // a finish it has not received. A stale time of 0 makes a cached answer count as old, so a new
  // one is fetched.
  const { data: next, isFetchedAfterMount, isError } = useDailyScene({ enabled: !isSending, staleTime: 0 });
  // A cached answer may still name the scene just finished, so it is ignored until a fetch
  // completes after mounting. The error check matters too: after a failed refetch the query still
  // holds its older data.
  const nextScene = isFetchedAfterMount && !isError ? next : null;

  // Back to the tabs that are open already, not to a second set of them.
  const goHome = () => (router.canGoBack() ? router.dismissTo('/(tabs)') : router.replace('/(tabs)'));
  // A ref changes at once, without waiting for a render, so a second tap in the same moment
  // already sees it. State would still read false there.
  const hasGoneOn = useRef(false);
  const continueNow = (scene: NonNullable<typeof nextScene>) => {
    if (hasGoneOn.current) return; // a second quick tap
    hasGoneOn.current = true;
    dailySceneAnalytics.continueNow({ fromSceneId: sceneId, toSceneId: scene.id });
    // Marks the cached daily scene as outdated, since the learner is now taking it. Navigation
    // does not wait for the refetch.
    void queryClient.invalidateQueries({ queryKey: getGetApiV1MeDailySceneQueryKey() });
    // The scene carries its id as "id" while the link wants "sceneId", hence the extra field after
    // the spread. Replacing the route keeps this page out of the way back.
    router.replace(scenePlayerHref({ ...scene, sceneId: scene.id, source: 'continue_now' }));
  };
  // The spinner at the bottom also covers the time in which the query is held back. Its box has a
  // minimum height, so the buttons above stay put when the spinner gives way to a button or to
  // nothing.
  return (
    <Screen>
      <View className="flex-1 gap-4 px-5 pb-4 pt-10">
        <View className={`items-center gap-3 ${cards.length > 0 ? '' : 'flex-1 justify-center'}`}>
          <Emblem icon={Check} tone="success" />
          <AppText accessibilityRole="header" className="text-center text-2xl font-bold">
            {t('daily_scene.complete_title')}
          </AppText>
          {cards.length > 0 && (
            <AppText className="text-center text-base text-noka-text-secondary">
              {t('daily_scene.complete_body', { count: cards.length })}
            </AppText>
          )}
        </View>
        {cards.length > 0 && (
          <>
            <ScrollView className="flex-1" showsVerticalScrollIndicator={false}>
              <ListCard>
                {cards.map(({ id, word, translation }) => (
                  <View key={id} className="flex-row items-center justify-between gap-4 py-3">
                    <AppText numberOfLines={1} className="shrink text-base font-semibold">
                      {word}
                    </AppText>
                    <AppText numberOfLines={1} className="shrink text-sm text-noka-text-secondary">
                      {translation}
                    </AppText>
                  </View>
                ))}
              </ListCard>
            </ScrollView>
            <MainButton
              kind="secondary"
              label={t('daily_scene.review_saved_cta')}
              onPress={() => router.push(buildReviewHref({ mode: 'scene', ids: savedIds, sceneId }))}
            />
          </>
        )}
        <MainButton label={t('daily_scene.next_scene_tomorrow')} onPress={goHome} />
        <View className="min-h-[52px] justify-center">
          {!isFetchedAfterMount && <ActivityIndicator color={textSecondary} />}
          {nextScene && (
            <MainButton kind="quiet" label={t('daily_scene.continue_now')} onPress={() => continueNow(nextScene)} />
          )}
        </View>
      </View>
    </Screen>
  );
}
