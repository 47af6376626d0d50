import { create } from 'zustand';
import { useShallow } from 'zustand/react/shallow';
import { logger } from '@/core/logger';
import { persistFields } from '@/core/persistFields';

export type SubtitleSize = 'normal' | 'large';
export type SubtitleColor = 'white' | 'yellow';
export type PhraseHighlightStyle = 'boxed' | 'colorOnly';
export type SubtitleListLayout = 'classic' | 'script';

interface SubtitleSettings {
  subtitleSize: SubtitleSize;
  subtitleColor: SubtitleColor;
  phraseHighlightStyle: PhraseHighlightStyle;
  /** Of the list under the film held upright. */
  subtitleListLayout: SubtitleListLayout;
  showTargetVocabHighlights: boolean;
  showLeitnerAddedHighlights: boolean;
  /** The Persian line is shown too. */
  dualSubtitles: boolean;
  /** Each line has a button that repeats it. */
  lineRepeatEnabled: boolean;
}

interface PlayerSettings extends SubtitleSettings {
  playbackSpeed: number;
}

interface PlayerSettingsState extends PlayerSettings {
  setPlaybackSpeed(speed: number): void;
  setSubtitleSize(size: SubtitleSize): void;
  setSubtitleColor(color: SubtitleColor): void;
  setPhraseHighlightStyle(style: PhraseHighlightStyle): void;
  setSubtitleListLayout(layout: SubtitleListLayout): void;
  setShowTargetVocabHighlights(shown: boolean): void;
  setShowLeitnerAddedHighlights(shown: boolean): void;
  setDualSubtitles(shown: boolean): void;
  setLineRepeatEnabled(enabled: boolean): void;
}

const DEFAULTS: PlayerSettings = {
  playbackSpeed: 1,
  subtitleSize: 'normal',
  subtitleColor: 'white',
  phraseHighlightStyle: 'boxed',
  subtitleListLayout: 'classic',
  showTargetVocabHighlights: true,
  showLeitnerAddedHighlights: true,
  dualSubtitles: false,
  lineRepeatEnabled: false,
};

/** How the learner likes to watch. It stays on the device, whoever is signed in. */
export const usePlayerSettingsStore = create<PlayerSettingsState>()((set) => ({
  ...DEFAULTS,
  setPlaybackSpeed: (playbackSpeed) => set({ playbackSpeed: sanePlaybackSpeed(playbackSpeed) }),
  setSubtitleSize: (subtitleSize) => set({ subtitleSize }),
  setSubtitleColor: (subtitleColor) => set({ subtitleColor }),
  setPhraseHighlightStyle: (phraseHighlightStyle) => set({ phraseHighlightStyle }),
  setSubtitleListLayout: (subtitleListLayout) => set({ subtitleListLayout }),
  setShowTargetVocabHighlights: (showTargetVocabHighlights) => set({ showTargetVocabHighlights }),
  setShowLeitnerAddedHighlights: (showLeitnerAddedHighlights) => set({ showLeitnerAddedHighlights }),
  setDualSubtitles: (dualSubtitles) => set({ dualSubtitles }),
  setLineRepeatEnabled: (lineRepeatEnabled) => set({ lineRepeatEnabled }),
}));

persistFields(usePlayerSettingsStore, {
  key: 'player-settings',
  fields: Object.keys(DEFAULTS) as (keyof PlayerSettings)[],
  restore: (stored) => ({
    ...stored,
    playbackSpeed: sanePlaybackSpeed(stored.playbackSpeed),
    subtitleListLayout: knownLayout(stored.subtitleListLayout),
  }),
  onLoaded(failure) {
    if (failure) logger.error('usePlayerSettingsStore', 'Failed to rehydrate player settings', failure.error);
  },
});

/** All settings but the speed, with their setters; the same record as long as none has changed. */
export const useSubtitleSettings = () =>
  usePlayerSettingsStore(useShallow(({ playbackSpeed: _speed, setPlaybackSpeed: _setSpeed, ...settings }) => settings));

/** A speed that a player can run at, else the normal one. */
export const sanePlaybackSpeed = (speed: unknown): number =>
  typeof speed === 'number' && speed >= 0.25 && speed <= 4 ? speed : 1;

/** A layout of a newer version is closest to the script. */
function knownLayout(layout: SubtitleListLayout | null | undefined): SubtitleListLayout {
  return (layout ?? DEFAULTS.subtitleListLayout) === 'classic' ? 'classic' : 'script';
}
