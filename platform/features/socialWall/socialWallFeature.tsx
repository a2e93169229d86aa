/*
 * Joins the parts of the wall into one feature. Attendees' apps get addresses and tokens with
 * which they use the storage, while the organiser's section and forms go through one `Moderation`.
 * The demo's rows and files fill the wall at the start, and rankings are offered to the leader
 * board as one of its sources. Hub messages about tags become pushes.
 */
import type { Feature } from '../../Feature';
import { PORTAL_HUB } from '../../hub/Hub';
import type { HubCall } from '../../hub/HubMethod';
import type { RunningEvent } from '../../RunningEvent';
import { READ } from '../../storage/sharedAccess';
import { Refusal } from '../../webServer';
import { leaderBoardFeature } from '../leaderBoard/leaderBoardFeature';
import { pushToAttendee } from '../phones/attendeePush';
import { demoWall } from './demo/demoWall';
import { Moderation } from './Moderation';
import { rankings } from './rankings';
import { answerTranscoding } from './transcoding';
import { WallSection } from './WallSection';

export const socialWallFeature: Feature<Moderation> = (event) => {
  const { content, publication, tokens, storage } = event;
  // Also the feature's state, so that others, such as the test, reach the same object through
  // `stateOf`.
  const moderation = new Moderation(event);
  // Added as a function: each call reads the posts again and takes the time anew, so the boards
  // follow the wall. The published attendees replace those of `content`.
  event
    .stateOf(leaderBoardFeature)
    .sources.push(async () =>
      rankings(await storage.rows('swp'), { ...content, attendees: publication.attendees }, Date.now()),
    );
  const places = {
    tableStorageUri: tokens.tableUri,
    blobStorageUri: tokens.blobUri,
    cdnBlobStorageUri: tokens.blobUri,
  };
  return {
    state: moderation,
    componentStorage: {
      SocialWall: {
        ...places,
        socialWallBlobSasToken: tokens.container('swb'),
        socialWallPostSasToken: tokens.shared('swp', 'posts'),
        socialWallModeratePostSasToken: tokens.shared('swm', 'sentIn'),
        socialWallCommentSasToken: tokens.shared('swc', 'written'),
        socialWallModerateCommentSasToken: tokens.shared('swcm', 'sentIn'),
        socialWallLikeSasToken: tokens.ownTable('swl', 'rad'),
        socialWallTagSasToken: tokens.shared('swt', 'sentIn'),
      },
      SocialLeaderBoard: { ...places, socialWallLeaderBoardSasToken: tokens.table('swlb', READ) },
    },
    ...demoWall(event),
    hubs: {
      [PORTAL_HUB]: {
        // Not passed on: on a moderated wall nobody may read the post yet.
        eventStreamMessage: () => null,
        eventStreamTagMessage: (call) => tellTagged(event, call),
      },
    },
    areas: { transcoding: (request, path) => answerTranscoding(event, request, path) },
    section: async () => <WallSection {...(await moderation.overview())} />,
    forms: {
      // Only `on` is looked for; a form without it switches moderation off.
      wallModeration: (form) => moderation.turn(form.has('on')),
      wallReview: (form) => moderation.review(form),
      // The form's text goes on as typed, or empty if the field is missing.
      wallPost: (form) => moderation.post(form.get('text') ?? ''),
    },
  };
};

/**
 * Turns an app's message about a tag into a push to the one who was tagged. The configured
 * phrases, each with a space behind it, go along to `pushToAttendee`; if that declines, the call
 * is refused with 403.
 */
function tellTagged(event: RunningEvent, { caller, fields }: HubCall) {
  const { Messages } = event.content.configuration;
  const texts = [Messages?.YouHaveBeenTaggedInAPostBy, Messages?.YouHaveBeenTaggedInACommentBy].map(
    (text) => `${text ?? ''} `,
  );
  const about = { title: '', componentId: 'SocialWall', itemId: '' };
  // The sender is taken from the caller and not from the fields, so no app can name somebody else
  // as the sender.
  const push = { from: caller.contactId, to: fields.contactId, message: fields.message, ...about };
  if (!pushToAttendee(event, push, texts)) throw new Refusal(403, 'The app says nothing like this.');
}
