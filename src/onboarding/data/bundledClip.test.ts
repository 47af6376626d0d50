/*
 * Checks that the stored clip's hint leads to a real word of its line, and that resolving a cue or
 * a word index copes with moved, tied and missing targets.
 */
import { readOnboardingClip, ONBOARDING_BUNDLED_CLIP } from './bundledClip';
import { resolveCue, resolveHintWordIndex, type OnboardingClipCue } from '../model/onboardingClip';

const cue = (index: number, checksum: string): OnboardingClipCue => ({
  index,
  checksum,
  startMs: 0,
  endMs: 0,
  text: '',
  textFa: '',
  tokens: [{ text: 'one' }, { text: 'two' }],
});

it('finds the word to tap in the stored clip', () => {
  const { clip, hint, hintWordIndex } = readOnboardingClip(ONBOARDING_BUNDLED_CLIP);
  // Found by index, so the fourth line must keep both its index and its checksum.
  expect(hint).toEqual({ cue: clip.cues[3], via: 'index' });
  expect(hint.cue?.tokens[hintWordIndex ?? -1]?.text).toBe(clip.hintCue.word);
  expect(clip.cues.map(({ tokens }) => tokens.length)).toEqual([9, 7, 6, 6, 4]);
});

// Each row looks for index 5 with checksum 'a'. In the third row the distances are 4, 1 and 1, and
// a later line wins only if strictly nearer, so 4 stays ahead of 6.
it.each([
  ['in its place', [cue(4, 'x'), cue(5, 'a')], 5, 'index'],
  ['two lines further on', [cue(5, 'x'), cue(6, 'y'), cue(7, 'a')], 7, 'scan'],
  ['nearest to its place, the earlier one of two', [cue(1, 'a'), cue(4, 'a'), cue(6, 'a')], 4, 'scan'],
  ['nowhere', [cue(5, 'x')], undefined, 'none'],
])('finds a line %s', (_where, cues, index, via) => {
  const found = resolveCue(cues, { index: 5, checksum: 'a' });
  expect([found.cue?.index, found.via]).toEqual([index, via]);
});

it('has no hint word beyond the ends of its line', () => {
  const line = cue(5, 'a');
  expect([0, 1, 2, -1, undefined].map((index) => resolveHintWordIndex(line, index))).toEqual([0, 1, null, null, null]);
  expect(resolveHintWordIndex(null, 0)).toBeNull();
});
