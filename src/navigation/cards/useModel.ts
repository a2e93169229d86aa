import { useEffect, useState } from 'preact/hooks';
import { itemsAskedOf } from '../NavigationHelper';
import type { Card } from './Card';

interface CardModel {
  /** Whenever the card comes on screen, and when a tapped push asks it for an item while it is. */
  onShow?(): unknown;
  onHide?(): void;
  dispose(): void;
}

/** Makes the model of a card once, and tells it what becomes of the card. */
export function useModel<Model extends CardModel>(card: Card, make: () => Model) {
  const [model] = useState(make);
  useEffect(() => () => model.dispose(), [model]);

  const isShown = card.shown.value;
  const asked = itemsAskedOf(card.component.Id);
  useEffect(() => {
    if (isShown) model.onShow?.();
    else model.onHide?.();
  }, [model, isShown, asked]);

  return model;
}
