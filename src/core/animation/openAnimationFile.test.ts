/*
 * Checks which sources openAnimationFile tries, in which order, and what it reports when they
 * fail. The tests alter the fake asset and set a pattern for sources that must not open; the fake
 * runtime notes each source it is asked for.
 */
import { packaged } from '@/platform/fakes/animation/animationAssets';
import { openedSources, runtime } from '@/platform/fakes/animation/animationRuntime';
import { openAnimationFile } from './openAnimationFile';

/**
 * A copy, because the tests change the packaged asset in place and the original values must be put
 * back before each one.
 */
const atStart = { ...packaged };
beforeEach(() => {
  Object.assign(packaged, atStart);
  runtime.failingSources = null;
  // Emptied in place, since the fake runtime holds on to this very array.
  openedSources.length = 0;
});

const RESOURCE = 'assets_rive_nok';
const broken = new Error('no disk');

// Each row gives the changes to the asset, the pattern of failing sources, the sources expected in
// order and whether the raw resource was the one that opened.
it.each([
  ['the file on the device', {}, null, ['file:///cache/nok.riv'], false],
  [
    'its address, when it cannot be brought to the device',
    { failure: broken },
    null,
    ['http://localhost/nok.riv'],
    false,
  ],
  ['the raw resource, when the file does not open', {}, /^file/, ['file:///cache/nok.riv', RESOURCE], true],
  ['the raw resource alone, when there is no address', { uri: '', localUri: null }, null, [RESOURCE], true],
])('opens %s', async (_what, asset, failingSources, sources, isResource) => {
  Object.assign(packaged, asset);
  runtime.failingSources = failingSources;
  expect(await openAnimationFile('nok')).toEqual({ file: { figure: sources.at(-1) }, isResource });
  // Comparing the whole list also proves that nothing more is tried once a source has opened.
  expect(openedSources).toEqual(sources);
});

it('tells about each attempt, and fails with the address when none works', async () => {
  // Matches every source that has at least one character, so both attempts fail.
  runtime.failingSources = /./;
  const log: string[] = [];
  await expect(openAnimationFile('nok', (text) => log.push(text))).rejects.toThrow(
    "no usable source for nok.riv (uri 'file:///cache/nok.riv')",
  );
  expect(log).toEqual([
    'file: from file:///cache/nok.riv',
    'file: file:///cache/nok.riv failed — cannot open',
    'file: from raw resource assets_rive_nok',
    'file: raw resource assets_rive_nok failed — cannot open',
  ]);
});
