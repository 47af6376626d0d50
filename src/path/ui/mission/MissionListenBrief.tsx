/*
 * Prepares the learner for the first listening with a greeting and a row of chips: no subtitles,
 * the length of the clip and the number of questions. It keeps no state and offers no controls. A
 * fact that is not known, or a question count of zero, simply has no chip.
 */
import CaptionsOff from 'lucide-react-native/icons/captions-off';
import ListChecks from 'lucide-react-native/icons/list-checks';
import Timer from 'lucide-react-native/icons/timer';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { missionDurationLabel } from '../../model/missionLabels';
import { PathNote } from '../kit/PathNote';

interface MissionListenBriefProps {
  /**
   * Null when the length of the clip is not known.
   */
  durationMs: number | null;
  questionCount: number;
  nokLine: string;
}

/** What awaits the learner before they hear the clip for the first time. */
export function MissionListenBrief({ durationMs, questionCount, nokLine }: MissionListenBriefProps) {
  const { t } = useTranslation();
  const { rose, gold, freeze } = usePathTheme();
  // The label can be null, and then the time chip is left out rather than shown empty.
  const duration = missionDurationLabel(t, durationMs);
  // The question count is compared with 0 because a bare 0 before && would itself be rendered, and
  // React Native does not accept a number outside a text element. The count goes into the text
  // twice, once to choose the plural form and once as the figure.
  return (
    <View style={styles.brief}>
      <PathNote nok="hello" title={nokLine} text={t('path.noka.briefBody')} />
      <View style={styles.chips}>
        <BriefChip icon={CaptionsOff} color={rose} label={t('path.briefNoSubs')} />
        {duration !== null && <BriefChip icon={Timer} color={gold} label={duration} />}
        {questionCount > 0 && (
          <BriefChip
            icon={ListChecks}
            color={freeze}
            label={t('path.briefQuestions', { count: questionCount, value: questionCount })}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The icon is renamed with a capital because JSX takes a lower-case tag for a built-in element.
 * The given colour marks only the icon; frame and label follow the theme.
 */
function BriefChip({ icon: Icon, color, label }: { icon: KitIcon; color: string; label: string }) {
  const { glassFill, glassBorder, textPrimary } = usePathTheme();
  return (
    <View style={[styles.chip, { backgroundColor: glassFill, borderColor: glassBorder }]}>
      <Icon size={14} color={color} />
      <AppText className="text-[13px] font-bold" style={{ color: textPrimary }}>
        {label}
      </AppText>
    </View>
  );
}

/**
 * The chips wrap to a second line on a narrow screen. A radius of 18 is half the height of 36,
 * which gives them fully round ends, so change the two together.
 */
const styles = StyleSheet.create({
  brief: { gap: 14 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  chip: {
    height: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1,
  },
});
