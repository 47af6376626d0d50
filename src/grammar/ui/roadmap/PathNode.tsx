/*
 * Renders one row of the learning path: a rail column with a dot on its line, and beside it a
 * pressable card with an icon, two titles and a status. The topic's status picks the dot, the rail
 * colour and the pill, while its lock disables and fades the card and takes the place of icon and
 * pill. Colours come from the theme handed down by the parent, and the row keeps no state of its
 * own.
 */
import ArrowRight from 'lucide-react-native/icons/arrow-right';
import Check from 'lucide-react-native/icons/check';
import Lock from 'lucide-react-native/icons/lock';
import { useTranslation } from 'react-i18next';
import { Pressable, View, type ViewStyle } from 'react-native';
import { enContentText, faContentText } from '@/core/text/textStyles';
import { rtlMirrorStyle } from '@/shell/direction/useAppRtl';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { AppText } from '@/shell/kit/AppText';
import type { GrammarPathTopic, GrammarTopicStatus } from '../../model/roadmap';
import type { GrammarPathTheme } from './grammarPathTheme';
import { Connector, RAIL_WIDTH } from './rail';

interface PathNodeProps {
  topic: GrammarPathTopic;
  theme: GrammarPathTheme;
  /** The last one of its level: the rail ends at its dot. */
  isLast: boolean;
  /**
   * Not called for a locked topic, whose card is disabled.
   */
  onSelect: (topic: GrammarPathTopic) => void;
}

/** A topic on the path: its dot on the rail, and the card that opens it. */
export function PathNode({ topic, theme, isLast, onSelect }: PathNodeProps) {
  const { t } = useTranslation();
  const { contentText } = useGrammarUiText();
  // The two are read independently: a locked topic still gets its dot and rail from its status,
  // and only the card shows the lock.
  const { status, locked } = topic;
  const { color } = theme.level[topic.level];
  // Both pieces of line in the row take this colour, so between a learned row and one that is not,
  // the line changes colour where the rows meet.
  const connector = status === 'learned' ? color : theme.trackMuted;
  return (
    <View className="flex-row gap-3">
      <View className="items-center" style={{ width: RAIL_WIDTH }}>
        <Connector color={connector} />
        <View style={dotOf(status, color, theme)} />
        {!isLast && <Connector color={connector} />}
      </View>
      <View className="flex-1 py-1.5">
        <Pressable
          accessibilityRole="button"
          accessibilityState={{ disabled: locked }}
          disabled={locked}
          onPress={() => onSelect(topic)}
          className="flex-row items-center gap-3 rounded-[14px] border px-3 py-3 active:opacity-[0.92]"
          style={[
            { direction: 'ltr', borderColor: theme.cardBorder },
            locked ? { backgroundColor: theme.surfaceElevated, opacity: 0.45 } : { backgroundColor: theme.card },
          ]}
        >
          <NodeIcon topic={topic} theme={theme} />
          <View className="flex-1 gap-0.5">
            <AppText
              className="text-sm font-bold"
              style={[enContentText, { color: locked ? theme.textMuted : theme.textPrimary }]}
            >
              {topic.title}
            </AppText>
            <AppText className="text-xs" style={[faContentText, { color: theme.textSub }]}>
              {topic.titleFa}
            </AppText>
          </View>
          {locked ? (
            <AppText className="text-[11px] font-bold" style={[contentText, { color: theme.textMuted }]}>
              {t('grammar_roadmap.locked')}
            </AppText>
          ) : (
            <StatusPill status={status} theme={theme} />
          )}
        </Pressable>
      </View>
    </View>
  );
}

function dotOf(status: GrammarTopicStatus, color: string, theme: GrammarPathTheme): ViewStyle {
  // Half the size as radius makes a circle: round(14) has a radius of 7.
  const round = (size: number): ViewStyle => ({ width: size, height: size, borderRadius: size / 2 });
  // The appended 61 is a hexadecimal alpha, so color must be a six-digit hex value: '#2ED573'
  // gives '#2ED57361', about 38% opaque. An rgba() string would make the shadow colour invalid.
  if (status === 'learned') return { ...round(14), backgroundColor: color, boxShadow: `0 0 8px ${color}61` };
  if (status === 'reviewing') return { ...round(12), borderWidth: 2, borderColor: color };
  return { ...round(10), backgroundColor: theme.progressDotInactive };
}

/**
 * The lock wins over the status: even a learned topic shows the lock icon while it is locked.
 * Reviewing and new share the arrow, and only the pill's label and colours tell them apart on the
 * card.
 */
function NodeIcon({ topic, theme }: Pick<PathNodeProps, 'topic' | 'theme'>) {
  // Called before the early return for locked topics, because React needs the same hooks on every
  // render, also when a topic gets unlocked.
  const { isRtl } = useGrammarUiText();
  const { color } = theme.level[topic.level];
  if (topic.locked) return <Lock size={18} strokeWidth={1.8} color={theme.textMuted} />;
  const isLearned = topic.status === 'learned';
  return (
    <View
      className="size-[22px] items-center justify-center rounded-full"
      style={{ backgroundColor: isLearned ? `${color}33` : theme.secondarySurface }}
    >
      {isLearned ? (
        <Check size={12} strokeWidth={2.5} color={color} />
      ) : (
        <View style={rtlMirrorStyle(isRtl)}>
          <ArrowRight size={12} strokeWidth={2} color={theme.textSub} />
        </View>
      )}
    </View>
  );
}

/**
 * The theme holds a translation key rather than finished text, so the label is looked up here at
 * render time and the theme needs no language.
 */
function StatusPill({ status, theme }: { status: GrammarTopicStatus; theme: GrammarPathTheme }) {
  const { t } = useTranslation();
  const { contentText } = useGrammarUiText();
  const { labelKey, bg, color } = theme.status[status];
  return (
    <View className="rounded-[20px] px-2.5 py-1" style={{ backgroundColor: bg }}>
      <AppText className="text-[10px] font-bold" style={[contentText, { color }]}>
        {t(labelKey)}
      </AppText>
    </View>
  );
}
