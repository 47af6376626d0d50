/** The number that learners see for a day or a step: indexes count from 0. */
export const dayNumber = (index: number): number => index + 1;
