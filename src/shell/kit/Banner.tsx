import { View } from 'react-native';
import { AppText } from './AppText';

const LOOKS = {
  danger: {
    box: 'border-noka-danger/30 bg-noka-danger-glass',
    text: 'text-[#b91c1c] dark:text-[#fecaca]',
  },
  success: { box: 'border-noka-status-success/30 bg-noka-status-successGlass', text: 'text-noka-text-primary' },
  info: { box: 'border-noka-status-info/30 bg-noka-status-infoGlass', text: 'text-noka-text-primary' },
} as const;

interface BannerProps {
  kind: keyof typeof LOOKS;
  text: string;
}

/** A tinted box that says how an action went, beside the button that started it. It is announced when it appears. */
export function Banner({ kind, text }: BannerProps) {
  const { box, text: color } = LOOKS[kind];
  return (
    <View
      accessibilityRole="alert"
      accessibilityLiveRegion={kind === 'danger' ? 'assertive' : 'polite'}
      className={`rounded-2xl border px-4 py-3 ${box}`}
    >
      <AppText className={`text-center text-sm font-medium ${color}`}>{text}</AppText>
    </View>
  );
}
