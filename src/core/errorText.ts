/** The words of whatever was thrown; none for nothing. */
export function errorText(error: unknown): string {
  if (error === undefined || error === null) return '';
  const message = typeof error === 'object' && 'message' in error ? error.message : error;
  return typeof message === 'string' ? message : String(error);
}
