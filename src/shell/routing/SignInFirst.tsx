import { Redirect, type Href } from 'expo-router';
import { useLayoutEffect } from 'react';

let wanted: Href | null = null;

interface SignInFirstProps {
  /** The screen that was asked for. */
  then: Href;
}

/** Stands in for a screen that needs a learner: the sign-in screen comes first and leads back to it. */
export function SignInFirst({ then }: SignInFirstProps) {
  useLayoutEffect(() => {
    wanted = then;
  });
  return <Redirect href="/auth" />;
}

/** Where the learner was going when the sign-in screen came in between; asked once. */
export function takeWantedScreen(): Href | null {
  const screen = wanted;
  wanted = null;
  return screen;
}
