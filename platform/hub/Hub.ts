import type { Account } from '../EventContent';
import type { Sessions } from '../rest/Sessions';
import { Refusal } from '../webServer';
import type { HubConnection } from './HubConnection';
import type { HubCall } from './HubMethod';
import { HubServer } from './HubServer';

const RELAY_HUB = 'virtualattendeerelayhub';
const PORTAL_HUB = 'virtualattendeeportalhub';

/** What attendees tell a group, and the event that its members hear. */
const RELAYED = new Map([
  ['addChatMessage', 'chatMessageAdded'],
  ['addMeetingHubChatMessage', 'chatMessageAdded'],
  ...[
    'attendeeRoomInvitation',
    'breakoutRoomParticipantHandRaised',
    'breakoutRoomParticpantMuteStatusChanged',
    'eventStreamMessage',
    'eventStreamTagMessage',
    'exhibitionPresentationParticipantUpdated',
    'favoriteItemsUpdated',
    'meetingHubCallMessage',
    'meetingHubConnectionMessage',
    'presentationParticipantHandRaised',
    'raisedHand',
    'roomMessage',
  ].map((name): [string, string] => [name, name]),
]);

/** Groups of one attendee's own devices end with the contact id. */
const PERSONAL_GROUP = /^(?:favoriteItems|agendaItemCheckInsCheckOuts|meetingHubConnection|meetingHubCall)_(.+)$/;

/** The event's live connection: groups of devices, and what is said to them. */
export class Hub extends HubServer {
  constructor(
    sessions: Sessions,
    private readonly accounts: Account[],
  ) {
    super(sessions);
    this.serve(RELAY_HUB, {
      joinGroup: (call) => this.join(call),
      joinMeetingHubGroup: (call) => {
        this.checkContactToken(call.fields.contactToken);
        this.join(call);
      },
      leaveGroup(call) {
        call.caller.groups.delete(groupOf(call));
      },
    });
    for (const [method, event] of RELAYED) this.serve(PORTAL_HUB, { [method]: (call) => this.relay(call, event) });
  }

  /** Tells a group's members, as the organiser's tools do. Fields begin with a capital letter. */
  send(groupId: string, event: string, fields: object = {}, except?: HubConnection) {
    for (const member of this.members(groupId)) {
      if (member !== except) member.tell(RELAY_HUB, event, { GroupId: groupId, ...fields });
    }
  }

  private join(call: HubCall) {
    const owner = ownerOf(groupOf(call));
    if (owner !== null && owner !== call.caller.contactId)
      throw new Refusal(403, 'This group belongs to somebody else.');
    call.caller.groups.add(groupOf(call));
  }

  private relay(call: HubCall, event: string) {
    const { caller: sender, fields } = call;
    const groupId = groupOf(call);
    // The token proves who the sender is: it is for the platform alone.
    const said = Object.entries(fields).filter(([name]) => name !== 'contactToken');
    const heard = Object.fromEntries(said.map(([name, value]) => [capitalised(name), value]));
    // A device need not be told what it has just done itself.
    const except = ownerOf(groupId) === sender.contactId ? sender : undefined;
    this.send(groupId, event, heard, except);
  }

  private checkContactToken(token: unknown) {
    const isKnown = token && this.accounts.some(({ details }) => details.ContactToken === token);
    if (!isKnown) throw new Refusal(403, 'Nobody has this contact token.');
  }
}

function groupOf({ fields }: HubCall) {
  const groupId = String(fields.groupId ?? '');
  if (!groupId) throw new Refusal(400, 'The group is missing.');
  return groupId;
}

const ownerOf = (groupId: string) => PERSONAL_GROUP.exec(groupId)?.[1] ?? null;

const capitalised = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);
