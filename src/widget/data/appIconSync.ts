export const startAppIconSync = () => () => undefined;
