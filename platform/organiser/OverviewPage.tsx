/*
 * Draws the organiser's start page from the event's current content, with the sections that
 * features bring placed between the texts and the live connections. Each form drawn here posts to
 * its own address under /organiser, and its field names are what the matching change looks up.
 * None of them has a page field, so the browser returns to this page afterwards. Contents wraps
 * the whole and builds its navigation from the h2 headings.
 */
import type { ComponentChild } from 'preact';
import type { EventContent } from '../EventContent';
import type { RunningEvent } from '../RunningEvent';
import { Contents } from './Contents';
import { AVAILABILITIES } from './changes';

/**
 * The chosen text is published as it stands, so these are the values themselves and not just
 * labels.
 */
const NAVIGATION_OPTIONS = ['BottomNavigation', 'DesktopIcons', 'List', 'SideBar'];
const DESKTOP_ICONS_TYPES = ['Plain', 'Cards', 'Tiles'];

/**
 * A feature without a section leaves undefined in the list, which Preact draws as nothing.
 */
export function OverviewPage({ event, sections }: { event: RunningEvent; sections: ComponentChild[] }) {
  const { content } = event;
  return (
    <Contents>
      <section>
        <h1>The event</h1>
        <p>Whatever you change here, attendees see within five minutes, or when they next open the app.</p>
        <AvailabilityForm event={content} />
        <NavigationForm event={content} />
      </section>
      <Components event={content} />
      <Texts event={content} />
      {sections}
      <LiveConnections />
    </Contents>
  );
}

function AvailabilityForm({ event }: { event: EventContent }) {
  return (
    <form class="row" method="post" action="/organiser/availability">
      <Choice label="The app is" name="availability" options={AVAILABILITIES} chosen={availabilityOf(event)} />
      <button type="submit">Publish</button>
    </form>
  );
}

/**
 * Reads back what the availability change has written. Deletion is asked first, because a deleted
 * event still has a preference, "Open", that would otherwise be shown. Any preference other than
 * the two named here counts as open.
 */
function availabilityOf({ deleted, configuration: { MobileAppPreferences: preferences } }: EventContent) {
  if (deleted) return 'Deleted';
  if (preferences.OnlineAvailabilityPreference === 'Closed') return 'Closed';
  return preferences.OnlineAvailabilityPreference === 'LiveBetweenDates' ? 'Not yet open' : 'Open';
}

function NavigationForm({ event }: { event: EventContent }) {
  // Only an undefined type falls back to Plain; the navigation option has no such default.
  const { NavigationOption, DesktopIconsType = 'Plain' } = event.configuration.MobileAppPreferences;
  return (
    <form class="row" method="post" action="/organiser/navigation">
      <Choice label="Navigation" name="NavigationOption" options={NAVIGATION_OPTIONS} chosen={NavigationOption} />
      <Choice label="Desktop icons" name="DesktopIconsType" options={DESKTOP_ICONS_TYPES} chosen={DesktopIconsType} />
      <button type="submit">Publish</button>
    </form>
  );
}

/**
 * When the chosen value is not among the options, none is marked and the browser preselects the
 * first, which the next publishing would then send.
 */
function Choice(props: { label: string; name: string; options: string[]; chosen: string }) {
  return (
    <label>
      {props.label}
      <select name={props.name}>
        {props.options.map((option) => (
          <option key={option} selected={option === props.chosen}>
            {option}
          </option>
        ))}
      </select>
    </label>
  );
}

/**
 * One form holds all headings, each field named by its component's Id. Publishing therefore sends
 * every heading, changed or not, and the server matches them by Id, not by their order in the
 * table.
 */
function Components({ event }: { event: EventContent }) {
  return (
    <section>
      <h2>Components</h2>
      <form method="post" action="/organiser/headings">
        <table>
          <tr>
            <th>Heading</th>
            <th>Type</th>
            <th>For</th>
            <th>Records</th>
          </tr>
          {event.configuration.MobileAppComponents.map(({ Id, Heading, Type, RequiresLogin }) => (
            <tr key={Id}>
              <td>
                <input name={Id} value={Heading} aria-label={`Heading of ${Type}`} />
              </td>
              <td>{Type}</td>
              <td>{RequiresLogin ? 'signed in' : 'everybody'}</td>
              <td>
                <a href={`/organiser/components/${Id}`}>Edit {countOf(event.componentData[Id])}</a>
              </td>
            </tr>
          ))}
        </table>
        <button type="submit">Publish headings</button>
      </form>
    </section>
  );
}

/**
 * The number of records for the link, such as "Edit 12". Data that is no list, or is absent,
 * leaves just "Edit".
 */
const countOf = (data: unknown) => (Array.isArray(data) ? data.length : '');

/**
 * Each field is named by its message's key. Only existing messages can be edited, and without any
 * the table is empty. The section has no h2, so it gets no entry in the contents.
 */
function Texts({ event }: { event: EventContent }) {
  return (
    <section>
      <details>
        <summary>Texts of the app</summary>
        <form method="post" action="/organiser/texts">
          <table>
            {Object.entries(event.configuration.Messages ?? {}).map(([key, text]) => (
              <tr key={key}>
                <th>{key}</th>
                <td>
                  <input name={key} value={text} aria-label={key} />
                </td>
              </tr>
            ))}
          </table>
          <button type="submit">Publish texts</button>
        </form>
      </details>
    </section>
  );
}

/**
 * The button changes no content: its address belongs to an action, which runs without publishing
 * anything.
 */
function LiveConnections() {
  return (
    <section>
      <h2>Live connections</h2>
      <p>As when the venue's network fails for a moment: every signed-in device has to find its way back.</p>
      <form method="post" action="/organiser/dropConnections">
        <button type="submit">Drop them all</button>
      </form>
    </section>
  );
}
