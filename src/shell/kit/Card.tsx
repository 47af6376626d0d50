import { Children, type ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { AppText } from './AppText';

interface CardProps {
  children: ReactNode;
  title?: string;
  /** Makes the whole card a button. */
  onPress?: () => void;
  /** Less room inside, for cards that follow each other in a long list. */
  compact?: boolean;
  /** Of a card that is a button: what screen readers say in the place of its texts. */
  accessibilityLabel?: string;
  /** Space and place only: the look is the card's own. */
  className?: string;
}

const PANEL =
  'rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh dark:bg-noka-surface-containerLow';

/** The bordered panel that groups what belongs together. */
export function Card({ title, children, onPress, accessibilityLabel, compact = false, className = '' }: CardProps) {
  const look = `${compact ? 'gap-1 px-4 py-3' : 'gap-2 p-4'} ${PANEL} ${className}`;
  const content = (
    <>
      {title && (
        <AppText accessibilityRole="header" className="text-sm font-semibold text-noka-text-secondary">
          {title}
        </AppText>
      )}
      {children}
    </>
  );
  if (!onPress) return <View className={look}>{content}</View>;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      className={`${look} active:opacity-80`}
    >
      {content}
    </Pressable>
  );
}

interface ListCardProps {
  /** Rows of the list. */
  children: ReactNode;
  /** Above the card. */
  title?: string;
}

/** A card of rows with a line between them: settings, and short lists. */
export function ListCard({ title, children }: ListCardProps) {
  const rows = Children.toArray(children);
  return (
    <View className="gap-2">
      {title && (
        <AppText accessibilityRole="header" className="px-1 text-sm font-semibold text-noka-text-secondary">
          {title}
        </AppText>
      )}
      <View className={`px-4 ${PANEL}`}>
        {rows.map((row, index) => (
          <View key={index} className={index > 0 ? 'border-t border-noka-surface-outlineVariant/40' : ''}>
            {row}
          </View>
        ))}
      </View>
    </View>
  );
}
