/*
 * Plays a microphone and a player that tests steer through `microphone` and `takePlayer`. Both
 * hooks hand out one shared object, so state carries over between components and tests until
 * someone resets it.
 */
import type { SoundPlayer, SoundRecorder } from '../soundRecorder';

export type { SoundPlayer, SoundRecorder };

/** The phone's microphone: what it allows, hears and was asked for. */
export const microphone = {
  isAllowed: true,
  /** While set, recording fails with this error. */
  failure: null as Error | null,
  isOpen: false,
  durationMs: 0,
  decibels: -20,
  starts: 0,
};
export const playedTakes: string[] = [];
export const takePlayer = { isPlaying: false };

export const askForMicrophone = async (): Promise<boolean> => microphone.isAllowed;

const recorder: SoundRecorder = {
  async start() {
    // Fails before anything changes, so a failed start isn't counted and doesn't open the
    // microphone.
    if (microphone.failure) throw microphone.failure;
    microphone.isOpen = true;
    microphone.starts += 1;
  },
  // Null unless a recording is open; the values are the ones a test set, as no time passes by
  // itself.
  read: () => (microphone.isOpen ? { durationMs: microphone.durationMs, decibels: microphone.decibels } : null),
  async stop() {
    microphone.isOpen = false;
    return `file:///take-${microphone.starts}.m4a`;
  },
};
export const useSoundRecorder = (): SoundRecorder => recorder;

let loaded = '';
const player: SoundPlayer = {
  load(uri) {
    loaded = uri;
  },
  async playFromStart() {
    playedTakes.push(loaded);
    takePlayer.isPlaying = true;
  },
  async rewind() {
    takePlayer.isPlaying = false;
  },
  read: () => ({ ...takePlayer, seconds: 0, duration: 0 }),
};
export const useSoundPlayer = (): SoundPlayer => player;
