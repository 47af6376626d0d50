import { useEffect, useRef, useState } from 'react';
import { useSharedValue, withTiming, type SharedValue } from 'react-native-reanimated';
import {
  addMicSpeechListener,
  cancelMicSpeech,
  isMicSpeechAvailable,
  startMicSpeech,
  stopMicSpeech,
} from '@/bubble/data/bubbleService';
import { stopSpeaking } from '@/core/speech/speakWord';
import type { MicSpeechEvent } from '@/platform/nokaBubbleTypes';
import { deleteSoundFile, readSoundFile } from '@/platform/soundFile';
import { askForMicrophone } from '@/platform/soundRecorder';
import { haptics } from '@/shell/kit/haptics';
import { activeWordsAnalytics } from '../../data/activeWordsAnalytics';
import { transcribeSpeech } from '../../data/transcribeSpeech';
import { changedWordIndexes, tidyTranscript } from '../../model/transcript';

export type SpeechInputPhase =
  | 'idle'
  | 'starting'
  | 'listening'
  /** Listening has been stopped, and its end is awaited. */
  | 'settling'
  /** The backend listens to the recording. */
  | 'correcting'
  | 'done';

type SpeechInputError = 'permission' | 'mic' | 'empty' | 'interrupted';

interface SpeechState {
  phase: SpeechInputPhase;
  text: string;
  /** Words of the text that the backend understood differently. */
  correctedIndexes: number[];
  /** With "server" there is no text before the end. */
  engine: string | null;
  modelLoading: boolean;
  error: SpeechInputError | null;
}

export interface SpeechInput extends SpeechState {
  available: boolean;
  /** How loud the voice is, from 0 to 1. */
  level: SharedValue<number>;
  start(): Promise<void>;
  stop(): void;
  /** Gives up a recording; what was understood so far stays. */
  cancel(): void;
  reset(): void;
  /** Replaces the text by what the learner made of it. */
  setText(text: string): void;
}

const SILENT: SpeechState = {
  phase: 'idle',
  text: '',
  correctedIndexes: [],
  engine: null,
  modelLoading: false,
  error: null,
};

/** Turns what the learner says into text, for one place on the screen. The words are likely to be said. */
export function useSpeechInput(hintWords: string[]): SpeechInput {
  const [state, setState] = useState(SILENT);
  const change = (part: Partial<SpeechState>) => setState((before) => ({ ...before, ...part }));
  const level = useSharedValue(0);
  const fadeTo = (value: number, duration: number) => level.set(withTiming(value, { duration }));
  const isRunning = useRef(false);
  // Raised by every start, by every cancellation, and when the screen goes: whatever began before has no say any more.
  const generation = useRef(0);

  const finish = async ({ text, engine, durationMs, uri }: Extract<MicSpeechEvent, { type: 'end' }>) => {
    const own = generation.current;
    const local = tidyTranscript(text);
    change({ text: local, modelLoading: false });
    fadeTo(0, 200);
    let final = local;
    if (uri) {
      change({ phase: 'correcting' });
      final = (await transcribe(uri, hintWords)) || local;
    }
    if (generation.current !== own) return;
    const corrected = final !== local;
    activeWordsAnalytics.speechCaptured({
      engine,
      durationMs: Math.round(durationMs),
      chars: final.length,
      corrected,
      error: final ? null : 'empty',
    });
    if (final) {
      change({ phase: 'done', text: final, correctedIndexes: corrected ? changedWordIndexes(local, final) : [] });
      haptics.success();
    } else {
      change({ phase: 'idle', error: 'empty' });
      haptics.warning();
    }
  };

  const follow = (event: MicSpeechEvent) => {
    if (!isRunning.current) {
      // Nobody else deletes the recording of an answer that was given up.
      if (event.type === 'end' && event.uri) forget(event.uri);
      return;
    }
    switch (event.type) {
      case 'start':
      case 'engine':
        return change({ engine: event.engine });
      case 'loading':
        return change({ modelLoading: event.loading });
      case 'level':
        return fadeTo(event.level, 90);
      case 'text':
        return change({ text: tidyTranscript(event.text) });
      case 'end':
        isRunning.current = false;
        return void finish(event);
      case 'error':
        isRunning.current = false;
        fadeTo(0, 200);
        change({ phase: 'idle', modelLoading: false, error: event.code === 'interrupted' ? 'interrupted' : 'mic' });
        activeWordsAnalytics.speechCaptured({
          engine: 'none',
          durationMs: 0,
          chars: 0,
          corrected: false,
          error: event.code,
        });
    }
  };
  const latestFollow = useRef(follow);
  useEffect(() => {
    latestFollow.current = follow;
  });
  useEffect(() => {
    const unsubscribe = addMicSpeechListener((event) => latestFollow.current(event));
    return () => {
      unsubscribe();
      generation.current += 1;
      if (isRunning.current) void cancelMicSpeech();
      isRunning.current = false;
    };
  }, []);

  const start = async () => {
    if (!isMicSpeechAvailable || isRunning.current) return;
    const own = ++generation.current;
    change({ phase: 'starting', text: '', correctedIndexes: [], error: null });
    stopSpeaking();
    const isAllowed = await askForMicrophone().catch(() => false);
    if (generation.current !== own) return;
    if (!isAllowed) {
      change({ phase: 'idle', error: 'permission' });
      haptics.warning();
      return;
    }
    isRunning.current = true;
    haptics.press();
    const engine = await startMicSpeech(hintWords);
    if (generation.current !== own) {
      // Given up meanwhile, perhaps before the phone had begun.
      if (engine && !isRunning.current) void cancelMicSpeech();
      return;
    }
    if (!engine) {
      isRunning.current = false;
      setState((before) => ({ ...before, phase: 'idle', error: before.error ?? 'mic' }));
    } else if (isRunning.current) change({ phase: 'listening', engine });
  };

  const cancel = () => {
    generation.current += 1;
    if (isRunning.current) void cancelMicSpeech();
    isRunning.current = false;
    fadeTo(0, 150);
    change({ phase: 'idle', modelLoading: false });
  };

  return {
    ...state,
    available: isMicSpeechAvailable,
    level,
    start,
    cancel,
    stop() {
      if (!isRunning.current) return;
      haptics.tap();
      change({ phase: 'settling' });
      void stopMicSpeech();
    },
    reset() {
      cancel();
      change({ text: '', correctedIndexes: [], error: null });
    },
    setText: (text) => change({ text, correctedIndexes: [] }),
  };
}

/** What the backend understands of a recording, which is deleted; empty when it cannot tell. */
async function transcribe(uri: string, hintWords: string[]): Promise<string> {
  try {
    const { base64 } = await readSoundFile(uri);
    return tidyTranscript(await transcribeSpeech({ audioBase64: base64, format: 'wav', hintWords }));
  } catch {
    return '';
  } finally {
    forget(uri);
  }
}

function forget(uri: string) {
  try {
    deleteSoundFile(uri);
  } catch {
    // The system clears its cache by itself.
  }
}
