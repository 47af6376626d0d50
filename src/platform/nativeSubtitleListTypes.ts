import type { ComponentType, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface NativeSubtitleListCommands {
  /** The line that plays and the one that the learner picked, -1 for none. */
  setActive: (playback: number, manual: number) => Promise<void>;
  scrollToOffset: (offset: number, animated: boolean) => Promise<void>;
}

type On<Payload = object> = (event: { nativeEvent: Payload }) => void;

/** A line is named by its place in the list, a word by its place in the line. */
export interface NativeSubtitleListProps {
  ref?: Ref<NativeSubtitleListCommands>;
  style?: StyleProp<ViewStyle>;
  cuesJson: string;
  addedJson: string;
  configJson: string;
  selectedGroupId: string | null;
  loopingIndex: number;
  /** The native player's id. */
  player: number | null;
  onSeekRow: On<{ index: number }>;
  onWordTap: On<{ index: number; token: number }>;
  /** `hit` is the word under the finger, -1 for none. */
  onPanStart: On<{ hit: number }>;
  onPanEnd: On<{ commit: boolean; index: number; start: number; end: number }>;
  onPhrasesPress: On<{ index: number }>;
  onLineMeaningPress: On<{ index: number }>;
  onRepeatPress: On<{ index: number }>;
  onListDragStart: On;
  onListDragEnd: On;
  onListMomentumEnd: On;
  /** In the coordinates of the window. */
  onHintRowRect: On<{ x: number; y: number; width: number; height: number }>;
}

/** The subtitle list as the phone draws it itself. */
export type NativeSubtitleListView = ComponentType<NativeSubtitleListProps>;
