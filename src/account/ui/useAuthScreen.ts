import { useFocusEffect, useRouter, type Href } from 'expo-router';
import { useCallback, useState } from 'react';
import { LayoutAnimation } from 'react-native';
import { usePostApiAuthRequestPasswordReset } from '@/api/auth';
import { logoutInProgress } from '@/core/session/logout';
import { signInWithEmail, signInWithGoogle, signUpWithEmail, type SignInOutcome } from '../data/signIn';
import type { AuthMode } from '../model/authModes';
import type { ForgotPasswordForm } from '../model/formSchemas';
import type { AuthErrorKey } from '../model/resolveAuthErrorKey';
import { useAuthForms } from './useAuthForms';
import { useOneAtATime } from '@/core/useOneAtATime';

/** The state of the sign-in screen and what its controls do. */
export function useAuthScreen() {
  const router = useRouter();
  const forms = useAuthForms();
  const [mode, setMode] = useState<AuthMode>('login');
  const [isResetLinkSent, setIsResetLinkSent] = useState(false);
  const [failure, setFailure] = useState<{ mode: AuthMode; key: AuthErrorKey } | null>(null);
  const [signingInWith, setSigningInWith] = useState<'email' | 'google' | null>(null);
  const signInOnce = useOneAtATime();
  const requestResetOnce = useOneAtATime();
  const resetRequest = usePostApiAuthRequestPasswordReset();
  const [letIn, setLetIn] = useState<{ next: Href } | null>(null);

  // Who has gone to another screen meanwhile is not taken away from there, but finds no form when they come back.
  useFocusEffect(
    useCallback(() => {
      // The tabs lie below: replacing this screen would put a second set of them on top.
      if (letIn) router.dismissTo(letIn.next);
    }, [letIn, router]),
  );

  const isGoogleBusy = signingInWith === 'google';
  const isSubmitting = mode === 'forgot' ? resetRequest.isPending : signingInWith === 'email';

  function switchMode(next: AuthMode) {
    animateNextLayout();
    setFailure(null);
    setIsResetLinkSent(false);
    setMode(next);
  }

  const signIn = (method: 'email' | 'google', attempt: () => Promise<SignInOutcome>) =>
    signInOnce(async () => {
      setFailure(null);
      setSigningInWith(method);
      // The end of the last session, which may still be under way, would end the new one, too.
      await logoutInProgress();
      const outcome = await attempt();
      if (outcome.error) setFailure({ mode, key: outcome.error });
      else setLetIn(outcome);
      setSigningInWith(null);
    });

  const requestReset = (data: ForgotPasswordForm) =>
    requestResetOnce(async () => {
      setFailure(null);
      const answer = await resetRequest.mutateAsync({ data }).catch(() => ({ status: false }));
      if (answer?.status === false) return setFailure({ mode, key: 'auth.request_failed' });
      animateNextLayout();
      setIsResetLinkSent(true);
    });

  function submit() {
    if (isSubmitting || isGoogleBusy) return;
    if (mode === 'login') void forms.login.handleSubmit((form) => signIn('email', () => signInWithEmail(form)))();
    if (mode === 'register') void forms.register.handleSubmit((form) => signIn('email', () => signUpWithEmail(form)))();
    if (mode === 'forgot') void forms.forgot.handleSubmit(requestReset)();
  }

  return {
    mode,
    forms,
    isResetLinkSent,
    isSubmitting,
    isGoogleBusy,
    /** A late failure of another mode's action says nothing about this one. */
    errorKey: failure?.mode === mode ? failure.key : null,
    switchMode,
    forgetPassword() {
      forms.forgot.reset({ email: forms.login.getValues('email') });
      switchMode('forgot');
    },
    submit,
    continueWithGoogle: () => void signIn('google', signInWithGoogle),
    goBack: () => (mode === 'forgot' ? switchMode('login') : router.dismissTo('/')),
  };
}

const animateNextLayout = () => LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
