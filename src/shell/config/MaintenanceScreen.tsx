/*
 * Shows a full-screen modal with the maintenance message, the error of the last try if there is
 * one, and a retry button. It holds no state: the parent decides through visible when it goes, and
 * a retry reports back through changed props. The dark theme is forced around the content,
 * whatever theme the app is in.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import Wrench from 'lucide-react-native/icons/wrench';
import { useTranslation } from 'react-i18next';
import { Modal, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { DirectionView } from '../direction/DirectionView';
import { AppText } from '../kit/AppText';
import { Banner } from '../kit/Banner';
import { MainButton } from '../kit/MainButton';
import { Colors } from '../theme/colors';
import { AlwaysDark } from '../theme/useIsDark';

const { surface, primary } = Colors.noka;
/**
 * Three stops, drawn from the top left corner to the bottom right. The const assertion keeps this
 * a tuple, so its type guarantees the number of colors.
 */
const BACKGROUND = [surface.container.dark, surface.dark, surface.containerLow.dark] as const;

interface MaintenanceScreenProps {
  /**
   * Only this prop takes the screen away; nothing inside it does.
   */
  visible: boolean;
  /** A default stands in for an empty one. */
  message: string;
  /** Why the last try failed. */
  error: Error | null;
  /**
   * Shows the button as loading and also disables it, so that one retry finishes before the next
   * can start.
   */
  isRetrying: boolean;
  onRetry: () => void;
}

/** Covers the whole app, and cannot be closed. */
export function MaintenanceScreen({ visible, message, error, isRetrying, onRetry }: MaintenanceScreenProps) {
  const { t } = useTranslation();
  // The modal reaches under the status and navigation bars. The gradient fills that space too, and
  // only the content is padded by the insets.
  const insets = useSafeAreaInsets();
  return (
    <Modal visible={visible} animationType="fade" statusBarTranslucent navigationBarTranslucent onRequestClose={ignore}>
      <StatusBar style="light" />
      <AlwaysDark>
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
                <View className="mt-6 max-w-[360px]">
                  <Banner kind="danger" text={error.message} />
                </View>
              )}
              <MainButton
                label={t('appConfig.retry')}
                loading={isRetrying}
                disabled={isRetrying}
                onPress={onRetry}
                style={{ marginTop: 36, minWidth: 200 }}
              />
            </View>
          </DirectionView>
        </LinearGradient>
      </AlwaysDark>
    </Modal>
  );
}

/**
 * The halo is a box shadow without offset, blurred by 64px and spread by 12px, so it surrounds the
 * circle evenly.
 */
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

/**
 * On Android the back button calls onRequestClose while a modal is open. Doing nothing there
 * leaves visible unchanged, so the screen stays.
 */
const ignore = () => undefined;
