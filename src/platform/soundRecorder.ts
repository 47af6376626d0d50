import {
  RecordingPresets,
  requestRecordingPermissionsAsync,
  setAudioModeAsync,
  useAudioPlayer,
  useAudioRecorder,
  type AudioRecorder,
} from 'expo-audio';
import { useEffect, useRef } from 'react';
import { deleteRecordings } from './captures';

export interface SoundRecorder {
  /** Prepares the microphone and records; it fails where there is none, or when the phone keeps it from the app. */
  start(): Promise<void>;
  /** Null while nothing is recorded. */
  read(): { durationMs: number; decibels: number | undefined } | null;
  /** The address of the recording, if there is one. */
  stop(): Promise<string | null>;
}

export interface SoundPlayer {
  load(uri: string): void;
  playFromStart(): Promise<void>;
  /** Stands still at the start. */
  rewind(): Promise<void>;
  read(): { isPlaying: boolean; seconds: number; duration: number };
}

export const askForMicrophone = async (): Promise<boolean> => (await requestRecordingPermissionsAsync()).granted;

/**
 * A recorder that lives as long as the component that asks for it. What it records then is given up, and its files are
 * deleted; so is a recording when the next one begins.
 */
export function useSoundRecorder(): SoundRecorder {
  const running = useRef<AudioRecorder | null>(null);
  // Stands before the recorder, which is released with the component: its microphone is closed first.
  useEffect(
    () => () => {
      const recorder = running.current;
      void (async () => {
        if (recorder) await closeMicrophone(recorder).catch(() => undefined);
        await deleteRecordings().catch(() => undefined);
      })();
    },
    [],
  );
  const recorder = useAudioRecorder({ ...RecordingPresets.HIGH_QUALITY, isMeteringEnabled: true });
  return {
    async start() {
      await deleteRecordings().catch(() => undefined);
      await setAudioModeAsync({ allowsRecording: true, playsInSilentMode: true });
      try {
        await recorder.prepareToRecordAsync();
        recorder.record();
        running.current = recorder;
      } catch (error) {
        // A recorder that stays prepared can't be prepared again.
        await closeMicrophone(recorder).catch(() => undefined);
        throw error;
      }
    },
    read() {
      const { isRecording, durationMillis, metering } = recorder.getStatus();
      return isRecording ? { durationMs: durationMillis, decibels: metering } : null;
    },
    async stop() {
      running.current = null;
      const outcome = await closeMicrophone(recorder);
      return isWithoutSound(outcome) ? null : recorder.uri;
    },
  };
}

/** A phone that was stopped too early leaves a file that nobody can play. It tells so only by naming no address. */
const isWithoutSound = (outcome: unknown): boolean =>
  typeof outcome === 'object' && outcome !== null && !('url' in outcome);

async function closeMicrophone(recorder: AudioRecorder): Promise<unknown> {
  try {
    return await recorder.stop();
  } finally {
    await endRecordingMode();
  }
}

/** Lets the sound of other apps in again. */
const endRecordingMode = () =>
  setAudioModeAsync({ allowsRecording: false, playsInSilentMode: true, interruptionMode: 'mixWithOthers' }).catch(
    () => undefined,
  );

export function useSoundPlayer(): SoundPlayer {
  const player = useAudioPlayer(null);
  const rewind = async () => {
    player.pause();
    await player.seekTo(0);
  };
  return {
    load: (uri) => player.replace({ uri }),
    rewind,
    async playFromStart() {
      await player.seekTo(0);
      player.play();
    },
    read: () => ({ isPlaying: player.playing, seconds: player.currentTime, duration: player.duration }),
  };
}
