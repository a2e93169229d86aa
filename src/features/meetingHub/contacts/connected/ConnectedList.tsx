/*
 * Draws one of the model's lists of connected people, with the line about a meeting beneath the
 * person where there is one. The `list` key alone decides the source, the style class and the
 * label.
 */
import { getMessage } from '../../../../core/app';
import { PersonRow } from '../../../../subjects/people/Person';
import { Icon } from '../../../../ui/Icon';
import { List } from '../../../../ui/list/List';
import type { ContactsModel } from '../ContactsModel';
import type { ConnectedContact } from './connectedContacts';
import './ConnectedList.css';

interface Props {
  model: ContactsModel;
  /**
   * Also part of the class name, so a list renamed in the model needs the same change in the style
   * sheet.
   */
  list: keyof ContactsModel['lists'];
}

/** Those with whom the attendee is connected, or may soon be. */
export const ConnectedList = ({ model, list }: Props) => (
  <List
    class={`meetingHub${list}`}
    label={getMessage(list, list)}
    source={model.lists[list]}
    row={ConnectedRow}
    onTap={(contact) => model.onTap(contact)}
  />
);

const ConnectedRow = ({ item }: { item: ConnectedContact }) => (
  <PersonRow person={item} presence="contacts" arrow>
    {item.MeetingInfo && (
      <span class={item.MeetingInfo.cssClass}>
        <Icon css="far fa-calendar-alt" /> {item.MeetingInfo.text}
      </span>
    )}
  </PersonRow>
);
