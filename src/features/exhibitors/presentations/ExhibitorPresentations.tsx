import { useSignal } from '@preact/signals';
import type { MobileAppComponent } from '../../../core/records';
import type { Exhibitor } from '../../../data/records/exhibitors';
import type { Place } from '../../../navigation/Place';
import { plainText } from '../../../ui/Markup';
import { Page } from '../../../ui/pages/Pages';
import { PresentationList } from './list/PresentationList';

interface Props {
  exhibitor: Exhibitor;
  component: MobileAppComponent;
  place: Place;
}

/** The live presentations of one exhibitor. */
export function ExhibitorPresentations({ exhibitor, component, place }: Props) {
  const exhibitors = useSignal([exhibitor]);
  const title = plainText(component.LivePresentationsDescription ?? '');
  return (
    <Page title={title}>
      <PresentationList
        component={component}
        place={place}
        label={title}
        exhibitors={exhibitors}
        isShown={() => place.shown.value}
      />
    </Page>
  );
}
