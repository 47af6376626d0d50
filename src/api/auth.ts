// Made by scripts/api/generate.ts: change the tables it reads, not this file.
import type { QueryClient } from '@tanstack/react-query';
import { mutationHookOf, mutationOptionsOf, readOptions, type ReadSettings, replyKey, useRead } from './bindings';
import { sendRequest } from './sendRequest';

/** POST /api/auth/sign-up/email */
export const postApiAuthSignUpEmail = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/auth/sign-up/email', { data }, { signal });
/**
 * Variables arrive wrapped, as { data: ... }, not as the bare body. The signal is not passed on,
 * so aborting needs the plain function above.
 */
export const getPostApiAuthSignUpEmailMutationOptions = mutationOptionsOf(
  'postApiAuthSignUpEmail',
  ({ data }: { data: object }) => postApiAuthSignUpEmail(data),
);
/**
 * Pass a settings object that stays the same between renders: a new one rebuilds the mutation's
 * options even when its content is equal.
 */
export const usePostApiAuthSignUpEmail = mutationHookOf(getPostApiAuthSignUpEmailMutationOptions);

/** POST /api/auth/sign-in/email */
export const postApiAuthSignInEmail = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/auth/sign-in/email', { data }, { signal });
/**
 * Its own name as key keeps it apart from the sign-up in the mutation cache.
 */
export const getPostApiAuthSignInEmailMutationOptions = mutationOptionsOf(
  'postApiAuthSignInEmail',
  ({ data }: { data: object }) => postApiAuthSignInEmail(data),
);
export const usePostApiAuthSignInEmail = mutationHookOf(getPostApiAuthSignInEmailMutationOptions);

/** GET /api/auth/get-session */
export const getApiAuthGetSession = (signal?: AbortSignal) => sendRequest('GET /api/auth/get-session', {}, { signal });
/**
 * The key names no account, so a query client holds one session reply, whoever is signed in.
 */
export const getGetApiAuthGetSessionQueryKey = () => replyKey<unknown>('/api/auth/get-session');
/**
 * The reply is unknown to the compiler, so TData says something only when the caller supplies a
 * select.
 */
export const getGetApiAuthGetSessionQueryOptions = <TData = unknown>(settings?: ReadSettings<unknown, TData>) =>
  readOptions(getGetApiAuthGetSessionQueryKey(), (signal) => getApiAuthGetSession(signal), settings);
export const useGetApiAuthGetSession = <TData = unknown>(
  settings?: ReadSettings<unknown, TData>,
  client?: QueryClient,
) => useRead(getGetApiAuthGetSessionQueryOptions(settings), client);

/** POST /api/auth/sign-out */
export const postApiAuthSignOut = (signal?: AbortSignal) => sendRequest('POST /api/auth/sign-out', {}, { signal });
/**
 * Takes no variables, so mutate is called without an argument.
 */
export const getPostApiAuthSignOutMutationOptions = mutationOptionsOf('postApiAuthSignOut', () => postApiAuthSignOut());
export const usePostApiAuthSignOut = mutationHookOf(getPostApiAuthSignOutMutationOptions);

/** POST /api/auth/request-password-reset */
export const postApiAuthRequestPasswordReset = (data: { email: string }, signal?: AbortSignal) =>
  sendRequest('POST /api/auth/request-password-reset', { data }, { signal });
/**
 * The body is typed here, so leaving out the email fails at compile time.
 */
export const getPostApiAuthRequestPasswordResetMutationOptions = mutationOptionsOf(
  'postApiAuthRequestPasswordReset',
  ({ data }: { data: { email: string } }) => postApiAuthRequestPasswordReset(data),
);
export const usePostApiAuthRequestPasswordReset = mutationHookOf(getPostApiAuthRequestPasswordResetMutationOptions);

/** POST /api/auth/reset-password */
export const postApiAuthResetPassword = (data: object, signal?: AbortSignal) =>
  sendRequest('POST /api/auth/reset-password', { data }, { signal });
/**
 * Any object is accepted as the body, so its field names are not checked before the request is
 * sent.
 */
export const getPostApiAuthResetPasswordMutationOptions = mutationOptionsOf(
  'postApiAuthResetPassword',
  ({ data }: { data: object }) => postApiAuthResetPassword(data),
);
export const usePostApiAuthResetPassword = mutationHookOf(getPostApiAuthResetPasswordMutationOptions);
