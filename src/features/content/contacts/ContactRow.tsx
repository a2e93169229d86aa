/*
 * Draws one contact as a heading, a picture or a full entry. ContactRow adds the frame and asks
 * actionOf whether a tap leads anywhere; that answer travels down as `opens` to whichever shape
 * ContactContent picks, where opener turns the visible part into a button. No click handler is
 * attached here: the button only carries a data-part mark.
 */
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
      <ContactContent item={item} opens={Boolean(actionOf(item))} />
    </div>
  );
}

interface Props {
  item: Contact;
  /** Whether a tap on it opens something. */
  opens: boolean;
}

/** A row without its frame. The ticket page has the same kinds. */
export function ContactContent({ item, opens }: Props) {
  const { Text, Label } = item;
  if (Text && Label === 'Heading')
    return <h2 class="contactRow__heading">{opener(opens, <Markup as="span" html={Text} />)}</h2>;
  // Text is looked at before the 'Image' label, so an image item that has Text is drawn as a
  // heading and its picture is left out.
  if (Text) return <h3>{opener(opens, <Markup as="span" html={Text} />)}</h3>;
  if (Label === 'Image') return <Picture item={item} opens={opens} />;
  return <Entry item={item} opens={opens} />;
}

/** The row takes taps anywhere; keyboards and screen readers need a button. */
function opener(opens: boolean, content: ComponentChildren) {
  // Without an action the content stays bare, so keyboard users don't stop at a button that does
  // nothing.
  if (!opens) return content;
  return (
    <button type="button" data-part="open">
      {content}
    </button>
  );
}

const SIDES: Record<number, string> = { 1: 'left', 2: 'right', 3: 'centre' };

function Picture({ item, opens }: Props) {
  const { CdnUri, DisplayLabel, Alignment } = item;
  // An Alignment of 2 gives the class contactPicture--right. A number outside 1 to 3, or a value
  // that is not a number, leaves the side undefined and the div without a class.
  const side = typeof Alignment === 'number' ? SIDES[Alignment] : undefined;
  return (
    <div class={side && `contactPicture--${side}`}>
      {opener(opens, <img class="contactPicture" src={CdnUri ?? ''} alt={DisplayLabel ?? ''} />)}
    </div>
  );
}

function Entry({ item, opens }: Props) {
  const { Name, Address, Telephone, Details, Type } = item;
  // The name's heading is kept for a nameless entry that opens something, because it holds the
  // button. Address and telephone lines appear only when filled.
  return (
    <div class="contactEntry">
      <div class="contactEntry__text">
        {(Name || opens) && <h3 class="contactEntry__name">{opener(opens, <Markup as="span" html={Name} />)}</h3>}
        {Address && <Line icon="fas fa-map-marker-alt">{Address}</Line>}
        {Telephone && <Line icon="fas fa-phone">{Telephone}</Line>}
        <Markup class="infoContent font14" html={Details} />
      </div>
      {Type && <Icon css="fas fa-angle-right rightArrow" />}
    </div>
  );
}

function Line({ icon, children }: { icon: string; children: string }) {
  // The text is handed to Markup as html, which is why children is typed as a string and not as
  // elements.
  return (
    <p class="horizontalGrid font14">
      <Icon css={`${icon} bodyIcon`} />
      <Markup as="span" html={children} />
    </p>
  );
}
