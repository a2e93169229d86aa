import { computed, signal } from '@preact/signals';
import { activeComponentId, getAppConfiguration } from '../core/app';
import { getUserDetails, loggedIn } from '../core/attendee';
import { getComponentsOf } from '../core/event';
import type { MobileAppComponent } from '../core/records';
import { recallCount, takeMark } from '../core/remember';
import * as AppCommunicationsHelper from '../data/AppCommunicationsHelper';
import { getComponentData } from '../data/ComponentDataHelper';
import { changeUserDetails } from '../data/configuration';
import { get } from '../data/rest';

/** The unread badges of the navigation's entries. */
const badges = signal<Readonly<Record<string, string>>>({});

/** The empty text for none. Components that call this while drawing follow the badge. */
export const badgeOf = (componentId: string) => badges.value[componentId] ?? '';

/** A count of 0 or less takes the badge away. A blank shows a badge without a number. */
export function updateBadge(componentId: string, badge: number | string) {
  const text = typeof badge === 'number' && badge <= 0 ? '' : String(badge);
  badges.value = { ...badges.peek(), [componentId]: text };
}

export function incrementBadge(componentId: string) {
  updateBadge(componentId, (Number.parseInt(badges.peek()[componentId] ?? '', 10) || 0) + 1);
}

/** The attendee sees what the number was for. A badge without one says something else, such as that they are waited for. */
export function clearCount(componentId: string) {
  if (Number(badges.peek()[componentId])) updateBadge(componentId, '');
}

/** Counts again what the attendee has not seen yet. They see what the open card shows. */
export async function addBadges() {
  const [alerts] = getComponentsOf('Alerts');
  countMessages(getComponentsOf('Messages')[0]);
  await Promise.all([
    alerts && countUnseen(alerts, 'Alert', 'alertCount'),
    ...getComponentsOf('News').map((news) => countUnseen(news, 'News', `newsCount-${news.Id}`)),
  ]);
}

const COUNT_TIMEOUT_MS = 60_000;

/** At a start. When the app has reloaded itself, the count that it has kept is new enough. */
export async function fetchMessageCount() {
  const isReload = takeMark('resumeReload');
  const [component] = getComponentsOf('Messages');
  if (isReload || !component || !loggedIn()) return;
  const Messages = await get('Component/GetMessageCount', { componentId: component.Id }, { timeout: COUNT_TIMEOUT_MS });
  if (typeof Messages === 'number' && Messages !== getUserDetails()?.Messages) await changeUserDetails({ Messages });
  countMessages(component);
}

function countMessages(component: MobileAppComponent | undefined) {
  const attendee = getAppConfiguration()?.UserDetails;
  if (!component || !attendee) return;
  const received = (attendee.Messages ?? 0) + recallCount('pushMessageCount');
  if (received > 0) updateBadge(component.Id, received - recallCount('messageCount'));
}

/** What ends each component's last count, which goes on with the items whose moment is still to come. */
const counts = new Map<string, () => void>();

async function countUnseen({ Id }: MobileAppComponent, kind: 'News' | 'Alert', seenKey: string) {
  const storageId = `${kind === 'News' ? 'NewsItems' : 'Alerts'}-${Id}`;
  const items = await AppCommunicationsHelper.load(await getComponentData<object[]>(storageId), kind, {
    counting: true,
  });
  const published = computed(() => items.filter(AppCommunicationsHelper.isPublished).length);
  counts.get(Id)?.();
  const end = published.subscribe((count) => {
    const isOpen = Id === activeComponentId.peek();
    if (count > 0 && !isOpen) updateBadge(Id, count - recallCount(seenKey));
  });
  counts.set(Id, end);
}
