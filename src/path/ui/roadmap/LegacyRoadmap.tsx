/*
 * Shows a challenge as a trail of nodes: a poster with title and progress, a card of statistics, a
 * note, the trail itself and a button fixed to the bottom. The challenge id comes from the route
 * and one query supplies the roadmap, from which all parts are derived at render. The first
 * available node decides the note, the button and the space left under the content. Taps on the
 * trail and on the button go through the same open function, so the lock rule is kept in one
 * place.
 */
import { useLocalSearchParams, useRouter } from 'expo-router';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ChallengeSummary, RoadmapNode } from '@/api/shapes/paths';
import { singleParam } from '@/core/routeParams';
import { pickLocalized } from '@/core/text/localizedText';
import { faCenterText, scriptUiTextStyle } from '@/core/text/textStyles';
import { BackChevronIcon } from '@/shell/header/DirectionalChevron';
import { useAppInteger, useAppPercent } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { useAppStore } from '@/shell/preferences/appStore';
import { usePathTheme, type PathTheme } from '@/shell/theme/pathTheme';
import { useRoadmap } from '../../data/pathQueries';
import { isTrailFinished } from '../../model/finished';
import { genreLabel } from '../../model/missionLabels';
import { pathBack, pathMissionHref } from '../../model/pathHrefs';
import { PathGlass } from '../kit/PathGlass';
import { PathNote } from '../kit/PathNote';
import { PathPoster } from '../kit/PathPoster';
import { PathTrail } from './PathTrail';

/** The map of a challenge that is a trail of missions with an assessment at its end. */
export function LegacyRoadmap() {
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const { width } = useWindowDimensions();
  const language = useAppStore((state) => state.language);
  const { background, borderMuted, gold, textMuted } = usePathTheme();
  const params = useLocalSearchParams<{ challengeId?: string }>();
  const challengeId = singleParam(params.challengeId) ?? '';
  const { data: roadmap, isLoading } = useRoadmap(challengeId);

  // Empty until the roadmap arrives. Meanwhile the statistics read 0/0 with a dash for the score,
  // and there is no current node and hence no button.
  const nodes = roadmap?.nodes ?? [];
  // The first available node in list order, so the order of the nodes matters if several are
  // available. It stays undefined when none is.
  const current = nodes.find(({ lockState }) => lockState === 'available');
  // Refuses just the nodes locked by progress. A completed node opens again, which is what lets a
  // learner repeat a mission.
  const open = ({ id, lockState }: RoadmapNode) => {
    if (lockState !== 'locked_progress') router.push(pathMissionHref({ nodeId: id, challengeId }));
  };
  // Keeps the order and length of nodes, since onSelect finds the node again by its index;
  // filtering or sorting here would open the wrong mission. The caption prefers the score of the
  // first attempt, then the locked text, and is otherwise absent. The comparison with null lets a
  // score of 0 be shown: a truthy test would drop it.
  const items = nodes.map((node) => ({
    id: node.id,
    title: pickLocalized(node.title, language),
    state: node.lockState,
    isAssessment: node.nodeType === 'assessment',
    detail:
      node.firstAttemptPreScore !== null
        ? t('path.preScore', { score: node.firstAttemptPreScore })
        : node.lockState === 'locked_progress'
          ? t('path.locked')
          : undefined,
  }));
  // The button lies over the scroll view, so the content ends with 112 of extra space when there
  // is a current node and 32 when there is none. With a bottom inset of 34 that makes 146 or 66.
  // Changing the height of the footer means checking the 112 as well, or the last lines end up
  // behind it.
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={{ paddingBottom: bottom + (current ? 112 : 32) }}
      >
        <Hero challenge={roadmap?.challenge} onBack={() => pathBack(router)} />
        <Statistics nodes={nodes} />
        <View style={styles.body}>
          {isLoading ? (
            <ActivityIndicator size="large" color={gold} style={styles.loading} />
          ) : (
            <>
              <RoadmapNote nodes={nodes} current={current} />
              <PathTrail
                width={width - 2 * SIDE}
                items={items}
                showCaptions
                startLabel={t('path.startShort')}
                assessmentLabel={t('path.finalAssessment')}
                onSelect={(_item, index) => nodes[index] && open(nodes[index])}
              />
              <AppText className="text-center text-xs" style={{ color: textMuted }}>
                {t('path.repeatHint')}
              </AppText>
            </>
          )}
        </View>
      </ScrollView>
      {current && !isLoading && (
        <View
          style={[
            styles.footer,
            { paddingBottom: Math.max(bottom, 16), borderColor: borderMuted, backgroundColor: background },
          ]}
        >
          <RaisedButton
            label={t('path.noka.roadmapContinue', { title: pickLocalized(current.title, language) })}
            onPress={() => open(current)}
          />
        </View>
      )}
    </View>
  );
}

/**
 * Has to render before the challenge is there: the title falls back to a general one, the
 * percentage to 0, and the pills are left out. The back button works in the meantime, as it
 * depends on nothing that is loaded.
 */
