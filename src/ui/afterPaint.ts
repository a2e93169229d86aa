/** By a message: timers are held back while a finger scrolls. One channel serves all, because each is dear to collect. */
let channel: MessageChannel | undefined;
const due: (() => void)[] = [];

function openChannel() {
  const opened = new MessageChannel();
  opened.port1.onmessage = () => due.shift()?.();
  return opened;
}

/** Calls back when the next frame has been painted, unless the returned function is called first. */
export function afterPaint(then: () => void) {
  let isWanted = true;
  requestAnimationFrame(() => {
    due.push(() => isWanted && then());
    channel ??= openChannel();
    channel.port2.postMessage(null);
  });
  return () => {
    isWanted = false;
  };
}
