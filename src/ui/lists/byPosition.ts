/**
 * Lets the rows in sight take on the records that a typed key finds, which is far quicker than drawing new
 * rows. Not for rows with a state or pictures of their own: those would pass to another record.
 */
export const byPosition = (_: unknown, index: number) => String(index);
