/**
 * For writes that change the same row: each goes out when the one before has ended, well or not. On a slow network a
 * leaving would overtake the next arrival.
 */
export function oneByOne() {
  let last: Promise<unknown> = Promise.resolve();
  return <Result>(write: () => Promise<Result>) => {
    const done = last.then(write, write);
    last = done;
    return done;
  };
}
