/** A phone has no Back and Forward of a browser. */
export const useSteadyRoot = () => undefined;
