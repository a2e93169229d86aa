import type { ComponentChildren } from 'preact';
import type { Contact } from '../../../data/records/content';
import { Icon } from '../../../ui/Icon';
import { Markup } from '../../../ui/Markup';
import { actionOf } from './ContactsModel';
import './ContactRow.css';

/** A heading, a picture or somebody to turn to. */
export function ContactRow({ item }: { item: Contact }) {
  const isHeading = item.Label === 'Heading';
  return (
    <div class={isHeading ? 'contactRow' : 'contactRow contactRow--divided'}>
      <Content item={item} />
    </div>
  );
}

function Content({ item }: { item: Contact }) {
  const { Text, Label } = item;
  if (Text && Label === 'Heading')
    return <h2 class="contactRow__heading">{opener(item, <Markup as="span" html={Text} />)}</h2>;
  if (Text) return <h3>{opener(item, <Markup as="span" html={Text} />)}</h3>;
  if (Label === 'Image') return <Picture item={item} />;
  return <Entry item={item} />;
}

/** The row takes taps anywhere; keyboards and screen readers need a button. */
function opener(item: Contact, content: ComponentChildren) {
  if (!actionOf(item)) return content;
  return (
    <button type="button" data-part="open">
      {content}
    </button>
  );
}

const SIDES: Record<number, string> = { 1: 'left', 2: 'right', 3: 'centre' };

function Picture({ item }: { item: Contact }) {
  const { CdnUri, DisplayLabel, Alignment } = item;
  const side = typeof Alignment === 'number' ? SIDES[Alignment] : undefined;
  return (
    <div class={side && `contactPicture--${side}`}>
      {opener(item, <img class="contactPicture" src={CdnUri ?? ''} alt={DisplayLabel ?? ''} />)}
    </div>
  );
}

function Entry({ item }: { item: Contact }) {
  const { Name, Address, Telephone, Details, Type } = item;
  return (
    <div class="contactEntry">
      <div class="contactEntry__text">
        <h3 class="contactEntry__name">{opener(item, <Markup as="span" html={Name} />)}</h3>
        {Address && <Line icon="fas fa-map-marker-alt">{Address}</Line>}
        {Telephone && <Line icon="fas fa-phone">{Telephone}</Line>}
        <Markup class="infoContent font14" html={Details} />
      </div>
      {Type && <Icon css="fas fa-angle-right rightArrow" />}
    </div>
  );
}

function Line({ icon, children }: { icon: string; children: string }) {
  return (
    <p class="horizontalGrid font14">
      <Icon css={`${icon} bodyIcon`} />
      <Markup as="span" html={children} />
    </p>
  );
}
