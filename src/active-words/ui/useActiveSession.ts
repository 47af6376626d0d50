/*
 * Runs a practice session from the home screen through loading and the cards to the summary.
 * Beginning builds the word list, opens a session record in a ref and asks for prompts in the
 * background. Each finished card is saved, added to the outcomes and followed by the next card, by
 * an extra card for the same word, or by the end. Outcomes live twice: in state for drawing, and
 * in the ref so that leaving the screen can still report them. The ref is also the token by which
 * late prompts are told from current ones, so it must be set before they are requested.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useOneAtATime } from '@/core/useOneAtATime';
import type { ActiveWordPrompt } from '@/api/shapes/ai';
import { logger } from '@/core/logger';
import { useUserDatabase } from '@/core/userDatabase';
import { haptics } from '@/shell/kit/haptics';
import { activeWordsAnalytics } from '../data/activeWordsAnalytics';
import { recordActiveWordResult } from '../data/activeWordsTable';
import { buildActiveSession, getActiveCompanionWords } from '../data/buildActiveSession';
import { activeWordsQueryKey } from '../data/overview';
import { fetchActiveWordPrompts } from '../data/practiceRequests';
import type { ActiveResultInput, ActiveSessionWord } from '../model/activeWord';
import { taskForStage } from '../model/practiceRules';
import type { ActiveOutcome } from '../model/summary';
import { activeWordKey } from '../model/wordMatching';
import type { ProduceResult } from './ProduceCard';
import type { RecallResult } from './RecallCard';

type ActiveWordsPhase = 'home' | 'loading' | 'session' | 'summary';

/** What a finished card hands over. */
interface ActiveCardResult extends Omit<ActiveResultInput, 'passed'> {
  /** Decides how far the word has come. */
  srsPassed: boolean;
  /** What the learner is shown. */
  passed: boolean;
  sentence: string | null;
}

/** Kinds of prompts that the backend can write. */
const PROMPT_VARIANTS = 3;

const warn = (message: string) => (error: unknown) => logger.warn('active-words', message, error);

