/*
 * Shows the grammar course as one scrolling path of levels and their topics, where a topic opens
 * its concept. The outer screen joins two sources: the roadmap from the backend and the concept
 * keys in the review stats of the user database. The joined path is flattened into rows, so that a
 * single virtualized list can hold headers and topics alike. When the screen gets the focus the
 * stats are marked stale, and their refetch leads to a new path.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useFocusEffect, useRouter } from 'expo-router';
import Star from 'lucide-react-native/icons/star';
import { useCallback } from 'react';
import { useTranslation } from 'react-i18next';
import { FlatList, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useGetApiV1GrammarRoadmap } from '@/api/grammar';
import { useUserDatabase } from '@/core/userDatabase';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { Notice } from '@/shell/kit/Notice';
import { Screen } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useAppStore } from '@/shell/preferences/appStore';
import { smartGrammarStatsQuery } from '../../data/smartGrammarStats';
import { smartGrammarStatsQueryKey } from '../../data/smartGrammarTable';
import {
  mapGrammarRoadmapToLearningPath,
  type GrammarLearningPath,
  type GrammarLevelConfig,
  type GrammarPathTopic,
} from '../../model/roadmap';
import { ProgressRing } from '../ProgressRing';
import { createGrammarPathTheme, type GrammarPathTheme } from './grammarPathTheme';
import { LevelSectionHeader } from './LevelSectionHeader';
import { NextActionCta } from './NextActionCta';
import { PathNode } from './PathNode';
import { Connector, RAIL_WIDTH } from './rail';

/** The whole grammar course as one path. */
export function GrammarRoadmapScreen() {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { data: roadmap, isLoading, isError } = useGetApiV1GrammarRoadmap();
  const { data: stats } = useQuery(smartGrammarStatsQuery(useUserDatabase()));
  // The path does not wait for the stats: while they load, the set is empty, and the next render
  // after their arrival marks the concepts. Only a missing roadmap holds the path back.
  const path = mapGrammarRoadmapToLearningPath(
    roadmap?.data,
    new Set(stats?.items.map(({ conceptKey }) => conceptKey)),
  );

  // A concept may have been added on the way back from a lesson.
  useFocusEffect(
    useCallback(() => void queryClient.invalidateQueries({ queryKey: smartGrammarStatsQueryKey }), [queryClient]),
  );
  // The path is drawn only without an error. All else that is not loading ends in the failure
  // notice, also an answer from which no path could be made.
  if (path && !isError) return <LearningPathScreen path={path} />;
  return (
    <Screen>
      <ScreenHeader title={t('grammar_roadmap.title')} />
      {isLoading ? <Notice kind="loading" /> : <Notice kind="failed" message={t('grammar_roadmap.error')} />}
    </Screen>
  );
}

/**
 * Rows of both kinds share one list, and `type` tells renderItem which fields are there. Keys
 * carry a prefix, so a level and a topic with the same id cannot collide.
 */
type LearningPathRow =
  | { type: 'level'; key: string; lvConfig: GrammarLevelConfig; topics: GrammarPathTopic[] }
  | { type: 'topic'; key: string; topic: GrammarPathTopic; isLast: boolean };

/**
 * A level with two topics gives three rows: its header, a topic with isLast false and one with
 * isLast true. A level without topics gives just its header.
 */
const toRows = ({ levelConfigs, topicsByLevel }: GrammarLearningPath) =>
  levelConfigs.flatMap((lvConfig): LearningPathRow[] => {
    // There must be a list for each level in levelConfigs, even an empty one, since spreading
    // undefined would throw.
    const topics = topicsByLevel[lvConfig.key];
    return [
      { type: 'level', key: `level-${lvConfig.key}`, lvConfig, topics },
      ...topics.map((topic, index) => ({
        type: 'topic' as const,
        key: `topic-${topic.id}`,
        topic,
        isLast: index === topics.length - 1,
      })),
    ];
  });

function LearningPathScreen({ path }: { path: GrammarLearningPath }) {
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  // Selecting just the theme keeps the list from being drawn again when another preference
  // changes.
  const theme = createGrammarPathTheme(useAppStore((state) => state.theme));
  // The id of a topic is used as the concept key of the route. The button for the next topic and
  // the nodes on the path both come through here.
  const onSelectTopic = ({ id }: GrammarPathTopic) =>
    router.push({ pathname: '/grammar-concept/[conceptKey]', params: { conceptKey: id } });
  // windowSize counts in heights of the visible list: 7 keeps about three screens of rows above
  // and three below. The padding at the end is the larger of inset and 16, plus 16 more, so an
  // inset of 34 gives 50 and none gives 32.
  return (
    <Screen toTheBottom>
      <FlatList
        data={toRows(path)}
        keyExtractor={({ key }) => key}
        initialNumToRender={12}
        windowSize={7}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ flexGrow: 1, paddingBottom: Math.max(bottom, 16) + 16 }}
        ListHeaderComponent={
          <>
            <ScreenHeader
              title={t('grammar_roadmap.title')}
              trailing={
                <ProgressRing percent={path.progressPercent} size={36} radius={14} strokeWidth={3} fontSize={9} />
              }
            />
            {path.nextTopic && (
              <View className="px-5 pb-4 pt-2">
                <NextActionCta topic={path.nextTopic} onPress={onSelectTopic} />
              </View>
            )}
          </>
        }
        renderItem={({ item }) => (
          <View className="px-5">
            {item.type === 'level' ? (
              <LevelSectionHeader lvConfig={item.lvConfig} topics={item.topics} theme={theme} />
            ) : (
              <View className={item.isLast ? 'pb-3' : ''}>
                <PathNode topic={item.topic} theme={theme} isLast={item.isLast} onSelect={onSelectTopic} />
              </View>
            )}
          </View>
        )}
        ListFooterComponent={<PathEndMarker theme={theme} />}
      />
    </Screen>
  );
}

/**
 * Closes the path below the last topic. The short connector sits in a column of RAIL_WIDTH, the
 * same width that the level headers use, so the line runs on without a step.
 */
function PathEndMarker({ theme }: { theme: GrammarPathTheme }) {
  const { t } = useTranslation();
  const { contentText } = useGrammarUiText();
  return (
    <View className="flex-row gap-3 px-5">
      <View className="items-center" style={{ width: RAIL_WIDTH }}>
        <Connector color={theme.trackFaint} height={20} />
      </View>
      <View className="flex-1 items-start gap-2 pt-2">
        <View
          className="size-12 items-center justify-center rounded-full border"
          style={{ backgroundColor: theme.goldTint, borderColor: theme.goldBorder }}
        >
          <Star size={20} strokeWidth={1.8} color={theme.gold} />
        </View>
        <AppText className="text-xs" style={[contentText, { color: theme.textSub }]}>
          {t('grammar_roadmap.end_of_path')}
        </AppText>
      </View>
    </View>
  );
}
