/*
 * Shows the Persian text of the active cue over the picture. The outer component reads only the
 * setting, so the inner one, with its subscription to the active cue, is mounted just while the
 * setting is on.
 */
import { useSyncExternalStore } from 'react';
import type { ActiveCueStore } from '@/subtitles/data/activeCueStore';
import { usePortraitPlayerStore } from '@/subtitles/data/portraitPlayerStore';
import { DualSubtitleBar } from '@/subtitles/ui/DualSubtitleBar';
import { usePlayerSettingsStore } from '../../data/playerSettingsStore';

/** The line that is being spoken, in Persian over the picture, for learners who have switched it on. */
export const PersianLine = ({ store }: { store: ActiveCueStore }) =>
  usePlayerSettingsStore((state) => state.dualSubtitles) ? <SpokenLine store={store} /> : null;

function SpokenLine({ store }: { store: ActiveCueStore }) {
  const subtitleSize = usePlayerSettingsStore((state) => state.subtitleSize);
  const subtitleColor = usePlayerSettingsStore((state) => state.subtitleColor);
  const index = useSyncExternalStore(store.subscribe, store.getPlayback);
  // Selects only the text, so other changes to the cues cause no render. An index without a cue
  // gives undefined.
  const textFa = usePortraitPlayerStore((state) => state.cues[index]?.textFa);
  return (
    <DualSubtitleBar
      textFa={textFa}
      visible
      subtitleSize={subtitleSize}
      subtitleColor={subtitleColor}
      variant="videoOverlay"
    />
  );
}
