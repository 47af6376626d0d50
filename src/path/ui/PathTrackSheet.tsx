/*
 * Shows a path's plans in a bottom sheet and reports which one the learner confirms. The caller
 * opens and closes it through `visible`; the pick lives in the sheet's own state, is set on
 * opening and changes with a tap on a row. Rows, Nok's advice and the footer button are all
 * derived from that pick. Confirming ends in `onSelect` for another plan or in `onClose` for the
 * present one, and a running enrolment locks both the rows and the closing gestures.
 */
import { BottomSheetFooter, type BottomSheetFooterProps } from '@gorhom/bottom-sheet';
import Check from 'lucide-react-native/icons/check';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ChallengeTrack } from '@/api/shapes/paths';
import type { NokMood } from '@/mascot/model/nokMood';
import { DirectionView } from '@/shell/direction/DirectionView';
import { useAppInteger } from '@/shell/i18n/useAppInteger';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { isTrackFinished } from '../model/finished';
import { firstPick, isOpenable, trackEntryKey, trackSheetHeight } from '../model/tracks';
import { NokaTalk } from './kit/NokaTalk';

interface PathTrackSheetProps {
  /**
   * `onSelect` does not close the sheet: it stays until this turns false or the learner dismisses
   * it.
   */
  visible: boolean;
  /** The path's name. */
  title?: string;
  /**
   * The order is free, since the rows are sorted here. The minutes must be unique: they are the
   * row's key and the way a pick finds its plan.
   */
  tracks: readonly ChallengeTrack[];
  /** Minutes of the learner's plan: the sheet then offers to change it. */
  currentMinutes?: number | null;
  /** Minutes of an enrolment that runs; until it ends the sheet waits. */
  busyMinutes?: number | null;
  /** Another plan than the learner's own was confirmed. */
  onSelect: (track: ChallengeTrack) => void;
  /** The plan stays, or the sheet has gone. It may come twice for one closing. */
  onClose: () => void;
}

