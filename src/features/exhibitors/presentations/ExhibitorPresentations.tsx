/*
 * Shows one exhibitor's presentations on a page of their own, by handing the shared list a signal
 * that holds just this exhibitor.
 */
import { useSignal } from '@preact/signals';
import type { Exhibitor } from '../../../data/records/exhibitors';
import type { Card } from '../../../navigation/cards/Card';
import { Page } from '../../../ui/pages/Pages';
import { PresentationList } from './list/PresentationList';

interface Props {
  exhibitor: Exhibitor;
  title: string;
  card: Card;
}

/** The live presentations of one exhibitor. */
export function ExhibitorPresentations({ exhibitor, title, card }: Props) {
  // Filled at the first render only; a later render with another exhibitor leaves it as it is.
  const exhibitors = useSignal([exhibitor]);
  return (
    <Page title={title}>
      <PresentationList card={card} label={title} exhibitors={exhibitors} />
    </Page>
  );
}
