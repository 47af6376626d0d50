/*
 * Drives the bubble's interface over fake platform objects, so that the state of a phone can be
 * set by hand. Loading the module signs in a made-up learner and prepares the fake phone. After
 * that a chip runs its action from CHOICES, which writes to a fake or to the session store, and
 * then records the choice in React state. That record renders the section again and gives the
 * captions card a fresh start.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { View, useWindowDimensions } from 'react-native';
import { BubbleDemo } from '@/bubble/ui/BubbleDemo';
import { LiveCaptionsCard } from '@/bubble/ui/LiveCaptionsCard';
import { SavedToast } from '@/bubble/ui/SavedToast';
import { useAuthStore } from '@/core/session/authStore';
import { android } from '@/platform/fakes/androidVersion';
import { phone } from '@/platform/fakes/bubblePhone';
import { notificationCentre } from '@/platform/fakes/localNotifications';
import type { LocalModelState } from '@/platform/nokaBubbleTypes';
import { AppText } from '@/shell/kit/AppText';
import { Chip } from '@/shell/kit/Chip';
import { MainButton } from '@/shell/kit/MainButton';

const signIn = (isSignedIn: boolean) =>
  useAuthStore.getState().setSession(isSignedIn ? { session: { id: 'gallery' }, user: { id: 'gallery' } } : null);
// Runs when the module loads, before the first render, so the session agrees with the Learner chip
// that is marked at the start.
signIn(true);

// On a page of settings the learner allows what it is about, and comes back.
phone.onSettings = (page) => {
  // The page's name is also the name of the flag that it turns on. For miui nothing is set,
  // because phone.miui follows from the Maker row and would otherwise contradict it.
  if (page !== 'miui') phone[page] = true;
  // The flag has to be set before this event, so that a listener that looks again on the return
  // finds the new value.
  document.dispatchEvent(new Event('visibilitychange'));
};
phone.bytesPerLook = 2_500_000;

/**
 * Returns the action instead of running it. Each run builds a whole new state, so no error or
 * progress of the former choice stays behind: 'downloading' gives 0 of 62_500_000 with error null.
 */
const setModel = (model: Partial<LocalModelState>) => () => {
  phone.model = { status: 'none', downloaded: 0, total: 62_500_000, error: null, ...model };
};
/**
 * 31_000_000 of 62_500_000 is 49.6 percent, shared by the plain pause and the two pauses with an
 * error.
 */
const halfPaused = { status: 'paused', downloaded: 31_000_000 } as const;

/** Everything that a phone can report, with what it takes to report it. */
const CHOICES: Record<string, Record<string, () => unknown>> = {
  Learner: { 'signed in': () => signIn(true), 'signed out': () => signIn(false) },
  System: {
    'Android 14': () => (android.apiLevel = 34),
    'Android 12': () => (android.apiLevel = 31),
    'Android 9': () => (android.apiLevel = 28),
  },
  Maker: Object.fromEntries(
    ['google', 'xiaomi', 'samsung', 'huawei'].map((maker) => [
      maker,
      () => Object.assign(phone, { maker, miui: maker === 'xiaomi' }),
    ]),
  ),
  'Over other apps': { 'not allowed': () => (phone.overlay = false), allowed: () => (phone.overlay = true) },
  Notifications: {
    granted: () => (notificationCentre.permission = { status: 'granted', canAskAgain: true }),
    'not asked': () => (notificationCentre.permission = { status: 'undetermined', canAskAgain: true }),
    denied: () => (notificationCentre.permission = { status: 'denied', canAskAgain: false }),
  },
  Battery: { restricted: () => (phone.battery = false), unrestricted: () => (phone.battery = true) },
  Bubble: {
    // Sets canStart back to true as well, since 'does not start' may have left it false; 'on' does
    // not touch it.
    off: () => Object.assign(phone, { running: false, canStart: true }),
    on: () => (phone.running = true),
    'does not start': () => Object.assign(phone, { running: false, canStart: false }),
  },
  'English pack': Object.fromEntries(
    (['missing', 'pending', 'installed', 'unsupported'] as const).map((pack) => [pack, () => (phone.pack = pack)]),
  ),
  Model: {
    none: setModel({}),
    downloading: setModel({ status: 'downloading' }),
    paused: setModel(halfPaused),
    'connection lost': setModel({ ...halfPaused, error: 'network' }),
    'file broken': setModel({ ...halfPaused, error: 'failed' }),
    installed: setModel({ status: 'installed', downloaded: 62_500_000 }),
    unsupported: setModel({ status: 'unsupported', total: 0 }),
  },
};

/**
 * Marks the first entry of each row without running its action, so the fakes' starting values have
 * to agree with the first entries. Reordering a row changes what is marked at the start.
 */
const firstChoices = () =>
  Object.fromEntries(Object.entries(CHOICES).map(([name, choices]) => [name, Object.keys(choices)[0]]));

/** The floating bubble on a phone that can be in any state. */
export function BubbleSection() {
  const router = useRouter();
  // The demo takes the window's width less 40, up to 340: a window of 360 gives 320, one of 400
  // gives 340.
  const { width } = useWindowDimensions();
  const [chosen, setChosen] = useState<Record<string, string | undefined>>(firstChoices);
  const [saved, setSaved] = useState(false);
  return (
    <>
      {Object.entries(CHOICES).map(([name, choices]) => (
        <View key={name} className="gap-1">
          <AppText className="text-xs text-noka-text-secondary">{name}</AppText>
          <View className="flex-row flex-wrap gap-2">
            {Object.entries(choices).map(([choice, apply]) => (
              <Chip
                key={choice}
                label={choice}
                accessibilityLabel={`${name}: ${choice}`}
                isSelected={chosen[name] === choice}
                onPress={() => {
                  // The fake changes before the state does, so the render that follows already
                  // meets the new value. The choices also form the key of LiveCaptionsCard: a
                  // different choice mounts the card anew, while a second tap on the marked chip
                  // leaves the key as it was.
                  apply();
                  setChosen({ ...chosen, [name]: choice });
                }}
              />
            ))}
          </View>
        </View>
      ))}
      <MainButton label="Open the set-up screen" onPress={() => router.push('/bubble')} />
      <MainButton kind="secondary" label="A word was saved" onPress={() => setSaved(!saved)} />
      <BubbleDemo width={Math.min(width - 40, 340)} />
      <LiveCaptionsCard key={JSON.stringify(chosen)} />
      {saved && <SavedToast word="take the long way home" onHide={() => setSaved(false)} />}
    </>
  );
}
