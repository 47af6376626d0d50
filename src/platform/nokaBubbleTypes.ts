/** What the phone tells while it listens to the learner. */
export type MicSpeechEvent =
  | { type: 'start' | 'engine'; engine: string }
  /** A recogniser on the phone is being loaded, or has been. */
  | { type: 'loading'; loading: boolean }
  /** How loud the voice is, from 0 to 1. */
  | { type: 'level'; level: number }
  /** All that was understood so far. */
  | { type: 'text'; text: string }
  /** `uri` leads to a recording, which whoever receives this deletes. */
  | { type: 'end'; text: string; engine: string; durationMs: number; uri?: string }
  /** "interrupted" when the learner left the app. */
  | { type: 'error'; code: string };

/** Turns speech into text. An older build of the module may lack any of these. */
export interface SpeechRecognizer {
  speechEngines?(): Promise<SpeechEngineAvailability | null>;
  /** Resolves with the engine that listens; "server" when it only records. */
  startSpeech?(hintWords: string[]): Promise<string | null>;
  stopSpeech?(): Promise<void>;
  cancelSpeech?(): Promise<void>;
  addListener?(event: 'onSpeech', listener: (event: MicSpeechEvent) => void): { remove(): void };
}

/** The floating bubble's own module. An older build may lack any of its functions. */
export interface NokaBubble extends SpeechRecognizer {
  canDrawOverlays?(): boolean;
  openOverlaySettings?(): boolean;
  isMiui?(): boolean;
  openMiuiPermissions?(): boolean;
  manufacturer?(): string;
  isIgnoringBatteryOptimizations?(): boolean;
  openBatterySettings?(): boolean;
  getAutoPause?(): boolean;
  setAutoPause?(isOn: boolean): void;
  start?(): boolean;
  stop?(): void;
  isRunning?(): boolean;
  openInPackage?(url: string, packageName: string): boolean;
  captionPackStatus?(): Promise<CaptionPackStatus | null>;
  downloadCaptionPack?(): void;
  localModelState?(): LocalModelState | null;
  downloadLocalModel?(baseUrl: string): void;
  pauseLocalModel?(): void;
  deleteLocalModel?(): void;
}

/** The system's English pack for live captions. */
export type CaptionPackStatus = 'missing' | 'pending' | 'installed' | 'unsupported';

/** The caption model that the app can download to the phone. */
export interface LocalModelState {
  status: 'none' | 'downloading' | 'paused' | 'installed' | 'unsupported';
  /** In bytes. */
  downloaded: number;
  /** In bytes; 0 when it is not known. */
  total: number;
  /** Why a download stopped: a "network" one goes on where it was, a "failed" one begins anew. */
  error: 'network' | 'failed' | null;
}

export interface SpeechEngineAvailability {
  googleOnDevice: boolean;
  local: boolean;
  pack: CaptionPackStatus;
}
