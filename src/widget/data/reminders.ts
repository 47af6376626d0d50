export function useSmartNotification(): void {}

export async function cancelReminders(): Promise<void> {}
