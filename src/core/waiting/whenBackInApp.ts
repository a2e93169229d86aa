/** Whenever the attendee comes back from another app, window or tab, until the returned function is called. */
export function whenBackInApp(catchUp: () => unknown) {
  const onChange = () => {
    if (!document.hidden) catchUp();
  };
  document.addEventListener('visibilitychange', onChange);
  return () => document.removeEventListener('visibilitychange', onChange);
}
