import { render } from 'preact';
import { getAppConfiguration } from '../../../core/app';
import type { MobileAppComponent } from '../../../core/records';
import { whenIdle } from '../../../core/whenIdle';
import { List } from '../../../ui/list/List';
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
  await rehearse(first);
}

/**
 * A first drawing costs a multiple of any later one: the browser compiles the code and looks for fonts. So the top of
 * the list is drawn once where nobody sees it, and is gone again before the next frame.
 */
async function rehearse(component: MobileAppComponent) {
  const store = directoryOf(component);
  const model = { order: orderOf(component), hasPhotos: component.IncludePhoto === true };
  const stage = document.body.appendChild(Object.assign(document.createElement('div'), { className: 'card' }));
  try {
    render(
      <>
        <DirectorySearch placeholder={component.Heading} store={store} />
        <List source={store} label="" row={({ item }) => <AttendeeRow item={item} model={model} />} />
      </>,
      stage,
    );
    await Promise.resolve(); // the rows come once the list knows its size
  } finally {
    render(null, stage);
    stage.remove();
  }
}
