import { textOf } from '../src/core/outsideData';

/** Null for what is no JSON text. */
export function parsed(json: unknown): unknown {
  try {
    return JSON.parse(textOf(json));
  } catch {
    return null;
  }
}
