/*
 * Turns a value of unknown shape into a typed session pair, or rejects it whole. Each level is
 * unpacked through a helper that tolerates wrong types, the ids and the token are checked, and
 * then only the known fields are copied.
 */
import type { AuthSession } from './authStore';
import { fitsInHeader } from './credentials';

/** The signed-in pair in an answer of the service or a stored document; null when it does not hold one. */
export function readAuthSession(value: unknown): AuthSession | null {
  const { session, user } = fieldsOf(value);
  const { id, token, expiresAt } = fieldsOf(session);
  const { id: userId, name, email, image, role, cefrLevel, createdAt } = fieldsOf(user);
  if (!isId(id) || !isId(userId) || !fitsInHeader(textOrNull(token) ?? '')) return null;
  return {
    session: { id, token: textOrNull(token), expiresAt: textOrNull(expiresAt) ?? undefined },
    user: {
      id: userId,
      name: textOrNull(name),
      email: textOrNull(email),
      image: textOrNull(image),
      role: textOrNull(role),
      cefrLevel: textOrNull(cefrLevel),
      createdAt: textOrNull(createdAt) ?? undefined,
    },
  };
}

/**
 * Gives an empty record for null or a primitive, so destructuring does not throw: null yields no
 * session, hence no id, and the reader answers null.
 */
const fieldsOf = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? { ...value } : {};
const isId = (value: unknown): value is string => typeof value === 'string' && value !== '';
const textOrNull = (value: unknown) => (typeof value === 'string' ? value : null);
