/*
 * Applies the organiser's forms to the event's content. Each change alters the content it is given
 * in place and returns nothing, and a Refusal ends it when the form names something that is absent
 * or holds broken JSON. Components are found by the Id in the form, records by their position, and
 * an attendee's own list by contact and component together.
 */
import type { MobileAppComponent } from '../../src/core/records';
import type { EventContent } from '../EventContent';
import { Refusal } from '../webServer';

type Change = (event: EventContent, form: URLSearchParams) => void;

/** When attendees may open the app. */
export const AVAILABILITIES = ['Open', 'Not yet open', 'Closed', 'Deleted'];

const DAY = 24 * 60 * 60 * 1000;

/**
 * Sets every field anew, so nothing remains of an earlier choice. "Not yet open" opens 24 hours
 * from now with no end; "Deleted" leaves the preference at "Open" beside the flag.
 */
const availability: Change = (event, form) => {
  const chosen = form.get('availability');
  const preferences = event.configuration.MobileAppPreferences;
  event.deleted = chosen === 'Deleted';
  preferences.OnlineAvailabilityPreference = chosen === 'Closed' ? 'Closed' : 'Open';
  preferences.EventTimeZoneAvailableFromDate = null;
  preferences.EventTimeZoneAvailableToDate = null;
  if (chosen === 'Not yet open') {
    preferences.OnlineAvailabilityPreference = 'LiveBetweenDates';
    preferences.EventTimeZoneAvailableFromDate = Date.now() + DAY;
  }
};

const navigation: Change = ({ configuration: { MobileAppPreferences: preferences } }, form) => {
  // A field missing from the form keeps its present value.
  preferences.NavigationOption = form.get('NavigationOption') ?? preferences.NavigationOption;
  preferences.DesktopIconsType = form.get('DesktopIconsType') ?? preferences.DesktopIconsType;
};

const texts: Change = ({ configuration }, form) => {
  // Goes by the existing keys, so a form can neither add a message nor remove one.
  const changed = Object.entries(configuration.Messages ?? {}).map(([key, text]) => [key, form.get(key) ?? text]);
  configuration.Messages = Object.fromEntries(changed);
};

const headings: Change = ({ configuration }, form) => {
  for (const component of configuration.MobileAppComponents) {
    component.Heading = form.get(component.Id) ?? component.Heading;
  }
};

const settings: Change = (event, form) => {
  const component = componentOf(event, form);
  const components = event.configuration.MobileAppComponents;
  const changed = jsonOf(form) as MobileAppComponent;
  // The sent settings replace the old ones whole: a member left out of the JSON is gone. The Id
  // stays, whatever the JSON says, because componentData and the attendees' lists refer to it.
  components[components.indexOf(component)] = { ...changed, Id: component.Id };
};

const data: Change = (event, form) => {
  event.componentData[componentOf(event, form).Id] = jsonOf(form);
};

const record: Change = (event, form) => {
  const { Id } = componentOf(event, form);
  event.componentData[Id] = changedList(event.componentData[Id], form);
};

const ownRecord: Change = (event, form) => {
  const own = ownRecords(event, componentOf(event, form).Id).find(({ contactId }) => contactId === form.get('contact'));
  if (!own) throw new Refusal(404, 'This attendee has no such list.');
  // The held entry is the account's own object, not a copy, so this assignment reaches the
  // content.
  own.held.data = changedList(own.held.data, form);
};

/** Adds a record when its position is behind the last one. */
function changedList(records: unknown, form: URLSearchParams) {
  if (!Array.isArray(records)) throw new Refusal(400, 'The data of this component is no list.');
  // Removing doesn't read the JSON, so a record can go even while its text is broken.
  const changed = form.has('remove') ? [] : [jsonOf(form)];
  // In a list of three, position 1 replaces the second record, or cuts it out when removing, and
  // position 3 appends. The result is a new list.
  return records.toSpliced(Number(form.get('position')), 1, ...changed);
}

/** What the organiser's forms do, by the address that they are sent to. */
export const changes = new Map(
  Object.entries({ availability, navigation, texts, headings, settings, data, record, ownRecord }),
);

/** The component's lists that are each for one attendee alone. */
export function ownRecords({ accounts }: EventContent, componentId: string) {
  // One attendee may hold several lists or none, hence the flattening. Data that is no list is
  // passed over.
  return accounts.flatMap(({ details: { Id: contactId, FirstName }, contactData }) =>
    contactData
      .filter((held) => held.componentId === componentId && Array.isArray(held.data))
      .map((held) => ({ contactId, FirstName, held })),
  );
}

function componentOf({ configuration }: EventContent, form: URLSearchParams) {
  const component = configuration.MobileAppComponents.find(({ Id }) => Id === form.get('component'));
  if (!component) throw new Refusal(404, 'This component does not exist any more.');
  return component;
}

function jsonOf(form: URLSearchParams): unknown {
  try {
    return JSON.parse(form.get('json') ?? '');
  } catch (failure) {
    // The parser's message is passed on, as it helps to find the mistake.
    throw new Refusal(400, `This is not JSON. Go back: your text is still there. (${(failure as Error).message})`);
  }
}
