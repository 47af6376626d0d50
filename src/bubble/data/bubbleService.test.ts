/*
 * Checks that the bubble's facade answers in every kind of build: without the native module, with
 * one that lacks functions, and with one that throws, rejects or returns null. The facade looks at
 * the module while it loads, so each case mocks the platform file first and then requires the
 * facade afresh. A second test makes sure that arguments and answers pass through unchanged when
 * the module works.
 */
import type { NokaBubble } from '@/platform/nokaBubbleTypes';

/** The facade, as it is in a build with this module. */
function load(module: NokaBubble | null): typeof import('./bubbleService') {
  // Without the reset, `require` would return the facade of the case before, with its availability
  // constants already settled.
  jest.resetModules();
  // `doMock` is not hoisted, so it can use the `module` argument; it must run before the `require`
  // below. One object plays both the bubble and the speech recognizer.
  jest.doMock('@/platform/nokaBubble', () => ({ nokaBubble: module, speechRecognizer: module }));
  return require('./bubbleService');
}
const broken = () => {
  throw new Error('The module has crashed');
};
const refused = () => Promise.reject(new Error('The module has refused'));

// `opened` tells two failures apart: null when `openInPackage` does not exist, false when it
// exists but throws.
it.each<[string, NokaBubble | null, { isAvailable: boolean; canHear: boolean; opened: boolean | null }]>([
  ['without the module', null, { isAvailable: false, canHear: false, opened: null }],
  ['with an older module', {}, { isAvailable: true, canHear: false, opened: null }],
  [
    'with a module that fails',
    {
      canDrawOverlays: broken,
      isIgnoringBatteryOptimizations: broken,
      getAutoPause: broken,
      manufacturer: broken,
      start: broken,
      stop: broken,
      openInPackage: broken,
      captionPackStatus: refused,
      // These two succeed with null, which reaches the fixed answer through `??` and not through
      // the `catch`.
      localModelState: () => null,
      speechEngines: async () => null,
      startSpeech: refused,
      stopSpeech: refused,
      addListener: broken,
    },
    { isAvailable: true, canHear: true, opened: false },
  ],
])('%s everybody gets an answer', async (_build, module, { isAvailable, canHear, opened }) => {
  const bubble = load(module);
  expect([bubble.isBubbleAvailable, bubble.isMicSpeechAvailable]).toEqual([isAvailable, canHear]);
  expect([bubble.canDrawOverlays(), bubble.isMiui(), bubble.startBubble(), bubble.isBubbleRunning()]).toEqual(
    Array(4).fill(false),
  );
  // These two fall back to true, unlike the others: an unknown battery state then does not hold up
  // the setup.
  expect([bubble.isIgnoringBatteryOptimizations(), bubble.getBubbleAutoPause()]).toEqual([true, true]);
  expect(bubble.deviceMaker()).toBe('');
  expect(bubble.openUrlInPackage('https://noka.example', 'com.example')).toBe(opened);
  expect(bubble.getLocalModelState()).toEqual({ status: 'unsupported', downloaded: 0, total: 0, error: null });
  expect(await bubble.getCaptionPackStatus()).toBe('unsupported');
  expect(await bubble.getSpeechEngines()).toEqual({ googleOnDevice: false, local: false, pack: 'unsupported' });
  expect(await bubble.startMicSpeech(['word'])).toBeNull();
  // Nothing to compare here: the calls pass by not throwing. With the broken `addListener` there
  // is no subscription, yet the returned function can still be called.
  bubble.stopBubble();
  await bubble.stopMicSpeech();
  bubble.addMicSpeechListener(() => undefined)();
});

it('hands everything on to a module that works', async () => {
  const listener = jest.fn();
  const remove = jest.fn();
  const module = {
    openInPackage: jest.fn(() => true),
    setAutoPause: jest.fn(),
    startSpeech: jest.fn(async () => 'local'),
    addListener: jest.fn(() => ({ remove })),
  };
  const bubble = load(module);
  expect(bubble.openUrlInPackage('https://noka.example', 'com.example')).toBe(true);
  expect(module.openInPackage).toHaveBeenCalledWith('https://noka.example', 'com.example');
  bubble.setBubbleAutoPause(false);
  expect(module.setAutoPause).toHaveBeenCalledWith(false);
  expect(await bubble.startMicSpeech(['word', 'other'])).toBe('local');
  expect(module.startSpeech).toHaveBeenCalledWith(['word', 'other']);
  // Subscribes and at once calls the function it got back, so `remove` must have run exactly once.
  bubble.addMicSpeechListener(listener)();
  expect(module.addListener).toHaveBeenCalledWith('onSpeech', listener);
  expect(remove).toHaveBeenCalledTimes(1);
});
