/** In the order in which they are shown. */
export const CONTACT_KINDS = ['email', 'telegram', 'instagram', 'website'] as const;
type ContactKind = (typeof CONTACT_KINDS)[number];

export const TELEGRAM_HOST = 't.me';
const INSTAGRAM_HOST = 'instagram.com';

/** The name alone, of "@noka" as of "t.me/noka" or a link. */
export const telegramName = (contact: string): string =>
  contact.replace(/^@/, '').replace(/^(https?:\/\/)?(t|telegram)\.me\//i, '');

/** The link behind a contact as people write it: an address, a name with or without "@", or a link already. */
export function buildContactUrl(kind: ContactKind, contact: string): string | null {
  const text = contact.trim();
  if (!text) return null;
  const isWebAddress = /^https?:\/\//.test(text);
  const name = text.replace(/^@/, '');
  switch (kind) {
    case 'email':
      return text.startsWith('mailto:') ? text : `mailto:${text}`;
    case 'telegram':
      return isWebAddress || text.startsWith('tg:') ? text : `https://${TELEGRAM_HOST}/${telegramName(text)}`;
    case 'instagram':
      return isWebAddress ? text : `https://${INSTAGRAM_HOST}/${name.replace(/^instagram\.com\/?/i, '')}`;
    case 'website':
      return isWebAddress ? text : `https://${text}`;
  }
}
