/*
 * Shows one of four views for the floating bubble: an invitation to sign in, an introduction, the
 * permission steps or the controls of a running bubble. The state and the actions come from a
 * single setup object, which is passed down to the parts; a press calls one of its functions, and
 * the changed object then selects the next view. The parts keep no state of the setup themselves.
 * Where the phone has no bubble, none of this is mounted and the screen goes back by itself.
 */
import { useRouter } from 'expo-router';
import BookmarkPlus from 'lucide-react-native/icons/bookmark-plus';
import CirclePause from 'lucide-react-native/icons/circle-pause';
import Hand from 'lucide-react-native/icons/hand';
import Languages from 'lucide-react-native/icons/languages';
import Lock from 'lucide-react-native/icons/lock';
import Search from 'lucide-react-native/icons/search';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { View, useWindowDimensions } from 'react-native';
import { useBubblePromptStore } from '@/mascot/data/bubblePrompt';
import type { NokMood } from '@/mascot/model/nokMood';
import { Nok } from '@/mascot/ui/Nok';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import { MainButton } from '@/shell/kit/MainButton';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { Toggle } from '@/shell/kit/Toggle';
import { useGoBack } from '@/shell/routing/useGoBack';
import { useInFront } from '@/shell/routing/useInFront';
import { useColors } from '@/shell/theme/useColors';
import { deviceMaker, isBubbleAvailable } from '../data/bubbleService';
import { useBubbleSetup, type BubbleSetup } from '../data/useBubbleSetup';
import { batteryText, setupSteps, type BubbleSetupStep } from '../model/bubbleSetup';
import { BubbleDemo } from './BubbleDemo';
import { IconLine } from './IconLine';
import { LiveCaptionsCard } from './LiveCaptionsCard';

/** Presents the floating bubble, gets it its permissions, and turns it on and off. */
export const BubbleScreen = () => (isBubbleAvailable ? <BubbleSetupScreen /> : <NothingHere />);

/**
 * Leaves from an effect, because navigating while rendering would change another component in the
 * middle of its render. The empty list keeps a new goBack function from leading back a second
 * time.
 */
function NothingHere() {
  const goBack = useGoBack();
  useEffect(() => {
    goBack();
    // eslint-disable-next-line react-hooks/exhaustive-deps -- once
  }, []);
  return null;
}

function BubbleSetupScreen() {
  const { t } = useTranslation();
  const goBack = useGoBack();
  const router = useRouter();
  const setup = useBubbleSetup();
  // hasBroughtUp separates two kinds of running bubble: one started during this visit, which gets
  // a confirmation and an OK button that leaves, and one found running, which gets the button to
  // turn it off.
  const { isSignedIn, device, isStarted, step, hasBroughtUp } = setup;
  // The invitation to this screen has done its work.
  useEffect(() => useBubblePromptStore.getState().finish(), []);

  // The order decides. Being signed out hides even a running bubble, and a running bubble ends the
  // steps although isStarted may still be true. In 'steps' with no step left, neither a card nor a
  // button is drawn until the bubble runs.
  const view = !isSignedIn ? 'signedOut' : device.running ? 'running' : isStarted ? 'steps' : 'intro';
  // Worked out for each view, but handed on only when the bubble runs or the setup has begun;
  // otherwise null makes the demonstration play in Nok's place.
  const mood = moodOf(view, setup);
  return (
    <Screen>
      <ScreenHeader backLabel={t('details.accessibility.back')}>
        <View className="flex-1" />
      </ScreenHeader>
      <ScreenBody>
        <Introduction mood={device.running || isStarted ? mood : null} />
        {view !== 'steps' && view !== 'running' && <LiveCaptionsCard />}
        {view === 'running' && <Running setup={setup} />}
        {step && view === 'steps' && <Step key={step} setup={setup} step={step} />}
        {view === 'intro' && <Points />}
      </ScreenBody>
      <View className="px-5 pb-4 pt-2">
        {view === 'signedOut' && (
          <Card className="gap-3">
            <AppText accessibilityRole="header" className="text-lg font-bold">
              {t('bubble.signedOutTitle')}
            </AppText>
            <AppText className="text-sm leading-6 text-noka-text-secondary">{t('bubble.signedOutBody')}</AppText>
            <MainButton label={t('bubble.signIn')} onPress={() => router.push('/auth')} />
          </Card>
        )}
        {view === 'intro' && <MainButton label={t('bubble.start')} onPress={setup.start} />}
        {view === 'running' &&
          (hasBroughtUp ? (
            <MainButton label={t('bubble.ok')} onPress={goBack} />
          ) : (
            <MainButton kind="secondary" label={t('bubble.turnOff')} onPress={setup.turnOff} />
          ))}
      </View>
    </Screen>
  );
}

/**
 * Takes the view as a plain string, so the compiler does not notice a misspelt or renamed one: it
 * would fall through to the steps. There 'hello' covers the moment when no step is left and the
 * bubble is not yet running.
 */
function moodOf(view: string, { step, hasBroughtUp }: BubbleSetup): NokMood {
  if (view === 'signedOut') return 'wink';
  if (view === 'running') return hasBroughtUp ? 'victory' : 'happy';
  if (step === null) return 'hello';
  return step === 'battery' ? 'worried' : 'explaining';
}

