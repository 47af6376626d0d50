/*
 * Runs the recorder hook against a fake microphone and fake files. It covers a start that fails
 * and is tried again, a stop before any sound, and the deletion of old recordings. The fake
 * recorder is one object that all the tests share, so what one test sets in it is still there in
 * the next.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { createFolder, forgetFiles, getCacheFolder, isFolder, writeFile } from './fakes/files';
import { useSoundRecorder } from './soundRecorder';

jest.mock('./files', () => jest.requireActual('./fakes/files'));
afterAll(forgetFiles);

/** The phone's recorder: it has to be stopped before it can be prepared again. */
const mockRecorder = {
  uri: 'file:///take.m4a',
  isPrepared: false,
  isTaken: false,
  hasHeard: true,
  async prepareToRecordAsync() {
    if (mockRecorder.isPrepared) throw new Error('The recorder is already prepared');
    mockRecorder.isPrepared = true;
  },
  record() {
    // Fails after the preparation, so the recorder is left prepared unless somebody stops it.
    if (mockRecorder.isTaken) throw new Error('start failed');
  },
  async stop() {
    mockRecorder.isPrepared = false;
    // An outcome without `url` is how the hook learns that nothing was recorded; `uri` is set even
    // then.
    return mockRecorder.hasHeard ? { url: mockRecorder.uri } : {};
  },
};
jest.mock('expo-audio', () => ({
  RecordingPresets: {},
  setAudioModeAsync: async () => undefined,
  useAudioRecorder: () => mockRecorder,
}));

it('records once the microphone is free that another app had taken', async () => {
  const { result } = renderHook(useSoundRecorder);
  mockRecorder.isTaken = true;
  await expect(result.current.start()).rejects.toThrow('start failed');
  mockRecorder.isTaken = false;
  // Passes only because the failed start stopped the recorder: otherwise the preparation would
  // throw "already prepared".
  await result.current.start();
  expect(await result.current.stop()).toBe('file:///take.m4a');
});

it('has no recording when it is stopped before the microphone has heard anything', async () => {
  const { result } = renderHook(useSoundRecorder);
  await result.current.start();
  mockRecorder.hasHeard = false;
  expect(await result.current.stop()).toBeNull();
});

it('keeps the latest recording only, and none once its screen is gone', async () => {
  // The phone's library names each file anew, in a folder that it makes when it is missing.
  const folder = `${getCacheFolder()}Audio/`;
  const leaveRecording = () => {
    createFolder(folder);
    writeFile(`${folder}recording.m4a`, 'sound');
  };
  const { result, unmount } = renderHook(useSoundRecorder);
  leaveRecording();
  await result.current.start();
  // Starting clears away what the take before it left.
  expect(isFolder(folder)).toBe(false);
  leaveRecording();
  await result.current.stop();
  // Stopping must leave the files alone, since the caller has only now been given the address.
  expect(isFolder(folder)).toBe(true);
  unmount();
  // The hook deletes in the background after unmounting, so the folder is not gone at once.
  await waitFor(() => expect(isFolder(folder)).toBe(false));
});
