/*
 * Lays out four settings as a grid of two rows with two tiles each. Theme and reminder are changed
 * in place by a control inside their tile, whereas language and feedback make the whole tile a
 * button. The language tile only calls back to the parent, and the feedback tile opens its own
 * route. Theme and language are read from the app store, so a change made elsewhere shows here as
 * well.
 */
import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useReminderSwitch } from '@/notifications/data/useReminderSwitch';
import { AppText } from '@/shell/kit/AppText';
import { Toggle } from '@/shell/kit/Toggle';
import { useAppStore } from '@/shell/preferences/appStore';

/** Theme, language, reminder and feedback, two to a line. */
export function SettingTiles({ onLanguagePress }: { onLanguagePress: () => void }) {
  const { t } = useTranslation();
  const router = useRouter();
  const language = useAppStore((state) => state.language);
  // The toggle shows the state that this hook holds and hands back the wanted one. The promise of
  // the change is not awaited here.
  const reminder = useReminderSwitch();
  return (
    <View className="gap-3">
      <View className="flex-row gap-3">
        <Tile label={t('profile.settings.appearance')}>
          <ThemeSegment />
        </Tile>
        <Tile label={t('profile.settings.language')} onPress={onLanguagePress}>
          <AppText className="text-base font-semibold">{t(`profile.language.${language}`)}</AppText>
        </Tile>
      </View>
      <View className="flex-row gap-3">
        <Tile label={t('profile.membership.reminderTile')}>
          <View className="flex-row items-center justify-between">
            <AppText className="text-base font-semibold">{t('profile.membership.reminderTime')}</AppText>
            <Toggle
              label={t('profile.reminder.title')}
              isOn={reminder.isOn}
              onChange={(wanted) => void reminder.change(wanted)}
            />
          </View>
        </Tile>
        <Tile label={t('feedback.entry')} isGold onPress={() => router.push('/feedback')}>
          <AppText className="text-base font-semibold">{t('profile.membership.feedbackTile')}</AppText>
        </Tile>
      </View>
    </View>
  );
}

interface TileProps {
  label: string;
  children: ReactNode;
  /**
   * Decides what the tile is: with a handler it becomes a button, without one a plain box. Leave
   * it out when the children have controls of their own, so that no button lies within another.
   */
  onPress?: () => void;
  isGold?: boolean;
}

function Tile({ label, children, onPress, isGold = false }: TileProps) {
  // With flex-1 and min-w-0 the two tiles of a row share its width equally, even when a long text
  // would ask for more.
  const look = `min-h-22 min-w-0 flex-1 justify-between gap-2 rounded-2xl border p-3.5 ${
    isGold
      ? 'border-noka-primary/40 bg-noka-primary/15'
      : 'border-noka-surface-outlineVariant/50 bg-noka-surface-containerHigh dark:bg-noka-surface-containerLow'
  }`;
  // Built once, so that the pressable and the plain tile cannot drift apart in what they show.
  const content = (
    <>
      <AppText className="text-xs text-noka-text-secondary">{label}</AppText>
      {children}
    </>
  );
  if (!onPress) return <View className={look}>{content}</View>;
  return (
    <Pressable accessibilityRole="button" onPress={onPress} className={`${look} active:opacity-70`}>
      {content}
    </Pressable>
  );
}

function ThemeSegment() {
  const { t } = useTranslation();
  const theme = useAppStore((state) => state.theme);
  const setTheme = useAppStore((state) => state.setTheme);
  // The highlight and the selected state both come from comparing each option with the stored
  // theme, so there is no local state to keep in step. The hit slop adds 6 to each side of these
  // low buttons.
  return (
    <View className="flex-row rounded-xl bg-noka-text-secondary/10 p-0.5">
      {(['dark', 'light'] as const).map((option) => (
        <Pressable
          key={option}
          accessibilityRole="button"
          aria-selected={option === theme}
          onPress={() => setTheme(option)}
          hitSlop={6}
          className={`min-h-9 flex-1 items-center justify-center rounded-[10px] ${option === theme ? 'bg-noka-primary' : ''}`}
        >
          <AppText
            className={`text-sm font-semibold ${option === theme ? 'text-noka-text-onPrimary' : 'text-noka-text-secondary'}`}
          >
            {t(`profile.theme.${option}`)}
          </AppText>
        </Pressable>
      ))}
    </View>
  );
}
