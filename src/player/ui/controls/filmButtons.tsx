/*
 * Holds the round buttons that the upright and the fullscreen controls share. All are built on
 * `FilmButton`, which gives them their shape, touch area and spoken label, and which reports the
 * interaction before it runs the action. The buttons know nothing of the film: playing state,
 * colours and actions come in as props.
 */
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import RotateCw from 'lucide-react-native/icons/rotate-cw';
import Settings from 'lucide-react-native/icons/settings';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, type ViewStyle } from 'react-native';
import { Colors } from '@/shell/theme/colors';
import type { PlayerChrome } from '@/shell/theme/playerChrome';

interface FilmButtonProps {
  label: string;
  /** Before the action: it keeps the controls in sight. */
  onInteraction: () => void;
  onPress: () => void;
  style?: ViewStyle;
  /**
   * It replaces the default as a whole and is not added to it. A caller that sets it must bring
   * its own padding and pressed look, as the play button does with `p-4 active:opacity-90`.
   */
  className?: string;
  children: ReactNode;
}

/** A round button of the player. */
export const FilmButton = ({
  label,
  onInteraction,
  onPress,
  style,
  className = 'p-2.5 active:opacity-80',
  children,
}: FilmButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={12}
    onPress={() => {
      // The interaction comes first, so it is reported even when the action changes or removes the
      // controls.
      onInteraction();
      onPress();
    }}
    className={`items-center justify-center rounded-full ${className}`}
    style={style}
  >
    {children}
  </Pressable>
);

interface SettingsButtonProps {
  onInteraction: () => void;
  onOpenSettings: () => void;
}

/**
 * Its colours are fixed and not taken from `themeColors`, so it looks the same over the deck and
 * over the film.
 */
export function SettingsButton({ onInteraction, onOpenSettings }: SettingsButtonProps) {
  const { t } = useTranslation();
  return (
    <FilmButton
      label={t('player.accessibility.settings')}
      onInteraction={onInteraction}
      onPress={onOpenSettings}
      style={{ backgroundColor: Colors.noka.primary.DEFAULT }}
    >
      <Settings size={20} strokeWidth={2.25} color="#FFFFFF" />
    </FilmButton>
  );
}

export interface TransportProps {
  themeColors: PlayerChrome;
  isPlaying: boolean;
  onInteraction: () => void;
  /**
   * The buttons only call these. The ten seconds in the labels must agree with the jump that the
   * owner makes, which is `JUMP_MS` in `useFilmControls`.
   */
  onSeekBack: () => void;
  onTogglePlay: () => void;
  onSeekForward: () => void;
}

/** Ten seconds back, play or pause, ten seconds on. `chip` is what lies under the outer two. */
export function TransportButtons({
  themeColors,
  isPlaying,
  onInteraction,
  onSeekBack,
  onTogglePlay,
  onSeekForward,
  chip,
}: TransportProps & { chip?: ViewStyle }) {
  const { t } = useTranslation();
  const { iconOnControls, primary, onPrimary } = themeColors;
  // The name needs its capital: JSX takes a lower-case tag for a built-in element and not for a
  // variable.
  const PlayIcon = isPlaying ? Pause : Play;
  // For the outer two only. The middle button sets its own size and ground, and without a `chip`
  // the outer ones have no ground at all.
  const shared = { onInteraction, style: chip };
  return (
    <>
      <FilmButton {...shared} label={t('player.accessibility.rewind_10')} onPress={onSeekBack}>
        <RotateCcw size={22} strokeWidth={2.25} color={iconOnControls} />
      </FilmButton>
      <FilmButton
        label={t('player.accessibility.play_pause')}
        onInteraction={onInteraction}
        onPress={onTogglePlay}
        className="p-4 active:opacity-90"
        style={{ backgroundColor: primary }}
      >
        <PlayIcon size={28} strokeWidth={2.4} color={onPrimary} fill={onPrimary} />
      </FilmButton>
      <FilmButton {...shared} label={t('player.accessibility.forward_10')} onPress={onSeekForward}>
        <RotateCw size={22} strokeWidth={2.25} color={iconOnControls} />
      </FilmButton>
    </>
  );
}
