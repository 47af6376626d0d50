/** By locale tag; null where the platform has none, which is not tried again. */
const formatters = new Map<string, Intl.NumberFormat | null>();

/** A number for the interface: in Persian with Persian digits and grouping, else in plain digits. */
export function formatAppInteger(value: number, language: string): string {
  return (language === 'fa' && formatIn('fa-IR', value)) || String(value);
}

function formatIn(locale: string, value: number): string | null {
  let formatter = formatters.get(locale);
  if (formatter === undefined) {
    try {
      formatter = new Intl.NumberFormat(locale);
    } catch {
      formatter = null;
    }
    formatters.set(locale, formatter);
  }
  try {
    return formatter && formatter.format(value);
  } catch {
    return null;
  }
}
