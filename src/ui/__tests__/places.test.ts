import { roomAboveKeyboard } from '../dialogs/KeyboardAwareDialog';
import { listPlace } from '../forms/DropdownList';
import { gridLines } from '../surfaces/GridBackground';

test('a dialog keeps to the room above the keyboard', () => {
  const insets = { top: 24, bottom: 20 };
  expect(roomAboveKeyboard(0, 800, insets)).toBeNull();
  expect(roomAboveKeyboard(300, 800, insets)).toEqual({ marginBottom: 280, maxHeight: 452 });
  expect(roomAboveKeyboard(10, 800, insets)?.marginBottom).toBe(0);
});

test.each([
  ['below its field', 100, 300, 800, { top: 154, height: 300 }],
  ['above a field near the end', 700, 300, 800, { top: 396, height: 300 }],
  ['over the field where neither side has room', 250, 300, 450, { top: 150, height: 300 }],
  ['above the keyboard that covers its field', 700, 150, 500, { top: 350, height: 150 }],
  ['no higher than the free part', 50, 300, 200, { top: 10, height: 190 }],
])('an open list stands %s', (_, y, wanted, bottom, place) => {
  const field = { x: 0, y, width: 200, height: 50 };
  expect(listPlace(field, wanted, { top: 10, bottom })).toEqual(place);
});

test('the grid has no line on the edges', () => {
  expect(gridLines(52)).toEqual([26]);
  expect(gridLines(53)).toEqual([26, 52]);
  expect(gridLines(0)).toEqual([]);
});
