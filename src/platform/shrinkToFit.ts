/** Android itself makes a text smaller that asks for it with `adjustsFontSizeToFit`. */
export const shrinkToFit = (_leastScale?: number): object => ({});
