/** What a count badge reads: nothing for no news, and no more than two digits. */
export function formatNotificationBadgeLabel(count: number): string | undefined {
  if (count <= 0) return undefined;
  return count > 99 ? '99+' : String(count);
}
