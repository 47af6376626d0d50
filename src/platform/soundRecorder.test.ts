import { renderHook } from '@testing-library/react-native';
import { useSoundRecorder } from './soundRecorder';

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
    if (mockRecorder.isTaken) throw new Error('start failed');
  },
  async stop() {
    mockRecorder.isPrepared = false;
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
  await result.current.start();
  expect(await result.current.stop()).toBe('file:///take.m4a');
});

it('has no recording when it is stopped before the microphone has heard anything', async () => {
  const { result } = renderHook(useSoundRecorder);
  await result.current.start();
  mockRecorder.hasHeard = false;
  expect(await result.current.stop()).toBeNull();
});
