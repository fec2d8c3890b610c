/*
 * Checks how an installation's id is found or made across an ordered list of stores, and how it
 * gets into request headers. Each row hands two in-memory holders, first the secure and then the
 * plain one, to loadOrCreateDeviceId with a maker that returns 'NEW', then compares the returned
 * id and what both holders keep afterwards.
 */
import { DEVICE_ID_KEY, loadOrCreateDeviceId, withDeviceIdHeader } from '../deviceId';

const ID = 'a-device-id-of-24-chars_';

/**
 * A broken holder rejects reads and writes alike, while kept stays open to inspection.
 */
function holder(saved: string | null, broken = false) {
  const kept = { value: saved };
  const use = async <T>(act: () => T): Promise<T> => {
    if (broken) throw new Error('locked');
    return act();
  };
  return {
    kept,
    read: () => use(() => kept.value),
    write: (key: string, value: string) =>
      use(() => {
        if (key === DEVICE_ID_KEY) kept.value = value;
      }),
  };
}

// The fourth row mixes a failing read with a working write: ID surviving there proves that a
// holder that could not be read is not written to either.
it.each([
  ['a short id is replaced', holder('15-chars-id-abc'), holder(null), 'NEW', 'NEW', null],
  ['an id of the plain store stays there', holder(null), holder(ID), ID, null, ID],
  [
    'a locked secure store leaves it to the plain one',
    holder(null, true),
    holder(null),
    'NEW',
    null,
    'NEW',
  ],
  [
    'an id that could not be read for the moment is not replaced',
    { ...holder(ID), read: holder(ID, true).read },
    holder(null),
    'NEW',
    ID,
    'NEW',
  ],
  [
    'with no store at all there is still an id',
    holder(null, true),
    holder(null, true),
    'NEW',
    null,
    null,
  ],
])('%s', async (_name, secure, plain, id, inSecure, inPlain) => {
  expect(await loadOrCreateDeviceId([secure, plain], () => 'NEW')).toBe(id);
  expect([secure.kept.value, plain.kept.value]).toEqual([inSecure, inPlain]);
});

it('adds the header unless the caller set it, in any case', () => {
  expect(withDeviceIdHeader(undefined, ID)).toEqual({ 'X-Device-Id': ID });
  expect(withDeviceIdHeader({ 'x-device-id': 'own' }, ID)).toEqual({ 'x-device-id': 'own' });
  const headers = withDeviceIdHeader(new Headers({ 'X-DEVICE-ID': 'own' }), ID) as Headers;
  expect(headers.get('x-device-id')).toBe('own');
});
