/*
 * Explains a mission with three numbered steps joined by dashed lines, then shows a sample result
 * as two bars. The steps come from one constant list, whose order gives their numbers and decides
 * which row is last. Colours are named in that list and looked up in the current theme while
 * rendering, so the rows follow a theme change. The slide keeps no state, and the scores in the
 * preview are fixed examples, not the learner's own.
 */
import CaptionsOff from 'lucide-react-native/icons/captions-off';
import Mic from 'lucide-react-native/icons/mic';
import Repeat from 'lucide-react-native/icons/repeat';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useAppPercent } from '@/shell/i18n/useAppInteger';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { NokaTalk } from '../kit/NokaTalk';
import { PathGlass } from '../kit/PathGlass';

/**
 * Each colour is a key of the path theme, not a colour value. The const assertion keeps the
 * strings literal, so the theme lookup can be type-checked. Titles serve as React keys too and
 * must differ.
 */
const STEPS = [
  { icon: CaptionsOff, color: 'rose', title: 'path.stepListenRaw', body: 'path.noka.step1Body' },
  { icon: Mic, color: 'gold', title: 'path.stepPractice', body: 'path.noka.step2Body' },
  { icon: Repeat, color: 'nodeDone', title: 'path.stepListenAgain', body: 'path.noka.step3Body' },
] as const;

/** The three steps of a mission, and what the learner sees at its end. */
export function HowSlide() {
  const { t } = useTranslation();
  const theme = usePathTheme();
  return (
    <View style={styles.slide}>
      <NokaTalk mood="explaining" title={t('path.noka.howTitle')} text={t('path.noka.howBody')} size={84} />
      <View style={styles.steps}>
        {STEPS.map(({ icon, color, title, body }, index) => (
          <StepRow
            key={title}
            icon={icon}
            color={theme[color]}
            title={t('path.noka.stepLabel', { n: index + 1, title: t(title) })}
            body={t(body)}
            isLast={index === STEPS.length - 1}
          />
        ))}
      </View>
      <PathGlass style={styles.preview}>
        <AppText accessibilityRole="header" className="text-[14px] font-extrabold" style={{ color: theme.textPrimary }}>
          {t('path.noka.resultPreview')}
        </AppText>
        <PreviewBar label={t('path.noka.before')} value={40} color={theme.onNodeLocked} />
        <PreviewBar label={t('path.noka.after')} value={75} color={theme.nodeDone} />
        <AppText className="text-[12px]" style={{ color: theme.textSecondary }}>
          {t('path.noka.privateScore')}
        </AppText>
      </PathGlass>
    </View>
  );
}

interface StepRowProps {
  icon: KitIcon;
  /**
   * Needs the six-digit hex form: the icon box appends 22 to it as alpha, so #112233 becomes
   * #11223322, about 13 percent opaque.
   */
  color: string;
  title: string;
  body: string;
  /**
   * The last row draws no connecting line, as there is no icon below it to reach.
   */
  isLast: boolean;
}

function StepRow({ icon: Icon, color, title, body, isLast }: StepRowProps) {
  const { textSecondary } = usePathTheme();
  return (
    <View style={styles.step}>
      <View style={[styles.iconBox, { borderColor: color, backgroundColor: `${color}22` }]}>
        <Icon size={24} color={color} />
      </View>
      {!isLast && <View style={[styles.line, { borderColor: color }]} />}
      <PathGlass style={styles.stepCard}>
        <AppText className="text-[14px] font-extrabold" style={{ color }}>
          {title}
        </AppText>
        <AppText className="text-[13px] leading-6" style={{ color: textSecondary }}>
          {body}
        </AppText>
      </PathGlass>
    </View>
  );
}

/**
 * The value is a share from 0 to 100 and is used twice: 40 fills 40% of the track and is also
 * formatted as the text beside it.
 */
function PreviewBar({ label, value, color }: { label: string; value: number; color: string }) {
  const percent = useAppPercent();
  const { textSecondary, trailTrack } = usePathTheme();
  return (
    <View style={styles.bar}>
      <AppText className="w-[88px] text-[12px]" style={{ color: textSecondary }}>
        {label}
      </AppText>
      <View style={[styles.track, { backgroundColor: trailTrack }]}>
        <View style={[styles.fill, { width: `${value}%`, backgroundColor: color }]} />
      </View>
      <AppText className="w-10 text-[13px] font-extrabold" style={{ color }}>
        {percent(value)}
      </AppText>
    </View>
  );
}

/**
 * The connecting line is centred under the icon: it starts at 27 and is 2 wide, so its middle is
 * at 28, half of the box's 56. It begins 4 below the box and runs 10 into the gap of 14, stopping
 * 4 short of the next icon. Change these numbers together.
 */
const styles = StyleSheet.create({
  slide: { gap: 20 },
  steps: { gap: 14 },
  step: { flexDirection: 'row', gap: 12 },
  iconBox: { width: 56, height: 56, borderWidth: 1, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  // From below the icon to that of the next step.
  line: { position: 'absolute', start: 27, top: 60, bottom: -10, borderStartWidth: 2, borderStyle: 'dashed' },
  stepCard: { flex: 1, gap: 2, paddingHorizontal: 14, paddingVertical: 10, borderRadius: 18 },
  preview: { gap: 10, padding: 14, borderRadius: 20 },
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  track: { flex: 1, height: 12, borderRadius: 6, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: 6 },
});
