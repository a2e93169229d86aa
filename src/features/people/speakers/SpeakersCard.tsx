/*
 * Draws the list of speakers with a search field. One model, made through `useModel`, ties the
 * parts together: `ListCard` draws the list from it, the search works on its store, and each row
 * reads the display order and the photo setting from it.
 */
import { getMessage } from '../../../core/app';
import type { Speaker } from '../../../data/records/people';
import type { Card } from '../../../navigation/cards/Card';
import { useModel } from '../../../navigation/cards/useModel';
import { DirectorySearch } from '../../../subjects/lists/DirectorySearch';
import { ListCard } from '../../../subjects/lists/ListCard';
import { PersonRow } from '../../../subjects/people/Person';
import { SpeakersModel } from './SpeakersModel';

/** Who is on stage. */
export function SpeakersCard({ card }: { card: Card }) {
  const model = useModel(card, () => new SpeakersModel(card));
  return (
    <ListCard model={model} row={SpeakerRow} frameClass="speakers" rowClass="speaker">
      <DirectorySearch
        id="speakerSearch"
        placeholder={getMessage('SearchSpeakers', 'Search Speakers')}
        store={model.store}
      />
    </ListCard>
  );
}

/**
 * The same `order` also chose the settings of the model's store, so the rows and the list behind
 * them follow one setting of the component.
 */
function SpeakerRow({ item, model: { order, card } }: { item: Speaker; model: SpeakersModel }) {
  const photo = card.component.IncludePhoto === true;
  return <PersonRow person={item} lines={order.lines} order={order.name} photo={photo} chips={false} arrow />;
}
