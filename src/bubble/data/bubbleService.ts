import { nokaBubble, speechRecognizer } from '@/platform/nokaBubble';
import type {
  CaptionPackStatus,
  LocalModelState,
  MicSpeechEvent,
  SpeechEngineAvailability,
} from '@/platform/nokaBubbleTypes';

// The only way to the floating bubble's native module. Where a build lacks the module or a function of it, or the
// call fails, the caller gets a fixed answer and never an exception.

/** Whether this build has the floating bubble. */
export const isBubbleAvailable: boolean = nokaBubble !== null;

/** Whether the learner's voice can become text here. */
export const isMicSpeechAvailable: boolean = typeof speechRecognizer?.startSpeech === 'function';

function ask<T>(call: () => T | null | undefined, otherwise: T): T {
  try {
    return call() ?? otherwise;
  } catch {
    return otherwise;
  }
}

async function request<T>(call: () => Promise<T | null> | undefined, otherwise: T): Promise<T> {
  try {
    return (await call()) ?? otherwise;
  } catch {
    return otherwise;
  }
}

export const canDrawOverlays = (): boolean => ask(() => nokaBubble?.canDrawOverlays?.(), false);
export const openOverlaySettings = (): boolean => ask(() => nokaBubble?.openOverlaySettings?.(), false);
/** MIUI has a page of its own for what apps may do in the background. */
export const isMiui = (): boolean => ask(() => nokaBubble?.isMiui?.(), false);
export const openMiuiPermissions = (): boolean => ask(() => nokaBubble?.openMiuiPermissions?.(), false);
/** In small letters; empty when it is not known. */
export const deviceMaker = (): string => ask(() => nokaBubble?.manufacturer?.(), '');
export const isIgnoringBatteryOptimizations = (): boolean =>
  ask(() => nokaBubble?.isIgnoringBatteryOptimizations?.(), true);
export const openBatterySettings = (): boolean => ask(() => nokaBubble?.openBatterySettings?.(), false);

/** Whether the video pauses while the bubble reads the screen. */
export const getBubbleAutoPause = (): boolean => ask(() => nokaBubble?.getAutoPause?.(), true);
export const setBubbleAutoPause = (isOn: boolean): void => ask(() => nokaBubble?.setAutoPause?.(isOn), undefined);
export const startBubble = (): boolean => ask(() => nokaBubble?.start?.(), false);
export const stopBubble = (): void => ask(() => nokaBubble?.stop?.(), undefined);
export const isBubbleRunning = (): boolean => ask(() => nokaBubble?.isRunning?.(), false);

/** Opens a link inside one app, and tells whether it could; null where the build cannot do that. */
export const openUrlInPackage = (url: string, packageName: string): boolean | null =>
  nokaBubble?.openInPackage ? ask(() => nokaBubble?.openInPackage?.(url, packageName), false) : null;

export const getCaptionPackStatus = (): Promise<CaptionPackStatus> =>
  request(() => nokaBubble?.captionPackStatus?.(), 'unsupported');
export const downloadCaptionPack = (): void => ask(() => nokaBubble?.downloadCaptionPack?.(), undefined);

const NO_MODEL: LocalModelState = { status: 'unsupported', downloaded: 0, total: 0, error: null };

export const getLocalModelState = (): LocalModelState => ask(() => nokaBubble?.localModelState?.(), NO_MODEL);
/** Begins or goes on; the address is that of the model's folder and ends in "/". */
export const downloadLocalModel = (baseUrl: string): void =>
  ask(() => nokaBubble?.downloadLocalModel?.(baseUrl), undefined);
export const pauseLocalModel = (): void => ask(() => nokaBubble?.pauseLocalModel?.(), undefined);
export const deleteLocalModel = (): void => ask(() => nokaBubble?.deleteLocalModel?.(), undefined);

const NO_ENGINES: SpeechEngineAvailability = { googleOnDevice: false, local: false, pack: 'unsupported' };

export const getSpeechEngines = (): Promise<SpeechEngineAvailability> =>
  request(() => speechRecognizer?.speechEngines?.(), NO_ENGINES);
/** Resolves with the engine that listens, or with null when it did not start. */
export const startMicSpeech = (hintWords: string[]): Promise<string | null> =>
  request<string | null>(() => speechRecognizer?.startSpeech?.(hintWords), null);
/** The "end" event follows. */
export const stopMicSpeech = (): Promise<void> => request(() => speechRecognizer?.stopSpeech?.(), undefined);
/** Gives up what was said; an event of it may still arrive. */
export const cancelMicSpeech = (): Promise<void> => request(() => speechRecognizer?.cancelSpeech?.(), undefined);

/** Returns the function that ends the subscription. */
export function addMicSpeechListener(listener: (event: MicSpeechEvent) => void): () => void {
  const subscription = ask(() => speechRecognizer?.addListener?.('onSpeech', listener), null);
  return () => ask(() => subscription?.remove(), undefined);
}
