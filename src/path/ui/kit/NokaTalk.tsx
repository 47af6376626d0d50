import { useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { NokMood } from '@/mascot/model/nokMood';
import { useAppRtl } from '@/shell/direction/useAppRtl';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { GrammarNokAvatar } from './GrammarNokAvatar';
import { BubbleTriangle, NokaBubble } from './NokaBubble';

interface NokaTalkProps {
  mood: NokMood;
  text: string;
  title?: string;
  /** The head's diameter. */
  size?: number;
  style?: StyleProp<ViewStyle>;
}

/** Nok's head beside what he says; he talks for a while after each new text. */
export function NokaTalk({ mood, text, title, size = 84, style }: NokaTalkProps) {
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
      <NokaBubble text={text} title={title} tail="none" style={styles.bubble} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  tail: { zIndex: 1, marginStart: 10, marginEnd: -1 },
  bubble: { flex: 1, flexShrink: 1 },
});
