import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { Cancellation } from '@/core/http/exchange';
import { onNetworkReturn } from '@/core/sync/online';
import { useAppStore } from '../preferences/appStore';
import { NO_DEMANDS, computeFromConfig, type ConfigDemands } from './computeFromConfig';
import { logConfig } from './configLog';
import { readRemoteConfig, getMarketingVersionForSemverCompare } from './readRemoteConfig';
import type { AboutConfig, RemoteAppConfig } from './remoteAppConfig';

/** The remote configuration, fetched anew for each caller. */
export function useAppConfig(): AppConfigState {
  const [source] = useState(createAppConfigSource);
  useEffect(() => source.start(), [source]);
  return useStore(source.state);
}

interface Derived extends ConfigDemands {
  aboutConfig: AboutConfig | undefined;
  isOnboardingEnabled: boolean;
  isPathTabEnabled: boolean;
}

interface AppConfigState extends Derived {
  isLoading: boolean;
  /** Why the last run failed. What was known before stays in force. */
  error: Error | null;
  refetch(): void;
}

/** A missing or broken document never blocks the app. */
const WITHOUT_DOCUMENT: Derived = {
  ...NO_DEMANDS,
  aboutConfig: undefined,
  isOnboardingEnabled: true,
  isPathTabEnabled: false,
};

/**
 * The remote configuration as one screen sees it: fetched when the screen opens, and again when it asks, or when the network
 * is back after a failure.
 */
function createAppConfigSource() {
  let lastGood: RemoteAppConfig | null = null;
  let running: Cancellation | null = null;

  const state = createStore<AppConfigState>(() => ({
    ...WITHOUT_DOCUMENT,
    isLoading: true,
    error: null,
    refetch: () => void run(),
  }));

  function cancel(): void {
    if (!running) return;
    running.cancelled = true;
    running.abort();
    running = null;
  }

  async function run(): Promise<void> {
    cancel();
    const thisRun: Cancellation = { cancelled: false, abort: () => undefined };
    running = thisRun;
    state.setState({ isLoading: true, error: null });
    let error: Error | null = null;
    try {
      const config = await readRemoteConfig(thisRun);
      if (!thisRun.cancelled) lastGood = config;
    } catch (thrown) {
      error = thrown instanceof Error ? thrown : new Error(String(thrown));
    }
    if (thisRun.cancelled) return;
    running = null;

    const derived = derive(lastGood);
    useAppStore.getState().setRemoteOnboardingEnabled(derived.isOnboardingEnabled);
    useAppStore.getState().setRemotePathTabEnabled(derived.isPathTabEnabled);
    if (!error) logConfig('State after compute', { ...derived, aboutConfig: undefined });
    state.setState({ ...derived, isLoading: false, error });
  }

  /** Runs until the returned function is called. */
  function start(): () => void {
    void run();
    const stopListening = useAppStore.subscribe(({ language }, before) => {
      // A run that is under way takes the new language itself.
      if (language !== before.language && !running && lastGood) state.setState(derive(lastGood));
    });
    const stopNetwork = onNetworkReturn(() => {
      if (state.getState().error) void run();
    });
    return () => {
      stopListening();
      stopNetwork();
      cancel();
    };
  }

  return { state, start };
}

function derive(config: RemoteAppConfig | null): Derived {
  if (!config) return WITHOUT_DOCUMENT;
  const { aboutConfig, isOnboardingEnabled, isPathTabEnabled } = config;
  const demands = computeFromConfig(config, getMarketingVersionForSemverCompare(), useAppStore.getState().language);
  return { ...demands, aboutConfig, isOnboardingEnabled, isPathTabEnabled };
}