/** The way through a practice session, card by card. */
export function useActiveSession() {
  const db = useUserDatabase();
  const queryClient = useQueryClient();
  // Start and both card handlers go through this one guard, so they share it rather than having
  // one each.
  const oneAtATime = useOneAtATime();
  const [phase, setPhase] = useState<ActiveWordsPhase>('home');
  const [hasNoWords, setHasNoWords] = useState(false);
  // Can grow during a session, because a passed recall card may append a follow-up.
  const [words, setWords] = useState<ActiveSessionWord[]>([]);
  const [index, setIndex] = useState(0);
  const [outcomes, setOutcomes] = useState<ActiveOutcome[]>([]);
  // Keyed by activeWordKey and filled whenever the backend answers, so a card may be on screen
  // before its prompt is here, or without ever getting one.
  const [prompts, setPrompts] = useState<ReadonlyMap<string, ActiveWordPrompt>>(new Map());
  const [companion, setCompanion] = useState<string | null>(null);
  /** The session that has begun and not ended: leaving the screen must find its latest state. */
  const open = useRef<{ startedAt: number; voiceAnswers: number; outcomes: ActiveOutcome[] } | null>(null);

  // One variant from 0 to 2 is drawn for the whole batch. An empty translation is left out of the
  // request. A failure rejects, and begin only logs it.
  const askForPrompts = async (session: ActiveSessionWord[]) => {
    const own = open.current;
    const items = await fetchActiveWordPrompts(
      session.map(({ word, translation, contextSentence }) => ({
        word,
        meaning_fa: translation || undefined,
        context_en: contextSentence ?? undefined,
      })),
      Math.floor(Math.random() * PROMPT_VARIANTS),
    );
    // The next round has prompts of its own.
    if (open.current === own) setPrompts(new Map(items.map((item) => [activeWordKey(item.word), item])));
  };

  // Looked up only if some card is to be spoken. A failed or empty lookup gives null and does not
  // stop the session.
  const findCompanion = async (session: ActiveSessionWord[]): Promise<string | null> => {
    if (!session.some(({ task }) => task === 'speak')) return null;
    const keys = session.map(({ wordKey }) => wordKey);
    const [word = null] = await getActiveCompanionWords(db, keys).catch(() => []);
    return word;
  };

  const begin = async () => {
    haptics.press();
    setPhase('loading');
    setHasNoWords(false);
    try {
      const session = await buildActiveSession(db);
      if (session.length === 0) {
        setHasNoWords(true);
        setPhase('home');
        return;
      }
      setWords(session);
      setIndex(0);
      setOutcomes([]);
      setPrompts(new Map());
      // A new object for each round: askForPrompts compares by identity, so this has to come
      // before its call below.
      open.current = { startedAt: Date.now(), voiceAnswers: 0, outcomes: [] };
      const newWords = session.filter(({ isNew }) => isNew).length;
      activeWordsAnalytics.sessionStarted({
        words: session.length,
        newWords,
        dueWords: session.length - newWords,
      });
      // Not awaited, so a slow or failing backend does not hold up the cards. The companion is
      // awaited, and is therefore set before the first card shows.
      askForPrompts(session).catch(warn('prompts failed'));
      setCompanion(await findCompanion(session));
      setPhase('session');
    } catch (error) {
      warn('session build failed')(error);
      setPhase('home');
    }
  };

  /** Ends the open session, once. */
  const finishSession = (completed: boolean) => {
    const session = open.current;
    if (!session) return;
    // Cleared before anything is reported, so a later leave or unmount finds nothing open and
    // cannot report twice.
    open.current = null;
    activeWordsAnalytics.sessionCompleted({
      completed,
      cards: session.outcomes.length,
      passed: session.outcomes.filter(({ passed }) => passed).length,
      activated: session.outcomes.filter(({ activated }) => activated).length,
      voiceAnswers: session.voiceAnswers,
      durationSec: Math.round((Date.now() - session.startedAt) / 1_000),
    });
    void queryClient.invalidateQueries({ queryKey: activeWordsQueryKey });
    // A session that was left is reported too, but the phase stays as it is, since this may run
    // while the screen unmounts.
    if (!completed) return;
    haptics.success();
    setPhase('summary');
  };
  // Without a finished card nothing is reported.
  const leave = () => {
    if (open.current?.outcomes.length) finishSession(false);
  };
  const latestLeave = useRef(leave);
  useEffect(() => {
    latestLeave.current = leave;
  });
  // Runs at unmount only. The ref gives it the latest leave instead of the one from the first
  // render.
  useEffect(() => () => latestLeave.current(), []);

  const advance = async (result: ActiveCardResult) => {
    const word = words[index];
    if (!word) return;
    const { srsPassed, passed, verdict, input, sentence } = result;
    // The schedule gets srsPassed, while the outcome keeps passed. If saving fails the session
    // goes on: the word keeps its stage and counts as not activated.
    const next = await recordActiveWordResult(db, word, { passed: srsPassed, verdict, input }).catch(
      warn('save failed'),
    );
    const stageAfter = next?.stage ?? word.stage;
    const outcome: ActiveOutcome = {
      word,
      task: word.task,
      passed,
      stageAfter,
      activated: next?.activatedNow ?? false,
      sentence,
      nextDue: next?.nextDue ?? null,
    };
    setOutcomes((before) => [...before, outcome]);
    // The session may have been left while the result was being saved.
    if (open.current) {
      open.current.outcomes.push(outcome);
      if (input === 'voice') open.current.voiceAnswers += 1;
    }
    const task = taskForStage(stageAfter);
    // A passed recall card earns one more card when the new stage asks for another kind of task. A
    // follow-up never earns a further one.
    const hasFollowUp = word.task === 'recall' && srsPassed && !word.followUp && task !== 'recall';
    if (hasFollowUp) setWords([...words, { ...word, stage: stageAfter, task, isNew: false, followUp: true }]);
    // Here words still has its old length, hence the separate check. With 5 words and a follow-up
    // earned on the last, index 4, the list grows to 6 and the index moves to 5.
    if (hasFollowUp || index + 1 < words.length) setIndex(index + 1);
    else finishSession(true);
  };

  // Recall has a single result for both the schedule and the learner. A used hint goes to the
  // analytics only and does not change the verdict.
  const onRecallDone = async ({ passed, usedHint }: RecallResult) => {
    const verdict = passed ? 'good' : 'retry';
    activeWordsAnalytics.answered({
      task: 'recall',
      verdict,
      passed,
      input: 'text',
      engine: 'none',
      retry: false,
      usedHint,
      stageBefore: words[index]?.stage ?? 0,
      latencyMs: null,
      checkFailed: false,
    });
    await advance({ srsPassed: passed, passed, verdict, input: 'text', sentence: null });
  };

  return {
    phase,
    hasNoWords,
    words,
    index,
    outcomes,
    prompts,
    companion,
    start: () => void oneAtATime(begin),
    /** A second press while the answer is written does not count. */
    onRecallDone: (result: RecallResult) => void oneAtATime(() => onRecallDone(result)),
    // A word missed at first and then passed is saved as not passed, yet shows as passed in the
    // summary.
    onProduceDone: ({ passedFirst, passed, verdict, input, sentence }: ProduceResult) =>
      void oneAtATime(() => advance({ srsPassed: passedFirst, passed, verdict, input, sentence })),
    leave,
  };
}