/** Lets the learner choose how many minutes a day a path takes. */
export function PathTrackSheet(props: PathTrackSheetProps) {
  // The defaults turn a missing number into null, so the checks below need to look for null alone.
  const { visible, title, tracks, currentMinutes = null, busyMinutes = null, onSelect, onClose } = props;
  const { t } = useTranslation();
  const { height, fontScale } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const { gold, textMuted } = usePathTheme();
  // Only the presence of the minutes matters here, not which plan they belong to.
  const isBusy = busyMinutes !== null;

  const sheet = useRef<AppBottomSheetHandle>(null);
  // A sheet that is told to go before it has come never comes.
  const isPresented = useRef(false);
  // Runs when `visible` changes. On a first render with `visible` false neither branch applies, so
  // nothing is dismissed.
  useEffect(() => {
    if (visible) sheet.current?.present();
    else if (isPresented.current) sheet.current?.dismiss();
    isPresented.current = visible;
  }, [visible]);

  // The pick is made anew with each opening, and then is the learner's alone.
  const [pick, setPick] = useState<number | null>(null);
  // Setting state while rendering makes React render again before it shows anything, so an old
  // pick is not seen for a moment, as it could be with an effect. `wasVisible` must be updated in
  // the same step, or the rendering would repeat without end. Since it starts as false, a sheet
  // that is mounted open gets its pick too.
  const [wasVisible, setWasVisible] = useState(false);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setPick(firstPick(tracks, currentMinutes));
  }

  // `sort` changes the array it is called on, so the caller's list is copied first.
  const sorted = [...tracks].sort((a, b) => a.trackMinutes - b.trackMinutes);
  // A pick whose plan is no longer in the list becomes null, which disables the button.
  const picked = sorted.find(({ trackMinutes }) => trackMinutes === pick) ?? null;
  // With no plan under way `currentMinutes` is null and equals no plan's minutes, so this is
  // false.
  const keepsPlan = picked !== null && picked.trackMinutes === currentMinutes;
  // Confirming the present plan counts as closing, so the caller is not asked to enrol the learner
  // again. Without a pick nothing happens.
  const confirm = () => {
    if (keepsPlan) onClose();
    else if (picked) onSelect(picked);
  };
  // The present plan keeps the mood that belongs to its minutes and changes just the words: at 20
  // minutes Nok still winks.
  const advice = keepsPlan ? { ...adviceFor(picked), line: 'path.catalog.nok.current' as const } : adviceFor(picked);
  const heading = t(currentMinutes === null ? 'path.catalog.tracksLabel' : 'path.catalog.changeTitle');
  // Finds the longest text that the advice can switch to while the sheet is open: the question
  // asked without a pick, a line for each plan and, if there is one, the line for the present
  // plan. It goes to `NokaTalk` as `roomFor`, so that value does not change with the pick. Length
  // is counted in characters, not in measured width.
  const longest = [
    ...[null, ...tracks].map((track) => t(adviceFor(track).line)),
    currentMinutes === null ? '' : t('path.catalog.nok.current'),
  ].reduce((one, other) => (other.length > one.length ? other : one));
  // The single snap point comes from `trackSheetHeight`. Three plans at font scale 1 with a bottom
  // inset of 34 need 200 + 276 + 84 + 34 = 594, unless nine tenths of the screen are less.
  return (
    <AppBottomSheet
      ref={sheet}
      snapPoints={[trackSheetHeight(tracks.length, { height, fontScale, bottom })]}
      enableDynamicSizing={false}
      dismissible={!isBusy}
      enableContentPanningGesture={!isBusy}
      scrollable
      scrollContentContainerStyle={{ gap: 10, paddingHorizontal: 16, paddingBottom: 84 + bottom + 8 }}
      onDismiss={() => {
        // Cleared before the caller hears of it: when `visible` then turns false, the effect must
        // not dismiss a sheet that has already gone.
        isPresented.current = false;
        // This also follows a dismissal that the caller began, which is why `onClose` can come a
        // second time after the present plan was confirmed.
        onClose();
      }}
      footerComponent={(footer) => (
        <ConfirmFooter {...footer} picked={picked} currentMinutes={currentMinutes} busy={isBusy} onPress={confirm} />
      )}
    >
      {title ? (
        <AppText numberOfLines={1} className="text-[15px] font-bold" style={{ color: gold }}>
          {title}
        </AppText>
      ) : null}
      <NokaTalk
        mood={advice.mood}
        title={heading}
        text={t(advice.line)}
        roomFor={{ title: heading, text: longest }}
        size={72}
      />
      <AppText className="text-[12px] leading-5" style={{ color: textMuted }}>
        {t(currentMinutes === null ? 'path.catalog.tracksHint' : 'path.catalog.changeHint')}
      </AppText>
      <View accessibilityRole="radiogroup" style={styles.rows}>
        {sorted.map((track) => (
          <TrackRow
            key={track.trackMinutes}
            track={track}
            isPicked={isOpenable(track) && track.trackMinutes === pick}
            isCurrent={track.trackMinutes === currentMinutes}
            onPress={() => {
              // The rows are not disabled during an enrolment, so the tap is dropped here and the
              // pick stays on the plan that was confirmed.
              if (isBusy) return;
              haptics.tap();
              setPick(track.trackMinutes);
            }}
          />
        ))}
      </View>
    </AppBottomSheet>
  );
}

interface Advice {
  /**
   * Missing for plans whose minutes are not in `ADVICE`; their row then shows no pace.
   */
  pace?: 'path.catalog.paceLight' | 'path.catalog.paceSteady' | 'path.catalog.paceIntense' | 'path.catalog.paceMax';
  /**
   * Spelled out as a union so that a mistyped key fails to compile.
   */
  line: `path.catalog.nok.${'ask' | 'current' | 'pick10' | 'pick20' | 'pick30' | 'pick45' | 'pickOther'}`;
  mood: NokMood;
}

