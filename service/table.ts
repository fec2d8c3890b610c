/** Records under ids that count up from 1, in the order they were added. */
export class Table<T> {
  private readonly rows = new Map<number, T>();
  private lastId = 0;

  add(make: (id: number) => T): T {
    this.lastId += 1;
    const row = make(this.lastId);
    this.rows.set(this.lastId, row);
    return row;
  }

  get(id: number): T | undefined {
    return this.rows.get(id);
  }

  remove(id: number): void {
    this.rows.delete(id);
  }

  find(test: (row: T) => boolean): T | undefined {
    for (const row of this.rows.values()) if (test(row)) return row;
    return undefined;
  }

  where(test: (row: T) => boolean): T[] {
    return [...this.rows.values()].filter(test);
  }
}
