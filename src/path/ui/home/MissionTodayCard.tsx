/*
 * Draws a mission as a poster: a line with its place and length, a play sign, and a glass plate
 * with the titles, three progress bars and the button. It holds no state and decides nothing about
 * the mission; labels, progress and the press handler come from its caller. Each bar is drawn by a
 * small helper that limits its value to the range from 0 to 1.
 */
import Clock from 'lucide-react-native/icons/clock';
import Headphones from 'lucide-react-native/icons/headphones';
import Mic from 'lucide-react-native/icons/mic';
import Play from 'lucide-react-native/icons/play';
import Repeat from 'lucide-react-native/icons/repeat';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { PathGlass } from '../kit/PathGlass';
import { PathPoster } from '../kit/PathPoster';

interface MissionTodayCardProps {
  title: string;
  /** The challenge it belongs to. */
  subtitle?: string;
  /**
   * The clock badge is left out when this is missing.
   */
  durationLabel?: string | null;
  thumbnailUrl?: string | null;
  /**
   * Goes to the poster with the image address; the card itself does not read it.
   */
  category?: string | null;
  /** Where the mission stands in its challenge. */
  positionLabel?: string | null;
  /** How far the learner got in each phase, from 0 to 1. */
  phases: { pre: number; learn: number; post: number };
  ctaLabel: string;
  /**
   * Bound to the button alone: the play sign is a plain view without a handler, and pressing it
   * does nothing of its own.
   */
  onPress: () => void;
  /** The streak ends today unless the learner plays. */
  atRisk?: boolean;
  /**
   * Turns off the button and leaves the rest of the card as it is.
   */
  disabled?: boolean;
}

/** Today's mission of a challenge that is a trail of missions. */
export function MissionTodayCard(props: MissionTodayCardProps) {
  // Only the risk flag has a default. It decides whether the card gets a flame-coloured border of
  // 2 points; without it, no border style is added.
  const { title, subtitle, durationLabel, positionLabel, phases, atRisk = false } = props;
  const { t } = useTranslation();
  const { flame } = usePathTheme();
  // Filtering before the join keeps a lone separator from showing: with no position label, only
  // the translated heading is left.
  const eyebrow = [t('path.missionToday'), positionLabel].filter(Boolean).join(' · ');
  return (
    <PathPoster
      category={props.category}
      imageUrl={props.thumbnailUrl}
      artSize={110}
      style={[styles.card, atRisk && { borderWidth: 2, borderColor: flame }]}
    >
      <View style={styles.topRow}>
        <View style={styles.eyebrow}>
          <AppText className="text-[12px] font-extrabold text-white">{eyebrow}</AppText>
        </View>
        {durationLabel && (
          <View style={styles.duration}>
            <Clock size={14} color="#FFFFFF" />
            <AppText className="text-[12px] font-bold text-white">{durationLabel}</AppText>
          </View>
        )}
      </View>
      <View style={styles.playSlot}>
        <View style={styles.play}>
          <Play size={20} color="#FFFFFF" fill="#FFFFFF" />
        </View>
      </View>
      <PathGlass onPoster style={styles.plate}>
        <View style={styles.titles}>
          {subtitle ? (
            <AppText numberOfLines={1} className="text-[13px] font-bold text-[#FBE4F1]">
              {subtitle}
            </AppText>
          ) : null}
          <AppText numberOfLines={2} className="text-[21px] font-extrabold leading-[30px] text-white">
            {title}
          </AppText>
        </View>
        <View style={styles.phases}>
          <PhaseTrack icon={Headphones} label={t('path.stepListenRaw')} progress={phases.pre} />
          <PhaseTrack icon={Mic} label={t('path.stepPractice')} progress={phases.learn} />
          <PhaseTrack icon={Repeat} label={t('path.stepListenAgain')} progress={phases.post} />
        </View>
        <RaisedButton label={props.ctaLabel} onPress={props.onPress} disabled={props.disabled} />
      </PathGlass>
    </PathPoster>
  );
}

/**
 * The icon is renamed with a capital letter because JSX takes a lowercase tag for a built-in
 * element and not for the variable. The label may shrink to 80 percent of its size to stay on one
 * line, since three of these share the row.
 */
function PhaseTrack({ icon: Icon, label, progress }: { icon: KitIcon; label: string; progress: number }) {
  const { gold, nodeDone } = usePathTheme();
  // Limited first, then rounded to whole percent: 0.456 gives 46, while 1.2 gives 100 and -0.1
  // gives 0, so the fill never gets a width outside its track.
  const percent = Math.round(Math.min(1, Math.max(0, progress)) * 100);
  // The colour goes by the raw progress and not by the rounded percent. At 0.996 the bar is
  // already 100 percent wide but still gold; it takes the done colour only from 1 on.
  return (
    <View style={styles.phase}>
      <View style={styles.phaseLabel}>
        <Icon size={14} color="#FFFFFF" />
        <AppText
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.8}
          className="flex-1 text-[12px] leading-4 text-white"
        >
          {label}
        </AppText>
      </View>
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${percent}%`, backgroundColor: progress >= 1 ? nodeDone : gold }]} />
      </View>
    </View>
  );
}

/**
 * Shared by the heading pill and the play circle, so both edges change together. It has to stand
 * above the styles, which read it as soon as the module loads.
 */
const GLASS_EDGE = 'rgba(255,255,255,0.28)';

/**
 * Pill and circle are round because their radius is half their height: 14 of 28 and 26 of 52, so
 * the numbers must change in pairs. The phases split the row evenly, and their zero minimum width
 * lets a long label shrink instead of pushing its neighbours. The track hides its overflow to clip
 * the fill to the rounded ends.
 */
const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 30 },
  topRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  eyebrow: {
    height: 28,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: GLASS_EDGE,
    borderRadius: 14,
    backgroundColor: 'rgba(255,255,255,0.18)',
  },
  duration: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  playSlot: { height: 64, alignItems: 'center', justifyContent: 'center' },
  play: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: GLASS_EDGE,
    borderRadius: 26,
    backgroundColor: 'rgba(10,18,34,0.45)',
  },
  plate: { gap: 14, padding: 14, borderRadius: 22 },
  titles: { gap: 2 },
  phases: { flexDirection: 'row', gap: 8 },
  phase: { flex: 1, minWidth: 0, gap: 6 },
  phaseLabel: { minHeight: 18, flexDirection: 'row', alignItems: 'center', gap: 5 },
  track: { height: 5, borderRadius: 3, overflow: 'hidden', backgroundColor: 'rgba(255,255,255,0.22)' },
  fill: { height: '100%', borderRadius: 3 },
});
