/*
 * Lets a signed-in learner hand a one-time code for this account to the sibling player app, or
 * refuse. The request comes in as `challenge` and `state`, and its form is checked before anything
 * else is offered. On approval the screen asks the backend for a code and opens the other app with
 * a link carrying that code and the `state`. `phase` leads from the question through the work to
 * success or failure, and a failure offers another try. Leaving while the code is on its way puts
 * the question back.
 */
import { useRouter } from 'expo-router';
import Clapperboard from 'lucide-react-native/icons/clapperboard';
import X from 'lucide-react-native/icons/x';
import { useEffect, useEffectEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, View } from 'react-native';
import { sendRequest } from '@/api/sendRequest';
import { HttpError, isNetworkError } from '@/core/http/httpError';
import { useAuthStore } from '@/core/session/authStore';
import { AppText } from '@/shell/kit/AppText';
import { Emblem } from '@/shell/kit/Emblem';
import { IconButton } from '@/shell/kit/IconButton';
import { MainButton } from '@/shell/kit/MainButton';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { useGoBack } from '@/shell/routing/useGoBack';
import { useIsStillHere } from '@/shell/routing/useIsStillHere';
import { useColors } from '@/shell/theme/useColors';
import { openInRaziVidove, raziVidoveAnalytics } from '../data/siblingPlayer';
import { useOneAtATime } from '@/core/useOneAtATime';

/**
 * 'ask' and 'failed' both show the buttons, with "try again" in place of "allow" after a failure.
 */
type PlayerLinkPhase = 'ask' | 'working' | 'done' | 'failed';

/**
 * 'server' and 'invalid_request' show the same text, but stay apart because the reason also goes
 * to analytics.
 */
const ERRORS = {
  network: 'player_link.errors.network',
  server: 'player_link.errors.unknown',
  invalid_request: 'player_link.errors.unknown',
  player_missing: 'player_link.errors.player_missing',
} as const;
type Failure = keyof typeof ERRORS;

