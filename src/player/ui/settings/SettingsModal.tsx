/*
 * Offers the playback speed, the subtitle track and the look of the subtitles, in a side drawer
 * for landscape or in a bottom sheet otherwise. Both containers show the same content, except that
 * the choice of list layout appears only in the sheet. Most values are read from the settings
 * store and written straight back to it, so there is no step for saving. The track and the dual
 * subtitle switch go through the caller instead. Choices draws each group of chips and leaves the
 * selected value to its owner.
 */
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { SubtitleTrack } from '@/api/shapes/catalog';
import { AppText } from '@/shell/kit/AppText';
import { ControlledSheet } from '@/shell/kit/ControlledSheet';
import { SideDrawer } from '@/shell/kit/SideDrawer';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import { usePlayerSettingsStore, useSubtitleSettings } from '../../data/playerSettingsStore';
import { formatSpeed } from '../../model/playbackSpeed';
import { trackLabel } from '../../model/subtitleTracks';
import { SettingsSwitch } from './SettingsSwitch';
import { SpeedTrack } from './SpeedTrack';

interface SettingsModalProps {
  open: boolean;
  onClose: () => void;
  themeColors: PlayerChrome;
  /**
   * May be empty: the group then shows only the chip for no subtitles.
   */
  subtitleTracks: SubtitleTrack[];
  /** Null: no subtitles. */
  selectedSubtitleTrackId: string | null;
  /**
   * Receives null when the learner picks the chip that turns subtitles off.
   */
  onSelectSubtitleTrack: (id: string | null) => void;
  /** The Persian line is switched on only after a question. */
  onToggleDualSubtitles: () => void;
  /** A panel at the side, for the film that fills the screen. */
  landscapeMode?: boolean;
}

/** How the learner wants to watch. Every choice takes effect at once, and the film goes on behind it. */
export function SettingsModal({ open, onClose, landscapeMode = false, ...content }: SettingsModalProps) {
  const { themeColors } = content;
  const { bottom } = useSafeAreaInsets();
  // Leaves 14 beyond the safe area but never less than 28: an inset of 34 gives 48, an inset of 0
  // gives 28 and not 14.
  const paddingBottom = Math.max(bottom + 14, 28);
  // The two containers scroll differently. The drawer needs a ScrollView around the content, while
  // the sheet is told to scroll by itself and takes the same spacing as a style.
  if (landscapeMode) {
    return (
      <SideDrawer open={open} onClose={onClose} themeColors={themeColors}>
        <ScrollView
          showsVerticalScrollIndicator={false}
          contentContainerClassName="gap-3 pl-1 pr-5"
          contentContainerStyle={{ paddingBottom }}
        >
          <Settings {...content} />
        </ScrollView>
      </SideDrawer>
    );
  }
  // Dynamic sizing is off, so the sheet stays at its single snap point of 60% and longer content
  // scrolls inside it.
  return (
    <ControlledSheet
      open={open}
      onClose={onClose}
      snapPoints={['60%']}
      enableDynamicSizing={false}
      swipeToClose
      scrollable
      scrollContentContainerStyle={{ gap: 12, paddingHorizontal: 24, paddingBottom }}
    >
      <Settings {...content} hasListLayout />
    </ControlledSheet>
  );
}

/**
 * The props that concern only the container are removed, so the content cannot depend on whether
 * it is open or how it is closed.
 */
type SettingsProps = Omit<SettingsModalProps, 'open' | 'onClose' | 'landscapeMode'> & { hasListLayout?: boolean };

/**
 * Returns a fragment and no view, so that its parts become direct children of the scrolling
 * container and the gap set there falls between them.
 */
