/*
 * Checks what the level and memory stores keep, and how picking a line depends on that memory. The
 * stores are shared by the tests of this file, so the order of calls within a test matters: each
 * report or pick starts from what the one before it left.
 */
import { keyValueStore } from '@/platform/keyValueStore';
import { pickNokLine } from './pickNokLine';
import { useNokLevel } from './useNokLevel';
import { useNokMemory } from './useNokMemory';

// Clears the lines already said, so that the first pick of a test excludes none.
beforeEach(() => useNokMemory.getState().reset());

it('counts a stored record that cannot be read as restored', async () => {
  // The store starts restoring as soon as its module loads, so the broken record has to be written
  // first, through the same fresh set of modules.
  jest.resetModules();
  const fresh = (require('@/platform/keyValueStore') as typeof import('@/platform/keyValueStore')).keyValueStore;
  await fresh.setItem('noka-nok-level', '{broken');
  const store = (require('./useNokLevel') as typeof import('./useNokLevel')).useNokLevel;
  await new Promise(setImmediate);
  expect(store.getState()).toMatchObject({ xp: 0, level: 1, celebratedLevel: null, hasHydrated: true });
});

it('celebrates a level only when it was gained after the first report, and again when it was lost', () => {
  const { reportXp, markCelebrated } = useNokLevel.getState();
  const levels = () => [useNokLevel.getState().level, useNokLevel.getState().celebratedLevel];
  // 700 points reach level 3, and a first report counts as celebrated. Later, 400 points pull both
  // values down to 2, so regaining level 3 leaves a moment to play.
  reportXp(700);
  expect(levels()).toEqual([3, 3]);
  reportXp(1600);
  expect(levels()).toEqual([4, 3]);
  markCelebrated(4);
  reportXp(400);
  expect(levels()).toEqual([2, 2]);
  reportXp(700);
  expect(levels()).toEqual([3, 2]);

  const listener = jest.fn();
  const stop = useNokLevel.subscribe(listener);
  reportXp(700);
  stop();
  expect(listener).not.toHaveBeenCalled();
});

it('never says the same line twice in a row, also after a restart', async () => {
  // The situation has two lines, so excluding the last one leaves a single choice: even 0.99 gives
  // the second line after the first.
  const ids = [0, 0, 0, 0.99].map((chance) => pickNokLine('thinkLensGag', {}, () => chance)?.id);
  expect(ids).toEqual(['thinkLensGag.1', 'thinkLensGag.2', 'thinkLensGag.1', 'thinkLensGag.2']);
  await new Promise(setImmediate);
  expect(JSON.parse((await keyValueStore.getItem('noka-nok-memory')) ?? '')).toMatchObject({
    lastLineId: { thinkLensGag: 'thinkLensGag.2' },
  });
});

it('leaves out lines whose values are missing', () => {
  expect(pickNokLine('streakMilestone', { name: 'سارا' })).toBeNull();
  expect(useNokMemory.getState().lastLineId).toEqual({});
  expect(pickNokLine('firstMeet', { name: ' سارا ' }, () => 0.3)?.text).toContain('سلام سارا!');
  // A blank name is trimmed to nothing and counts as missing, which drops firstMeet.2; the twelve
  // evenly spread chances reach the other three.
  const nameless = Array.from({ length: 12 }, (_, i) => pickNokLine('firstMeet', { name: '  ' }, () => i / 12)?.id);
  expect(new Set(nameless)).toEqual(new Set(['firstMeet.1', 'firstMeet.3', 'firstMeet.4']));
});
