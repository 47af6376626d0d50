/*
 * Checks three password fields as they are typed, sends the current and the new password to the
 * backend, and goes back by itself once the change has succeeded. `submit` moves `phase` along
 * with the request, and `phase` drives the banners, the button and the lock on the sessions row. A
 * refused current password becomes an error on its own field instead of a banner. `isChanged` runs
 * apart from `phase` and starts the timer that leaves the screen.
 */
import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';
import { useForm } from 'react-hook-form';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { sendRequest } from '@/api/sendRequest';
import { HttpError } from '@/core/http/httpError';
import { AppText } from '@/shell/kit/AppText';
import { Banner } from '@/shell/kit/Banner';
import { ListRow } from '@/shell/kit/ListRow';
import { MainButton } from '@/shell/kit/MainButton';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useGoBack } from '@/shell/routing/useGoBack';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { readAccountAnew } from '../data/authSessionQuery';
import { changePasswordSchema, type ChangePasswordForm } from '../model/formSchemas';
import { PasswordInput } from './PasswordInput';
import { schemaResolver } from './schemaResolver';
import { useOneAtATime } from '@/core/useOneAtATime';

/** Long enough to read that it worked. */
export const PASSWORD_CHANGED_BACK_DELAY_MS = 1_500;

/**
 * 'failed' stands for the general banner alone. A wrong current password goes back to 'idle',
 * because the field itself then shows the error.
 */
type Phase = 'idle' | 'submitting' | 'succeeded' | 'failed';

/** Where a learner replaces the password, and may end the account's sessions on other devices. */
export function ChangePasswordScreen() {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const form = useForm<ChangePasswordForm>({
    mode: 'onChange',
    resolver: schemaResolver(changePasswordSchema),
    defaultValues: { currentPassword: '', newPassword: '', confirmPassword: '' },
  });
  // Lives outside the form, so the schema does not check it; `submit` adds it to the request body.
  const [revokeOtherSessions, setRevokeOtherSessions] = useState(false);
  const [phase, setPhase] = useState<Phase>('idle');
  // Kept apart from `phase`, since typing after a success sets `phase` back to 'idle'. Nothing
  // sets this flag back to false, so the way back stays scheduled.
  const [isChanged, setIsChanged] = useState(false);
  useBackAfterChange(isChanged);
  const submitOnce = useOneAtATime();

  async function submit({ currentPassword, newPassword }: ChangePasswordForm) {
    setPhase('submitting');
    try {
      // The repetition of the new password is not sent; it matters only to the check of the form.
      const data = { currentPassword, newPassword, revokeOtherSessions };
      await sendRequest('POST /api/v1/me/change-password', { data }, { holdsPassword: true });
      // Awaited before success is shown, so the banner and the timer for going back start only
      // when the account has been read again.
      await readAccountAnew(queryClient);
      setPhase('succeeded');
      setIsChanged(true);
    } catch (error) {
      // Anything but a refusal of the current password ends in the general banner, with the fields
      // left as typed.
      if (!isWrongCurrentPasswordError(error)) return setPhase('failed');
      setPhase('idle');
      // The message is a translation key, which FormInput translates under the field. As a server
      // error it is not part of the schema, so the next check of that field, on typing, replaces
      // it.
      form.setError('currentPassword', { type: 'server', message: 'profile.changePassword.errorWrongCurrent' });
    }
  }

  // Typing takes away the banner of the last attempt, and after a success it enables the button
  // again. 'submitting' must stay as it is, or the button would stop showing a request that is
  // still running.
  const edit = () => setPhase((now) => (now === 'submitting' ? now : 'idle'));
  const editNew = () => {
    edit();
    // Whether the repetition is right depends on both.
    if (form.getValues('confirmPassword')) void form.trigger('confirmPassword');
  };
  const isSubmitting = phase === 'submitting';
  return (
    <Screen avoidsKeyboard>
      <ScreenHeader title={t('profile.changePassword.title')} backLabel={t('details.accessibility.back')} />
      <ScreenBody>
        <AppText className="text-base text-noka-text-secondary">{t('profile.changePassword.subtitle')}</AppText>
        <View>
          <PasswordInput
            control={form.control}
            name="currentPassword"
            label={t('profile.changePassword.currentPassword')}
            inputProps={{
              placeholder: t('profile.changePassword.currentPasswordPlaceholder'),
              autoComplete: 'current-password',
              onChangeText: edit,
            }}
          />
          <PasswordInput
            control={form.control}
            name="newPassword"
            label={t('profile.changePassword.newPassword')}
            inputProps={{
              placeholder: t('profile.changePassword.newPasswordPlaceholder'),
              autoComplete: 'new-password',
              onChangeText: editNew,
            }}
          />
          <PasswordInput
            control={form.control}
            name="confirmPassword"
            label={t('profile.changePassword.confirmPassword')}
            inputProps={{
              placeholder: t('profile.changePassword.confirmPasswordPlaceholder'),
              autoComplete: 'new-password',
              onChangeText: edit,
            }}
          />
        </View>
        <ListRow
          title={t('profile.changePassword.revokeOtherSessions')}
          subtitle={t('profile.changePassword.revokeOtherSessionsSubtitle')}
          isOn={revokeOtherSessions}
          onPress={() => setRevokeOtherSessions(!revokeOtherSessions)}
          disabled={isSubmitting}
        />
        {phase === 'succeeded' && <Banner kind="info" text={t('profile.changePassword.successBody')} />}
        {phase === 'failed' && <Banner kind="danger" text={t('profile.changePassword.errorGeneric')} />}
        <MainButton
          label={t(isSubmitting ? 'profile.changePassword.submitting' : 'profile.changePassword.submit')}
          onPress={form.handleSubmit((values) => submitOnce(() => submit(values)))}
          loading={isSubmitting}
          disabled={phase === 'succeeded'}
        />
      </ScreenBody>
    </Screen>
  );
}

/** Also when something is typed meanwhile, but not when the learner has left already. */
function useBackAfterChange(isChanged: boolean): void {
  const goBack = useGoBack();
  const isStillHere = useIsStillHere();
  // An effect event sees the latest `isStillHere` and `goBack` without being a dependency. As
  // dependencies, new functions on a render could restart the delay.
  const leave = useEffectEvent(() => isStillHere() && goBack());
  useEffect(() => {
    if (!isChanged) return;
    const timer = setTimeout(() => leave(), PASSWORD_CHANGED_BACK_DELAY_MS);
    // Leaving the screen before the 1,500 ms are over unmounts it and cancels the timer.
    return () => clearTimeout(timer);
  }, [isChanged]);
}

/** Whether the backend refused a change of the password because of the current one, by its status or its words. */
function isWrongCurrentPasswordError(error: unknown): boolean {
  if (!(error instanceof HttpError)) return false;
  // An HttpError without a response gives an undefined status and no data, so only its own message
  // is left to judge by.
  const { status, data } = error.response ?? {};
  // `Object(data)` turns null or undefined into an empty object, so `Object.values` does not
  // throw. A body of { message: 'Invalid password', code: 7 } adds its message, and the filter
  // drops the number.
  const texts = [error.message, ...Object.values(Object(data))].filter((value) => typeof value === 'string');
  // Either the status or the words suffice: a 400 that says "Invalid password" counts, while a 500
  // with the text "Server error" does not and leads to the general banner.
  return (
    status === 401 || status === 403 || /(invalid|wrong|incorrect) password|current password/i.test(texts.join(' '))
  );
}
