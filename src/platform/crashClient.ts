/*
 * Binds the shared crash client calls to the library at import.
 */
import * as library from '@sentry/react-native';
import { createCrashClient } from './crashClientCalls';

export const crashClient = createCrashClient(library);
