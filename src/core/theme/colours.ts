import type { MobileAppConfiguration } from '../records';

export interface Rgb {
  r: number;
  g: number;
  b: number;
}

const HEX = /^#?(?:([\da-f]{2})([\da-f]{2})([\da-f]{2})|([\da-f])([\da-f])([\da-f]))$/i;

/** Reads #RRGGBB and #RGB, with or without the number sign. */
export function hexToRgb(hex: string | null | undefined): Rgb | null {
  const parts = HEX.exec(hex ?? '')
    ?.slice(1)
    .filter(Boolean)
    .map((digits) => Number.parseInt(digits.padStart(2, digits), 16));
  if (!parts) return null;
  const [r = 0, g = 0, b = 0] = parts;
  return { r, g, b };
}

/** Given the configuration, an event in the "Flat" style gets no transparency. */
export function rbgToRgba({ r, g, b }: Rgb, alpha: number, appConfiguration?: MobileAppConfiguration) {
  const opacity = appConfiguration?.MobileAppPreferences.OverallStyle === 'Flat' ? 1 : alpha;
  return `rgba(${r},${g},${b},${opacity})`;
}