/** Until the learner begins, a demonstration says what it is about; then Nok himself comes along. */
function Introduction({ mood }: { mood: NokMood | null }) {
  const { t } = useTranslation();
  // The demonstration is 40 narrower than the window and at most 340 wide: a window of 360 gives
  // 320, one of 390 gives 340 and not 350.
  const { width } = useWindowDimensions();
  // Nok's animation pauses while another screen lies in front of this one.
  const isActive = useInFront();
  return (
    <View className="items-center gap-2">
      {mood && <Nok view="body" size={132} mood={mood} paused={!isActive} />}
      <AppText accessibilityRole="header" className="text-center text-2xl font-bold">
        {t('bubble.title')}
      </AppText>
      <AppText className="text-center text-sm leading-6 text-noka-text-secondary">{t('bubble.subtitle')}</AppText>
      {!mood && (
        <View className="pt-2">
          <BubbleDemo width={Math.min(width - 40, 340)} />
        </View>
      )}
    </View>
  );
}

/**
 * Belongs to the introduction alone; a learner who is signed out sees the invitation to sign in
 * without these points.
 */
function Points() {
  const { t } = useTranslation();
  return (
    <>
      <Card className="gap-3">
        <IconLine icon={Hand} text={t('bubble.point1')} />
        <IconLine icon={Languages} text={t('bubble.point2')} />
        <IconLine icon={BookmarkPlus} text={t('bubble.point3')} />
        <IconLine icon={Search} text={t('bubble.point4')} />
      </Card>
      <IconLine isQuiet icon={Lock} text={t('bubble.privacy')} />
    </>
  );
}

interface StepTexts {
  title: string;
  body: string;
  /**
   * The result may be anything, a promise included, because the button drops it; an action has to
   * deal with its own failures.
   */
  action: { label: string; onPress: () => unknown };
  /** The way on for what the phone does not tell, or the learner does not want. */
  way?: { label: string; onPress: () => void };
}

/**
 * Draws the card of one step. The caller uses the step as the key, so the next step mounts a new
 * card and does not take over the old one's buttons.
 */
function Step({ setup, step }: { setup: BubbleSetup; step: BubbleSetupStep }) {
  const { t } = useTranslation();
  // The list depends on the phone, and so does the count: battery is step 3 of 3, but 4 of 4 on
  // MIUI. The step has to be in this list, or indexOf gives -1 and the card reads step 0.
  const steps = setupSteps(setup.device);
  const openSettings = t('bubble.openSettings');
  // Passing marks a step as done with for the setup, without the permission being granted.
  const notNow = { label: t('bubble.notNow'), onPress: () => setup.pass(step) };
  // The Record type makes the compiler ask for texts whenever a step is added. Overlay has no
  // second button, so its card offers no way past the permission. For MIUI the second button
  // confirms instead of passing, as the phone cannot tell whether the permission was given.
  const texts: Record<BubbleSetupStep, StepTexts> = {
    overlay: {
      title: t('bubble.overlayTitle'),
      body: t('bubble.overlayBody'),
      action: { label: openSettings, onPress: setup.openOverlaySettings },
    },
    notifications: {
      title: t('bubble.notificationsTitle'),
      body: t('bubble.notificationsBody'),
      action: { label: t('bubble.allow'), onPress: setup.allowNotifications },
      way: notNow,
    },
    miui: {
      title: t('bubble.miuiTitle'),
      body: t('bubble.miuiBody'),
      action: { label: openSettings, onPress: setup.openMiuiPermissions },
      way: { label: t('bubble.miuiDone'), onPress: setup.confirmMiui },
    },
    battery: {
      title: t('bubble.batteryTitle'),
      body: t(batteryText(deviceMaker())),
      action: { label: openSettings, onPress: setup.openBatterySettings },
      way: notNow,
    },
  };
  const { title, body, action, way } = texts[step];
  return (
    <Card className="gap-3">
      <AppText className="text-xs font-semibold text-noka-text-gold">
        {t('bubble.stepOf', { current: steps.indexOf(step) + 1, total: steps.length })}
      </AppText>
      <AppText accessibilityRole="header" className="text-lg font-bold">
        {title}
      </AppText>
      <AppText className="text-sm leading-6 text-noka-text-secondary">{body}</AppText>
      <MainButton label={action.label} onPress={() => void action.onPress()} />
      {way && <MainButton kind="secondary" label={way.label} onPress={way.onPress} />}
    </Card>
  );
}

function Running({ setup }: { setup: BubbleSetup }) {
  const { t } = useTranslation();
  const { primary } = useColors();
  // The pause setting lives in the setup object too: the switch shows isAutoPaused and hands the
  // change to setAutoPaused, keeping no copy here.
  const { hasBroughtUp, isAutoPaused, setAutoPaused } = setup;
  return (
    <>
      <Card className="gap-2">
        <AppText accessibilityRole="header" className="text-lg font-bold">
          {t(hasBroughtUp ? 'bubble.readyTitle' : 'bubble.runningTitle')}
        </AppText>
        <AppText className="text-sm leading-6 text-noka-text-secondary">
          {t(hasBroughtUp ? 'bubble.readyBody' : 'bubble.runningBody')}
        </AppText>
        {hasBroughtUp && (
          <AppText className="text-sm leading-6 text-noka-text-secondary">{t('bubble.readyTile')}</AppText>
        )}
      </Card>
      <Card>
        <View className="flex-row items-center gap-3">
          <CirclePause size={22} color={primary} />
          <View className="flex-1 gap-0.5">
            <AppText className="text-base font-medium">{t('bubble.autoPause')}</AppText>
            <AppText className="text-sm text-noka-text-secondary">{t('bubble.autoPauseBody')}</AppText>
          </View>
          <Toggle label={t('bubble.autoPause')} isOn={isAutoPaused} onChange={setAutoPaused} />
        </View>
      </Card>
      <LiveCaptionsCard />
    </>
  );
}
