import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useAuthStore } from '@/core/session/authStore';
import { ensureNotificationPermissions, getNotificationPermissionStatus } from '@/notifications/data/permission';
import { androidApiLevel } from '@/platform/androidVersion';
import { onAppStateChange } from '@/platform/appState';
import { nextStep, type BubbleDeviceState, type BubbleSetupStep } from '../model/bubbleSetup';
import { bubbleAnalytics } from './bubbleAnalytics';
import {
  canDrawOverlays,
  getBubbleAutoPause,
  isBubbleRunning,
  isIgnoringBatteryOptimizations,
  isMiui,
  openBatterySettings,
  openMiuiPermissions,
  openOverlaySettings,
  setBubbleAutoPause,
  startBubble,
  stopBubble,
} from './bubbleService';

/** From here on apps ask before they notify. */
const NOTIFICATIONS_ASK_FROM_API = 33;

const mayNotify = async () =>
  androidApiLevel() < NOTIFICATIONS_ASK_FROM_API || (await getNotificationPermissionStatus()) === 'granted';

const readDevice = (notifications: boolean): BubbleDeviceState => ({
  overlay: canDrawOverlays(),
  notifications,
  miui: isMiui(),
  battery: isIgnoringBatteryOptimizations(),
  running: isBubbleRunning(),
});

interface Visit {
  device: BubbleDeviceState;
  /** The learner wants the bubble. */
  isStarted: boolean;
  /** This visit has brought it up. */
  hasBroughtUp: boolean;
}

/** A bubble that was sent away, here or over another app, does not come back by itself. */
const seenAgain =
  (device: BubbleDeviceState) =>
  (visit: Visit): Visit => ({
    ...visit,
    device,
    isStarted: visit.isStarted && (device.running || !visit.device.running),
  });

/** Leads the learner from permission to permission and starts the bubble when nothing is missing. */
export function useBubbleSetup() {
  const isSignedIn = useAuthStore((state) => state.isAuthenticated);
  const [{ device, isStarted, hasBroughtUp }, setVisit] = useState<Visit>(() => ({
    device: readDevice(false),
    isStarted: false,
    hasBroughtUp: false,
  }));
  /** What they passed by hand: the phone does not tell everything, and some steps are optional. */
  const [passed, setPassed] = useState<ReadonlySet<BubbleSetupStep>>(new Set());
  const [isAutoPaused, setAutoPaused] = useState(getBubbleAutoPause);
  const lastShown = useRef<string>(undefined);
  const granted = useRef(new Set<BubbleSetupStep>());
  /** How often the phone was asked to bring the bubble up. */
  const starts = useRef(0);

  const step = isStarted ? nextStep(device, passed) : null;
  const pass = (done: BubbleSetupStep) => setPassed((before) => new Set(before).add(done));
  const reportGranted = (done: BubbleSetupStep) => {
    if (granted.current.has(done)) return;
    granted.current.add(done);
    bubbleAnalytics.stepGranted(done);
  };

  // Each page of the system's settings is followed by a return to the app.
  useFocusEffect(
    useCallback(() => {
      const read = async () => {
        const startsBefore = starts.current;
        const notifications = await mayNotify();
        // A bubble that was started meanwhile may not be up yet: it would count as sent away.
        if (starts.current === startsBefore) setVisit(seenAgain(readDevice(notifications)));
      };
      void read();
      return onAppStateChange((state) => {
        if (state === 'active') void read();
      });
    }, []),
  );

  // Where the phone refuses, it is asked again whenever the learner comes back.
  const isReady = isStarted && step === null && isSignedIn && !device.running;
  useEffect(() => {
    if (!isReady) return;
    starts.current += 1;
    void Promise.resolve(startBubble()).then((isUp) => {
      if (isUp) setVisit((visit) => ({ ...visit, device: { ...visit.device, running: true }, hasBroughtUp: true }));
    });
  }, [isReady, device]);

  useEffect(() => {
    if (!isStarted) return;
    for (const readable of ['overlay', 'notifications', 'battery'] as const)
      if (device[readable]) reportGranted(readable);
  }, [isStarted, device]);

  const shown = isSignedIn && !device.running ? (isStarted ? step : 'intro') : null;
  useEffect(() => {
    if (!shown || shown === lastShown.current) return;
    lastShown.current = shown;
    bubbleAnalytics.stepShown(shown);
  }, [shown]);
  useEffect(() => {
    if (!isSignedIn) bubbleAnalytics.gateShown('login', 'intro');
  }, [isSignedIn]);
  return {
    isSignedIn,
    device,
    isStarted,
    step,
    hasBroughtUp,
    start: () => setVisit((visit) => ({ ...visit, isStarted: true })),
    turnOff() {
      stopBubble();
      setVisit((visit) => seenAgain({ ...visit.device, running: false })(visit));
    },
    isAutoPaused,
    setAutoPaused(isOn: boolean) {
      setAutoPaused(isOn);
      setBubbleAutoPause(isOn);
    },
    openOverlaySettings,
    openMiuiPermissions,
    openBatterySettings,
    async allowNotifications() {
      if (await ensureNotificationPermissions()) reportGranted('notifications');
      pass('notifications');
    },
    confirmMiui() {
      reportGranted('miui');
      pass('miui');
    },
    pass,
  };
}

export type BubbleSetup = ReturnType<typeof useBubbleSetup>;