function Settings({
  themeColors,
  subtitleTracks,
  selectedSubtitleTrackId,
  onSelectSubtitleTrack,
  onToggleDualSubtitles,
  hasListLayout = false,
}: SettingsProps) {
  const { t } = useTranslation();
  // Speed and setter are selected one by one, so this reading of the store causes a render only
  // when one of the two changes.
  const speed = usePlayerSettingsStore((state) => state.playbackSpeed);
  const setSpeed = usePlayerSettingsStore((state) => state.setPlaybackSpeed);
  // Supplies the subtitle values together with their setters. Three of the switches below set the
  // opposite of the value read in this render, while the dual one only tells the caller.
  const settings = useSubtitleSettings();
  const color = { color: themeColors.textPrimary };
  // A plain function and not a component, so it is called inside the markup and must not use
  // hooks.
  const caption = (text: string) => (
    <AppText className="mt-1 text-sm" style={{ color: themeColors.textMuted }}>
      {text}
    </AppText>
  );
  // The sample of colour before a label. White is given a border of 1 so that it stands out from a
  // light chip, while yellow keeps the default of 0.
  const swatch = (backgroundColor: string, borderWidth = 0) => (
    <View
      className="size-4 rounded-full"
      style={{ backgroundColor, borderWidth, borderColor: themeColors.glassBorder }}
    />
  );
  return (
    <>
      <AppText accessibilityRole="header" className="text-lg font-semibold" style={color}>
        {t('player.settings.title')}
      </AppText>

      {caption(t('player.settings.playback_speed'))}
      <SpeedTrack
        label={t('player.settings.playback_speed')}
        speed={speed}
        onChange={setSpeed}
        themeColors={themeColors}
      />
      <AppText keepsLatinDigits className="text-sm" style={color}>
        {formatSpeed(speed)}
      </AppText>

      {caption(t('player.settings.subtitle_track_section'))}
      <Choices
        themeColors={themeColors}
        wraps
        value={selectedSubtitleTrackId}
        onChange={onSelectSubtitleTrack}
        options={[
          { value: null, label: t('player.settings.subtitle_track_off') },
          ...subtitleTracks.map((track) => ({ value: track.id, label: trackLabel(track) })),
        ]}
      />

      <AppText accessibilityRole="header" className="mt-3 text-base font-semibold" style={color}>
        {t('player.settings.subtitle_section')}
      </AppText>
      <Choices
        themeColors={themeColors}
        value={settings.subtitleSize}
        onChange={settings.setSubtitleSize}
        options={[
          { value: 'normal', label: t('player.settings.subtitle_size_normal') },
          { value: 'large', label: t('player.settings.subtitle_size_large') },
        ]}
      />
      <Choices
        themeColors={themeColors}
        value={settings.subtitleColor}
        onChange={settings.setSubtitleColor}
        options={[
          { value: 'white', label: t('player.settings.subtitle_color_white'), leading: swatch('#FFFFFF', 1) },
          { value: 'yellow', label: t('player.settings.subtitle_color_yellow'), leading: swatch('#FBBF24') },
        ]}
      />
      {caption(t('player.settings.subtitle_phrase_highlight_label'))}
      <Choices
        themeColors={themeColors}
        value={settings.phraseHighlightStyle}
        onChange={settings.setPhraseHighlightStyle}
        options={[
          { value: 'colorOnly', label: t('player.settings.subtitle_phrase_color_only') },
          { value: 'boxed', label: t('player.settings.subtitle_phrase_boxed') },
        ]}
      />
      {hasListLayout && (
        <>
          {caption(t('player.settings.subtitle_list_layout_label'))}
          <Choices
            themeColors={themeColors}
            value={settings.subtitleListLayout}
            onChange={settings.setSubtitleListLayout}
            options={[
              { value: 'classic', label: t('player.settings.subtitle_list_layout_classic') },
              { value: 'script', label: t('player.settings.subtitle_list_layout_script') },
            ]}
          />
        </>
      )}

      <View className="mt-3 gap-2">
        <SettingsSwitch
          themeColors={themeColors}
          label={t('player.settings.subtitle_dual_subtitles')}
          isOn={settings.dualSubtitles}
          onToggle={onToggleDualSubtitles}
        />
        <SettingsSwitch
          themeColors={themeColors}
          label={t('player.settings.subtitle_line_repeat')}
          isOn={settings.lineRepeatEnabled}
          onToggle={() => settings.setLineRepeatEnabled(!settings.lineRepeatEnabled)}
        />
        <SettingsSwitch
          themeColors={themeColors}
          label={t('player.settings.subtitle_target_vocab_highlights')}
          isOn={settings.showTargetVocabHighlights}
          onToggle={() => settings.setShowTargetVocabHighlights(!settings.showTargetVocabHighlights)}
        />
        <SettingsSwitch
          themeColors={themeColors}
          label={t('player.settings.subtitle_leitner_added_highlights')}
          isOn={settings.showLeitnerAddedHighlights}
          onToggle={() => settings.setShowLeitnerAddedHighlights(!settings.showLeitnerAddedHighlights)}
        />
      </View>
    </>
  );
}

/**
 * Generic over the value, so that onChange accepts exactly what the options can hold: the track
 * group works with string or null, the size group with its own two words.
 */
interface ChoicesProps<Value> {
  /**
   * Each value also serves as the React key, so no two options of one group may share it. A
   * leading element is drawn before the label.
   */
  options: { value: Value; label: string; leading?: ReactNode }[];
  value: Value;
  onChange: (value: Value) => void;
  themeColors: PlayerChrome;
  /** As many rows as it takes, instead of equal shares of one. */
  wraps?: boolean;
}

/**
 * Keeps no selection of its own. A press reports the value, and the chip looks selected only once
 * the owner passes that value back. Pressing the selected chip reports it again.
 */
function Choices<Value extends string | null>({ options, value, onChange, themeColors, wraps }: ChoicesProps<Value>) {
  // The gold that the dark theme writes with cannot be read on light ground.
  const selectedText = themeColors.isDark ? themeColors.settingsChipSelectedText : themeColors.textPrimary;
  // Without wrapping, each chip gets flex-1 and the row is split evenly. With wrapping, the chips
  // are as wide as their labels and move on to further rows, which suits a list of tracks of
  // unknown length.
  return (
    <View className={`flex-row gap-2 ${wraps ? 'flex-wrap' : ''}`}>
      {options.map((option) => {
        // Strict equality lets null be a choice like the others: with no track selected, the chip
        // for no subtitles is marked. A value found in none of the options marks no chip.
        const isSelected = option.value === value;
        // A selected chip gets heavier type only in an unwrapped row, where its width is fixed by
        // its share. In a wrapping group the wider letters could change the chip's width and push
        // its neighbours to another row.
        return (
          <Pressable
            key={option.value}
            accessibilityRole="button"
            aria-selected={isSelected}
            {...{ 'aria-pressed': isSelected }} // what a browser calls a selected button
            onPress={() => onChange(option.value)}
            className={`min-h-11 flex-row items-center justify-center gap-2 rounded-full border px-4 active:opacity-80 ${wraps ? '' : 'flex-1'}`}
            style={{
              borderColor: isSelected ? themeColors.primary : themeColors.glassBorder,
              backgroundColor: isSelected ? themeColors.settingsChipSelectedBg : themeColors.controlChipBg,
            }}
          >
            {option.leading}
            <AppText
              numberOfLines={1}
              className={`text-sm ${isSelected && !wraps ? 'font-semibold' : 'font-medium'}`}
              style={{ color: isSelected ? selectedText : themeColors.textPrimary }}
            >
              {option.label}
            </AppText>
          </Pressable>
        );
      })}
    </View>
  );
}
