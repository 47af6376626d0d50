import type { MicSpeechEvent, NokaBubble, SpeechRecognizer } from './nokaBubbleTypes';
import { encodeWav, SPEECH_SAMPLE_RATE } from './wav';

export const nokaBubble: NokaBubble | null = null;

const ENGINE = 'server';
/** What browsers do for calls takes sounds away that recognisers need. */
const UNTOUCHED = { echoCancellation: false, noiseSuppression: false, autoGainControl: false };
const LEVEL_MS = 90;
/** Softer than this counts as silence, and a voice close to the microphone as the loudest. */
const QUIETEST_DB = -60;
const LOUDEST_DB = -10;

interface Recording {
  recorder: MediaRecorder;
  /** Closes the microphone. */
  close(): void;
}

const listeners = new Set<(event: MicSpeechEvent) => void>();
let recording: Recording | null = null;
/** Raised by every start and cancellation: a microphone that opens under an earlier number is closed again. */
let generation = 0;

const tell = (event: MicSpeechEvent) => {
  for (const listener of [...listeners]) listener(event);
};

/** A browser only records: the text comes from the backend. */
const browserRecorder: SpeechRecognizer = {
  async startSpeech() {
    const own = ++generation;
    const stream = await navigator.mediaDevices.getUserMedia({ audio: UNTOUCHED });
    if (own !== generation) {
      closeStream(stream);
      return null;
    }
    recording = record(stream);
    tell({ type: 'start', engine: ENGINE });
    return ENGINE;
  },
  async stopSpeech() {
    recording?.recorder.stop();
  },
  async cancelSpeech() {
    generation += 1;
    recording?.close();
    recording = null;
  },
  addListener(_event, listener) {
    listeners.add(listener);
    return { remove: () => void listeners.delete(listener) };
  },
};

/** A page that is not served over a safe connection gets no microphone. */
const canRecord = typeof navigator !== 'undefined' && 'mediaDevices' in navigator && 'MediaRecorder' in globalThis;

export const speechRecognizer: SpeechRecognizer | null = canRecord ? browserRecorder : null;

function record(stream: MediaStream): Recording {
  const startedAt = performance.now();
  const recorder = new MediaRecorder(stream, { audioBitsPerSecond: 128_000 });
  const parts: Blob[] = [];
  const stopMetering = meter(stream);
  const leave = () => {
    if (document.visibilityState === 'visible') return;
    own.close();
    recording = null;
    tell({ type: 'error', code: 'interrupted' });
  };
  const own: Recording = {
    recorder,
    close() {
      stopMetering();
      document.removeEventListener('visibilitychange', leave);
      recorder.onstop = null;
      closeStream(stream);
    },
  };
  document.addEventListener('visibilitychange', leave);
  recorder.ondataavailable = ({ data }) => parts.push(data);
  recorder.onstop = async () => {
    const durationMs = performance.now() - startedAt;
    own.close();
    recording = null;
    const endedIn = generation;
    try {
      const uri = URL.createObjectURL(await toWav(new Blob(parts, { type: recorder.mimeType })));
      if (endedIn === generation) tell({ type: 'end', text: '', engine: ENGINE, durationMs, uri });
      else URL.revokeObjectURL(uri);
    } catch {
      if (endedIn === generation) tell({ type: 'error', code: 'unreadable' });
    }
  };
  recorder.start();
  return own;
}

function closeStream(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

/** Tells how loud it is until it is stopped. */
function meter(stream: MediaStream): () => void {
  const context = new AudioContext();
  const analyser = context.createAnalyser();
  context.createMediaStreamSource(stream).connect(analyser);
  const samples = new Float32Array(analyser.fftSize);
  const timer = setInterval(() => {
    analyser.getFloatTimeDomainData(samples);
    const power = samples.reduce((sum, sample) => sum + sample * sample, 0) / samples.length;
    const level = (10 * Math.log10(power) - QUIETEST_DB) / (LOUDEST_DB - QUIETEST_DB);
    tell({ type: 'level', level: Math.max(0, Math.min(1, level)) });
  }, LEVEL_MS);
  return () => {
    clearInterval(timer);
    void context.close();
  };
}

/** Browsers record in containers of their own; the context that reads them brings them to its own rate. */
async function toWav(recorded: Blob): Promise<Blob> {
  const context = new OfflineAudioContext(1, 1, SPEECH_SAMPLE_RATE);
  const sound = await context.decodeAudioData(await recorded.arrayBuffer());
  return new Blob([encodeWav(sound.getChannelData(0))], { type: 'audio/wav' });
}
