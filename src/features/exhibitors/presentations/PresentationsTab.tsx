import { useComputed } from '@preact/signals';
import type { ExhibitorsModel } from '../ExhibitorsModel';
import { PresentationList } from './list/PresentationList';

/** The live presentations of all exhibitors whom the tab's filter lets through. */
export function PresentationsTab({ model }: { model: ExhibitorsModel }) {
  const { card, store, presentationFilter, presentationsTitle } = model;
  const exhibitors = useComputed(() => (store.isOpen ? store.records : null));
  return (
    <PresentationList card={card} label={presentationsTitle} exhibitors={exhibitors} test={presentationFilter.test} />
  );
}
