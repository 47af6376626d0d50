import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import type { KitIcon } from '@/shell/kit/icon';
import { useColors } from '@/shell/theme/useColors';

interface IconLineProps {
  icon: KitIcon;
  text: string;
  /** Beside what matters more. */
  isQuiet?: boolean;
}

/** One thing that the bubble does, or that there is to do. */
export function IconLine({ icon: Icon, text, isQuiet = false }: IconLineProps) {
  const { primary, textSecondary } = useColors();
  return (
    <View className="flex-row gap-3">
      <View aria-hidden className="pt-0.5">
        <Icon size={isQuiet ? 16 : 20} color={isQuiet ? textSecondary : primary} />
      </View>
      <AppText className={`flex-1 leading-6 ${isQuiet ? 'text-xs text-noka-text-secondary' : 'text-sm'}`}>
        {text}
      </AppText>
    </View>
  );
}
