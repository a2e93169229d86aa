/*
 * Checks when a confirmation from the platform leads to a notice. The hub and the message queue
 * are mocked: confirm() calls the handler that followCheckIns has registered, as if the platform
 * had spoken. The tests share one page, one storage and the notices shown so far, so the later
 * ones compare with the count they started from.
 */
import { render } from 'preact';
import { beforeAll, expect, it, vi } from 'vitest';
import { setAppConfiguration } from '../../../core/app';
import { follow } from '../../../core/hub/VirtualAttendeeConnectionHelper';
import { storeComponentData } from '../../../data/ComponentDataHelper';
import { putMessage } from '../../../data/cloud/putMessage';
import { LayersView } from '../../../ui/layers/LayersView';
import { followCheckIns } from './confirmations';
import { deliver } from './delivery';

vi.mock('../../../core/hub/VirtualAttendeeConnectionHelper');
vi.mock('../../../data/cloud/putMessage');

const HOUR = 60 * 60 * 1000;
const session = { AgendaItemId: 'Roots', Name: 'Roots' };

/** Before the queue has answered, as on a quick platform. */
const confirm = async (Action = 'AgendaItemAttendanceCheckIn') => {
  // The id is in lower case here but not in the session, so the tests also show that case doesn't
  // separate a scan from its confirmation.
  const message = { AgendaItemId: 'roots', Action, HasCheckedIn: true, HasCheckedOut: false };
  // The first call of follow is the one that followCheckIns makes for check-ins.
  await vi.mocked(follow).mock.calls[0]?.[0].on?.agendaItemcheckInOrOut?.(message);
};

const notices = () => document.querySelectorAll('.checkInHelperActionSheet').length;

beforeAll(async () => {
  setAppConfiguration({
    MobileAppPreferences: { EventId: 'e', ApplicationName: '', NavigationOption: 'List' },
    MobileAppComponents: [{ Id: 'programme', Type: 'Agenda', Heading: '' }],
    UserDetails: { Id: 'me', SessionId: 's', KelmoraAppServiceSettings: { CheckInAttendeeJobType: 'job' } },
    WebApiUri: '',
    TenantAlias: '',
  });
  // The handler looks the item up for its name, and gives no notice for one it can't find.
  await storeComponentData('Agendas-programme', JSON.stringify([{ Id: 'a', ...session }]));
  render(<LayersView />, document.body);
  await followCheckIns();
});

it('tells of scans at the door, and not once more of the attendee’s own', async () => {
  // The confirmation arrives while putMessage still runs. It is recognised because the scan is
  // noted before the message goes out.
  vi.mocked(putMessage).mockImplementationOnce(() => confirm());
  expect(await deliver(session, 'AgendaItemAttendanceCheckIn')).toBe('sent');
  await confirm(); // another window of the device hears of it, too
  expect(notices()).toBe(0);
  // Notes are kept per item and action, so the check-in noted above doesn't cover a check-out.
  await confirm('AgendaItemAttendanceCheckOut');
  await expect.poll(notices).toBe(1);
});

it('leaves it to the device that has scanned to tell', async () => {
  const before = notices();
  const Action = 'AgendaItemAttendanceCheckOut';
  const Data = { AgendaItemId: 'ROOTS', Action, fromContactId: 'me' };
  // Goes through all registrations, as the one that hears the attendee's other devices is not the
  // first; those without this handler are skipped.
  const heard = vi
    .mocked(follow)
    .mock.calls.map(([{ on }]) => on?.meetingHubCallMessage?.({ Type: 'SessionScanned', Data }));
  await Promise.all(heard);
  await confirm(Action);
  expect(notices()).toBe(before);
});

it('tells of a scan at the door also when the confirmation of an own one was lost before', async () => {
  const before = notices();
  vi.mocked(putMessage).mockResolvedValueOnce();
  expect(await deliver(session, 'AgendaItemAttendanceCheckIn')).toBe('sent');
  // An hour is 3,600,000 ms, far beyond the 60,000 ms in which a confirmation counts as that of an
  // own scan. The clock stays mocked afterwards, so a test added below would start with it.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + HOUR);
  await confirm();
  await expect.poll(notices).toBe(before + 1);
});
