import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { scriptContentTextStyle } from '@/core/text/textStyles';
import type { NokMood } from '@/mascot/model/nokMood';
import { AppText } from '@/shell/kit/AppText';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { GrammarNokAvatar } from './GrammarNokAvatar';

interface PathNoteProps {
  title?: string;
  text: string;
  /** Puts Nok's head beside the text, in this mood. */
  nok?: NokMood;
  style?: StyleProp<ViewStyle>;
}

/** A short note on a card. */
export function PathNote({ title, text, nok, style }: PathNoteProps) {
  const { textPrimary, textSecondary } = usePathTheme();
  return (
    <PathNoteCard style={style}>
      {nok && <GrammarNokAvatar mood={nok} size={48} />}
      <View style={styles.texts}>
        {title ? (
          <AppText
            className="text-[16px] font-extrabold"
            style={[scriptContentTextStyle(title), { color: textPrimary }]}
          >
            {title}
          </AppText>
        ) : null}
        <AppText className="text-[14px] leading-6" style={[scriptContentTextStyle(text), { color: textSecondary }]}>
          {text}
        </AppText>
      </View>
    </PathNoteCard>
  );
}

interface PathNoteCardProps {
  /** In gold: there is something to be glad of. */
  isGold?: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** The card of a note, with Nok at its start and what he says beside him. */
export function PathNoteCard({ isGold = false, style, children }: PathNoteCardProps) {
  const { glassBorder, glassFill, goldTint, goldTintBorder } = usePathTheme();
  const colors = isGold
    ? { borderColor: goldTintBorder, backgroundColor: goldTint }
    : { borderColor: glassBorder, backgroundColor: glassFill };
  return <View style={[styles.card, colors, style]}>{children}</View>;
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderRadius: 18,
    borderWidth: 1,
  },
  texts: { flex: 1, minWidth: 0, gap: 4 },
});
