import type { Sessions } from '../rest/Sessions';
import { Refusal } from '../webServer';
import type { HubConnection } from './HubConnection';
import type { HubCall, HubMethods } from './HubMethod';
import { HubServer } from './HubServer';

/** Where devices join groups, and hear what is said to them. */
export const RELAY_HUB = 'virtualattendeerelayhub';
/** Where devices speak to groups. */
export const PORTAL_HUB = 'virtualattendeeportalhub';

/** By the beginning of a group's id: says from the rest of it whether this attendee belongs. */
export type PrivateGroups = Record<string, (rest: string, contactId: string) => boolean>;

interface Letter {
  /** Contact ids, as the message has them. */
  from: unknown;
  to: unknown;
  /** The name of the group, which the receiver's id follows. */
  personalGroup: string;
}

/** The event's live connection: groups of devices, and what is said to them. */
export class Hub extends HubServer {
  /** Groups of one attendee's own devices: the contact id follows these names. */
  readonly personalGroups: string[] = [];
  readonly privateGroups: PrivateGroups = {};

  constructor(sessions: Sessions) {
    super(sessions);
    this.serve(RELAY_HUB, { joinGroup: (call) => this.join(call), leaveGroup: leave });
  }

  /** Tells a group's members, as the organiser's tools do. Fields begin with a capital letter. */
  send(groupId: string, event: string, fields: object = {}, except?: HubConnection) {
    for (const member of this.members(groupId)) {
      if (member !== except) member.tell(RELAY_HUB, event, { ...fields, GroupId: groupId });
    }
  }

  join(call: HubCall) {
    this.checkAccess(groupOf(call), call.caller.contactId);
    call.caller.groups.add(groupOf(call));
  }

  /** Throws unless the attendee may join this group. Also for what goes with it, such as the token of a chat. */
  checkAccess(groupId: string, contactId: string) {
    const isOwner = (this.ownerOf(groupId) ?? contactId) === contactId;
    const isLeftOut = Object.entries(this.privateGroups).some(
      ([beginning, belongs]) => groupId.startsWith(beginning) && !belongs(groupId.slice(beginning.length), contactId),
    );
    if (!isOwner || isLeftOut) throw new Refusal(403, 'This group belongs to somebody else.');
  }

  /** Passes on to a group what an attendee tells it, who must be allowed in it. */
  relay(call: HubCall, event: string) {
    this.checkAccess(groupOf(call), call.caller.contactId);
    this.pass(call, event);
  }

  /** Passes on what an attendee tells another one, in that one's personal group. What is said names both. */
  deliver(call: HubCall, event: string, { from, to, personalGroup }: Letter) {
    if (from !== call.caller.contactId) throw new Refusal(403, 'Nobody speaks for another.');
    if (groupOf(call) !== `${personalGroup}_${to}`) throw new Refusal(403, 'This is not said in that group.');
    this.pass(call, event);
  }

  /** Methods that do nothing but relay, each as the event of its own name. */
  relaying(...names: string[]): HubMethods {
    return Object.fromEntries(names.map((name) => [name, (call: HubCall) => this.relay(call, name)]));
  }

  /** The same for what attendees say of themselves, by their `contactId`. */
  relayingOwn(...names: string[]): HubMethods {
    const relay = (call: HubCall, name: string) => {
      if (call.fields.contactId !== call.caller.contactId) throw new Refusal(403, 'This is about somebody else.');
      this.relay(call, name);
    };
    return Object.fromEntries(names.map((name) => [name, (call: HubCall) => relay(call, name)]));
  }

  protected override admit({ contactId }: HubConnection, hub: string) {
    if (!contactId && [RELAY_HUB, PORTAL_HUB].includes(hub)) throw new Refusal(401, 'Nobody is signed in.');
  }

  private pass(call: HubCall, event: string) {
    const { caller, fields } = call;
    const groupId = groupOf(call);
    // The token proves who the sender is: it is for the platform alone.
    const said = Object.entries(fields).filter(([name]) => name !== 'contactToken');
    const heard = Object.fromEntries(said.map(([name, value]) => [capitalised(name), value]));
    // A device need not be told what it has just done itself.
    const except = this.ownerOf(groupId) === caller.contactId ? caller : undefined;
    this.send(groupId, event, heard, except);
  }

  private ownerOf(groupId: string) {
    const name = this.personalGroups.find((personal) => groupId.startsWith(`${personal}_`));
    return (name && groupId.slice(`${name}_`.length)) || null;
  }
}

function leave(call: HubCall) {
  call.caller.groups.delete(groupOf(call));
}

function groupOf({ fields }: HubCall) {
  const groupId = String(fields.groupId ?? '');
  if (!groupId) throw new Refusal(400, 'The group is missing.');
  return groupId;
}

const capitalised = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);
