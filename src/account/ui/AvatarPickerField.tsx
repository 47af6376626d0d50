/*
 * Lets the learner choose, replace or remove a picture, and reports the result through onChange as
 * an object key or an empty string. A choice in the bottom sheet runs through permission, picker
 * and upload in turn, and the form value changes only after the upload has returned a key. A
 * picture left over from an earlier pick joins the same path on mount. Failures on either route
 * end in one log entry or none, and in one general message under the picture.
 */
import Camera from 'lucide-react-native/icons/camera';
import ImageIcon from 'lucide-react-native/icons/image';
import Pencil from 'lucide-react-native/icons/pencil';
import Trash from 'lucide-react-native/icons/trash-2';
import UserRound from 'lucide-react-native/icons/user-round';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { usePostApiV1Uploads } from '@/api/uploads';
import { HttpError } from '@/core/http/httpError';
import { logger } from '@/core/logger';
import {
  askForPictures,
  pickSquarePicture,
  takePendingPicture,
  type PickedPicture,
  type PictureSource,
} from '@/platform/imagePicker';
import { PictureView } from '@/platform/pictureView';
import { AppBottomSheet, type AppBottomSheetHandle } from '@/shell/kit/AppBottomSheet';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { ListRow } from '@/shell/kit/ListRow';
import { usePicture } from '@/shell/kit/usePicture';
import { useColors } from '@/shell/theme/useColors';

interface AvatarPickerFieldProps {
  /** An object key, a full address, or empty for no picture. */
  value: string;
  /**
   * Called with the key of a finished upload, or with an empty string when the picture is removed.
   */
  onChange: (value: string) => void;
}

/** The learner's picture in a form. A new one is uploaded at once, and counts when the form is saved. */
export function AvatarPickerField({ value, onChange }: AvatarPickerFieldProps) {
  const { t } = useTranslation();
  const { text, textSecondary, danger } = useColors();
  const { bottom } = useSafeAreaInsets();
  const sheet = useRef<AppBottomSheetHandle>(null);
  const { mutateAsync: upload, isPending: isUploading } = usePostApiV1Uploads();
  const [hasFailed, setHasFailed] = useState(false);

  // Closes the sheet and clears the last failure before anything slow begins. The upload is
  // awaited inside the try, so its errors are caught here together with those of the picker.
  async function pick(source: PictureSource) {
    sheet.current?.dismiss();
    setHasFailed(false);
    try {
      // A refused permission shows the failure message but is not logged, as nothing has gone
      // wrong in the program.
      if (!(await askForPictures(source))) return setHasFailed(true);
      const picture = await pickSquarePicture(source);
      // Coming back without a picture is no failure: the value and the screen stay as they were.
      if (picture) await send(picture);
    } catch (error) {
      fail(source === 'library' ? 'pickFromLibrary' : 'pickFromCamera', error);
    }
  }

  // Does not catch its own errors; both callers do. If the upload throws, onChange is not reached
  // and the former picture stays in the form.
  async function send({ uri, name, type }: PickedPicture) {
    // The picker may leave out name or type, and the upload gets substitutes: at a clock reading
    // of 1700000000000 the name becomes avatar-1700000000000.jpg.
    const file = { uri, name: name ?? `avatar-${Date.now()}.jpg`, type: type ?? 'image/jpeg' };
    onChange((await upload({ data: { file } })).data.key);
  }

  function fail(scope: string, error: unknown) {
    logger.error(scope, 'no new picture', describe(error));
    setHasFailed(true);
  }

  // An effect event sees the latest props when it is called, so the effect below uses the current
  // onChange without depending on it. Were send a dependency, the effect would run again after
  // every render.
  const sendPending = useEffectEvent(send);
  const failPending = useEffectEvent((error: unknown) => fail('takePendingPicture', error));
  // Runs once on mount. The promise of sendPending is returned into the chain, so the catch covers
  // a failed upload as well as a failed lookup, and without a waiting picture nothing happens.
  useEffect(() => {
    takePendingPicture()
      .then((picture) => picture && sendPending(picture))
      .catch(failPending);
  }, []);

  // Empties the form value and nothing more; no request goes out from here.
  function remove() {
    sheet.current?.dismiss();
    onChange('');
  }

  // While an upload runs, both the pencil and the remove row are disabled; otherwise a removal
  // could be undone by the key that arrives after it. The remove row appears only when there is a
  // value to clear.
  return (
    <Card className="items-center gap-4">
      <View className="gap-1 self-stretch">
        <AppText className="text-base font-semibold">{t('auth.image')}</AppText>
        <AppText className="text-sm text-noka-text-secondary">{t('auth.image_placeholder')}</AppText>
      </View>
      <View className="size-28">
        <AvatarCircle value={value} isUploading={isUploading} />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('auth.image_pick_cta')}
          disabled={isUploading}
          onPress={() => sheet.current?.present()}
          hitSlop={6}
          className="absolute -bottom-1 -end-1 size-10 items-center justify-center rounded-full bg-noka-primary active:opacity-80"
        >
          <Pencil size={18} strokeWidth={1.5} color="#ffffff" />
        </Pressable>
      </View>
      <View className="flex-row items-center justify-center gap-2">
        <Camera size={14} strokeWidth={1.5} color={textSecondary} />
        <AppText className="shrink text-xs text-noka-text-secondary">{t('auth.camera_crop_hint')}</AppText>
      </View>
      {hasFailed && (
        <AppText
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
          className="text-center text-sm font-semibold text-[#b91c1c] dark:text-[#fecaca]"
        >
          {t('auth.request_failed')}
        </AppText>
      )}
      <AppBottomSheet ref={sheet} title={t('auth.pick_image_source')}>
        <View className="px-6" style={{ paddingBottom: Math.max(bottom, 16) }}>
          <ListRow
            icon={<ImageIcon size={20} strokeWidth={1.5} color={text} />}
            title={t('auth.pick_from_gallery')}
            onPress={() => void pick('library')}
          />
          <ListRow
            icon={<Camera size={20} strokeWidth={1.5} color={text} />}
            title={t('auth.take_photo')}
            onPress={() => void pick('camera')}
          />
          {value !== '' && (
            <ListRow
              icon={<Trash size={20} strokeWidth={1.5} color={danger} />}
              title={t('profile.edit.removeAvatar')}
              isDangerous
              disabled={isUploading}
              onPress={remove}
            />
          )}
        </View>
      </AppBottomSheet>
    </Card>
  );
}

/**
 * Shows the user icon whenever usePicture yields nothing for the value. The spinner lies over the
 * content instead of replacing it, so the former picture stays visible, dimmed, during an upload;
 * overflow-hidden clips picture and shade to the circle.
 */
function AvatarCircle({ value, isUploading }: { value: string; isUploading: boolean }) {
  const { primary, textSecondary } = useColors();
  const picture = usePicture(value);
  return (
    <View className="size-28 items-center justify-center overflow-hidden rounded-full bg-noka-text-secondary/10">
      {picture ? <PictureView {...picture} /> : <UserRound size={44} strokeWidth={1.5} color={textSecondary} />}
      {isUploading && (
        <View className="absolute inset-0 items-center justify-center bg-black/45">
          <ActivityIndicator size="small" color={primary} />
        </View>
      )}
    </View>
  );
}

/** Of a refused upload the answer tells more than the error does. */
const describe = (error: unknown) =>
  error instanceof HttpError
    ? {
        status: error.response?.status,
        statusText: error.response?.statusText,
        url: '/api/v1/uploads',
        method: 'POST',
        body: error.response?.data,
        code: error.code,
      }
    : error;
