import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import Wrench from 'lucide-react-native/icons/wrench';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Modal, Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ScopedTheme } from 'uniwind';
import { DirectionView } from '@/shell/direction/DirectionView';
import { AppText } from '@/shell/kit/AppText';
import { Colors } from '@/shell/theme/colors';

const { surface, primary, text } = Colors.noka;
const BACKGROUND = [surface.container.dark, surface.dark, surface.containerLow.dark] as const;

interface MaintenanceScreenProps {
  visible: boolean;
  /** A default stands in for an empty one. */
  message: string;
  /** Why the last try failed. */
  error: Error | null;
  isRetrying: boolean;
  onRetry: () => void;
}

/** Covers the whole app, and cannot be closed. */
export function MaintenanceScreen({ visible, message, error, isRetrying, onRetry }: MaintenanceScreenProps) {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  return (
    <Modal visible={visible} animationType="fade" statusBarTranslucent navigationBarTranslucent onRequestClose={ignore}>
      <StatusBar style="light" />
      <ScopedTheme theme="dark">
        <LinearGradient colors={BACKGROUND} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={{ flex: 1 }}>
          <DirectionView>
            <View
              testID="maintenance"
              className="flex-1 items-center justify-center px-8"
              style={{ paddingTop: insets.top, paddingBottom: insets.bottom }}
            >
              <Emblem />
              <AppText accessibilityRole="header" className="mt-9 text-center text-2xl font-bold">
                {t('appConfig.maintenanceTitle')}
              </AppText>
              <AppText className="mt-3 max-w-[360px] text-center text-base leading-7 text-noka-text-secondary">
                {message || t('appConfig.maintenanceDefaultMessage')}
              </AppText>
              {error && (
                <View className="mt-6 max-w-[360px] rounded-2xl border border-noka-danger/40 bg-noka-danger-glass px-4 py-3">
                  <AppText
                    accessibilityLiveRegion="polite"
                    className="text-center text-sm text-noka-danger-onContainer"
                  >
                    {error.message}
                  </AppText>
                </View>
              )}
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={t('appConfig.retry')}
                accessibilityState={{ busy: isRetrying, disabled: isRetrying }}
                disabled={isRetrying}
                onPress={onRetry}
                className={`mt-9 h-13 min-w-[200px] items-center justify-center rounded-2xl bg-noka-primary px-8 active:opacity-90 ${
                  isRetrying ? 'opacity-60' : ''
                }`}
              >
                {isRetrying ? (
                  <ActivityIndicator size="small" color={text.onPrimary} />
                ) : (
                  <AppText className="text-base font-semibold text-noka-text-onPrimary">{t('appConfig.retry')}</AppText>
                )}
              </Pressable>
            </View>
          </DirectionView>
        </LinearGradient>
      </ScopedTheme>
    </Modal>
  );
}

function Emblem() {
  return (
    <View
      className="h-28 w-28 items-center justify-center rounded-full border border-noka-glass-darkBorder bg-white/5"
      style={{ boxShadow: `0px 0px 64px 12px ${primary.glow}` }}
    >
      <Wrench size={44} strokeWidth={1.6} color={primary.DEFAULT} />
    </View>
  );
}

const ignore = () => undefined;
