/** Money or a quantity as the service sends it: a number, or its decimal text. */
export type Amount = number | string;

/** A switch as the service sends it: true, 1, "1" and their opposites. Each setting has its own reader. */
export type Flag = boolean | number | string | null;
