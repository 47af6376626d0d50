/*
 * Shows a dialog with the release notes and a button that opens the download address. One value,
 * close, decides whether the dialog can be left: the ways out are all built from it, and a forced
 * update leaves it undefined. The component keeps no state of its own, so closing only calls
 * onClose and the parent then hides the dialog through visible.
 */
import { LinearGradient } from 'expo-linear-gradient';
import Download from 'lucide-react-native/icons/download';
import Rocket from 'lucide-react-native/icons/rocket';
import X from 'lucide-react-native/icons/x';
import { useTranslation } from 'react-i18next';
import { Modal, Pressable, ScrollView, View } from 'react-native';
import { openUrl } from '@/platform/links';
import { DirectionView } from '../direction/DirectionView';
import { useAppRtl } from '../direction/useAppRtl';
import { AppText } from '../kit/AppText';
import { IconButton } from '../kit/IconButton';
import { MainButton } from '../kit/MainButton';
import { Colors } from '../theme/colors';
import { AlwaysDark } from '../theme/useIsDark';
import type { UpdateData } from './computeFromConfig';

const { primary, text } = Colors.noka;
/**
 * Runs from left to right across the 4 px strip at the top edge of the card.
 */
const ACCENT = [primary.dim, primary.DEFAULT, primary.fixed] as const;

interface UpdateModalProps {
  visible: boolean;
  /** The dialog stays until the learner has updated. */
  isForceUpdate: boolean;
  /**
   * Notes and address come already chosen for the language and the store, so nothing is picked
   * here.
   */
  updateData: UpdateData;
  /**
   * Reached through the scrim, the quiet button, the cross and the system's close request, but not
   * during a forced update.
   */
  onClose: () => void;
}

/** Offers the new version at the store that this build came from. */
export function UpdateModal({ visible, isForceUpdate, updateData, onClose }: UpdateModalProps) {
  const { t } = useTranslation();
  // Used only to choose the subtitle, which is written out below in both languages, while the
  // other labels go through t.
  const isRtl = useAppRtl();
  // When this is undefined, the scrim's press area, the "remind later" button and the cross are
  // not rendered, and the modal has no handler for a close request. Any new way out should depend
  // on this value too, or a forced update could be dismissed through it.
  const close = isForceUpdate ? undefined : onClose;
  // An address made only of spaces becomes empty here and then counts as missing.
  const updateUrl = updateData.updateUrl.trim();
  return (
    <Modal
      visible={visible}
      transparent
      animationType="fade"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={close}
    >
      <AlwaysDark>
        <DirectionView>
          <View className="flex-1 items-center justify-center bg-noka-scrim-black88">
            {close && (
              <Pressable
                testID="update-scrim"
                aria-hidden
                focusable={false}
                onPress={close}
                className="absolute inset-0 outline-none" // a browser's dialog gives it the focus
              />
            )}
            <View
              testID="update"
              className="w-[92%] max-w-[420px] overflow-hidden rounded-3xl border border-noka-glass-darkBorder bg-noka-surface-containerLow"
            >
              <LinearGradient colors={ACCENT} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={{ height: 4 }} />
              <View className="items-center px-6 pb-6 pt-8">
                <View className="h-18 w-18 items-center justify-center rounded-3xl border border-noka-primary/30 bg-noka-primary/15">
                  <Rocket size={34} strokeWidth={1.8} color={primary.DEFAULT} />
                </View>
                <AppText accessibilityRole="header" className="mt-5 text-center text-xl font-bold">
                  {t('appConfig.updateTitle')}
                </AppText>
                <AppText className="mt-1 text-center text-sm text-noka-text-secondary">
                  {isRtl ? 'تغییرات این نسخه' : "What's new in this version"}
                </AppText>
                <ReleaseNotes notes={updateData.releaseNotes} />
                <View className="w-full gap-1">
                  <MainButton
                    icon={Download}
                    label={t('appConfig.updateNow')}
                    onPress={() => {
                      // Without an address the press does nothing. With one, the link opens and
                      // the dialog stays, since onClose is not called; the promise is deliberately
                      // not awaited.
                      if (updateUrl) void openUrl(updateUrl);
                    }}
                  />
                  {close && <MainButton kind="quiet" label={t('appConfig.remindLater')} onPress={close} />}
                </View>
              </View>
              {close && (
                <View className="absolute end-4 top-5">
                  <IconButton label={t('appConfig.closeUpdate')} onPress={close} className="bg-white/8">
                    <X size={18} color={text.secondary.dark} />
                  </IconButton>
                </View>
              )}
            </View>
          </View>
        </DirectionView>
      </AlwaysDark>
    </Modal>
  );
}

/**
 * The list scrolls beyond a height of 160, so that long notes do not push the buttons off a small
 * screen. The index is enough as a key, because the rows hold no state and a note may occur twice.
 * An empty list leaves just the bordered frame.
 */
function ReleaseNotes({ notes }: { notes: string[] }) {
  return (
    <View className="my-5 w-full border-y border-noka-glass-darkBorder">
      <ScrollView style={{ maxHeight: 160 }} contentContainerClassName="gap-3 py-4">
        {notes.map((note, index) => (
          <View key={index} className="flex-row gap-3">
            <View className="mt-2 h-1.5 w-1.5 rounded-full bg-noka-primary" />
            <AppText className="flex-1 text-sm leading-6">{note}</AppText>
          </View>
        ))}
      </ScrollView>
    </View>
  );
}
