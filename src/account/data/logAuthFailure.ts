import { logger } from '@/core/logger';

/** What a failed social sign-in said, on the error console. */
export function logAuthFailure(message: string, { error, context }: { error?: unknown; context?: object }): void {
  const print = (line: string, ...details: string[]) => logger.error('auth', line, undefined, undefined, ...details);
  print(message);
  if (error) print(`${message} error:`, stringifyAuthValue(error));
  if (context) print(`${message} context:`, stringifyAuthValue(context));
}

/** A value as JSON, errors with their fields. What would let a reader of the log in is left out. */
export function stringifyAuthValue(value: unknown): string {
  try {
    return JSON.stringify(value, withoutSecrets, 2) ?? String(value);
  } catch {
    return String(value);
  }
}

function withoutSecrets(key: string, value: unknown): unknown {
  if (/token|cookie|password|secret/i.test(key)) return value ? '(left out)' : value;
  if (typeof value === 'string') return value.replace(/(\w+:\/\/[^\s?#]*)[?#]\S*/g, '$1');
  if (!(value instanceof Error)) return value;
  const { name, message, stack, cause, code, status, statusCode, error } = value as Error & Record<string, unknown>;
  return { name, message, stack, cause, code, status, statusCode, error };
}
