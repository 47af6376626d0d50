import { View } from 'react-native';
import { AppText } from '../kit/AppText';

/** The red count at the top end corner of an icon. */
export function TabNotificationBadge({ label }: { label: string }) {
  const width = label.length > 2 ? 'min-w-[22px] px-1.5' : 'min-w-4 px-1';
  return (
    <View
      testID="count-badge"
      className={`pointer-events-none absolute -end-3 -top-2 h-4 items-center justify-center rounded-full bg-red-500 ${width}`}
    >
      <AppText className="text-center text-[10px] font-semibold leading-3 text-white" maxFontSizeMultiplier={1}>
        {label}
      </AppText>
    </View>
  );
}

/** What a count badge reads: nothing for no news, and no more than two digits. */
export function formatNotificationBadgeLabel(count: number): string | undefined {
  if (count <= 0) return undefined;
  return count > 99 ? '99+' : String(count);
}
