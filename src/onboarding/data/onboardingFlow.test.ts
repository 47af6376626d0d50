/*
 * Drives the flow the way the player would, through its events and the shared word sheet store,
 * and reads the outcome from the flow, coach and progress stores. Those stores outlive a test, so
 * they are reset before each one. Time is faked, and every change to the sheets is followed by a
 * flush, since the flow reacts to them in a microtask.
 */
import { ONBOARDING_STEP } from '@/core/analytics/onboardingStep';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { useOnboardingStore } from '@/shell/onboarding/onboardingStore';
import { useWordSheetStore } from '@/subtitles/data/wordSheetStore';
import { ONBOARDING_BUNDLED_CLIP, readOnboardingClip } from './bundledClip';
import { OnboardingFlow } from './onboardingFlow';

/**
 * Called anew for each reading, because a state object held from before would not show later
 * changes.
 */
const sheet = useWordSheetStore.getState;
const coach = useOnboardingCoachStore.getState;
const progress = useOnboardingStore.getState;
const word = { phrase: 'remembered', cueIndex: 61 };

/**
 * Set by begin() and called after each test. The last test also calls it itself, so the cleanup
 * has to bear a second run.
 */
let leave: () => void;
const leaveTo = jest.fn();

beforeEach(() => {
  jest.useFakeTimers();
  leaveTo.mockClear();
  sheet().reset();
  progress().reset();
  coach().endLearnTour();
});
// Leaves before the real clock returns, so that the flow's pending timer is cleared on the fake
// clock that made it.
afterEach(() => {
  leave();
  jest.useRealTimers();
});

/**
 * Enters before starting, so the flow already listens to the sheets when the first word opens.
 */
function begin() {
  const flow = new OnboardingFlow(readOnboardingClip(ONBOARDING_BUNDLED_CLIP), leaveTo);
  leave = flow.enter();
  flow.start();
  return { flow, phase: () => flow.store.getState().phase };
}

/** Time for what the flow does after the sheets have changed, and then some more. */
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

/** What the player does with a tap that the flow lets through. */
async function openWord(flow: OnboardingFlow) {
  // True means that the flow keeps the tap to itself and no sheet may open. Otherwise the sheet
  // must open before the pass: the flow has queued a look at the sheets, and a closed one would
  // send it straight to 'playingOut'.
  const isKept = flow.playerEvents.onWordOpened(word);
  if (!isKept) sheet().setOpen(true);
  await pass();
  return !isKept;
}

async function openDialog() {
  sheet().setAddFlashcardModalOpen(true);
  await pass();
}

/** The player closes both and tells of the card right after. */
async function save(flow: OnboardingFlow, leitnerRowId: string | null) {
  // Both sheets close in one change and the card is told in the same turn. The queued look then
  // finds 'celebrating' and does nothing. Without a row id the sheets stay open and the phase
  // holds.
  if (leitnerRowId) useWordSheetStore.setState({ open: false, addFlashcardModalOpen: false });
  flow.playerEvents.onCardSaved({ word: 'remembered', leitnerRowId });
  await pass();
}

it('leads from the first line to a saved word, and on to its first review', async () => {
  const { flow, phase } = begin();
  flow.playerEvents.onHintCueReached();
  expect(phase()).toBe('awaitingWordTap');

  expect(await openWord(flow)).toBe(true);
  expect(coach()).toMatchObject({ target: 'addToLeitner', ringActive: false });
  await pass(350);
  expect(coach().ringActive).toBe(true);
  expect(await openWord(flow)).toBe(false); // one word at a time

  await openDialog();
  expect([phase(), coach().target]).toEqual(['awaitingSaveConfirm', 'saveCard']);
  await save(flow, null);
  expect(phase()).toBe('awaitingSaveConfirm');
  await save(flow, 'card');
  expect([phase(), coach().target, progress().stepIndex]).toEqual(['celebrating', 'none', ONBOARDING_STEP.cardSaved]);

  await pass(1100);
  expect(flow.store.getState()).toMatchObject({ phase: 'playingOut', resumeToken: 1, pauseToken: 0 });
  await pass(4500);
  expect(flow.store.getState()).toMatchObject({ phase: 'softWall', pauseToken: 1 });
  // The play-out timer has already finished the run, so the end of the window must not raise the
  // pause token again.
  flow.playerEvents.onWindowEnded();
  expect(flow.store.getState().pauseToken).toBe(1);

  flow.later();
  expect(leaveTo.mock.calls).toEqual([['/(tabs)/learn']]);
  expect([progress().status, coach().learnTourActive]).toEqual(['completed', true]);
});

it('goes on without a celebration when the word is not kept, and waits for words that are looked up then', async () => {
  const { flow, phase } = begin();
  await openWord(flow); // before the film has reached the hint
  await openDialog();
  // The word sheet is still open underneath, so the flow steps back to the add button, with the
  // ring on at once instead of after 350 ms.
  sheet().setAddFlashcardModalOpen(false);
  await pass();
  expect([phase(), coach().ringActive]).toEqual(['awaitingCardSave', true]);
  sheet().setOpen(false);
  await pass();
  expect(phase()).toBe('playingOut');

  // 4000 of the 4500 ms have gone when the new word stops the countdown. Closing the sheet starts
  // it in full again, so 4400 ms is too early and another 100 ms completes it.
  await pass(4000);
  expect(await openWord(flow)).toBe(true);
  await pass(60_000);
  expect([phase(), coach().target]).toEqual(['playingOut', 'none']);
  sheet().setOpen(false);
  await pass(4400);
  expect(phase()).toBe('playingOut');
  await pass(100);
  expect(phase()).toBe('softWall');
  flow.later();
  expect([leaveTo.mock.lastCall, coach().learnTourActive]).toEqual([['/(tabs)'], false]);
});

it('stops urging after a while, and leaves nothing behind when it is left', async () => {
  const { flow } = begin();
  await openWord(flow);
  // The ring comes on at 350 ms and rests 15 seconds later, while the target stays. In the save
  // dialog the same patience removes the target altogether.
  await pass(350 + 15_000);
  expect(coach()).toMatchObject({ target: 'addToLeitner', ringActive: false });
  await openDialog();
  await pass(15_000);
  expect(coach().target).toBe('none');

  coach().requestSignup?.();
  expect([leaveTo.mock.lastCall, progress().awaitingSignup]).toEqual([['/auth'], true]);
  leave();
  expect(coach()).toMatchObject({ sessionActive: false, requestSignup: null, target: 'none' });
});
