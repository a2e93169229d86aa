import type { Feature } from '../../Feature';
import { ADD, READ } from '../../storage/sharedAccess';
import { Refusal } from '../../webServer';
import { chatFeature } from '../chat/chatFeature';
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
        ExhibitionFaqRankingToken: tokens.table('faqr', READ + ADD),
        // Those who wait count each other, so they read all rows: a room token in them is a `personalToken`.
        ExhibitionMeetingSasToken: tokens.ownRows('vmem'),
        ExhibitionRepresentativeSasToken: tokens.table('vmer', READ),
      },
      KelmoraAppServiceSettings: tokens.ownQueue('ExhibitionMeeting', 'exhibition-meetings'),
    },
    rows: faqRows(stands.exhibitors),
    section: () => StandsSection({ stands }),
    pages: {
      async stand(id) {
        const exhibitor = stands.find(id);
        return (
          <StandDesk exhibitor={exhibitor} isStaffed={stands.isStaffed(id)} visitors={await stands.visitors(id)} />
        );
      },
    },
    forms: { stand: (form) => act(stands, form) },
  };
};

function act(stands: Stands, form: URLSearchParams) {
  const [exhibitionId = '', contactId = ''] = ['exhibitionId', 'contactId'].map((name) => form.get(name) ?? '');
  switch (form.get('do')) {
    case 'leave':
      return stands.leave(exhibitionId);
    case 'comeBack':
      return stands.comeBack(exhibitionId);
    case 'accept':
      return stands.accept(exhibitionId, contactId, form.get('staffId') ?? '');
    case 'close':
      return stands.close(exhibitionId, contactId);
    case 'write':
      return stands.write(exhibitionId, contactId, form.get('text') ?? '');
    default:
      throw new Refusal(400, 'Staff do no such thing.');
  }
}
