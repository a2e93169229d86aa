/** Newer iPads call themselves a Mac, which never has a touch screen. */
export const isIpad = () =>
  /iPad/.test(navigator.userAgent) || (/Macintosh/.test(navigator.userAgent) && navigator.maxTouchPoints > 0);
