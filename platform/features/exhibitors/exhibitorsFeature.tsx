/*
 * Connects the stands to the platform: attendees get tokens to the meeting tables, and the
 * organiser gets an overview, a desk for each stand and the buttons on it. Both sides meet in the
 * table 'vmem', which Stands reads and updates. The rooms and chat features have to be present, as
 * Stands works through their state.
 */
import type { Feature } from '../../Feature';
import { READ } from '../../storage/sharedAccess';
import { chatFeature } from '../chat/chatFeature';
import { press } from '../host/Desk';
import { roomsFeature } from '../rooms/roomsFeature';
import { faqRows } from './faqRows';
import { StandDesk } from './StandDesk';
import { Stands } from './Stands';
import { StandsSection } from './StandsSection';

export const exhibitorsFeature: Feature<Stands> = (event) => {
  const { tokens } = event;
  const stands = new Stands(event, event.stateOf(roomsFeature), event.stateOf(chatFeature));
  return {
    state: stands,
    attendeeStorage: {
      ExhibitionTableStorageConfiguration: {
        ExhibitionFaqSasToken: tokens.table('faq', READ),
        ExhibitionFaqRankingToken: tokens.shared('faqr', 'ownRows'),
        // Those who wait count each other, so they read all rows: a room token in them is a `personalToken`.
        ExhibitionMeetingSasToken: tokens.shared('vmem', 'ownRows'),
        ExhibitionRepresentativeSasToken: tokens.table('vmer', READ),
      },
      KelmoraAppServiceSettings: tokens.ownQueue('ExhibitionMeeting', 'exhibition-meetings'),
    },
    rows: faqRows(stands.exhibitors),
    section: () => StandsSection({ stands }),
    pages: {
      async stand(id) {
        // An unknown id ends here with the 404 that find throws, before any visitors are read.
        const exhibitor = stands.find(id);
        return (
          <StandDesk exhibitor={exhibitor} isStaffed={stands.isStaffed(id)} visitors={await stands.visitors(id)} />
        );
      },
    },
    forms: { stand: (form) => press(form, buttonsOf(stands, form)) },
  };
};

/**
 * Nothing happens until press runs one of these functions. A field that the form lacks arrives as
 * an empty string.
 */
function buttonsOf(stands: Stands, form: URLSearchParams) {
  const field = (name: string) => form.get(name) ?? '';
  const [exhibitionId, contactId] = [field('exhibitionId'), field('contactId')];
  return {
    leave: () => stands.leave(exhibitionId),
    comeBack: () => stands.comeBack(exhibitionId),
    accept: () => stands.accept(exhibitionId, contactId, field('staffId')),
    close: () => stands.close(exhibitionId, contactId),
    write: () => stands.write(exhibitionId, contactId, field('text')),
  };
}
