/** Gives the first so many records that pass, and looks through the others only when more are asked for. */
export function findAsNeeded<T>(
  records: readonly T[],
  passes: (record: T, place: number) => boolean,
) {
  const found: T[] = [];
  let place = 0;
  return (count: number): { rows: readonly T[]; hasMore: boolean } => {
    // One beyond those asked for tells whether there are more.
    for (; place < records.length && found.length <= count; place += 1) {
      const record = records[place] as T;
      if (passes(record, place)) found.push(record);
    }
    return { rows: found.slice(0, count), hasMore: found.length > count };
  };
}
