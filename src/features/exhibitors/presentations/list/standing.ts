const MINUTE = 60;
const HOUR = 60 * MINUTE;

/** What a list says about a presentation so many seconds before its start. A late one is live, whoever is there. */
export const standingOf = (secondsLeft: number) => ({
  isLive: secondsLeft <= 0,
  startsIn: secondsLeft > 0 && secondsLeft < HOUR ? timeText(secondsLeft) : null,
  isSoon: secondsLeft <= HOUR / 2,
  showsSeats: secondsLeft <= 12 * HOUR,
});

function timeText(seconds: number) {
  const minutes = Math.floor(seconds / MINUTE);
  return minutes > 0 ? `${minutes}m` : `${seconds}s`;
}
