/*
 * Steers a mission between the screen, the persistent store and the backend. On opening it resumes
 * the stored try or creates one; then the questions before the clip, the practice and the
 * questions after it move forward through answerCurrent, send and leavePractice. Answers and the
 * step live in the store, while the question shown, the selection and the busy flags are local and
 * start over with the screen. Handlers that wait for something read the store afresh, since it may
 * have changed meanwhile.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import { isNetworkError } from '@/core/http/httpError';
import { showAlert } from '@/platform/alert';
import { haptics } from '@/shell/kit/haptics';
import { requestAttemptHint } from '../../data/attemptRequests';
import { bootAttempt, submitPre, submitComplete, type AnswersSent, type PathErrorKey } from '../../data/missionAttempt';
import { pathAnalytics } from '../../data/pathAnalytics';
import { mapPathErrorToKey } from '../../data/pathErrors';
import { missionRecord, usePathMissionStore } from '../../data/pathMissionStore';
import { withAnswer, type HintKind, type MissionPlace } from '../../model/missionFlow';
import { canAffordHint } from '../../model/missionRules';
import { pathBack } from '../../model/pathHrefs';
import type { PathClipPlayerHandle } from '../clip/PathClipPlayer';
import type { PathToastHandle } from '../kit/PathToastHost';

type Phase = 'pre' | 'post';

interface MissionParts {
  toasts: RefObject<PathToastHandle | null>;
  clip: RefObject<PathClipPlayerHandle | null>;
  /** Finds out whether the widget can be offered on the way out. */
  checkWidgetPrompt: () => void;
}

export type MissionRun = ReturnType<typeof useMission>;

