import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { StreakFireIcon } from '@/path/ui/StreakFireIcon';
import { AppText } from '@/shell/kit/AppText';

/** The learner's days in a row, beside a small flame that burns from the first day on. */
export function StreakPill({ count, isLight }: { count: number; isLight: boolean }) {
  const { t } = useTranslation();
  return (
    <View
      className={`flex-row items-center gap-1 rounded-full px-2 py-1 ${
        isLight ? 'border border-white bg-white/75' : 'border border-transparent bg-white/10'
      }`}
    >
      <StreakFireIcon size={15} state={count > 0 ? 'lit' : 'off'} />
      <AppText className={`text-xs font-semibold ${isLight ? 'text-[#0a1628]' : 'text-white'}`}>
        {t('header.streak', { count })}
      </AppText>
    </View>
  );
}