/** What Nok thinks of a plan, by its minutes. */
const ADVICE: Partial<Record<number, Advice>> = {
  10: { pace: 'path.catalog.paceLight', line: 'path.catalog.nok.pick10', mood: 'happy' },
  20: { pace: 'path.catalog.paceSteady', line: 'path.catalog.nok.pick20', mood: 'wink' },
  30: { pace: 'path.catalog.paceIntense', line: 'path.catalog.nok.pick30', mood: 'victory' },
  45: { pace: 'path.catalog.paceMax', line: 'path.catalog.nok.pick45', mood: 'love' },
};

/**
 * Gives an answer for every input: a greeting without a plan, and a general line for minutes
 * outside the table. A plan of 15 minutes gets `pickOther` and a happy Nok.
 */
function adviceFor(track: ChallengeTrack | null): Advice {
  if (!track) return { line: 'path.catalog.nok.ask', mood: 'hello' };
  return ADVICE[track.trackMinutes] ?? { line: 'path.catalog.nok.pickOther', mood: 'happy' };
}

interface TrackRowProps {
  track: ChallengeTrack;
  /**
   * The sheet sets this for openable plans only, so the styles below may test it before `isOpen`.
   */
  isPicked: boolean;
  isCurrent: boolean;
  onPress: () => void;
}

function TrackRow({ track, isPicked, isCurrent, onPress }: TrackRowProps) {
  const { t } = useTranslation();
  const integer = useAppInteger();
  const theme = usePathTheme();
  const isOpen = isOpenable(track);
  const perDay = t('path.catalog.trackPerDay', { minutes: track.trackMinutes });
  const pace = ADVICE[track.trackMinutes]?.pace;
  // A day count of 0 and an unknown pace both leave a falsy entry, which the filter removes along
  // with its separator. If both are missing the text is empty and its line is not drawn.
  const details = [
    track.dayCount > 0 && t('path.catalog.trackDays', { count: track.dayCount, value: track.dayCount }),
    pace && t(pace),
  ]
    .filter(Boolean)
    .join(' · ');
  const status = useTrackStatus(track);
  // Spread after `styles.row`, so a closed plan's thinner dashed border replaces the usual width
  // of 1.5.
  const frame = isPicked
    ? { borderColor: theme.nodeCurrent, backgroundColor: theme.nodeCurrentGlow }
    : isOpen
      ? { borderColor: theme.glassBorder, backgroundColor: theme.glassFill }
      : { borderColor: theme.border, borderWidth: 1, borderStyle: 'dashed' as const };
  const unitColor = isPicked ? theme.onNodeCurrent : isOpen ? theme.textSecondary : theme.textMuted;
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={[perDay, details, status?.text].filter(Boolean).join('، ')}
      aria-checked={isPicked}
      aria-disabled={!isOpen}
      disabled={!isOpen}
      onPress={onPress}
      style={[styles.row, frame]}
    >
      <View style={[styles.badge, { backgroundColor: isPicked ? theme.nodeCurrent : theme.goldTint }]}>
        <AppText
          className="text-[20px] font-extrabold leading-6"
          style={{ color: isPicked ? theme.onNodeCurrent : isOpen ? theme.gold : theme.textMuted }}
        >
          {integer(track.trackMinutes)}
        </AppText>
        <AppText className="text-[10px] font-bold" style={{ color: unitColor }}>
          {t('path.catalog.trackUnit')}
        </AppText>
      </View>
      <View style={styles.texts}>
        <AppText className="text-[16px] font-extrabold" style={{ color: isOpen ? theme.textPrimary : theme.textMuted }}>
          {perDay}
        </AppText>
        {details ? (
          <AppText className="text-[13px]" style={{ color: theme.textSecondary }}>
            {details}
          </AppText>
        ) : null}
        {status && (
          <AppText className="text-[12px] font-bold" style={{ color: status.color }}>
            {isCurrent ? `${t('path.catalog.trackCurrent')} · ${status.text}` : status.text}
          </AppText>
        )}
      </View>
      {isOpen && (
        <View
          style={[
            styles.radio,
            { borderColor: theme.border },
            isPicked && { borderColor: theme.nodeCurrent, backgroundColor: theme.nodeCurrent },
          ]}
        >
          {isPicked && <Check size={15} strokeWidth={3.5} color={theme.onNodeCurrent} />}
        </View>
      )}
    </Pressable>
  );
}

