import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { isPersianScript } from '@/core/text/script';
import { useAppRtl } from '../direction/useAppRtl';
import { AppText } from '../kit/AppText';
import { boxNone } from '../kit/boxNone';
import { FlameIcon } from '../kit/flame/FlameIcon';
import { FloatingGlassShell } from '../tabs/FloatingGlassShell';
import { Colors } from '../theme/colors';
import { useIsDark } from '../theme/useIsDark';
import { BackChevronIcon } from './DirectionalChevron';
import { HeaderAvatar } from './HeaderAvatar';
import { NotificationBellButton } from './NotificationBellButton';

export interface FloatingGlassHeaderProps {
  userName: string;
  streakCount?: number;
  /** An object-store key or a full address. */
  avatarUri?: string;
  isGuest?: boolean;
  onPressAvatar?: () => void;
  onPressIdentity?: () => void;
  onPressNotification?: () => void;
  onBack?: () => void;
  leftSlot?: ReactNode;
  /** Replaces the bell, also when it is an empty box. */
  rightSlot?: ReactNode;
  /** Overrides the colour scheme. */
  isLight?: boolean;
  notificationBadgeLabel?: string;
}

/** The bar that floats over the top of the main screens. It draws what it is given and knows no session. */
export function FloatingGlassHeader({
  userName,
  streakCount = 0,
  avatarUri,
  isGuest = false,
  onPressAvatar,
  onPressIdentity,
  onPressNotification,
  onBack,
  leftSlot,
  rightSlot,
  isLight: givenIsLight,
  notificationBadgeLabel,
}: FloatingGlassHeaderProps) {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  const isSchemeDark = useIsDark();
  const isLight = givenIsLight ?? !isSchemeDark;

  return (
    <View
      className="absolute inset-x-0 top-0 z-50 px-6 pb-2"
      style={[boxNone, { paddingTop: Math.max(top, LEAST_TOP_GAP), elevation: 50 }]}
    >
      <FloatingGlassShell
        isDark={!isLight}
        intensity={60}
        className="flex-row items-center justify-between gap-2 overflow-hidden rounded-full px-3 py-2"
      >
        <View className="flex-1 flex-row items-center">
          {onBack && <BackButton onPress={onBack} isLight={isLight} />}
          {leftSlot && <View className="me-2">{leftSlot}</View>}
          <Pressable accessible={false} onPress={onPressAvatar} className="me-2 rounded-full active:opacity-90">
            <HeaderAvatar source={avatarUri} userName={userName} isGuest={isGuest} isLight={isLight} />
          </Pressable>
          <Pressable
            disabled={!onPressIdentity}
            onPress={onPressIdentity}
            accessibilityRole={onPressIdentity && 'button'}
            accessibilityLabel={onPressIdentity && t('navigation.profile')}
            className="flex-1 flex-row items-center active:opacity-90"
          >
            <View className="me-2 flex-1">
              <AppText
                numberOfLines={1}
                adjustsFontSizeToFit
                minimumFontScale={0.75}
                className={`text-xs ${isLight ? 'text-slate-500' : 'text-slate-400'}`}
              >
                {t(isGuest ? 'header.welcomeGuest' : 'header.welcome')}
              </AppText>
              <Greeting userName={isGuest ? undefined : userName} isLight={isLight} />
            </View>
            <StreakPill count={streakCount} isLight={isLight} />
          </Pressable>
        </View>
        {rightSlot ?? (
          <NotificationBellButton onPress={onPressNotification} isLight={isLight} badgeLabel={notificationBadgeLabel} />
        )}
      </FloatingGlassShell>
    </View>
  );
}

/** A long name is cut at its end. One in the other direction would lose its beginning there, and so stands apart. */
function Greeting({ userName, isLight }: { userName?: string; isLight: boolean }) {
  const { t } = useTranslation();
  const isRtl = useAppRtl();
  const color = isLight ? 'text-[#0a1628]' : 'text-white';
  if (!userName) {
    // Longer than a name, and the first words that a guest reads: it is not to be cut.
    return (
      <AppText numberOfLines={2} className={`text-xs leading-4 font-semibold ${color}`}>
        {t('header.guestSubtitle')}
      </AppText>
    );
  }
  const look = `text-sm font-semibold ${color}`;
  if (isPersianScript(userName) === isRtl) {
    return (
      <AppText numberOfLines={1} className={look}>
        {t('header.helloName', { name: userName })}
      </AppText>
    );
  }
  const [before, after] = t('header.helloName', { name: '\n' }).split('\n');
  return (
    <View className="flex-row">
      {/* A plain blank at the end would take no room. */}
      <AppText className={look}>{before?.replace(/ $/, '\u00a0')}</AppText>
      <AppText numberOfLines={1} className={`shrink ${look}`}>
        {userName}
      </AppText>
      <AppText className={look}>{after}</AppText>
    </View>
  );
}

/** Where the system draws no status bar, the shell still keeps off the edge. */
const LEAST_TOP_GAP = 8;

function BackButton({ onPress, isLight }: { onPress: () => void; isLight: boolean }) {
  const { t } = useTranslation();
  const { light, dark } = Colors.noka.text.primary;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('details.accessibility.back')}
      onPress={onPress}
      className={`me-2 size-10 items-center justify-center rounded-full border active:opacity-90 ${
        isLight ? 'border-white/80 bg-white/60' : 'border-white/15 bg-white/10'
      }`}
    >
      <BackChevronIcon size={22} strokeWidth={2.2} color={isLight ? light : dark} />
    </Pressable>
  );
}

/** The learner's days in a row, beside a small flame that burns from the first day on. */
function StreakPill({ count, isLight }: { count: number; isLight: boolean }) {
  const { t } = useTranslation();
  return (
    <View
      className={`flex-row items-center gap-1 rounded-full px-2 py-1 ${
        isLight ? 'border border-white bg-white/75' : 'border border-transparent bg-white/10'
      }`}
    >
      <FlameIcon size={15} state={count > 0 ? 'lit' : 'off'} />
      <AppText className={`text-xs font-semibold ${isLight ? 'text-[#0a1628]' : 'text-white'}`}>
        {t('header.streak', { count })}
      </AppText>
    </View>
  );
}
