import type { CaptionPackStatus, LocalModelState, NokaBubble } from '../nokaBubbleTypes';

/** A phone with the floating bubble. Whatever it can report can be set here. */
export const phone = {
  overlay: false,
  miui: false,
  maker: 'google',
  battery: false,
  running: false,
  autoPause: true,
  /** What comes of an attempt to start the bubble. */
  canStart: true,
  pack: 'missing' as CaptionPackStatus,
  model: { status: 'none', downloaded: 0, total: 62_500_000, error: null } as LocalModelState,
  /** How much of the model arrives between two looks at it. */
  bytesPerLook: 0,
  /** What the learner does on a page of the system's settings. */
  onSettings: (_page: 'overlay' | 'miui' | 'battery'): void => undefined,
};

/** What was asked of the phone, in order; questions about its state are not among it. */
export const bubbleCalls: string[] = [];

const openSettings = (page: Parameters<typeof phone.onSettings>[0]) => () => {
  bubbleCalls.push(`settings: ${page}`);
  phone.onSettings(page);
  return true;
};

export const nokaBubble: NokaBubble = {
  canDrawOverlays: () => phone.overlay,
  openOverlaySettings: openSettings('overlay'),
  isMiui: () => phone.miui,
  openMiuiPermissions: openSettings('miui'),
  manufacturer: () => phone.maker,
  isIgnoringBatteryOptimizations: () => phone.battery,
  openBatterySettings: openSettings('battery'),
  getAutoPause: () => phone.autoPause,
  setAutoPause(isOn) {
    phone.autoPause = isOn;
  },
  start() {
    bubbleCalls.push('start');
    phone.running = phone.canStart;
    return phone.running;
  },
  stop() {
    bubbleCalls.push('stop');
    phone.running = false;
  },
  isRunning: () => phone.running,
  captionPackStatus: async () => phone.pack,
  downloadCaptionPack: () => void bubbleCalls.push('download pack'),
  localModelState() {
    const { status, downloaded, total } = phone.model;
    if (status === 'downloading') {
      const arrived = downloaded + phone.bytesPerLook;
      phone.model = { ...phone.model, downloaded: arrived, status: arrived < total ? status : 'installed' };
    }
    return phone.model;
  },
  downloadLocalModel(address) {
    bubbleCalls.push(`download ${address}`);
    phone.model = { ...phone.model, status: 'downloading', error: null };
  },
  pauseLocalModel() {
    phone.model = { ...phone.model, status: 'paused' };
  },
  deleteLocalModel() {
    phone.model = { ...phone.model, status: 'none', downloaded: 0, error: null };
  },
};

export const speechRecognizer = null;
