import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { AppText } from './AppText';

interface CardProps {
  children: ReactNode;
  title?: string;
  /** Makes the whole card a button. */
  onPress?: () => void;
  /** Space and place only: the look is the card's own. */
  className?: string;
}

const LOOK =
  'gap-2 rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh p-4 dark:bg-noka-surface-containerLow';

/** The bordered panel that groups what belongs together. */
export function Card({ title, children, onPress, className = '' }: CardProps) {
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
  if (!onPress) return <View className={`${LOOK} ${className}`}>{content}</View>;
  return (
    <Pressable accessibilityRole="button" onPress={onPress} className={`${LOOK} active:opacity-80 ${className}`}>
      {content}
    </Pressable>
  );
}
