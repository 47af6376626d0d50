import { useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { NokMood } from '@/mascot/model/nokMood';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { GrammarNokAvatar } from './GrammarNokAvatar';
import { BubbleTriangle, NokaBubble } from './NokaBubble';

interface Said {
  text: string;
  title?: string;
}

interface NokaTalkProps extends Said {
  mood: NokMood;
  /** The longest that he may say in this place: what stands below does not move when he says something else. */
  roomFor?: Said;
  /** The head's diameter. */
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** Nok's head beside what he says; he talks for a while after each new text. */
export function NokaTalk({ mood, text, title, roomFor, size = 84, style }: NokaTalkProps) {
  const isRtl = useAppRtl();
  const { bubbleBg } = usePathTheme();
  const [saidText, setSaidText] = useState<string | null>(null);
  useEffect(() => {
    const timer = setTimeout(() => setSaidText(text), Math.min(2600, 700 + 25 * text.length));
    return () => clearTimeout(timer);
  }, [text]);
  return (
    <View style={[styles.row, style]}>
      <GrammarNokAvatar mood={mood} size={size} talking={saidText !== text} />
      <View style={styles.tail}>
        <BubbleTriangle side={isRtl ? 'right' : 'left'} color={bubbleBg} length={12} />
      </View>
      <View style={styles.said}>
        {roomFor && (
          <View aria-hidden style={styles.room}>
            <NokaBubble {...roomFor} tail="none" />
          </View>
        )}
        <View style={roomFor && styles.inRoom}>
          <NokaBubble text={text} title={title} tail="none" />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  tail: { zIndex: 1, marginStart: 10, marginEnd: -1 },
  said: { flex: 1 },
  room: { opacity: 0 },
  inRoom: { position: 'absolute', inset: 0, justifyContent: 'center' },
});
