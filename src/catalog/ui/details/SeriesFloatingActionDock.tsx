import type { ReactNode } from 'react';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppText } from '@/shell/kit/AppText';
import { boxNone } from '@/shell/kit/boxNone';

interface SeriesFloatingActionDockProps {
  label: string;
  onPress: () => void;
  disabled?: boolean;
  accessibilityLabel?: string;
}

/** The one thing to do on a title's page, in reach however far the page is scrolled. */
export function SeriesFloatingActionDock({
  label,
  onPress,
  disabled = false,
  accessibilityLabel = label,
}: SeriesFloatingActionDockProps) {
  return (
    <DockPlace>
      <View className="rounded-full bg-white/95 p-1.5 dark:bg-[#0f203b]/95" style={RAISED}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={accessibilityLabel}
          disabled={disabled}
          onPress={onPress}
          className={`items-center rounded-full py-3.5 active:opacity-90 ${
            disabled ? 'bg-[#64748b]/70 opacity-85' : 'bg-noka-primary'
          }`}
          style={disabled ? undefined : GLOW}
        >
          <AppText className={`text-base font-bold ${disabled ? 'text-white/85' : 'text-white'}`}>{label}</AppText>
        </Pressable>
      </View>
    </DockPlace>
  );
}

/** What the page keeps free at its end, besides the phone's own bar. */
export const DOCK_ROOM = 108;

/** Floats over the bottom of the page; the page stays in reach on both sides of it. */
export function DockPlace({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View className="absolute inset-x-0 px-6" style={[boxNone, { bottom: Math.max(bottom + 8, 24) }]}>
      {children}
    </View>
  );
}

const RAISED = { boxShadow: '0 6px 20px rgba(10, 22, 40, 0.25)' };
const GLOW = { boxShadow: '0 8px 16px rgba(201, 169, 98, 0.45)' };
