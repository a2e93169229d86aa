import { getMessage } from '../../../core/app';
import type { PersonTab } from '../../../subjects/contacts/ContactPage';

/** What decides which tabs there are, and which of them open. */
export interface Standing {
  isAccepted: boolean;
  /** The event has the meeting hub's calls for those who are connected only. */
  freeCallDisabled: boolean;
  meetingsDisabled: boolean;
  /** The event has video. */
  hasVideo: boolean;
  inRoom: boolean;
}

export interface TabButton {
  tab: PersonTab;
  /** Its content says how to unlock it. */
  isLocked: boolean;
}

export const ICONS: Record<PersonTab, string> = {
  call: 'fas fa-phone-alt personTabs__handset',
  chat: 'fas fa-comments',
  messages: 'fas fa-comment-alt-lines',
  details: 'fas fa-user',
  requestMeeting: 'fas fa-calendar-alt',
  notes: 'fas fa-file-alt',
};

export const nameOfTab = (tab: PersonTab) =>
  ({
    call: () => getMessage('Call', 'Call'),
    chat: () => getMessage('Chat', 'Chat'),
    messages: () => getMessage('Message', 'Message'),
    details: () => getMessage('Info', 'Info'),
    requestMeeting: () => getMessage('Meeting', 'Meeting'),
    notes: () => getMessage('Notes', 'Notes'),
  })[tab]();

export function tabsFor({ isAccepted, freeCallDisabled, meetingsDisabled, hasVideo, inRoom }: Standing): TabButton[] {
  const mayCall = isAccepted || !freeCallDisabled;
  const tabs: (TabButton | false)[] = [
    hasVideo && !inRoom && { tab: 'call', isLocked: !mayCall },
    !inRoom && { tab: 'chat', isLocked: !mayCall },
    !inRoom && { tab: 'messages', isLocked: !mayCall },
    { tab: 'details', isLocked: false },
    !meetingsDisabled && { tab: 'requestMeeting', isLocked: !isAccepted },
    { tab: 'notes', isLocked: !isAccepted },
  ];
  return tabs.filter((tab) => tab !== false);
}
