import { useComputed } from '@preact/signals';
import { plainText } from '../../../ui/Markup';
import { type ExhibitorsModel, TABS } from '../ExhibitorsModel';
import { PresentationList } from './list/PresentationList';

/** The live presentations of all exhibitors whom the tab's filter lets through. */
export function PresentationsTab({ model }: { model: ExhibitorsModel }) {
  const { card, store, presentationFilter, activeTab } = model;
  const exhibitors = useComputed(() => store.records);
  return (
    <PresentationList
      component={card.component}
      place={card}
      label={plainText(card.component.LivePresentationsDescription ?? '')}
      exhibitors={exhibitors}
      test={presentationFilter.test}
      isShown={() => card.shown.value && activeTab.value === TABS.presentations}
    />
  );
}