/**
 * The order of the checks decides. A plan that cannot be opened says so whatever its progress, and
 * a finished one is caught before `enrolled`, which would show it with a percentage. An open plan
 * that was not begun has no status.
 */
function useTrackStatus(track: ChallengeTrack): { text: string; color: string } | null {
  const { t } = useTranslation();
  const { gold, nodeDone, textMuted } = usePathTheme();
  if (!isOpenable(track)) return { text: t('path.catalog.trackSoon'), color: textMuted };
  if (isTrackFinished(track)) return { text: t('path.catalog.trackFinished'), color: nodeDone };
  if (!track.enrolled) return null;
  return { text: t('path.catalog.trackEnrolled', { percent: track.progressPercent }), color: gold };
}

interface ConfirmFooterProps extends BottomSheetFooterProps {
  picked: ChallengeTrack | null;
  currentMinutes: number | null;
  busy: boolean;
  onPress: () => void;
}

/** It is drawn beside the sheet's content, and needs a direction of its own. */
function ConfirmFooter({ picked, currentMinutes, busy, onPress, ...footer }: ConfirmFooterProps) {
  // The props left in `footer` come from the sheet and must reach `BottomSheetFooter`, which
  // positions itself by them.
  const { t } = useTranslation();
  const { bottom } = useSafeAreaInsets();
  // The same test as in `PathTrackSheet`, where it chooses what a press does. The two must agree,
  // or the label would announce something other than what `confirm` carries out.
  const keepsPlan = picked !== null && picked.trackMinutes === currentMinutes;
  // Asked from the most special case down: no pick, the present plan, a change from one plan to
  // another, and last a learner without a present plan.
  const label = () => {
    if (!picked) return t('path.catalog.startChallenge');
    if (keepsPlan) return t('path.catalog.keepTrack');
    if (currentMinutes !== null) {
      return t('path.catalog.switchTrack', { minutes: picked.trackMinutes });
    }
    // `percent` is passed for every key, though it matters just for the text that continues a
    // plan; the other texts ignore it.
    return t(trackEntryKey(picked), { percent: picked.progressPercent });
  };
  // This footer lies over the scrolling content, which leaves 84 plus the bottom inset and 8 free
  // at its end. `trackSheetHeight` also counts 84 for it, so a taller button or padding here means
  // changing both.
  return (
    <BottomSheetFooter {...footer}>
      <DirectionView>
        <View className="bg-noka-background px-4 pt-3" style={{ paddingBottom: bottom + 12 }}>
          <RaisedButton label={label()} withPlayIcon={!keepsPlan} disabled={!picked} loading={busy} onPress={onPress} />
        </View>
      </DirectionView>
    </BottomSheetFooter>
  );
}

/**
 * A row of at least 76 with a gap of 10 takes 86, within the 92 that `trackSheetHeight` allows for
 * each plan. Taller rows need a larger allowance there.
 */
const styles = StyleSheet.create({
  rows: { gap: 10 },
  row: {
    minHeight: 76,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderWidth: 1.5,
    borderRadius: 18,
  },
  badge: { width: 52, height: 52, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0, gap: 1 },
  radio: { width: 26, height: 26, borderRadius: 13, borderWidth: 2, alignItems: 'center', justifyContent: 'center' },
});
