/*
 * Runs the microphone through idle, recording and recorded, with one toggle for both starting and
 * stopping. While it records, a timer reads the recorder, feeds the live bars through a shared
 * value and gathers the levels of the whole take in a ref. Stopping turns those levels into an
 * envelope and hands the file to the caller.
 */
import { useEffect, useRef, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { askForMicrophone, useSoundRecorder } from '@/platform/soundRecorder';
import { haptics } from '@/shell/kit/haptics';
import { downsampleEnvelope, LIVE_BARS, meteringToLevel } from '../../../model/takeLevels';
import { pushLevel, settleLevels } from './PathLevelBars';

const METER_MS = 100;
/**
 * Smaller changes of the clock leave the state as it is and so cause no redraw.
 */
const CLOCK_STEP_MS = 50;

interface TakeEvents {
  onStart: () => void;
  onRecorded: (uri: string, durationMs: number) => void;
  onPermissionDenied: () => void;
}

/** Records the learner, take after take. */
export function useTake({ onStart, onRecorded, onPermissionDenied }: TakeEvents) {
  const recorder = useSoundRecorder();
  const [phase, setPhase] = useState<'idle' | 'recording' | 'recorded'>('idle');
  const [liveMs, setLiveMs] = useState(0);
  const [take, setTake] = useState<{ durationMs: number; envelope: number[] }>({ durationMs: 0, envelope: [] });
  const levels = useSharedValue<number[]>([]);
  const samples = useRef<number[]>([]);
  const isHere = useRef(false);
  // The microphone takes a moment to open and to close; presses meanwhile would start it twice.
  const isSwitching = useRef(false);

  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);

  // Refreshed after each render, so the timer below depends on the phase alone.
  const readLevel = useRef(() => {});
  useEffect(() => {
    readLevel.current = () => {
      try {
        const now = recorder.read();
        if (!now) return;
        const level = meteringToLevel(now.decibels);
        samples.current.push(level);
        pushLevel(levels, level, LIVE_BARS);
        setLiveMs((shown) => (Math.abs(now.durationMs - shown) > CLOCK_STEP_MS ? now.durationMs : shown));
      } catch {
        // The next reading may succeed.
      }
    };
  });
  useEffect(() => {
    if (phase !== 'recording') return undefined;
    const timer = setInterval(() => readLevel.current(), METER_MS);
    return () => clearInterval(timer);
  }, [phase]);

  const start = async () => {
    if (!(await askForMicrophone())) {
      haptics.warning();
      onPermissionDenied();
      return;
    }
    // The screen may have been left while the permission was being asked for.
    if (!isHere.current) return;
    samples.current = [];
    settleLevels(levels, LIVE_BARS);
    setLiveMs(0);
    // The caller hears of it before the microphone opens, so that it can silence the clip first.
    onStart();
    haptics.tap();
    await recorder.start();
    // If the screen was left while the microphone opened, it is closed again at once.
    if (isHere.current) setPhase('recording');
    else await recorder.stop();
  };

  const stop = async () => {
    // Read before stopping, while the recorder can still tell its length; a reading of 0 falls
    // back to the last clock shown.
    const durationMs = lengthOf(recorder) || liveMs;
    const uri = await recorder.stop();
    settleLevels(levels, LIVE_BARS);
    // Without a file there is no take, and onRecorded is not called.
    if (!uri) {
      setPhase('idle');
      return;
    }
    setTake({ durationMs, envelope: downsampleEnvelope(samples.current) });
    setPhase('recorded');
    haptics.success();
    onRecorded(uri, durationMs);
  };

  const toggle = async () => {
    if (isSwitching.current) return;
    isSwitching.current = true;
    try {
      // A failure on either path lands in the catch, which returns to idle so that a new press
      // starts afresh.
      await (phase === 'recording' ? stop() : start());
    } catch {
      haptics.error();
      setPhase('idle');
    } finally {
      isSwitching.current = false;
    }
  };

  return { phase, liveMs, ...take, levels, toggle: () => void toggle() };
}

function lengthOf(recorder: ReturnType<typeof useSoundRecorder>): number {
  try {
    return recorder.read()?.durationMs ?? 0;
  } catch {
    return 0;
  }
}
