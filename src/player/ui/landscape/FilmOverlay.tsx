/*
 * Joins the stores to the overlay: it finds the line that is active and passes it on with the
 * subtitle settings and the selected group. It subscribes here, so a change of line renders the
 * overlay and not the owner of the film.
 */
import { type ComponentProps, useSyncExternalStore } from 'react';
import type { ActiveCueStore } from '@/subtitles/data/activeCueStore';
import { usePortraitPlayerStore } from '@/subtitles/data/portraitPlayerStore';
import { useSelectedGroupId } from '@/subtitles/data/wordSheetStore';
import { useSubtitleSettings } from '../../data/playerSettingsStore';
import { LandscapeOverlay } from './LandscapeOverlay';

interface FilmOverlayProps
  extends Omit<ComponentProps<typeof LandscapeOverlay>, 'cue' | 'dualSubtitles' | 'settings' | 'selectedGroupId'> {
  store: ActiveCueStore;
}

/** What lies over a film that fills the screen, with the line that is being spoken. */
export function FilmOverlay({ store, ...overlay }: FilmOverlayProps) {
  const index = useSyncExternalStore(store.subscribe, store.getEffective);
  // Only this one line is selected, so changes to others do not render. An index without a line
  // gives undefined, which becomes null below.
  const cue = usePortraitPlayerStore((state) => state.cues[index]);
  const { dualSubtitles, ...settings } = useSubtitleSettings();
  return (
    <LandscapeOverlay
      {...overlay}
      cue={cue ?? null}
      dualSubtitles={dualSubtitles}
      settings={settings}
      selectedGroupId={useSelectedGroupId()}
    />
  );
}
