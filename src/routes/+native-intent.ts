interface SystemLink {
  path: string;
  /** It starts the app. */
  initial: boolean;
}

/** The way back from a social sign-in is for the screen that waits for it. The router would close that screen. */
export function redirectSystemPath({ path, initial }: SystemLink): string | null {
  const isWayBack = /^vuzozez:\/\/\/?\?(.*&)?(cookie|error)=/.test(path);
  if (!isWayBack) return path;
  return initial ? '/' : null;
}
