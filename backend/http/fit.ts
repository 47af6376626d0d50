import { z } from 'zod';
import { Refusal } from '../contract';

/** A value as its schema gives it; what does not fit is refused. */
export function fit(schema: z.ZodType | undefined, value: unknown, what: string): unknown {
  if (!schema) return undefined;
  const result = schema.safeParse(value);
  if (result.success) return result.data;
  throw new Refusal(400, 'VALIDATION_FAILED', `The ${what} does not fit: ${z.prettifyError(result.error)}`);
}

/** Single values as texts, repeated ones as lists. */
export function queryValues(query: string): Record<string, string | string[]> {
  const values: Record<string, string | string[]> = {};
  const params = new URLSearchParams(query);
  for (const key of new Set(params.keys())) {
    const all = params.getAll(key);
    const isList = /\[\d*\]$/.test(key) || all.length > 1;
    const name = key.replace(/\[\d*\]$/, '');
    if (isList) values[name] = [values[name] ?? [], all].flat();
    else values[name] = all[0] ?? '';
  }
  return values;
}
