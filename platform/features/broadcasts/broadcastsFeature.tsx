/*
 * Joins the studio, the captioner and the Zoom meetings into one feature. Signed-in attendees ask
 * its REST calls for storage tokens and scan in and out of sessions, while the organiser's forms
 * go to the studio or the captioner. Both work on the same Studio, so a broadcast stopped by a
 * button also stops the timed captions.
 */
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import type { SignedInCall } from '../../rest/actions';
import { ADD_AND_UPDATE, READ } from '../../storage/sharedAccess';
import { Refusal } from '../../webServer';
import { breakoutFeature } from '../breakout/breakoutFeature';
import { CAPTION_TABLE, Captioner } from './Captioner';
import { PRESENCE_TABLE, STATE_TABLE, Studio } from './Studio';
import { StudioSection } from './StudioSection';
import { zoomMeetings } from './zoomMeetings';

/** Sessions that are streamed. */
export const broadcastsFeature: Feature<{ studio: Studio; captioner: Captioner }> = (event) => {
  const { hub, tokens } = event;
  const studio = new Studio(event);
  const captioner = new Captioner(event, studio);
  const zoom = zoomMeetings(event, studio.sessions);
  const stateToken = tokens.partitions(STATE_TABLE, READ);
  const presenceToken = tokens.rows(PRESENCE_TABLE, ADD_AND_UPDATE);
  const captionToken = tokens.partitions(CAPTION_TABLE, READ);
  // Anybody can read the programme, so the captions' token isn't in it.
  const ClosedCaptionConfiguration = { TableStorageUri: tokens.tableUri, TableName: tokens.nameOf(CAPTION_TABLE) };
  // The getter returns a new array, but its elements are the items programmeOf() handed out, so
  // the setting lands on those items. They all share one configuration object.
  for (const session of studio.sessions) Object.assign(session, { ClosedCaptionConfiguration });

  return {
    state: { studio, captioner },
    rest: {
      'GET Component/FetchBroadcastTokenInfo'(call) {
        const Key = askedFor(call);
        const breakoutTokens = event.stateOf(breakoutFeature).tokensFor(Key, call.account);
        // The ticket matters for captions and breakout rooms only: without it the answer still has
        // the broadcast's state token, the caption entry is null and no breakout keys are added.
        const ClosedCaptionTokenInfo = hasTicket(call, Key) ? { Key, SasToken: captionToken(Key) } : null;
        return { BroadcastTokenInfo: { Key, SasToken: stateToken(Key) }, ClosedCaptionTokenInfo, ...breakoutTokens };
      },
      'GET Component/FetchBroadcastAttendeeTokenInfo'(call) {
        // The token is made for the session and the caller's own id, taken from the account and
        // not from the request.
        const Key = joinedBy(call);
        return { BroadcastAttendeeTokenInfo: { Key, SasToken: presenceToken(Key, call.account.details.Id) } };
      },
      'GET Component/ScaninSession': (call) => studio.scan(joinedBy(call), call.account, 'in'),
      'GET Component/ScanoutSession': (call) => studio.scan(joinedBy(call), call.account, 'out'),
    },
    hubs: { [PORTAL_HUB]: hub.relayingOwn('raisedHand') },
    attendeeStorage: {
      AudienceReactionConfiguration: tokens.namedTable('reactions', 'ra'),
      BroadcastConfiguration: tokens.tableBySession(STATE_TABLE),
      BroadcastAttendeeConfiguration: tokens.tableBySession(PRESENCE_TABLE),
    },
    detailsOf: zoom.detailsOf,
    rows: [...studio.firstRows(), ...zoom.rows],
    section: async () => <StudioSection studio={studio} audience={await studio.audience()} />,
    forms: {
      studio: (form) => studio.carryOut(form),
      writeCaption: (form) => captioner.write(form.get('item') ?? '', form.get('text') ?? ''),
    },
    // Passes on the function that stops the caption timer.
    start: () => captioner.start(),
  };
};

function askedFor({ parameters }: SignedInCall) {
  const id = parameters.get('agendaItemId');
  if (!id) throw new Refusal(400, 'The session is missing.');
  return id;
}

/**
 * Gives undefined, which counts as no, when the account has no list of sessions.
 */
const hasTicket = ({ account }: SignedInCall, id: string) => account.details.AllowedToJoinSessionIds?.includes(id);

/**
 * Checks in two steps: a missing id is refused with 400, and an id outside the ticket with 403.
 * Handlers that use the result can rely on both.
 */
function joinedBy(call: SignedInCall) {
  const id = askedFor(call);
  if (!hasTicket(call, id)) throw new Refusal(403, 'The ticket leaves it out.');
  return id;
}
