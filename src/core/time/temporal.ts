/// <reference lib="esnext.temporal" />

/**
 * Dates and zones are the work of Temporal. A browser that lacks it gets it from a script of its own, so
 * that all others never load it. Nothing may ask for a date before this has ended.
 */
export async function provideTemporal() {
  if (!('Temporal' in globalThis)) await import('temporal-polyfill/global');
}
