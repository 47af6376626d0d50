/*
 * Draws the header of one level on the roadmap, with a badge on the rail to the left and the texts
 * beside it. The `unlocked` flag decides nearly everything: an open level has its own colour, its
 * key, a count and a progress bar, a locked one is muted and shows a lock. The progress is counted
 * here from the topics that the caller passes in.
 */
import Lock from 'lucide-react-native/icons/lock';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import { percentOf, type GrammarLevelConfig, type GrammarPathTopic } from '../../model/roadmap';
import type { GrammarPathTheme } from './grammarPathTheme';
import { Connector, RAIL_WIDTH } from './rail';

interface LevelSectionHeaderProps {
  lvConfig: GrammarLevelConfig;
  /**
   * The full list of the level, learned or not, since its length is the total in the count and in
   * the bar.
   */
  topics: GrammarPathTopic[];
  theme: GrammarPathTheme;
}

/** Opens a level on the path: its badge on the rail, its name and how much of it is learned. */
export function LevelSectionHeader({ lvConfig, topics, theme }: LevelSectionHeaderProps) {
  const { t } = useTranslation();
  const { contentText } = useGrammarUiText();
  const { key, unlocked } = lvConfig;
  // Must be a hex colour of six digits, because two more are appended below as its opacity: 2e is
  // about 18 percent, 30 about 19 and 4d about 30. A colour name or an rgb() value would give an
  // invalid string.
  const { color } = theme.level[key];
  // Only the status 'learned' counts, not a topic that was merely begun. With 3 of 12 learned the
  // label reads 3/12; a level without topics reads 0/0, and percentOf then gets a total of zero.
  const learned = topics.filter(({ status }) => status === 'learned').length;
  // The line above the badge is faint in either case, as it belongs to what came before. The line
  // below takes the level's colour once it is unlocked and leads on to its topics.
  return (
    <View className="flex-row gap-3">
      <View className="items-center" style={{ width: RAIL_WIDTH }}>
        <Connector color={theme.trackFaint} height={12} />
        <View
          className="size-9 items-center justify-center rounded-full border-2"
          style={
            unlocked
              ? { backgroundColor: `${color}2e`, borderColor: color, boxShadow: `0 0 16px ${color}30` }
              : { backgroundColor: theme.secondarySurface, borderColor: theme.border }
          }
        >
          {unlocked ? (
            <AppText style={{ color, fontSize: 11, fontFamily: 'monospace', fontWeight: '800' }}>{key}</AppText>
          ) : (
            <Lock size={14} strokeWidth={2} color={theme.textMuted} />
          )}
        </View>
        <Connector color={unlocked ? `${color}4d` : theme.trackFaint} />
      </View>
      <View className="flex-1 gap-1 pb-4 pt-3">
        <View className="flex-row items-center gap-2">
          <AppText
            accessibilityRole="header"
            className="flex-1 text-base font-extrabold"
            style={[contentText, { color: unlocked ? color : theme.textMuted }]}
          >
            {t(lvConfig.labelKey)}
          </AppText>
          {unlocked ? (
            <AppText keepsLatinDigits className="text-[11px] font-bold" style={{ color }}>
              {`${learned}/${topics.length}`}
            </AppText>
          ) : (
            <AppText className="text-[11px] font-bold" style={[contentText, { color: theme.textMuted }]}>
              {t('grammar_roadmap.locked')}
            </AppText>
          )}
        </View>
        <AppText className="text-sm" style={[contentText, { color: theme.textSub }]}>
          {t(lvConfig.sublabelKey)}
        </AppText>
        {unlocked && (
          <View
            className="mt-1 h-[3px] flex-row overflow-hidden rounded-full"
            style={{ backgroundColor: theme.trackFaint }}
          >
            <View style={{ width: `${percentOf(learned, topics.length)}%`, backgroundColor: color }} />
          </View>
        )}
      </View>
    </View>
  );
}
