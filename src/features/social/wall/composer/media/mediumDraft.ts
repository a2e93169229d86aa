import type { Signal } from '@preact/signals';
import { keepDraft, readDraft } from '../../../../../data/drafts';
import type { WallStorage } from '../../storage/WallStorage';
import { type KeptMedium, Medium } from './Medium';

/** A photo and a video lie apart from the text of their draft, which is kept at every key. */

export type Slot = Signal<Medium | null>;

export async function keepMedium(name: string, slot: Slot) {
  const medium = slot.peek();
  const kept = medium ? await medium.toKept() : {};
  if (slot.peek() === medium) keepDraft(name, kept);
}

export async function restoreMedium(name: string, slot: Slot, wall: WallStorage) {
  const before = slot.peek();
  const kept = await readDraft<KeptMedium>(name);
  const medium = kept && (await Medium.restored(kept, wall));
  if (kept && slot.peek() === before) slot.value = medium;
}
