/**
 * Gives newcomers their rooms, which are numbered from 1. `taken` has a room's number for each who sits in it. As few
 * rooms as possible are opened and the emptiest is filled first, so that of five people nobody is left alone.
 */
export function roomsFor(newcomers: number, taken: readonly number[], size: number): number[] {
  const seats = [...taken];
  const rooms = new Set(taken);
  const countIn = (room: number) => seats.filter((seat) => seat === room).length;
  const free = () => [...rooms].reduce((sum, room) => sum + Math.max(0, size - countIn(room)), 0);
  for (let room = 1; free() < newcomers; room++) rooms.add(room);
  while (seats.length < taken.length + newcomers) {
    const [emptiest = 1] = [...rooms].sort((a, b) => countIn(a) - countIn(b) || a - b);
    seats.push(emptiest);
  }
  return seats.slice(taken.length);
}
