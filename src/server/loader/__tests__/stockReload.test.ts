import { oneStockReloadAtATime } from '../stockReload';

function slowReload() {
  let finish = () => {};
  const reload = jest.fn(
    () =>
      new Promise<void>((resolve) => {
        finish = resolve;
      }),
  );
  return { reload, finish: () => finish() };
}

const aTurn = () => new Promise((resolve) => setTimeout(resolve, 5));

it('answers a burst with one more reload, the newest, for every caller', async () => {
  const request = oneStockReloadAtATime();
  const first = slowReload();
  const older = jest.fn(async () => {});
  const newest = jest.fn(async () => {});
  const callers = [request(12, first.reload), request('12', first.reload)];
  await aTurn();
  callers.push(request(12, older), request('12', older), request(12, newest));
  first.finish();
  await Promise.all(callers);
  expect(first.reload).toHaveBeenCalledTimes(1);
  expect(older).not.toHaveBeenCalled();
  expect(newest).toHaveBeenCalledTimes(1);
});

it('reloads nothing without a store, or once the store was left', async () => {
  let open = true;
  const request = oneStockReloadAtATime({ isOpen: () => open });
  const { reload, finish } = slowReload();
  await Promise.all([0, -1, null, undefined].map((id) => request(id, reload)));
  expect(reload).not.toHaveBeenCalled();
  const running = request(12, reload);
  await aTurn();
  void request(12, reload);
  open = false;
  finish();
  await running;
  expect(reload).toHaveBeenCalledTimes(1);
});

it('waits for a hanging reload only up to its cap, and goes on after a failing one', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation();
  const request = oneStockReloadAtATime({ capMs: 5 });
  await request(12, () => new Promise(() => {}));
  await request(12, async () => {
    throw new Error('no');
  });
  expect(warn).toHaveBeenCalledWith('Could not reload the stock: no');
  const next = jest.fn(async () => {});
  await request(12, next);
  expect(next).toHaveBeenCalledTimes(1);
  warn.mockRestore();
});
