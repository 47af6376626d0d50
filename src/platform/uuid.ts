import { randomUUID } from 'expo-crypto';

/** A random (version 4) UUID; null where the platform has no source for one. */
export function randomUuid(): string | null {
  try {
    return randomUUID();
  } catch {
    return null;
  }
}
