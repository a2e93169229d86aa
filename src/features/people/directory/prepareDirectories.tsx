import { getAppConfiguration } from '../../../core/app';
import { whenIdle } from '../../../core/whenIdle';
import { List } from '../../../ui/list/List';
import { rehearse } from '../../../ui/rehearse';
import { AttendeeRow } from './AttendeeRow';
import { DirectorySearch } from './DirectorySearch';
import { directoryOf, orderOf } from './directories';

/** Does ahead what the first tap would wait for. */
export async function prepareDirectories() {
  const components = getAppConfiguration()?.MobileAppComponents.filter(({ Type }) => Type === 'Attendees') ?? [];
  await Promise.all(components.map((component) => directoryOf(component).readHeld()));
  const first = components.find((component) => directoryOf(component).isOpen);
  if (!first) return;
  await whenIdle();
  const store = directoryOf(first);
  const model = { order: orderOf(first), hasPhotos: first.IncludePhoto === true };
  await rehearse(
    <>
      <DirectorySearch placeholder={first.Heading} store={store} />
      <List source={store} label="" row={({ item }) => <AttendeeRow item={item} model={model} />} />
    </>,
  );
}
