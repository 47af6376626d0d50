/*
 * Reports the current route to analytics as a screen, again whenever the path or its allowed
 * parameters change, and renders nothing.
 */
import { useGlobalSearchParams, usePathname } from 'expo-router';
import { useEffect } from 'react';
import { analytics } from './analytics';
import { screenParameters } from './screenParameters';

export function PostHogScreenTracker() {
  const path = usePathname();
  // Kept as text because effect dependencies compare by identity: a new object on each render
  // would report the same screen again.
  const parameters = JSON.stringify(screenParameters(useGlobalSearchParams()));
  useEffect(() => analytics.screen(path, JSON.parse(parameters)), [path, parameters]);
  return null;
}
