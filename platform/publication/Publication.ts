import { createHash } from 'node:crypto';
import type { ComponentKey, MobileAppComponent, MobileAppManifest } from '../../src/core/records';
import type { EventContent } from '../EventContent';
import type { Memory } from '../Memory';
import { secretFor } from '../secrets';
import { encrypt } from './encryption';

const ID_LENGTH = 32;
const idFor = (text: string) => createHash('sha256').update(text).digest('hex').slice(0, ID_LENGTH);

/**
 * The event's public files. Each is named after its content, so that only what has changed gets a new
 * name; earlier files stay, since running apps still ask for them.
 */
export class Publication {
  /** Names the manifest, the one file that changes in place. */
  readonly configurationId: string;
  readonly attendeesKey = secretFor('attendees');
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
    const { configuration, attendees, deleted = false } = this.event;
    this.components = configuration.MobileAppComponents.map((component) => ({
      ...component,
      DataStorageId: this.storeComponentData(component),
    }));
    const published = { ...configuration, MobileAppComponents: this.components, UserDetails: null };
    const manifest: MobileAppManifest = {
      MinAppVersion: null,
      TimeStamp: new Date().toISOString(),
      ConfigurationStorageId: this.store('configuration', { Data: published }),
      AttendeesStorageId: this.store('attendees', encrypted(attendees, this.attendeesKey)),
      ComponentDataManifests: this.components.flatMap(({ Id, DataStorageId }) =>
        DataStorageId ? [{ ComponentId: Id, DataStorageId }] : [],
      ),
      EventDeleted: deleted,
      AppCommunicationUpdate: false,
    };
    this.files.set(this.configurationId, JSON.stringify({ Data: manifest }));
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

  private storeComponentData({ Id, RequiresLogin }: MobileAppComponent) {
    const data = this.event.componentData[Id];
    if (data === undefined) return null;
    return this.store(Id, RequiresLogin ? encrypted(data, keyOf(Id)) : { Data: data });
  }

  private store(owner: string, envelope: { Data: unknown; Encrypted?: true }) {
    const text = JSON.stringify(envelope);
    const id = idFor(`${owner} ${text}`);
    this.files.set(id, text);
    return id;
  }
}

const keyOf = (componentId: string) => secretFor(`component ${componentId}`);

const encrypted = (data: unknown, key: string) =>
  ({ Encrypted: true, Data: encrypt(JSON.stringify(data), key) }) as const;
