import type { ReactNode, RefObject } from 'react';
import { Modal, Pressable, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ReadAlone } from '@/platform/readAlone';
import { DirectionView } from '../direction/DirectionView';
import { resolvePlayerChrome } from '../theme/playerChrome';
import { useIsDark } from '../theme/useIsDark';
import { AboveKeyboard } from './AboveKeyboard';

/** Android opens the keyboard only for the window that it has turned to, and tells nobody when that is. */
const WINDOW_READY_MS = 250;

interface DialogProps {
  visible: boolean;
  /** A tap beside the dialog, and the phone's back button. */
  onClose: () => void;
  /** Draws a layer over the screen or sheet that it stands in, and no window of its own. */
  inPlace?: boolean;
  /** The field that the keyboard opens for by itself. Its own `autoFocus` would come too early in a window. */
  firstField?: RefObject<TextInput | null>;
  children: ReactNode;
}

/**
 * A card in the middle of the dimmed screen, or of what the keyboard leaves of it; where that is too little, what scrolls
 * in it shrinks. Its content lives while it is shown.
 */
export function Dialog({ visible, onClose, inPlace = false, firstField, children }: DialogProps) {
  const { top } = useSafeAreaInsets();
  const { modalScrim } = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  if (inPlace && !visible) return null;
  const content = (
    <DirectionView>
      <AboveKeyboard className="flex-1 items-center justify-center px-4" style={{ backgroundColor: modalScrim }}>
        <Pressable
          testID="dialog-scrim"
          aria-hidden
          focusable={false}
          onPress={onClose}
          className="absolute inset-0 outline-none" // a browser's dialog gives it the focus
        />
        <View
          className="w-full max-w-[420px] shrink rounded-3xl border border-noka-surface-outlineVariant/50 bg-noka-background p-5 dark:bg-noka-surface-containerLow"
          style={{ marginVertical: Math.max(top, 16) }}
        >
          {children}
        </View>
      </AboveKeyboard>
    </DirectionView>
  );
  if (inPlace) return <ReadAlone style={IN_PLACE}>{content}</ReadAlone>;
  return (
    <Modal
      visible={visible}
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      onShow={() => setTimeout(() => firstField?.current?.focus(), WINDOW_READY_MS)}
    >
      {content}
    </Modal>
  );
}

const IN_PLACE = { position: 'absolute', inset: 0, zIndex: 1100, elevation: 1100 } as const;