function Hero({ challenge, onBack }: { challenge: ChallengeSummary | null | undefined; onBack: () => void }) {
  const { t } = useTranslation();
  // The poster reaches up behind the status bar, so the inset is added as padding inside it to
  // keep the back button clear.
  const { top } = useSafeAreaInsets();
  const language = useAppStore((state) => state.language);
  // The fallback uses || so that an empty title is replaced too, not just a missing one.
  const title = pickLocalized(challenge?.title, language) || t('path.roadmapTitle');
  // Each pill is keyed by its own text, so the level and the genre label must not read the same.
  return (
    <PathPoster
      category={challenge?.category}
      imageUrl={challenge?.coverImageUrl}
      artSize={150}
      style={[styles.hero, { paddingTop: top + 8 }]}
    >
      <View style={styles.heroTop}>
        <Pressable accessibilityRole="button" accessibilityLabel={t('path.close')} hitSlop={8} onPress={onBack}>
          <PathGlass onPoster style={styles.back}>
            {/* In a view of its own, or the glass is drawn over it. */}
            <View>
              <BackChevronIcon size={22} color="#FFFFFF" />
            </View>
          </PathGlass>
        </Pressable>
        <PathGlass onPoster style={styles.percent}>
          <AppText className="text-[13px] font-extrabold text-white">
            {t('path.progress', { percent: challenge?.progressPercent ?? 0 })}
          </AppText>
        </PathGlass>
      </View>
      <View style={styles.heroTexts}>
        {challenge && (
          <View style={styles.pills}>
            {[challenge.level, genreLabel(t, challenge.category)].map((text) => (
              <View key={text} style={styles.pill}>
                <AppText className="text-[12px] font-bold text-white">{text}</AppText>
              </View>
            ))}
          </View>
        )}
        <AppText
          accessibilityRole="header"
          numberOfLines={2}
          className="text-[28px] font-extrabold text-white"
          style={scriptUiTextStyle(title)}
        >
          {title}
        </AppText>
      </View>
    </PathPoster>
  );
}

/**
 * Works from the nodes alone, without the challenge, so its count of missions is separate from the
 * percentage on the poster.
 */
function Statistics({ nodes }: { nodes: readonly RoadmapNode[] }) {
  const { t } = useTranslation();
  const number = useAppInteger();
  const percent = useAppPercent();
  const theme = usePathTheme();
  const { completed, total } = countMissions(nodes);
  const score = nodes.findLast(({ firstAttemptPreScore }) => firstAttemptPreScore !== null)?.firstAttemptPreScore;
  // Zero counts as a score here because the check is for a number. The dash is left for the case
  // that no node has a score yet.
  return (
    <PathGlass style={[styles.statistics, { backgroundColor: theme.surface }]}>
      <Stat
        theme={theme}
        value={`${number(completed)}/${number(total)}`}
        label={t('path.noka.roadmapMissions')}
        color={theme.textPrimary}
      />
      <View style={[styles.divider, { backgroundColor: theme.border }]} />
      <Stat
        theme={theme}
        value={typeof score === 'number' ? percent(score) : '—'}
        label={t('path.noka.roadmapBest')}
        color={theme.nodeDone}
      />
    </PathGlass>
  );
}

/**
 * Assessments are left out of both figures. Five nodes, one of them an assessment, with two
 * missions completed, give 2 of 4; completing the assessment changes nothing.
 */
const countMissions = (nodes: readonly RoadmapNode[]) => {
  const missions = nodes.filter(({ nodeType }) => nodeType !== 'assessment');
  return { completed: missions.filter(({ lockState }) => lockState === 'completed').length, total: missions.length };
};

/**
 * Gets the theme as a prop and so calls no hook itself. Two of these share the width equally on
 * both sides of the divider, through the flex of their style.
 */
const Stat = ({ theme, value, label, color }: { theme: PathTheme; value: string; label: string; color: string }) => (
  <View style={styles.stat}>
    <AppText className="text-[22px] font-extrabold" style={[faCenterText, { color }]}>
      {value}
    </AppText>
    <AppText className="text-[12px] font-bold" style={[faCenterText, { color: theme.textSecondary }]}>
      {label}
    </AppText>
  </View>
);

/**
 * A current node wins over the finished state, so the closing words wait until no node is
 * available. If there is neither a current node nor a finished trail, no note appears.
 */
function RoadmapNote({ nodes, current }: { nodes: readonly RoadmapNode[]; current: RoadmapNode | undefined }) {
  const { t } = useTranslation();
  const language = useAppStore((state) => state.language);
  if (current) {
    const title = pickLocalized(current.title, language);
    return <PathNote nok="hello" text={t('path.noka.roadmapCurrent', { title })} />;
  }
  return isTrailFinished(nodes) ? <PathNote nok="happy" text={t('path.noka.roadmapDone')} /> : null;
}

/**
 * Used both as the body's padding and in the width handed to the trail, which must agree: a window
 * of 390 leaves 390 - 32 = 358 to draw in.
 */
const SIDE = 16;
/**
 * How far the statistics card is pulled up over the poster. The poster's bottom padding of 72
 * exceeds it by 16, which keeps the title clear of the card; the two numbers have to change
 * together.
 */
const OVERLAP = 56;

/**
 * The footer is taken out of the flow and pinned to the bottom, which is why the scroll content
 * makes room for it with padding.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  hero: { minHeight: 300, justifyContent: 'space-between', gap: 40, paddingHorizontal: SIDE, paddingBottom: 72 },
  heroTop: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  back: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
  percent: { height: 36, justifyContent: 'center', paddingHorizontal: 14, borderRadius: 18 },
  heroTexts: { gap: 8 },
  pills: { flexDirection: 'row', gap: 8 },
  pill: {
    height: 26,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 13,
    backgroundColor: 'rgba(255,255,255,0.2)',
  },
  statistics: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: -OVERLAP,
    marginHorizontal: SIDE,
    paddingVertical: 16,
    borderRadius: 22,
  },
  stat: { flex: 1, alignItems: 'center', gap: 2 },
  divider: { width: 1, height: 36 },
  body: { gap: 16, paddingHorizontal: SIDE, paddingTop: 16 },
  loading: { marginVertical: 48 },
  footer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingHorizontal: SIDE,
    paddingTop: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
