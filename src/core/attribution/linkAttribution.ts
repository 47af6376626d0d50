import { clipboardHasText, readClipboard, writeClipboard } from '@/platform/clipboard';
import { keyValueStore } from '@/platform/keyValueStore';
import { HttpError, customInstance } from '../http/customInstance';
import { logger } from '../logger';
import { deletePending, readPending, writePending } from './pendingLinkAttribution';
import type { PendingLinkAttribution } from './pendingLinkAttribution';

/** Marks of this installation, set once and never cleared. */
const SENT = 'noka:link-attribution-sent';
const CLIPBOARD_CHECKED = 'noka:link-attribution-clipboard-checked';

const isMarked = async (mark: string) => (await keyValueStore.getItem(mark)) === '1';
const setMark = (mark: string) => keyValueStore.setItem(mark, '1');

/** Keeps an institute's code until a learner is signed in. The first code of an installation stays. */
export async function rememberLinkAttribution(
  code: string,
  source: PendingLinkAttribution['source'],
  visitorId?: string | null,
): Promise<void> {
  const wanted = code.trim().toUpperCase();
  if (!wanted) return;
  try {
    if ((await isMarked(SENT)) || (await readPending())) return;
    await writePending({ code: wanted, source, visitorId: normalizeVisitorId(visitorId), savedAt: Date.now() });
  } catch (error) {
    logger.warn('link-attribution', 'could not keep the link', error);
  }
}

/** Looks for a referral on the clipboard, on the installation's first start and for guests only. */
export async function checkClipboardReferralOnce(isSignedIn: boolean): Promise<void> {
  try {
    if (await isMarked(CLIPBOARD_CHECKED)) return;
    await setMark(CLIPBOARD_CHECKED);
    if (isSignedIn || !(await clipboardHasText())) return;
    const referral = parseReferralText(await readClipboard());
    if (!referral) return;
    await rememberLinkAttribution(referral.code, 'clipboard', referral.visitorId);
    await writeClipboard('');
  } catch (error) {
    logger.warn('link-attribution', 'clipboard check failed', error);
  }
}

let sending: Promise<void> | null = null;

/** Sends the code that waits. Callers during a send share it. */
export function flushLinkAttribution(): Promise<void> {
  sending ??= sendPending()
    .catch((error) => logger.warn('link-attribution', 'send failed', error))
    .finally(() => {
      sending = null;
    });
  return sending;
}

async function sendPending(): Promise<void> {
  const pending = await readPending();
  if (!pending) return;
  const { code, source, visitorId } = pending;
  try {
    await customInstance({
      method: 'POST',
      url: `/api/v1/institutes/${encodeURIComponent(code)}/attribute`,
      headers: { 'Content-Type': 'application/json' },
      data: { source, ...(visitorId && { visitorId }) },
    });
  } catch (error) {
    if (mayPass(error)) return;
  }
  await setMark(SENT);
  await deletePending();
}

/** Whether another try could succeed; any other answer settles the referral as well. */
function mayPass(error: unknown): boolean {
  const status = error instanceof HttpError ? error.response?.status : undefined;
  return status === undefined || status === 401 || status >= 500;
}

const REFERRAL = /^noka-ref:([\w-]{1,64})(?::([\w-]{1,64}))?$/;
const VISITOR_ID = /^[\w-]{1,64}$/;

/** Reads what an institute's page puts on the clipboard: "noka-ref:CODE", or "noka-ref:CODE:VISITOR". */
export function parseReferralText(value: unknown): { code: string; visitorId: string | null } | null {
  const [, code, visitorId = null] = (typeof value === 'string' && REFERRAL.exec(value.trim())) || [];
  return code ? { code: code.toUpperCase(), visitorId } : null;
}

function normalizeVisitorId(value: unknown): string | null {
  const id = typeof value === 'string' ? value.trim() : '';
  return VISITOR_ID.test(id) ? id : null;
}
