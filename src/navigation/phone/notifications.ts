import { effect, signal, untracked } from '@preact/signals';
import { getAppConfiguration, getMessage } from '../../core/app';
import { loggedIn } from '../../core/attendee';
import { getMeetingHub } from '../../core/event';
import * as MessageBox from '../../core/MessageBox';
import { eventCheckInConfirmed, rewardPushed } from '../../core/moments';
import type { MobileAppComponent } from '../../core/records';
import { recallCount, remember } from '../../core/remember';
import * as IconHelper from '../../core/theme/IconHelper';
import { changeUserDetails } from '../../data/configuration';
import type { PushNotification } from '../../shell/Device';
import { showBox } from '../../ui/layers/boxes';
import { escapeHtml, getFormattedContent } from '../../ui/Markup';
import { incrementBadge } from '../MenuHelper';
import { navigateTo, whenPanelStands } from '../NavigationHelper';

/** The component of the latest push: a new object for each. */
const latest = signal<{ readonly Id: string } | null>(null);

/** Whenever a push tells of something new in the component, until the returned function is called. */
export function whenPushed(componentId: string, act: () => unknown) {
  const before = latest.peek();
  return effect(() => {
    const push = latest.value;
    if (push !== before && push?.Id === componentId) untracked(act);
  });
}

/**
 * What a push does: it counts at its component's entry, and shows its text while the app is open. Tapped outside the
 * app, it opens its component.
 */
export async function processNotification(push: PushNotification) {
  if (isToldByHub(push)) return;
  await whenPanelStands();
  const component = findComponent(push.componentId);
  const isReward = (component?.Type ?? push.componentId) === 'Gamification';
  if (component && !isReward) count(component);
  if (component) latest.value = { Id: component.Id };

  // Before anything opens: that can start the app anew.
  const isCheckIn = component?.Type === 'AutoEventCheckIn' && loggedIn();
  if (isCheckIn) await confirmCheckIn();

  if (push.foreground) show(push, component, isReward);
  else if (component && !isCheckIn) await navigateTo(component.Id, push.itemId);
}

/** The live connection has brought these to the open app already. */
function isToldByHub({ foreground, componentId, itemId }: PushNotification) {
  return foreground && (componentId === 'ScanContacts' || itemId === 'MeetingHub' || itemId === 'LiveSupport');
}

/** Pushes name a component by its type, or by a text that contains its id. */
function findComponent(named: string) {
  const components = getAppConfiguration()?.MobileAppComponents ?? [];
  const text = named.toLowerCase();
  // The list of exchanged cards is of the same type.
  const hub = named === 'ScanContacts' ? getMeetingHub() : undefined;
  return (
    hub ?? components.find(({ Type }) => Type === named) ?? components.find(({ Id }) => text.includes(Id.toLowerCase()))
  );
}

function count({ Id, Type }: MobileAppComponent) {
  if (Type === 'LiveSupport') return; // its mark says that the attendee waits
  if (Type === 'Messages') {
    remember('pushMessageCount', String(recallCount('pushMessageCount') + 1));
  }
  incrementBadge(Id);
}

/** The event's check-in has nothing more to do, so its entry goes. */
async function confirmCheckIn() {
  await changeUserDetails({ CheckInDate: new Date().toISOString() });
  await eventCheckInConfirmed.reach();
}

/** Any attendee can write these texts: they are no markup. */
function show(
  { title, message, itemId }: PushNotification,
  component: MobileAppComponent | undefined,
  isReward: boolean,
) {
  const text = getFormattedContent(escapeHtml(message));
  if (isReward) rewardPushed.reach(itemId, text);
  else if (component) showPopup(component, text);
  else MessageBox.alert(escapeHtml(title), text, { isUnasked: true });
}

function showPopup({ Heading, Icon }: MobileAppComponent, message: string) {
  const label = getMessage('Ok', 'Ok');
  showBox({
    title: Heading,
    message,
    icon: IconHelper.getIconCss(Icon) ?? undefined,
    buttons: [{ id: 'ok', text: label, bold: true }],
    css: 'notificationPopup',
    escapeButton: 'ok',
    isUnasked: true,
  });
}
