/** What a recogniser understood, written as people write: some give capitals only. */
export function tidyTranscript(text: string): string {
  const tidy = text.replace(/\s+/g, ' ').trim();
  if (/[a-z]/.test(tidy) || !/[A-Z]/.test(tidy)) return tidy;
  const lower = tidy.toLowerCase().replace(/\bi(?='m\b|'ve\b|'d\b|'ll\b|(?![\w']))/g, 'I');
  return lower.charAt(0).toUpperCase() + lower.slice(1);
}
