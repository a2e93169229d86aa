import { createHash } from 'node:crypto';
import type { ComponentKey, MobileAppComponent, MobileAppManifest } from '../../src/core/records';
import type { Agenda } from '../../src/data/records/agenda';
import type { Exhibitor, Sponsor } from '../../src/data/records/exhibitors';
import type { Person } from '../../src/data/records/people';
import type { DirectoryEntry, EventContent } from '../EventContent';
import type { Memory } from '../Memory';
import { secretFor } from '../secrets';
import { encrypt } from './encryption';

const ID_LENGTH = 32;
const idFor = (text: string) => createHash('sha256').update(text).digest('hex').slice(0, ID_LENGTH);

interface PeopleShown {
  entryShown(entry: DirectoryEntry): DirectoryEntry;
  attendeeShown(record: Person): object;
  hubContactShown(record: Person): object;
  companyShown(record: Exhibitor | Sponsor): object;
  agendaItemShown(item: Agenda): object;
  ownEntryShown(entry: object): object;
}

/**
 * The event's public files. Each is named after its content, so that only what has changed gets a new
 * name; earlier files stay, since running apps still ask for them.
 */
export class Publication {
  /** Names the manifest, the one file that changes in place. */
  readonly configurationId: string;
  readonly attendeesKey = secretFor('attendees');
  /** Says what is published of people, who may have changed it themselves. */
  people: PeopleShown | undefined;
  private readonly files: Map<string, string>;
  private components: MobileAppComponent[] = [];

  constructor(
    private readonly event: EventContent,
    memory: Memory,
  ) {
    this.configurationId = idFor(`${event.eventSlug}/${event.slug}`);
    this.files = memory.keep('publication', { files: new Map<string, string>() }).files;
  }

  /** Applies the change and tells the world: data, configuration and manifest together. */
  publish(change?: (event: EventContent) => void) {
    change?.(this.event);
    this.write({ isQuiet: false });
  }

  /** For what an attendee has changed: nobody is asked to reload for it. */
  publishQuietly() {
    this.write({ isQuiet: true });
  }

  /** Everybody at the event, as the others may see them. */
  get attendees() {
    return this.event.attendees.map((entry) => this.people?.entryShown(entry) ?? entry);
  }

  private write({ isQuiet }: { isQuiet: boolean }) {
    const { configuration, deleted = false } = this.event;
    this.components = configuration.MobileAppComponents.map((component) => ({
      ...component,
      DataStorageId: this.storeComponentData(component),
    }));
    const published = { ...configuration, MobileAppComponents: this.components, UserDetails: null };
    const manifest: MobileAppManifest = {
      MinAppVersion: null,
      TimeStamp: new Date().toISOString(),
      ConfigurationStorageId: this.store('configuration', { Data: published }),
      AttendeesStorageId: this.store('attendees', encrypted(this.attendees, this.attendeesKey)),
      ComponentDataManifests: this.components.flatMap(({ Id, DataStorageId }) =>
        DataStorageId ? [{ ComponentId: Id, DataStorageId }] : [],
      ),
      EventDeleted: deleted,
      AppCommunicationUpdate: isQuiet,
    };
    this.files.set(this.configurationId, JSON.stringify({ Data: manifest }));
  }

  /** Answers the name of the new file. */
  store(owner: string, content: object) {
    const text = JSON.stringify(content);
    const id = idFor(`${owner} ${text}`);
    this.files.set(id, text);
    return id;
  }

  remove(id: string) {
    this.files.delete(id);
  }

  read(id: string) {
    return this.files.get(id);
  }

  loginOnlyComponentIds() {
    return this.components.filter((component) => component.RequiresLogin).map((component) => component.Id);
  }

  /** What opens the encrypted data of these components. */
  componentKeys(componentIds: string[]): ComponentKey[] {
    return this.components.flatMap(({ Id, DataStorageId, RequiresLogin }) =>
      RequiresLogin && componentIds.includes(Id)
        ? [{ ComponentId: Id, DataStorageId: DataStorageId ?? '', Key: keyOf(Id) }]
        : [],
    );
  }

  /** A component's data as the REST API hands it to an attendee. */
  replyFor(componentId: string, data: unknown) {
    const isLoginOnly = this.components.some(({ Id, RequiresLogin }) => Id === componentId && RequiresLogin);
    return Response.json(isLoginOnly ? encrypted(data, keyOf(componentId)) : { data });
  }

  private storeComponentData({ Id, RequiresLogin, ComponentDataField }: MobileAppComponent) {
    const data = this.withPeopleShown(ComponentDataField, this.event.componentData[Id]);
    if (data === undefined) return null;
    return this.store(Id, RequiresLogin ? encrypted(data, keyOf(Id)) : { Data: data });
  }

  /** Data of this name, with only what the people in it share. */
  withPeopleShown(name: string | null | undefined, data: unknown) {
    const { people } = this;
    if (!people || !Array.isArray(data)) return data;
    if (name === 'Attendees') return data.map((record) => people.attendeeShown(record));
    if (name === 'Exhibitors' || name === 'Sponsors') return data.map((company) => people.companyShown(company));
    if (name === 'Agendas') return data.map((item) => people.agendaItemShown(item));
    if (name === 'MyAgendas') return data.map((entry) => people.ownEntryShown(entry));
    return name === 'MeetingHubContacts' ? data.map((record) => people.hubContactShown(record)) : data;
  }
}

const keyOf = (componentId: string) => secretFor(`component ${componentId}`);

const encrypted = (data: unknown, key: string) =>
  ({ Encrypted: true, Data: encrypt(JSON.stringify(data), key) }) as const;
