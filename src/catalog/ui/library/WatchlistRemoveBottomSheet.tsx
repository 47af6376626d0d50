/*
 * Shows a confirmation sheet for one title and reports the media id when the user agrees. The
 * parent drives it through a ref: open stores the title and presents the sheet, and the confirm
 * button calls onConfirm and then closes it. Nothing is removed here; that is left to the parent's
 * callback.
 */
import Trash from 'lucide-react-native/icons/trash-2';
import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { MainButton } from '@/shell/kit/MainButton';
import { Picture } from '@/shell/kit/Picture';

/**
 * What the sheet needs to show and report a title. The texts arrive ready for display, so the
 * caller picks the language and the level wording.
 */
interface WatchlistRemoveTarget {
  mediaId: string;
  title: string;
  /** An object-store key or a full address. */
  coverUri: string | null;
  /**
   * Null leaves out the line below the title.
   */
  levelLabel: string | null;
}

export interface WatchlistRemoveHandle {
  open(target: WatchlistRemoveTarget): void;
  dismiss(): void;
}

interface WatchlistRemoveBottomSheetProps {
  ref: Ref<WatchlistRemoveHandle>;
  /**
   * Gets the id of the title opened last. Cancelling closes the sheet without calling it.
   */
  onConfirm: (mediaId: string) => void;
}

/** Asks before a title leaves the watchlist. */
export function WatchlistRemoveBottomSheet({ ref, onConfirm }: WatchlistRemoveBottomSheetProps) {
  const { t } = useTranslation();
  // The larger of the inset and 16 becomes the bottom padding: an inset of 34 gives 34, and none
  // gives 16.
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<AppBottomSheetHandle>(null);
  // Null until the first open, and not cleared on dismissal, so the row keeps its title while the
  // sheet goes away.
  const [target, setTarget] = useState<WatchlistRemoveTarget | null>(null);
  useImperativeHandle(ref, () => ({
    open(next) {
      // A second open replaces the title, so confirming acts on the newest one.
      setTarget(next);
      sheet.current?.present();
    },
    dismiss: () => sheet.current?.dismiss(),
  }));
  return (
    <AppBottomSheet ref={sheet} title={t('library.removeSheetTitle')}>
      <View className="gap-4 px-6" style={{ paddingBottom: Math.max(bottom, 16) }}>
        {target && (
          <View className="flex-row items-center gap-3">
            <Picture source={target.coverUri} seed={target.mediaId} className="h-[72px] w-[52px] rounded-lg" />
            <View className="flex-1 gap-1">
              <AppText numberOfLines={2} className="text-base font-bold">
                {target.title}
              </AppText>
              {target.levelLabel && (
                <AppText className="text-[13px] text-noka-text-secondary">{target.levelLabel}</AppText>
              )}
            </View>
          </View>
        )}
        <AppText className="text-sm leading-[22px] text-noka-text-secondary">{t('library.removeSheetBody')}</AppText>
        <View className="flex-row gap-3">
          <MainButton
            kind="secondary"
            label={t('library.cancel')}
            onPress={() => sheet.current?.dismiss()}
            style={{ flex: 1 }}
          />
          <MainButton
            kind="danger"
            icon={Trash}
            label={t('library.removeSheetConfirm')}
            onPress={() => {
              // Guards the time before the first open, when there is no id to report.
              if (target) onConfirm(target.mediaId);
              // Closes at once, without waiting for whatever the parent started in onConfirm.
              sheet.current?.dismiss();
            }}
            style={{ flex: 1 }}
          />
        </View>
      </View>
    </AppBottomSheet>
  );
}
