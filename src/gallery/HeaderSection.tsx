/*
 * Stacks four floating headers with different content: a Persian name with a badge, a guest
 * without a streak, a long name with a back button and a three-digit streak, and a custom right
 * slot. Each sits in its own Slot.
 */
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { FloatingGlassHeader } from '@/shell/header/FloatingGlassHeader';

const nothing = () => undefined;

export function HeaderSection() {
  return (
    <>
      <Slot>
        <FloatingGlassHeader userName="مهناز" streakCount={12} onPressIdentity={nothing} notificationBadgeLabel="3" />
      </Slot>
      <Slot>
        <FloatingGlassHeader isGuest userName="Guest" />
      </Slot>
      <Slot>
        <FloatingGlassHeader
          userName="Bartholomew Featherstonehaugh"
          streakCount={365}
          onBack={nothing}
          notificationBadgeLabel="99+"
        />
      </Slot>
      <Slot>
        <FloatingGlassHeader userName="سارا" streakCount={1} rightSlot={<AppText className="text-xs">slot</AppText>} />
      </Slot>
    </>
  );
}

/**
 * The fixed height reserves room for each header, and the negative side margins let it reach past
 * the padding of the column.
 */
const Slot = ({ children }: { children: React.ReactNode }) => <View className="-mx-5 h-24">{children}</View>;
