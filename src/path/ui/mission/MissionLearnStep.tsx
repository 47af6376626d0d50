/*
 * Lets the learner practise with the clip before the questions that follow: look up words, slow
 * the clip down, repeat the target sentence and record it. The clip, the word sheet and the toasts
 * belong to the parent and are steered through refs, while the switches are local state handed to
 * the player. Practice is reported through one function, which charges Nok in the mission store
 * and passes a gain on to the note. Opening a word holds the clip, and closing the sheets releases
 * it.
 */
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import Repeat from 'lucide-react-native/icons/repeat';
import { useState, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { openAppSettings } from '@/platform/links';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { AppText } from '@/shell/kit/AppText';
import { haptics } from '@/shell/kit/haptics';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import type { PathWordSheetHandle } from '@/subtitles/ui/PathWordSheetHost';
import { pathAnalytics } from '../../data/pathAnalytics';
import { usePathMissionStore } from '../../data/pathMissionStore';
import { resolveSentenceWindow } from '../../model/missionFlow';
import type { PracticeKind } from '../../model/missionRules';
import { PathClipPlayer, type PathClipPlayerHandle } from '../clip/PathClipPlayer';
import { PathGhostButton } from '../kit/PathGhostButton';
import type { PathToastHandle } from '../kit/PathToastHost';
import { MissionPage } from './MissionPage';
import { PathControlChip } from './PathControlChip';
import { PathNokChargeNote, type ChargeGain } from './PathNokChargeNote';
import { PathShadowingCard } from './speaking/PathShadowingCard';
import type { MissionRun } from './useMission';
import { useSheetsClosed } from './useSheetsClosed';

interface MissionLearnStepProps {
  run: MissionRun;
  player: VideoPlayer;
  /**
   * These refs are null until their component is mounted, so calls through them are optional and
   * then do nothing.
   */
  clip: RefObject<PathClipPlayerHandle | null>;
  toasts: RefObject<PathToastHandle | null>;
  words: RefObject<PathWordSheetHandle | null>;
}

/** The clip with its lines: read, slow down, repeat, look up. All practice gives Nok strength for hints. */
export function MissionLearnStep({ run, player, clip, toasts, words }: MissionLearnStepProps) {
  const { t } = useTranslation();
  const { textPrimary } = usePathTheme();
  const { attempt, learn, nokCharge, setShadowingRecorded } = run.mission;
  const [showsPersian, setShowsPersian] = useState(false);
  // Either 1 or 0.75. The chip names the speed that a press would bring and is lit only while the
  // clip is slowed.
  const [rate, setRate] = useState(1);
  // Mirrors the loop in the player, which does not report back here. Code that stops the loop must
  // clear this too, or the chip stays lit.
  const [isRepeating, setRepeating] = useState(false);
  const { lastGain, practise } = usePractice();
  // May be empty when there is no sentence to point to, so its times are read with care below.
  const sentence = resolveSentenceWindow(learn, attempt?.clip);
  // The counterpart of the hold calls below: without it the clip would stay held after a look-up.
  useSheetsClosed(() => clip.current?.release());

  // The clip is held before the sheet opens, so that it does not play on behind it.
  const lookUp = (word: string, line: string) => {
    clip.current?.hold();
    words.current?.open(word, line);
    practise('word');
  };
  // A phrase counts as the same kind of practice as a word, so looking up one after the other is
  // not two kinds.
  const explain = (phrase: string, line: string) => {
    clip.current?.hold();
    words.current?.explain(phrase, line);
    practise('word');
  };
  // The tests below use the value from before the press: true means that the loop is being
  // switched off. Only switching it on counts as practice.
  const toggleRepeat = () => {
    setRepeating(!isRepeating);
    if (isRepeating) {
      clip.current?.stop();
    } else if (sentence) {
      clip.current?.playLoop(sentence.startMs, sentence.endMs);
      practise('sentence');
    }
  };

  // Both footer buttons leave by the same call and differ only in the skipped flag. They stand
  // outside the check for attempt and learn, so the learner can go on even if the clip has no
  // content to show. Each cue gets its place in the list as its index.
  return (
    <MissionPage
      run={run}
      footer={
        <>
          <PathGhostButton label={t('path.skipLearn')} onPress={() => run.leavePractice({ skipped: true })} />
          <RaisedButton label={t('path.postTitle')} onPress={() => run.leavePractice({ skipped: false })} />
        </>
      }
    >
      {attempt && learn && (
        <View style={styles.column}>
          <AppText accessibilityRole="header" className="text-[16px] font-extrabold" style={{ color: textPrimary }}>
            {t('path.learnTitle')}
          </AppText>
          <PathNokChargeNote charge={nokCharge} lastGain={lastGain} seed={run.seed} />
          <PathClipPlayer
            ref={clip}
            player={player}
            mode="learn"
            hlsUrl={attempt.clip.hlsUrl}
            startMs={attempt.clip.startMs}
            endMs={attempt.clip.endMs}
            cues={learn.cues.map((cue, index) => ({ ...cue, index }))}
            rate={rate}
            showFa={showsPersian}
            phraseWindowMs={isRepeating ? sentence : null}
            onWordPress={lookUp}
            onPhraseSelect={explain}
          />
          <View style={styles.switches}>
            <PathControlChip
              label={t(showsPersian ? 'path.hideFa' : 'path.showFa')}
              icon={showsPersian ? Eye : EyeOff}
              active={showsPersian}
              onPress={() => setShowsPersian(!showsPersian)}
              style={styles.switch}
            />
            <PathControlChip
              label={t(rate === 1 ? 'path.speed075' : 'path.speed1')}
              active={rate !== 1}
              onPress={() => setRate(rate === 1 ? 0.75 : 1)}
              style={styles.switch}
            />
            <PathControlChip
              label={t('path.repeatSentence')}
              icon={Repeat}
              active={isRepeating}
              onPress={toggleRepeat}
              style={styles.switch}
            />
          </View>
          <PathShadowingCard
            targetPhrase={learn.targetPhrase}
            targetStartMs={sentence?.startMs}
            targetEndMs={sentence?.endMs}
            onPlayReference={(...range) => clip.current?.playRange(...range)}
            onWordPress={lookUp}
            onStart={() => {
              // The clip would otherwise sound during the recording. Stopping it also ends a
              // running loop, hence the reset of the chip right after.
              clip.current?.stop();
              setRepeating(false);
            }}
            onRecorded={() => {
              // A finished recording counts at once, whatever the check says later: the check
              // itself is only reported to analytics, for instance 3 words heard out of 5, and
              // changes neither the mission nor the charge.
              setShadowingRecorded(true);
              practise('shadowing');
              pathAnalytics.shadowingRecorded(run.place);
            }}
            onChecked={({ matched, total, ...result }) =>
              pathAnalytics.shadowingChecked({ ...run.place, ...result, wordsHeard: matched, wordsTotal: total })
            }
            onPermissionDenied={() =>
              toasts.current?.show({
                tone: 'warning',
                title: t('path.micDenied'),
                action: { label: t('path.openSettings'), onPress: () => void openAppSettings() },
              })
            }
          />
        </View>
      )}
    </MissionPage>
  );
}

/** Counts each kind of practice once in a try. */
function usePractice() {
  // Null until the first gain of this visit.
  const [lastGain, setLastGain] = useState<ChargeGain | null>(null);
  const practise = (kind: PracticeKind) => {
    // Reads the store at the moment of the call instead of subscribing, so a late call sees the
    // current step and not the one from an old render.
    const { step, chargeFromPractice } = usePathMissionStore.getState();
    // A sheet can close after the learner has gone on.
    if (step !== 'learn') return;
    // The store decides what the practice is worth. With nothing gained there is neither a note
    // nor a vibration, and the last gain stays as it was.
    const amount = chargeFromPractice(kind);
    if (amount <= 0) return;
    // The time serves as a key, so that two gains of the same amount can be told apart.
    setLastGain({ key: Date.now(), amount });
    haptics.select();
  };
  return { lastGain, practise };
}

/**
 * The three chips share one row: they grow to fill it and may shrink below the width of their
 * content.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  switches: { flexDirection: 'row', gap: 8 },
  switch: { flexGrow: 1, flexShrink: 1, minWidth: 0 },
});