/** Asks the learner whether the sibling player app may use this account, and hands it a one-time code if so. */
export function PlayerLinkScreen({ challenge = '', state = '' }: { challenge?: string; state?: string }) {
  const { t } = useTranslation();
  const router = useRouter();
  const leave = useGoBack();
  const { primary } = useColors();
  // Read from the store as it changes, so after signing in the question appears here without the
  // link being opened again.
  const isAuthenticated = useAuthStore((auth) => auth.isAuthenticated);
  const email = useAuthStore((auth) => auth.user?.email);
  const [phase, setPhase] = useState<PlayerLinkPhase>('ask');
  // Kept beside `phase` because the failed state also needs its reason to choose a text.
  const [failure, setFailure] = useState<Failure | null>(null);
  const isStillHere = useIsStillHere();
  const approveOnce = useOneAtATime();

  // Reports whether the learner was signed in when the screen appeared. As an effect event it
  // needs no dependency, so signing in later does not count as a second showing.
  const reportShown = useEffectEvent(() => raziVidoveAnalytics.linkShown({ signedIn: isAuthenticated }));
  useEffect(() => reportShown(), []);

  // The one way into 'failed', which keeps the report, the reason and the phase together.
  function fail(reason: Failure) {
    raziVidoveAnalytics.linkFailed({ reason });
    setFailure(reason);
    setPhase('failed');
  }

  async function approve() {
    setPhase('working');
    // Without this, the text of the last failure would stand beside the spinner during a new try.
    setFailure(null);
    raziVidoveAnalytics.linkApproved();
    try {
      // The code lives only in this call, so every new try asks the backend for another one.
      const code = await requestCode(challenge);
      // Who leaves the screen while the code is on its way has changed their mind, and is asked anew if they come back.
      if (!isStillHere()) return setPhase('ask');
      // The sibling app counts as missing when opening it gives back false; the code has already
      // been issued by then.
      if (await openInRaziVidove(playerAuthReturnLink(code, state))) setPhase('done');
      else fail('player_missing');
    } catch (error) {
      // An error after the learner has left is neither shown nor reported as a failure. The phase
      // goes back to 'ask', so that the spinner does not await them on their return.
      if (isStillHere()) fail(reasonOf(error));
      else setPhase('ask');
    }
  }

  // Refusing asks the backend for nothing and sends nothing back to the sibling app.
  function decline() {
    raziVidoveAnalytics.linkDeclined();
    leave();
  }

  // Checked ahead of sign-in and phase, so a malformed request never gets an "allow" button.
  // Parameters that are left out default to empty strings and fail here: `challenge` needs exactly
  // 43 of the permitted characters, and `state` from 8 to 128, so one of 7 is refused.
  const isValid = isPlayerLinkRequest(challenge, state);
  return (
    <Screen>
      <View className="flex-row justify-end px-5 py-2">
        <IconButton filled label={t('common.back')} onPress={decline}>
          <X size={20} color={primary} />
        </IconButton>
      </View>
      <ScreenBody>
        <View className="grow items-center justify-center gap-6 pb-14">
          <Emblem icon={Clapperboard} />
          {!isValid ? (
            <Message title={t('player_link.title')} text={t('player_link.errors.invalid')} />
          ) : !isAuthenticated ? (
            <>
              <Message title={t('player_link.title')} text={t('player_link.sign_in_first')} />
              <Buttons>
                <MainButton label={t('player_link.sign_in')} onPress={() => router.push('/auth')} />
              </Buttons>
            </>
          ) : phase === 'done' ? (
            <>
              <Message title={t('player_link.done_title')} text={t('player_link.done_body')} />
              <Buttons>
                <MainButton kind="quiet" label={t('player_link.back_to_noka')} onPress={leave} />
              </Buttons>
            </>
          ) : (
            <>
              <Message title={t('player_link.title')} text={t('player_link.body')} />
              {email ? (
                <AppText className="text-center text-base font-semibold" style={{ writingDirection: 'ltr' }}>
                  {email}
                </AppText>
              ) : null}
              <AppText className="max-w-xs text-center text-sm text-noka-text-secondary">
                {t('player_link.only_if_you_asked')}
              </AppText>
              {failure && (
                <AppText accessibilityRole="alert" className="text-center text-sm font-semibold text-noka-leitner-hard">
                  {t(ERRORS[failure])}
                </AppText>
              )}
              {phase === 'working' ? (
                <ActivityIndicator size="large" color={primary} />
              ) : (
                <Buttons>
                  <MainButton
                    label={t(phase === 'failed' ? 'player_link.try_again' : 'player_link.allow')}
                    onPress={() => void approveOnce(approve)}
                  />
                  <MainButton kind="quiet" label={t('player_link.deny')} onPress={decline} />
                </Buttons>
              )}
            </>
          )}
        </View>
      </ScreenBody>
    </Screen>
  );
}

const Message = ({ title, text }: { title: string; text: string }) => (
  <View className="max-w-xs gap-2">
    <AppText accessibilityRole="header" className="text-center text-2xl font-bold">
      {title}
    </AppText>
    <AppText className="text-center text-base text-noka-text-secondary">{text}</AppText>
  </View>
);

const Buttons = ({ children }: { children: React.ReactNode }) => <View className="gap-2 self-stretch">{children}</View>;

/**
 * Gives back the bare code; a failed request rejects and is sorted by `reasonOf` in `approve`.
 */
const requestCode = async (challenge: string): Promise<string> =>
  (await sendRequest('POST /api/v1/auth/player-link', { data: { challenge } })).data.code;

/**
 * Network errors are sorted out first. After that, status 400 alone gives 'invalid_request', so a
 * 500 or an error that is no HttpError at all becomes 'server'.
 */
function reasonOf(error: unknown): Failure {
  if (isNetworkError(error)) return 'network';
  return error instanceof HttpError && error.response?.status === 400 ? 'invalid_request' : 'server';
}

/** Whether the sibling app's request has the form that the backend gives codes for. */
const isPlayerLinkRequest = (challenge: string, state: string): boolean =>
  /^[A-Za-z0-9_-]{43}$/.test(challenge) && /^[A-Za-z0-9_-]{8,128}$/.test(state);

/** Takes the one-time code back to the sibling app, with the state that it came with. */
const playerAuthReturnLink = (code: string, state: string): string =>
  `razividove://auth/noka?code=${encodeURIComponent(code)}&state=${encodeURIComponent(state)}`;
