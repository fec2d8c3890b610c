import type { SqlConnection } from '../../platform/sqlite';
import { reconnecting } from '../database/reconnecting';

/** As the cipher does it: whoever has met a damaged page gets nothing more. */
function encrypted(): SqlConnection {
  let isDead = false;
  const ask = async (sql: string) => {
    isDead ||= sql.includes('damaged');
    if (isDead) throw new Error('Error code 26: file is not a database');
    return [{ sql }] as never[];
  };
  return { exec: ask, run: ask, all: ask, close: async () => {} } as unknown as SqlConnection;
}

test('a damaged page keeps nothing else from being read and written', async () => {
  const open = jest.fn(async () => encrypted());
  const db = reconnecting(encrypted(), open);
  await Promise.all([
    expect(db.all('damaged')).rejects.toThrow('not a database'),
    expect(db.all('sales')).resolves.toEqual([{ sql: 'sales' }]),
  ]);
  open.mockRejectedValueOnce(new Error('no room'));
  await expect(db.all('damaged')).rejects.toThrow('no room');
  await expect(db.run('sales')).resolves.toBeDefined();
});
