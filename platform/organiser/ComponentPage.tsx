/*
 * Draws one component for editing as raw JSON: its settings, then its data, then the lists that
 * belong to single attendees. A list becomes one form per record with an extra form for adding,
 * and other data becomes a single form. Every form posts to an address under /organiser named
 * after its action, with hidden fields that tell the server which component, position and attendee
 * are meant. The page field brings the browser back here afterwards.
 */
import { randomUUID } from 'node:crypto';
import type { ComponentChild } from 'preact';
import type { MobileAppComponent } from '../../src/core/records';
import type { EventContent } from '../EventContent';
import { ownRecords } from './changes';

interface Props {
  event: EventContent;
  component: MobileAppComponent;
}

/** A component's settings and records, as the app reads them. */
export function ComponentPage({ event, component }: Props) {
  // Undefined when the component has no data, and then neither the records nor the content section
  // is drawn.
  const data = event.componentData[component.Id];
  return (
    <>
      <section>
        <h1>{component.Heading}</h1>
        <details>
          <summary>Settings</summary>
          <JsonForm component={component} action="settings" value={component} />
        </details>
      </section>
      {Array.isArray(data) && <Records title="Records" records={data} component={component} action="record" />}
      {data !== undefined && !Array.isArray(data) && (
        <section>
          <h2>Content</h2>
          <JsonForm component={component} action="data" value={data} />
        </section>
      )}
      {ownRecords(event, component.Id).map(({ contactId, FirstName, held }) => (
        <Records
          key={contactId}
          title={`For ${FirstName} alone`}
          records={held.data as unknown[]}
          component={component}
          action="ownRecord"
          contactId={contactId}
        />
      ))}
    </>
  );
}

interface RecordsProps extends Omit<JsonFormProps, 'value'> {
  title: string;
  records: unknown[];
}

/**
 * What is left of the props goes unchanged to each form, so a contactId reaches the forms for
 * existing records and the one for adding. The latter's position is the list's length: with three
 * records it is 3, which the server takes as an addition.
 */
function Records({ title, records, ...form }: RecordsProps) {
  return (
    <section>
      <h2>
        {title} ({records.length})
      </h2>
      {records.map((record, position) => (
        <details key={position}>
          <summary>{titleOf(record)}</summary>
          <JsonForm {...form} value={record} position={position}>
            <button type="submit" name="remove">
              Remove
            </button>
          </JsonForm>
        </details>
      ))}
      <details>
        <summary>Add a record</summary>
        <JsonForm {...form} value={draftAfter(records)} position={records.length} />
      </details>
    </section>
  );
}

/** The last record to write over, with an id of its own: the app takes two records with one id for the same. */
function draftAfter(records: unknown[]) {
  // Going through JSON gives a copy, so the published record stays untouched. An empty list starts
  // from an empty object. The old id is replaced wherever it occurs in the text, so members that
  // repeat it keep matching the new one.
  const json = JSON.stringify(records.at(-1) ?? {});
  const { Id } = JSON.parse(json);
  return JSON.parse(Id ? json.replaceAll(Id, randomUUID()) : json);
}

interface JsonFormProps {
  component: MobileAppComponent;
  action: string;
  value: unknown;
  /**
   * Index in the list, left out for settings and for data that is no list.
   */
  position?: number;
  /** Whose record it is, if not everybody's. */
  contactId?: string;
  /**
   * Further buttons within the form. A button's name is sent only when that button was pressed,
   * which is how removing differs from publishing.
   */
  children?: ComponentChild;
}

function JsonForm({ component, action, value, position, contactId, children }: JsonFormProps) {
  // Indented so that its lines can be counted for the height of the field: 12 lines give 12 rows,
  // 45 lines give 30 and a scrollbar.
  const json = JSON.stringify(value, null, 2);
  return (
    <form method="post" action={`/organiser/${action}`}>
      <input type="hidden" name="page" value={`components/${component.Id}`} />
      <input type="hidden" name="component" value={component.Id} />
      {position !== undefined && <input type="hidden" name="position" value={position} />}
      {contactId && <input type="hidden" name="contact" value={contactId} />}
      <textarea name="json" rows={Math.min(json.split('\n').length, 30)} aria-label="JSON">
        {json}
      </textarea>
      <div class="row">
        <button type="submit">Publish</button>
        {children}
      </div>
    </form>
  );
}

/** What records of one kind or another are called by. */
const NAMES = ['Name', 'DisplayName', 'Heading', 'HeadLine', 'Title', 'FirstName', 'LastName', 'Organization'];
const TITLE_LENGTH = 80;

/**
 * Joins the names that are present, in the order of NAMES rather than the record's own: FirstName
 * "Ada" and LastName "Berg" give "Ada Berg". Without any, the start of the JSON has to do.
 * Object() lets null and plain values through without an error.
 */
function titleOf(record: unknown) {
  const members = Object(record) as Record<string, unknown>;
  const title = NAMES.map((name) => members[name]).filter(Boolean);
  return (title.join(' ') || JSON.stringify(record)).slice(0, TITLE_LENGTH);
}
