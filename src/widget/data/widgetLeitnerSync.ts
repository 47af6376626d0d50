export function useWidgetLeitnerSync(): void {}
