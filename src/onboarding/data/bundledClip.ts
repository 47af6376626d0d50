/*
 * Holds the clip of the first run as plain data and resolves its hint to a line and a word before
 * anything plays. The timeline values come from the shared constant, the lines from a small
 * builder. Reading a clip is a pure function that tests and the flow can call directly, while the
 * hook keeps one result in state.
 */
import { useState } from 'react';
import { ONBOARDING_BUNDLED_CLIP_TIMELINE } from '@/leitner/model/onboardingClip';
import {
  resolveCue,
  resolveHintWordIndex,
  type OnboardingClip,
  type OnboardingClipCue,
  type OnboardingCueResolution,
} from '../model/onboardingClip';

/**
 * Splits on single spaces, so punctuation stays with its word ('Walter,') and a double space would
 * add an empty token. Word indexes count these tokens from 0.
 */
const line = (
  index: number,
  checksum: string,
  [startMs, endMs]: [number, number],
  text: string,
  textFa: string,
): OnboardingClipCue => ({
  index,
  checksum,
  startMs,
  endMs,
  text,
  textFa,
  tokens: text.split(' ').map((word) => ({ text: word })),
});

const CUES = [
  line(58, 'k3w9cfa', [650, 3680], 'Walter, who do you think this cake is for?', 'والتر، فکر می‌کنی این کیک مال کیه؟'),
  line(59, 'f7yoc2d', [3892, 5972], 'For you, of course. You ordered it.', 'معلومه، مال تو. خودت سفارشش دادی.'),
  line(60, 'o4tbl8n', [6184, 8124], 'Open the box and look inside.', 'جعبه رو باز کن و توش رو ببین.'),
  line(61, 'r6mbd1y', [8556, 11226], 'You really remembered my birthday, Ruby!', 'تو واقعاً تولدم یادت بود، روبی!'),
  line(62, 'h2cif5g', [11488, 12588], 'How could I forget?', 'مگه می‌شه یادم بره؟'),
];

/** A scene that ships with the app, so that the first run needs neither an account nor the network. */
export const ONBOARDING_BUNDLED_CLIP: OnboardingClip = {
  version: 4,
  videoId: ONBOARDING_BUNDLED_CLIP_TIMELINE.videoId,
  title: 'A Cake for Number Nine',
  hlsUrl: '',
  videoSource: require('@assets/video/onboarding-clip.mp4') as number,
  sourceOffsetMs: ONBOARDING_BUNDLED_CLIP_TIMELINE.offsetMs,
  posterUrl: 'pictures/a-cake-for-number-nine-poster.webp',
  language: 'en',
  startMs: 0,
  endMs: ONBOARDING_BUNDLED_CLIP_TIMELINE.lengthMs,
  startCue: { index: 58, checksum: 'k3w9cfa' },
  endCue: { index: 62, checksum: 'h2cif5g' },
  hintCue: { index: 61, checksum: 'r6mbd1y', wordIndex: 2, word: 'remembered' },
  cues: CUES,
};

export interface OnboardingClipState {
  clip: OnboardingClip;
  /** Where the clip was configured. */
  source: 'bundled';
  /**
   * Its cue is null when neither the index nor the checksum finds a line.
   */
  hint: OnboardingCueResolution;
  /**
   * Null when the line was not found or has no token at that index.
   */
  hintWordIndex: number | null;
  isLoading: false;
}

/**
 * The line is resolved first, because the word index is checked against the tokens of the line
 * found, wherever it stands. Here index 61 matches its checksum, and token 2 of 'You really
 * remembered my birthday, Ruby!' is 'remembered', so the result is 2.
 */
export function readOnboardingClip(clip: OnboardingClip): OnboardingClipState {
  const hint = resolveCue(clip.cues, clip.hintCue);
  return {
    clip,
    source: 'bundled',
    hint,
    hintWordIndex: resolveHintWordIndex(hint.cue, clip.hintCue.wordIndex),
    isLoading: false,
  };
}

/** The same record for the life of the screen. */
export const useOnboardingClip = (): OnboardingClipState =>
  useState(() => readOnboardingClip(ONBOARDING_BUNDLED_CLIP))[0];
