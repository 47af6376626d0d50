/*
 * Lets the learner record a line of the clip, see the take beside the original, hear either or
 * both, and read which words were recognised. The card joins three hooks: useTake records,
 * useOwnTake plays the result, and useTakeCheck has it transcribed and matched. A press on the
 * record button clears the old check and rewinds the old take before the microphone opens; a
 * finished recording is loaded for playback and then sent to the check. The clip itself belongs to
 * the parent, which is reached through callbacks.
 */
import Play from 'lucide-react-native/icons/play';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useSoundPlayer } from '@/platform/soundRecorder';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { SpringButton } from '@/shell/kit/SpringButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { ClickableSentence } from '@/subtitles/ui/ClickableSentence';
import type { PathClipPlayOptions } from '../../../data/clip/clipPlayback';
import { compareLength, formatTakeClock } from '../../../model/takeLevels';
import { CheckLine } from './CheckLine';
import { RecordButton } from './RecordButton';
import { TakeComparison } from './TakeComparison';
import { useTake } from './useTake';
import { useTakeCheck, type ShadowingCheckResult } from './useTakeCheck';

interface PathShadowingCardProps {
  /** The English line to repeat. */
  targetPhrase?: string | null;
  /** Where it is said in the clip. */
  targetStartMs?: number;
  targetEndMs?: number;
  onPlayReference: (startMs: number, endMs: number, options?: PathClipPlayOptions) => void;
  onWordPress: (word: string, sentence: string) => void;
  /** The microphone is about to open: the clip must not talk into it. */
  onStart: () => void;
  onRecorded: () => void;
  onChecked: (result: ShadowingCheckResult) => void;
  onPermissionDenied: () => void;
}

/** The learner says a line of the clip, compares themselves with the film, and learns which words came across. */
export function PathShadowingCard(props: PathShadowingCardProps) {
  // Without times both default to 0, which makes targetMs 0 and disables the two buttons that play
  // the clip.
  const { targetStartMs = 0, targetEndMs = 0, onPlayReference, onWordPress, onPermissionDenied } = props;
  const { t } = useTranslation();
  const theme = usePathTheme();
  const line = props.targetPhrase ?? '';
  // Times of 12000 and 14500 give 2500 ms. An end before the start gives 0, which is treated as an
  // unknown place rather than a negative length.
  const targetMs = Math.max(0, targetEndMs - targetStartMs);
  const own = useOwnTake();
  const { check, run, forget } = useTakeCheck(line, props.onChecked);
  // These callbacks run in the middle of the recorder's own steps: onStart after the permission is
  // granted but before the microphone opens, onRecorded once the file exists.
  const take = useTake({
    onStart() {
      // Forgetting first makes a check that is still under way stale, so its late answer cannot
      // colour the words while a new take is being recorded.
      forget();
      own.rewind();
      props.onStart();
    },
    onPermissionDenied,
    onRecorded(uri, durationMs) {
      // The take is loaded before the check starts, and a failed load is swallowed there, so the
      // check runs even if the take cannot be played.
      own.load(uri, durationMs);
      props.onRecorded();
      run(uri, durationMs);
    },
  });
  const isRecorded = take.phase === 'recorded';
  // Stays null until a take is recorded, so no verdict on its length shows beside a running
  // recording.
  const length = isRecorded ? compareLength(take.durationMs, targetMs) : null;
  // The entries follow the words of the line by position and become word colours below. While
  // there is no finished check the list is empty and the words keep their plain colour.
  const heard = check.status === 'done' ? check.match.heard : [];

  // The take is not started here: own.play is handed over as onAudible, so that it can begin with
  // the clip's sound and not with the press. Rewinding first stops a take that is already playing.
  const playTogether = () => {
    haptics.press();
    own.rewind();
    onPlayReference(targetStartMs, targetEndMs, { mix: true, onAudible: own.play });
  };
  return (
    <View style={[styles.card, { backgroundColor: theme.glassFill, borderColor: theme.glassBorder }]}>
      <AppText accessibilityRole="header" className="text-[11px] font-bold" style={{ color: theme.gold }}>
        {t('path.shadowingTitle')}
      </AppText>
      {line ? (
        <ClickableSentence
          sentence={line}
          onWordPress={(word) => onWordPress(word, line)}
          wordStyle={{ color: theme.textPrimary }}
          punctuationStyle={{ color: theme.textSecondary }}
          wordStyles={heard.map((isHeard) => ({ color: isHeard ? theme.success : theme.danger }))}
        />
      ) : (
        <AppText className="text-[14px]" style={{ color: theme.textSecondary }}>
          {t('path.shadowingHint')}
        </AppText>
      )}
      <TakeComparison take={take} targetMs={targetMs} isLonger={length?.kind === 'longer'} playhead={own.playhead} />
      <View style={styles.controls}>
        <RecordButton isRecording={take.phase === 'recording'} onPress={take.toggle} />
        <TakeStatus take={take} length={length} />
      </View>
      {line.trim() !== '' && <CheckLine check={check} />}
      <View style={styles.compare}>
        <CompareButton
          label={t('path.playReference')}
          tone="gold"
          disabled={targetMs === 0 || take.phase === 'recording'}
          onPress={() => {
            haptics.tap();
            onPlayReference(targetStartMs, targetEndMs);
          }}
        />
        <CompareButton
          label={t('path.playMine')}
          tone="green"
          disabled={!isRecorded}
          onPress={() => {
            haptics.tap();
            own.play();
          }}
        />
        <CompareButton
          label={t('path.playTogether')}
          tone="plain"
          disabled={targetMs === 0 || !isRecorded}
          onPress={playTogether}
        />
      </View>
    </View>
  );
}

