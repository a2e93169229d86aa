/*
 * Gets the attendee directories ready before one is opened. It first reads the held records of all
 * of them, then waits for a quiet moment to load letters and to rehearse the search field and the
 * list for one directory.
 */
import { getComponentsOf } from '../../../core/event';
import { loadLetters } from '../../../core/theme/Theme';
import { whenAtRest } from '../../../core/waiting/whenAtRest';
import { DirectorySearch } from '../../../subjects/lists/DirectorySearch';
import { List } from '../../../ui/list/List';
import { rehearse } from '../../../ui/rehearse';
import { AttendeeRow } from './AttendeeRow';
import { directoryOf, orderOf } from './directories';

/** Does ahead what the first tap would wait for. */
export async function prepareDirectories() {
  const components = getComponentsOf('Attendees');
  await Promise.all(components.map((component) => directoryOf(component).readHeld()));
  // One rehearsal is enough for the shared components. If no directory is open after the reading,
  // there is nothing to draw and the work ends here.
  const first = components.find((component) => directoryOf(component).isOpen);
  if (!first) return;
  await whenAtRest();
  // The same store as above, since one is kept for each component id.
  const store = directoryOf(first);
  // The letters come from the names in the records, so this has to wait until those are read.
  loadLetters(store.records.map(({ FirstName, LastName }) => `${FirstName}${LastName}`).join(''));
  const model = { order: orderOf(first), hasPhotos: first.IncludePhoto === true };
  await rehearse(
    <>
      <DirectorySearch placeholder={first.Heading} store={store} />
      <List source={store} label="" row={({ item }) => <AttendeeRow item={item} model={model} />} />
    </>,
  );
}
