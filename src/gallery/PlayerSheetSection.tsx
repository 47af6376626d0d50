/*
 * Opens the same content in a portrait bottom sheet or in a landscape drawer and counts how often
 * the container itself asked to be closed. One state value says which of the two is open. Closing
 * by the button inside bypasses the counter, so the number tells the two ways of closing apart.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LandscapeRightDrawer } from '@/player/ui/LandscapeRightDrawer';
import { PortraitBottomSheet } from '@/player/ui/PortraitBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { GlassButton } from '@/shell/kit/GlassButton';
import { resolvePlayerChrome } from '@/shell/theme/playerChrome';
import { useIsDark } from '@/shell/theme/useIsDark';

const PRIMARY = { className: 'bg-noka-primary', textClassName: 'text-noka-text-onPrimary' };

/** What the player's word sheet, explanations and settings open in, upright and in a window that is wider than tall. */
export function PlayerSheetSection() {
  // A single value instead of two flags, so the sheet and the drawer cannot both be open.
  const [opened, setOpened] = useState<'sheet' | 'drawer' | null>(null);
  const [closedByLearner, setClosedByLearner] = useState(0);
  const themeColors = resolvePlayerChrome(useIsDark() ? 'dark' : 'light');
  // Runs when a container reports a close. The inner button sets null directly, so a container
  // that also reported closes caused by its open prop would show up as a count that is too high.
  const onClose = () => {
    setClosedByLearner(closedByLearner + 1);
    setOpened(null);
  };
  // One element is handed to both containers, which keeps their content identical for comparison.
  const content = (
    <View className="gap-4 px-5 pb-8">
      <AppText className="text-2xl font-bold">kettle</AppText>
      <AppText>کتری؛ ظرفی که در آن آب جوش می‌آید.</AppText>
      <GlassButton label="Close from inside" onPress={() => setOpened(null)} {...PRIMARY} />
    </View>
  );
  return (
    <>
      <GlassButton label="Portrait sheet" onPress={() => setOpened('sheet')} {...PRIMARY} />
      <GlassButton label="Landscape drawer" onPress={() => setOpened('drawer')} {...PRIMARY} />
      <AppText>Closed by the learner: {closedByLearner}</AppText>
      <PortraitBottomSheet open={opened === 'sheet'} onClose={onClose} sheetHeight={420} swipeToClose title="Word">
        {content}
      </PortraitBottomSheet>
      <LandscapeRightDrawer open={opened === 'drawer'} onClose={onClose} themeColors={themeColors}>
        {content}
      </LandscapeRightDrawer>
    </>
  );
}
