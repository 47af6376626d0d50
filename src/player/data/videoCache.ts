/** Sets how much of the films the device may keep. */
export function configureVideoCache(): void {}
