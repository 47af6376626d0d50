/*
 * Edits the name and picture of the account in a form filled from the session store. Saving sends
 * both through `profileChanges`; its answer decides whether the account is read again from the
 * backend or the change is put into the local session. After that the screen goes back, unless the
 * learner has already left. A failure keeps the screen open and shows an alert.
 */
import { useQueryClient } from '@tanstack/react-query';
import UserRound from 'lucide-react-native/icons/user-round';
import { useState } from 'react';
import { useController, useForm } from 'react-hook-form';
import { useTranslation } from 'react-i18next';
import { isCanceled } from '@/core/http/httpError';
import { changeUser } from '@/core/session/authSession';
import { useAuthStore } from '@/core/session/authStore';
import { showAlert } from '@/platform/alert';
import { AppText } from '@/shell/kit/AppText';
import { MainButton } from '@/shell/kit/MainButton';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useGoBack } from '@/shell/routing/useGoBack';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { useColors } from '@/shell/theme/useColors';
import { readAccountAnew } from '../data/authSessionQuery';
import { profileChanges } from '../data/profileChanges';
import { profileSchema, type ProfileForm } from '../model/formSchemas';
import { AvatarPickerField } from './AvatarPickerField';
import { FormInput } from './FormInput';
import { schemaResolver } from './schemaResolver';
import { useOneAtATime } from '@/core/useOneAtATime';

/** Where a learner changes name and picture. */
export function ProfileEditScreen() {
  const { t } = useTranslation();
  const isStillHere = useIsStillHere();
  const goBack = useGoBack();
  const { textSecondary } = useColors();
  const queryClient = useQueryClient();
  // An account without a name, or no user at all, gives an empty field instead of an undefined
  // value.
  const name = useAuthStore((state) => state.user?.name) ?? '';
  const image = useAuthStore((state) => state.user?.image) ?? '';
  const { control, handleSubmit } = useForm<ProfileForm>({
    mode: 'onChange',
    resolver: schemaResolver(profileSchema),
    // The form follows the account.
    values: { fullName: name, avatarUrl: image },
  });
  // The picture has no text input of its own, so its field is bound by hand and passed to the
  // picker. It is then checked and submitted along with the name.
  const avatar = useController({ control, name: 'avatarUrl' }).field;
  const [isSaving, setIsSaving] = useState(false);
  const saveOnce = useOneAtATime();

  async function save({ fullName, avatarUrl }: ProfileForm) {
    setIsSaving(true);
    try {
      // A picture address that is empty or only blanks is sent as null: '  ' becomes null, while '
      // a.png ' becomes 'a.png'.
      const change = { fullName, avatarUrl: avatarUrl.trim() || null };
      // True means that the backend already has the change, so reading the account again brings it
      // back. Otherwise the store is changed directly, with the same trimmed or null picture that
      // was sent.
      const isThere = await profileChanges.send(change);
      if (isThere) await readAccountAnew(queryClient);
      // While it is still on its way, the backend would tell of what was before.
      else if (isStillHere()) changeUser({ name: fullName, image: change.avatarUrl });
      // Asked again after the waiting, since going back for a learner who has already left would
      // take them away from another screen.
      if (isStillHere()) goBack();
    } catch (error) {
      // A cancelled request is no failure to tell of, so it ends without an alert.
      if (!isCanceled(error)) showAlert(t('profile.edit.saveErrorTitle'), t('profile.edit.saveErrorBody'));
    } finally {
      // Runs after success, failure and cancellation alike, so the button does not stay in its
      // loading state.
      setIsSaving(false);
    }
  }

  return (
    <Screen avoidsKeyboard>
      <ScreenHeader title={t('profile.edit.title')} backLabel={t('details.accessibility.back')} />
      <ScreenBody>
        <AppText className="text-base text-noka-text-secondary">{t('profile.edit.subtitle')}</AppText>
        <AvatarPickerField value={avatar.value} onChange={avatar.onChange} />
        <FormInput
          control={control}
          name="fullName"
          label={t('auth.fullname')}
          leftAdornment={<UserRound size={19} strokeWidth={1.5} color={textSecondary} />}
          inputProps={{
            placeholder: t('auth.fullname_placeholder'),
            autoComplete: 'name',
            autoCapitalize: 'words',
          }}
        />
        <MainButton
          label={t(isSaving ? 'profile.edit.saving' : 'profile.edit.save')}
          onPress={handleSubmit((form) => saveOnce(() => save(form)))}
          loading={isSaving}
        />
      </ScreenBody>
    </Screen>
  );
}