interface TakeStatusProps {
  take: ReturnType<typeof useTake>;
  length: ReturnType<typeof compareLength>;
}

function TakeStatus({ take, length }: TakeStatusProps) {
  const { t } = useTranslation();
  const { textPrimary, textSecondary } = usePathTheme();
  const { phase, liveMs, durationMs } = take;
  // Called in the 'recorded' phase alone. A missing comparison falls back to a neutral label, and
  // a close length is reported without a figure; the other two kinds carry the difference in
  // seconds.
  const lengthText = () => {
    if (!length) return t('path.yourTake');
    if (length.kind === 'close') return t('path.lengthClose');
    return t(length.kind === 'shorter' ? 'path.lengthShorter' : 'path.lengthLonger', {
      delta: String(length.deltaSeconds),
    });
  };
  return (
    <View style={styles.status}>
      <AppText keepsLatinDigits className="text-[12.5px]" style={{ color: textSecondary }}>
        {phase === 'recorded' ? lengthText() : t(phase === 'recording' ? 'path.recording' : 'path.recordPrompt')}
      </AppText>
      {phase !== 'idle' && (
        <AppText keepsLatinDigits className="text-[15px] font-bold tabular-nums" style={{ color: textPrimary }}>
          {formatTakeClock(phase === 'recording' ? liveMs : durationMs)}
        </AppText>
      )}
    </View>
  );
}

/**
 * How often the position is read while playing, about 12 times a second.
 */
const PLAYHEAD_MS = 80;

/** Plays the latest take, and tells where it is. */
function useOwnTake() {
  const player = useSoundPlayer();
  const playhead = useSharedValue(0);
  const [isPlaying, setPlaying] = useState(false);
  // The length as the recorder measured it, kept in a ref because a change needs no redraw.
  const takeMs = useRef(0);
  // Holds the newest reading function. The effect below has no dependency list, so it refreshes
  // the ref after each render, and the timer can call through it without being restarted.
  const follow = useRef(() => {});
  useEffect(() => {
    follow.current = () => {
      try {
        const now = player.read();
        // The player may not know the duration yet. The recorded length then stands in, converted
        // from milliseconds: 2400 becomes 2.4 seconds.
        const seconds = now.duration > 0 ? now.duration : takeMs.current / 1000;
        // Written as a negation so that NaN is turned away along with 0, before it can reach the
        // division.
        if (!(seconds > 0)) return;
        // At 1.2 of 2.4 seconds the place is 0.5. The clamp keeps the mark on the rail when the
        // position runs past the stated duration.
        const place = Math.min(1, Math.max(0, now.seconds / seconds));
        playhead.set(place);
        // A player that is silent at position 0 may still be starting, so it does not count as
        // finished. One that stands still further on does, even if it never quite reaches the end.
        if (place >= 0.999 || (!now.isPlaying && now.seconds > 0)) setPlaying(false);
      } catch {
        // The next reading may succeed.
      }
    };
  });
  useEffect(() => {
    // Stopping sends the mark back to 0 over 160 ms, and the cleanup of the previous run has
    // already cleared the timer that would move it again.
    if (!isPlaying) {
      playhead.set(withTiming(0, { duration: 160 }));
      return undefined;
    }
    const timer = setInterval(() => follow.current(), PLAYHEAD_MS);
    return () => clearInterval(timer);
  }, [playhead, isPlaying]);
  return {
    playhead,
    load(uri: string, durationMs: number) {
      // Set before the load, so the fallback length is right even if the load throws.
      takeMs.current = durationMs;
      try {
        player.load(uri);
      } catch {
        // The check of the take does not need the player.
      }
    },
    play() {
      // The promise is not awaited, so the polling starts at once and picks up the position when
      // sound begins.
      void player.playFromStart().catch(() => undefined);
      setPlaying(true);
    },
    rewind() {
      void player.rewind().catch(() => undefined);
      // Ends the polling as well, which brings the mark back to the start.
      setPlaying(false);
    },
  };
}

interface CompareButtonProps {
  label: string;
  tone: 'gold' | 'green' | 'plain';
  disabled: boolean;
  onPress: () => void;
}

function CompareButton({ label, tone, disabled, onPress }: CompareButtonProps) {
  const theme = usePathTheme();
  // Builds the three colour sets and picks one by tone, so a new tone needs an entry here as well
  // as in the props.
  const colors = {
    gold: { fill: theme.goldTint, edge: theme.goldTintBorder, content: theme.gold },
    green: { fill: theme.successGlass, edge: theme.success, content: theme.success },
    plain: { fill: theme.glassFill, edge: theme.glassBorder, content: theme.textPrimary },
  }[tone];
  return (
    <SpringButton
      label={label}
      onPress={onPress}
      disabled={disabled}
      scaleTo={0.95}
      style={styles.compareButton}
      faceStyle={[
        styles.compareFace,
        { backgroundColor: colors.fill, borderColor: colors.edge },
        disabled && styles.disabled,
      ]}
    >
      <Play size={12} color={colors.content} fill={colors.content} />
      <AppText numberOfLines={1} className="shrink text-[12px] font-bold" style={{ color: colors.content }}>
        {label}
      </AppText>
    </SpringButton>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 14, borderRadius: 20, borderWidth: 1 },
  controls: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  status: { flex: 1, minWidth: 0, gap: 2 },
  compare: { flexDirection: 'row', gap: 7 },
  compareButton: { flex: 1, minWidth: 0 },
  compareFace: {
    height: 38,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 6,
    borderRadius: 12,
    borderWidth: 1,
  },
  disabled: { opacity: 0.45 },
});
