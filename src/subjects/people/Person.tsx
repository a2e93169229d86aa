import type { ComponentChildren } from 'preact';
import type { Person } from '../../data/records/people';
import { Icon } from '../../ui/Icon';
import type { PresenceKind } from '../presence/StayOnlineHelper';
import { asShown, initialsOf, type NameOrder, nameOf } from './appearance';
import { Portrait } from './Portrait';
import { RegistrationCategoryChip } from './RegistrationCategory';
import { SocialMedia } from './SocialMedia';
import './styles/Person.css';

/** The one way to draw a person: in a row, and at the head of a page. Both show only what the person shares. */

export type PersonLine = 'Name' | 'Position' | 'Organization';

interface Props {
  person: Person;
  /** False leaves out the picture, and with it the dot. */
  photo?: boolean;
  /** Shows the green dot. The page keeps it right with `usePresence`. */
  presence?: PresenceKind;
  /** Follows the text. */
  children?: ComponentChildren;
}

interface RowProps extends Props {
  /** The first is the heading. Empty ones are left out. */
  lines?: readonly PersonLine[];
  order?: NameOrder;
  size?: 45 | 70;
  /** "keepLines": a category that the event hides still takes its line. */
  chips?: boolean | 'keepLines';
  arrow?: boolean;
}

const USUAL_LINES = ['Name', 'Position', 'Organization'] as const;

/** Made of spans, so that it can stand in a button or a label. */
export function PersonRow(props: RowProps) {
  const { lines = USUAL_LINES, order, photo = true, size = 45, presence, chips = true, arrow, children } = props;
  const person = asShown(props.person);
  const [heading, ...others] = lines.map((line) => (line === 'Name' ? nameOf(person, order) : person[line]));
  return (
    <span class="personRow">
      {photo && (
        <Portrait
          class={size === 45 ? 'avatarIcon' : 'avatar'}
          size={size}
          {...pictureOf(person, presence, size === 45 ? '' : 'bigAvatarLiveDot')}
        />
      )}
      <span class="personRow__text">
        {heading && <bdi class="attendeeHeading defaultColor">{heading}</bdi>}
        {others.map((text) => text && <bdi class="font14 greyFont">{text}</bdi>)}
        {chips && <Categories person={person} keepLines={chips === 'keepLines'} />}
        {children}
      </span>
      {arrow && <Icon css="fas fa-angle-right rightArrow" />}
    </span>
  );
}

export function PersonHeader({ photo = true, presence, children, ...props }: Props) {
  const person = asShown(props.person);
  const { Position, Organization, State, Country } = person;
  const place = [State, Country].filter(Boolean).join(', ');
  return (
    <header class="personHeader">
      {photo && <Portrait class="centeredAvatar" size={100} {...pictureOf(person, presence, 'atendeeInfoLiveDot')} />}
      <h2 class="attendeeHeading defaultColor" dir="auto">
        {nameOf(person)}
      </h2>
      {[Position, Organization].map((text) => text && <p dir="auto">{text}</p>)}
      {place && <p class="font14 greyFont">{place}</p>}
      <Categories person={person} />
      <SocialMedia entries={person.SocialMedia} />
      {children}
    </header>
  );
}

const pictureOf = (person: Person, kind: PresenceKind | undefined, dotClass: string) => ({
  photo: person.Photo,
  initials: initialsOf(person),
  dot: kind && person.Id ? { contactId: person.Id, kind, class: dotClass } : undefined,
});

function Categories({ person, keepLines }: { person: Person; keepLines?: boolean }) {
  return (
    <span class={keepLines ? 'personCategories personCategories--lines' : 'personCategories'}>
      {person.RegistrationTypeGroups?.map((category) => (
        <RegistrationCategoryChip
          key={category.RegistrationTypeGroupId}
          category={category}
          keepLine={keepLines}
          useSpan
        />
      ))}
    </span>
  );
}
