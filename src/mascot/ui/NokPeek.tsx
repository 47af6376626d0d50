import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import type { NokMood } from '../model/nokMood';
import type { PeekSide } from '../model/peekGeometry';
import { PeekScene } from './PeekScene';

export interface NokPeekProps {
  visible: boolean;
  message: string;
  button?: { label: string; onPress: () => void };
  /** The edge he comes from; the reading direction decides unless given. */
  side?: PeekSide;
  /** Shows the close button; also called after the action button. The caller then hides the peek. */
  onClose?(): void;
  onHidden?(): void;
  mood?: NokMood;
  paused?: boolean;
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** Nok leans in from the side of the screen to say one thing, and ducks out again when he is hidden. */
export function NokPeek({ side, onHidden, ...props }: NokPeekProps) {
  const isRtl = useAppRtl();
  // The side holds until he has gone.
  const [shownSide, setShownSide] = useState<PeekSide | null>(null);
  if (props.visible && shownSide === null) setShownSide(side ?? (isRtl ? 'right' : 'left'));
  if (shownSide === null) return null;
  return (
    <PeekScene
      {...props}
      side={shownSide}
      onGone={() => {
        setShownSide(null);
        onHidden?.();
      }}
    />
  );
}