/** One try at a mission, from its creation to its last answer. The store keeps it when the learner leaves. */
export function useMission(place: MissionPlace, { toasts, clip, checkWidgetPrompt }: MissionParts) {
  const { t } = useTranslation();
  const router = useRouter();
  const queryClient = useQueryClient();
  const mission = usePathMissionStore();
  const [isOpen, setOpen] = useState(false);
  const [isSending, setSending] = useState(false);
  const [index, setIndex] = useState(0);
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const [isHintBusy, setHintBusy] = useState(false);
  const [lastHint, setLastHint] = useState<{ questionId: string; kind: HintKind } | null>(null);
  // The moment the current phase began on this screen. Answer times, practice time and the
  // submissions count from it.
  const phaseStart = useRef(0);
  const isHere = useRef(false);

  // The selection goes with the question, since an option id from the previous one would mean
  // nothing here.
  const showQuestion = (next: number) => {
    setIndex(next);
    setSelectedId(null);
  };
  const startPhase = () => {
    phaseStart.current = Date.now();
    showQuestion(0);
  };

  const begin = async () => {
    setOpen(false);
    const outcome = await bootAttempt(queryClient, place);
    // After the wait the screen may be gone, and a dropped start belongs to nobody; in both cases
    // no alert and no navigation may follow.
    if (!isHere.current || outcome === 'dropped') return;
    if (outcome === 'begun') {
      startPhase();
      setOpen(true);
      return;
    }
    showAlert(outcome === 'offline' ? t('path.needsInternet') : t(`path.errors.${outcome.refusal}`));
    pathBack(router);
  };

  // An effect event sees the newest props and closures, though the effect that calls it runs once.
  const open = useEffectEvent(() => {
    // Must come before the next read: it may clear the stored try, and the values below have to
    // reflect that.
    current().abandonIfStale();
    const { nodeId, step, attempt } = current();
    // A stored try is resumed if it belongs to this node, is past 'idle' and still has its
    // attempt. Otherwise a new one is created.
    if (nodeId !== place.nodeId || step === 'idle' || !attempt) void begin();
    else setOpen(true);
  });
  useEffect(() => {
    isHere.current = true;
    phaseStart.current = Date.now();
    // From a notification the app may just be starting, with a mission under way still unread.
    void missionRecord.loaded.then(() => {
      if (isHere.current) open();
    });
    return () => {
      isHere.current = false;
    };
  }, []);

  const send = async (phase: Phase) => {
    setSending(true);
    // Passed along rather than run here, so the submission decides when the answers count. The
    // success haptic is kept for the last set.
    const onCounted = () => {
      if (phase === 'post') haptics.success();
      checkWidgetPrompt();
    };
    const sending = { queryClient, since: phaseStart.current, onCounted };
    const outcome = await (phase === 'pre' ? submitPre(place, sending) : submitComplete(place, sending));
    setSending(false);
    // After the first questions the hint note is cleared and the clock and index start over for
    // the next phase. A sent final set needs no step here and falls through to tellFailure, which
    // ignores it.
    if (outcome === 'sent' && phase === 'pre') {
      setLastHint(null);
      startPhase();
    } else if (typeof outcome === 'object' && 'restart' in outcome) {
      restartAttempt(outcome.restart);
    } else {
      tellFailure(phase, outcome);
    }
  };

  /** The backend does not know the try any more: its answers are lost. */
  const restartAttempt = (reason: PathErrorKey) => {
    // The store may hold another mission by now, and clearing it would lose that one's answers.
    if (current().nodeId !== place.nodeId) return;
    current().reset();
    current().clearDraftAttempt();
    // The store is cleaned even when the screen is gone; the alert and the new try need the
    // screen.
    if (!isHere.current) return;
    showAlert(t(`path.errors.${reason}`));
    void begin();
  };

  const tellFailure = (phase: Phase, outcome: AnswersSent) => {
    const isUnsaved = outcome === 'unsaved';
    // Outcomes that are neither unsaved nor a refusal end silently, 'sent' among them.
    if (!isUnsaved && (typeof outcome !== 'object' || !('refusal' in outcome))) return;
    const reason = t(`path.errors.${isUnsaved ? 'network' : outcome.refusal}`);
    // A refusal of the first answers gives just the reason. Unsaved answers, and a refusal of the
    // last ones, come with a button that sends the same phase again.
    if (phase === 'pre' && !isUnsaved) {
      toasts.current?.show({ tone: 'error', title: reason });
      return;
    }
    toasts.current?.show({
      tone: 'error',
      title: t('path.networkToastTitle'),
      body: reason,
      action: { label: t('path.retryShort'), onPress: () => void send(phase) },
    });
  };

  const questionsOf = (phase: Phase) =>
    phase === 'pre' ? (mission.attempt?.preQuestions ?? []) : mission.postQuestions;

  /** The backend may have nothing to ask: the mission goes on all the same. */
  const startQuestions = (phase: Phase) => {
    // Sending an empty set moves the mission past a phase that has no questions.
    if (questionsOf(phase).length === 0) {
      void send(phase);
      return;
    }
    showQuestion(0);
    mission.setStep(phase === 'pre' ? 'pre_answering' : 'post_answering');
  };

  const answerCurrent = (phase: Phase) => {
    const questions = questionsOf(phase);
    const question = questions[index];
    if (!question || selectedId === null) return;
    // Read from the store at the moment of the press, so that the new answer is added to the
    // latest list.
    const { preAnswers, setPreAnswers, postAnswers, setPostAnswers } = current();
    // The time runs from the start of the phase, not of the question: answers given after 4 and 9
    // seconds are stored as about 4000 and 9000 ms.
    const given = { questionId: question.id, optionId: selectedId, answeredMs: Date.now() - phaseStart.current };
    if (phase === 'pre') setPreAnswers(withAnswer(preAnswers, given));
    else setPostAnswers(withAnswer(postAnswers, given));
    // With 3 questions, indexes 0 and 1 lead on to the next and index 2 sends the phase.
    if (index < questions.length - 1) showQuestion(index + 1);
    else void send(phase);
  };

  const spendHint = async (phase: Phase, kind: HintKind) => {
    const question = questionsOf(phase)[index];
    const { attemptId, hints, nokCharge } = current();
    if (!question || !attemptId || isHintBusy) return;
    // A replay already bought for this question is played again without a request or a new charge.
    const bought = kind === 'replay' ? hints[question.id]?.replay : undefined;
    if (bought) {
      clip.current?.playRange(bought.startMs, bought.endMs);
      setLastHint({ questionId: question.id, kind });
      return;
    }
    if (!canAffordHint(nokCharge)) return;
    setHintBusy(true);
    try {
      const hint = await requestAttemptHint(attemptId, { questionId: question.id, hintType: kind });
      // The try may have been replaced during the request, and the hint must not be applied to its
      // successor.
      if (current().attemptId !== attemptId) return;
      current().applyHint(hint);
      haptics.select();
      // If the hint rules out the chosen option, the choice is cleared so that it cannot be
      // submitted by the next press.
      setSelectedId((selected) => (selected === hint.eliminatedOptionId ? null : selected));
      if (hint.replay) clip.current?.playRange(hint.replay.startMs, hint.replay.endMs);
      setLastHint({ questionId: question.id, kind });
      // The charge is read again because applyHint has just run; nokCharge above still holds the
      // earlier value.
      pathAnalytics.hintUsed({ ...place, hintType: kind, phase, chargeAfter: current().nokCharge });
    } catch (error) {
      const title = isNetworkError(error) ? t('path.hint.failed') : t(`path.errors.${mapPathErrorToKey(error)}`);
      toasts.current?.show({ tone: 'warning', title });
    } finally {
      setHintBusy(false);
    }
  };

  return {
    place,
    mission,
    /** Every line that Nok says in this try is picked by it. */
    seed: mission.attemptId ?? place.nodeId,
    isOpen: isOpen && mission.nodeId === place.nodeId && Boolean(mission.attempt?.clip),
    isSending,
    index,
    selectedId,
    select: setSelectedId,
    questionsOf,
    startQuestions,
    answerCurrent,
    isHintBusy,
    lastHint,
    spendHint,
    retry() {
      // The step goes back to answering before the stored answers are sent again.
      mission.setStep('pre_answering');
      void send('pre');
    },
    leavePractice({ skipped }: { skipped: boolean }) {
      // Measured before startPhase resets the clock, which would make it almost 0.
      const durationMs = Date.now() - phaseStart.current;
      const { nokCharge } = current();
      pathAnalytics.missionStepCompleted({ ...place, step: 'learn', skipped, nokCharge, durationMs });
      mission.setStep('post_playing');
      startPhase();
    },
    // The store is not cleared, so the try can be taken up again later.
    leave() {
      const { step, hintBudget } = current();
      pathAnalytics.missionAbandoned({ ...place, lastStep: step, hintsUsed: hintBudget?.used ?? 0 });
      pathBack(router);
    },
  };
}

/**
 * Reads the live store, unlike mission, which is the snapshot of one render and would be out of
 * date after an await.
 */
const current = usePathMissionStore.getState;
