/*
 * Puts up a bottom sheet that asks before a card is deleted and reports a yes through onConfirm.
 * The parent opens it by the ref; both buttons and the parent's own dismiss go through the same
 * close. Its height is worked out beforehand from the window, the safe area and the size of
 * letters, since dynamic sizing is off.
 */
import { useRef, useImperativeHandle, type Ref } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText, MAX_FONT_SCALE } from '@/shell/kit/AppText';
import { MainButton } from '@/shell/kit/MainButton';

const SHARE_OF_SCREEN = 0.36;
/** What it holds, in letters of normal size. On a small phone that is more than its share. */
const CONTENT_HEIGHT = 276;

interface DeleteWordConfirmBottomSheetProps {
  ref?: Ref<AppBottomSheetHandle>;
  onConfirm: () => void;
  wordLabel?: string;
  /** The deletion is under way. */
  confirming?: boolean;
  /** "push" opens it above another sheet. */
  stackBehavior?: 'push' | 'switch' | 'replace';
}

/** Asks whether a card is to be deleted. It closes by itself; the caller deletes. */
export function DeleteWordConfirmBottomSheet({
  ref,
  onConfirm,
  wordLabel,
  confirming = false,
  stackBehavior,
}: DeleteWordConfirmBottomSheetProps) {
  const { t } = useTranslation();
  const sheet = useRef<AppBottomSheetHandle>(null);
  const close = () => sheet.current?.dismiss();
  // The parent gets these two calls and not the inner sheet; they do nothing while that is not
  // mounted.
  useImperativeHandle(ref, () => ({ present: () => sheet.current?.present(), dismiss: close }));
  const { height, fontScale } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  // An inset of 34 gives 48; without an inset the 24 hold.
  const paddingBottom = Math.max(bottom + 14, 24);
  // Letters smaller than normal do not shrink the sheet, and beyond MAX_FONT_SCALE it stops
  // growing.
  const contentHeight = CONTENT_HEIGHT * Math.min(MAX_FONT_SCALE, Math.max(1, fontScale));
  const word = wordLabel?.trim();
  // The larger height wins. With normal letters, a window of 844 and an inset of 34 need 324
  // against a share of about 304, while a window of 1000 without an inset needs 300 and gets 360.
  return (
    <AppBottomSheet
      ref={sheet}
      title={t('review.delete_confirm_title')}
      snapPoints={[Math.max(contentHeight + paddingBottom, SHARE_OF_SCREEN * height)]}
      enableDynamicSizing={false}
      stackBehavior={stackBehavior}
    >
      <View className="flex-1 gap-4 px-6" style={{ paddingBottom }}>
        <AppText className="text-base text-noka-text-secondary">{t('review.delete_confirm_message')}</AppText>
        {word ? (
          <View className="rounded-2xl border border-noka-surface-outlineVariant/60 px-4 py-2">
            <AppText numberOfLines={1} className="text-center text-xl font-bold">
              {word}
            </AppText>
          </View>
        ) : null}
        <View className="mt-auto flex-row gap-3">
          <MainButton
            kind="secondary"
            label={t('review.delete_confirm_cancel')}
            disabled={confirming}
            onPress={close}
            style={{ flex: 1 }}
          />
          <MainButton
            kind="danger"
            label={t('review.delete_confirm_action')}
            loading={confirming}
            onPress={() => {
              // The sheet is dismissed straight after this call, without waiting for the deletion
              // to end.
              onConfirm();
              close();
            }}
            style={{ flex: 1 }}
          />
        </View>
      </View>
    </AppBottomSheet>
  );
}
