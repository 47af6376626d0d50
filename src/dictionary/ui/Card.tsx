/*
 * Draws a bordered panel around its children, with an optional title above them that screen
 * readers announce as a header.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';

interface CardProps {
  /**
   * Left out, no header is drawn and the children start at the top of the panel.
   */
  title?: string;
  children: ReactNode;
}

/** The bordered panel that holds one section of the word screen. */
export function Card({ title, children }: CardProps) {
  return (
    <View className="gap-2 rounded-2xl border border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh dark:bg-noka-surface-containerLow p-4">
      {title && (
        <AppText accessibilityRole="header" className="text-sm font-semibold text-noka-text-secondary">
          {title}
        </AppText>
      )}
      {children}
    </View>
  );
}
