/*
 * Shows the two listening steps of a mission: first a brief with a start button, then the
 * questions one at a time. `run` holds the state that picks between them, and a tap calls back
 * into `run`, which moves that state on and so redraws the page. The clip player sits above both
 * halves, so it stays mounted when the brief gives way to the questions. Before practice, plays
 * are counted and limited, and one play must be counted before the questions can start. After
 * practice neither rule applies.
 */
import type { RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import { AppText } from '@/shell/kit/AppText';
import { RaisedButton } from '@/shell/kit/RaisedButton';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { pickMissionLine } from '../../model/missionLines';
import { hintsLeft } from '../../model/missionRules';
import { PathClipPlayer, type PathClipPlayerHandle } from '../clip/PathClipPlayer';
import { PathNote } from '../kit/PathNote';
import type { PathToastHandle } from '../kit/PathToastHost';
import { MissionListenBrief } from './MissionListenBrief';
import { MissionPage } from './MissionPage';
import { PathHintBar } from './PathHintBar';
import { PlaysLeftChip } from './PlaysLeftChip';
import { QuestionCard } from './QuestionCard';
import type { MissionRun } from './useMission';

interface MissionListeningProps {
  run: MissionRun;
  /** Before practice the clip can be played a few times only. */
  phase: 'pre' | 'post';
  player: VideoPlayer;
  clip: RefObject<PathClipPlayerHandle | null>;
  toasts: RefObject<PathToastHandle | null>;
}

/** The learner hears the clip without subtitles, and answers. */
export function MissionListening({ run, phase, player, clip, toasts }: MissionListeningProps) {
  const { t } = useTranslation();
  const { step, attempt, playCount, maxPlayCount, incrementPlayCount } = run.mission;
  // The step names the phase as well, but either answering step leads to the same layout; what
  // differs between the phases is taken from `phase`.
  const isAnswering = step === 'pre_answering' || step === 'post_answering';
  const isFirst = phase === 'pre';
  // Never below zero, should the count run past the limit: with a limit of 3 and 4 plays counted,
  // 3 - 4 = -1 becomes 0, and the `left === 0` test below still holds.
  const left = Math.max(0, maxPlayCount - playCount);
  // After practice this is `false`, and spreading `false` into the player adds no props, so plays
  // are neither blocked nor counted there. Before practice the block holds during the brief only:
  // once the learner is answering, `playDisabled` stays false even with no plays left.
  const limits = isFirst && {
    playDisabled: !isAnswering && left === 0,
    blockedLabel: t('path.playsUsedUp'),
    onPlayBlocked: () => toasts.current?.show({ tone: 'warning', title: t('path.playsUsedUpToast') }),
    onPlayCounted: incrementPlayCount,
  };
  return (
    <MissionPage
      run={run}
      footer={isAnswering ? <AnswerButton run={run} phase={phase} /> : <StartButton run={run} phase={phase} />}
    >
      {attempt && (
        <View>
          <PathClipPlayer
            ref={clip}
            player={player}
            mode="locked"
            hlsUrl={attempt.clip.hlsUrl}
            startMs={attempt.clip.startMs}
            endMs={attempt.clip.endMs}
            {...limits}
          />
          {isFirst && <PlaysLeftChip left={left} total={maxPlayCount} />}
        </View>
      )}
      {isAnswering ? <Question run={run} phase={phase} /> : isFirst ? <Brief run={run} /> : <SecondBrief run={run} />}
    </MissionPage>
  );
}

function Brief({ run }: { run: MissionRun }) {
  // Without an attempt the brief still renders, with no length and a count of 0 questions.
  const { clip, preQuestions = [], sceneIntroFa } = run.mission.attempt ?? {};
  // Checks the type and not the truth of the value, since a clip may start at 0. A clip from 0 to
  // 18000 gives 18000 ms; if either end is missing, the length is null.
  const hasLength = typeof clip?.startMs === 'number' && typeof clip.endMs === 'number';
  return (
    <MissionListenBrief
      durationMs={hasLength ? clip.endMs - clip.startMs : null}
      questionCount={preQuestions.length}
      nokLine={sceneIntroFa?.trim() || pickMissionLine('listen', run.seed).text}
    />
  );
}

function SecondBrief({ run }: { run: MissionRun }) {
  const { t } = useTranslation();
  return <PathNote nok="wink" title={t('path.stepListenAgain')} text={pickMissionLine('post', run.seed).text} />;
}

/**
 * Before practice the button waits for `playCount` to reach 1, which the player brings about
 * through `onPlayCounted`. After practice plays are not counted, so the button must not wait for
 * them.
 */
function StartButton({ run, phase }: Pick<MissionListeningProps, 'run' | 'phase'>) {
  const { t } = useTranslation();
  const { textMuted } = usePathTheme();
  return (
    <>
      <RaisedButton
        label={t('path.startQuestions')}
        withPlayIcon={false}
        disabled={phase === 'pre' && run.mission.playCount < 1}
        loading={run.isSending}
        onPress={() => run.startQuestions(phase)}
      />
      {phase === 'pre' && (
        <AppText className="text-center text-[12px] leading-[18px]" style={{ color: textMuted }}>
          {t('path.briefReassure')}
        </AppText>
      )}
    </>
  );
}

function AnswerButton({ run, phase }: Pick<MissionListeningProps, 'run' | 'phase'>) {
  const { t } = useTranslation();
  // The index starts at 0: of 3 questions, index 2 is the last, as 2 >= 3 - 1. The last question
  // gets the label that hands in the answers, and that label depends on the phase.
  const isLast = run.index >= run.questionsOf(phase).length - 1;
  const last = phase === 'pre' ? 'path.noka.guessSubmit' : 'path.submitAnswers';
  return (
    <RaisedButton
      label={t(isLast ? last : 'path.nextQuestion')}
      withPlayIcon={false}
      disabled={run.selectedId === null}
      loading={run.isSending}
      onPress={() => run.answerCurrent(phase)}
    />
  );
}

function Question({ run, phase }: Pick<MissionListeningProps, 'run' | 'phase'>) {
  const questions = run.questionsOf(phase);
  // An index past the end, or an empty list, gives undefined here, and then nothing is drawn.
  const question = questions[run.index];
  if (!question) return null;
  const { hints, hintBudget, nokCharge } = run.mission;
  // Hints are kept by question id, so an option ruled out in one question does not carry over to
  // the next. This is undefined until the question has had a hint. `lastHint` is compared with the
  // same id below, so Nok's reaction also ends with the question.
  const given = hints[question.id];
  return (
    <>
      <QuestionCard
        question={question}
        index={run.index}
        total={questions.length}
        selectedId={run.selectedId}
        eliminatedId={given?.eliminatedOptionId}
        isGuess={phase === 'pre'}
        isSending={run.isSending}
        onSelect={run.select}
      />
      {hintBudget && (
        <PathHintBar
          left={hintsLeft(hintBudget)}
          charge={nokCharge}
          phase={phase}
          canReplay={question.replayHint === true}
          eliminated={given?.eliminatedOptionId !== undefined}
          replayed={given?.replay !== undefined}
          busy={run.isHintBusy}
          justGave={run.lastHint?.questionId === question.id ? run.lastHint.kind : null}
          seed={`${run.seed}|${question.id}`}
          onEliminate={() => void run.spendHint(phase, 'eliminate')}
          onReplay={() => void run.spendHint(phase, 'replay')}
        />
      )}
    </>
  );
}
