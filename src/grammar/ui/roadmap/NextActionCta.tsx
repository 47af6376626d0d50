/*
 * Draws a gold gradient button that shows a topic's title under a translated prompt, and hands
 * that same topic back to the caller when pressed. It keeps no state and does no navigation: the
 * caller picks the topic and decides what a press does. Colours come from the grammar item theme,
 * and the text hook gives the prompt its style.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { enContentText } from '@/core/text/textStyles';
import { useGrammarUiText } from '@/shell/direction/useGrammarUiText';
import { ForwardChevronIcon } from '@/shell/header/DirectionalChevron';
import { DirectionalPlayIcon } from '@/shell/header/DirectionalPlayIcon';
import { AppText } from '@/shell/kit/AppText';
import { useGrammarItemTheme } from '@/shell/theme/grammarItemTheme';
import type { GrammarPathTopic } from '../../model/roadmap';

interface NextActionCtaProps {
  topic: GrammarPathTopic;
  onPress: (topic: GrammarPathTopic) => void;
}

/** Leads on to the topic that comes next. */
export function NextActionCta({ topic, onPress }: NextActionCtaProps) {
  const { t } = useTranslation();
  // The title keeps its own text style and borrows only textAlign from this one, so both lines
  // start at the same edge.
  const { contentText } = useGrammarUiText();
  const theme = useGrammarItemTheme();
  // A goldGradient with fewer than three colours still yields three stops below, since each
  // missing one falls back to the flat gold: with two colours, end becomes theme.gold. Colours
  // after the third are ignored.
  const [start, middle, end] = theme.goldGradient;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => onPress(topic)}
      className="rounded-[18px] active:opacity-[0.92]"
      style={[theme.ctaShadow, { backgroundColor: theme.gold }]}
    >
      <LinearGradient
        colors={[start ?? theme.gold, middle ?? theme.gold, end ?? theme.gold]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={{ borderRadius: 18, overflow: 'hidden' }}
      >
        <View className="flex-row items-center gap-3 px-4 py-3.5">
          <View
            className="size-9 items-center justify-center rounded-xl"
            style={{ backgroundColor: theme.playIconOverlay }}
          >
            <DirectionalPlayIcon size={16} strokeWidth={2.5} color={theme.onGold} />
          </View>
          <View className="flex-1">
            <AppText className="text-xs" style={[contentText, { color: theme.onGoldMuted }]}>
              {t('grammar_roadmap.continue_learning')}
            </AppText>
            <AppText
              className="text-sm font-extrabold"
              style={[enContentText, { color: theme.onGold, textAlign: contentText.textAlign }]}
            >
              {topic.title}
            </AppText>
          </View>
          <ForwardChevronIcon size={18} strokeWidth={2.5} color={theme.onGold} />
        </View>
      </LinearGradient>
    </Pressable>
  );
}
