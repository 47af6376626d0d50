/*
 * Opens the same word content in a sheet or in a side drawer and counts how often the container
 * itself asked to close. One value tells which is open, so the two are never open together.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { AppText } from '@/shell/kit/AppText';
import { ControlledSheet } from '@/shell/kit/ControlledSheet';
import { GlassButton } from '@/shell/kit/GlassButton';
import { SideDrawer } from '@/shell/kit/SideDrawer';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';

const PRIMARY = { className: 'bg-noka-primary', textClassName: 'text-noka-text-onPrimary' };

/** What words, explanations and settings open in: the sheet, or in a window that is wider than tall the drawer. */
export function DrawerSection() {
  const [opened, setOpened] = useState<'sheet' | 'drawer' | null>(null);
  // Counts calls of onClose alone. A dismissal reported by the sheet takes it from 0 to 1; closing
  // from inside sets opened to null directly and should leave it at 1, so a rise there would show
  // that the container reports that closing as well.
  const [closedByLearner, setClosedByLearner] = useState(0);
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  const onClose = () => {
    setClosedByLearner(closedByLearner + 1);
    setOpened(null);
  };
  // One element handed to both containers. React mounts it separately in each, so the two copies
  // share no state.
  const content = (
    <View className="gap-4 px-5 pb-8">
      <AppText className="text-2xl font-bold">kettle</AppText>
      <AppText>کتری؛ ظرفی که در آن آب جوش می‌آید.</AppText>
      <GlassButton label="Close from inside" onPress={() => setOpened(null)} {...PRIMARY} />
    </View>
  );
  return (
    <>
      <GlassButton label="Sheet" onPress={() => setOpened('sheet')} {...PRIMARY} />
      <GlassButton label="Drawer" onPress={() => setOpened('drawer')} {...PRIMARY} />
      <AppText>Closed by the learner: {closedByLearner}</AppText>
      <ControlledSheet open={opened === 'sheet'} onClose={onClose} sheetHeight={420} swipeToClose title="Word">
        {content}
      </ControlledSheet>
      <SideDrawer open={opened === 'drawer'} onClose={onClose} themeColors={themeColors}>
        {content}
      </SideDrawer>
    </>
  );
}
