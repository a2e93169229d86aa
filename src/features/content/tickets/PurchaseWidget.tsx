/*
 * Draws one TicketChoice as a price line with two step buttons, followed by a block of fields for
 * each guest. Nothing typed or counted is kept here: buttons and inputs call the choice, whose
 * signals then redraw the widget with the new values. When an order is stopped by a wrong address,
 * the invalidEmail prop marks that guest's field and an effect brings it into view.
 */
import { useEffect, useRef } from 'preact/hooks';
import { getMessage } from '../../../core/app';
import { Icon } from '../../../ui/Icon';
import { plainText } from '../../../ui/Markup';
import { type GuestField, type GuestTexts, guestFieldsOf } from './guests';
import type { TicketChoice } from './TicketChoice';
import { formatAmount } from './tickets';
import './PurchaseWidget.css';

interface Props {
  /**
   * Belongs to the model, which may pass a different object for the same row after the offer has
   * changed.
   */
  choice: TicketChoice;
  /** A new one for each order that it stops. */
  invalidEmail: { guest: number } | null;
}

/** One kind of ticket: its price, how many, and the fields of each guest. */
export function PurchaseWidget({ choice, invalidEmail }: Props) {
  const { FunctionName, FunctionFeeTypeName, DisplayAmount, Amount, CurrencyCode } = choice.item;
  // Reduced to plain text because both also go into the aria-label, where markup would be read out
  // as it stands.
  const [name, fee] = [plainText(FunctionName ?? ''), plainText(FunctionFeeTypeName ?? '')];
  const widget = useRef<HTMLFieldSetElement>(null);

  // Runs after the render that sets aria-invalid, so the field can be found by that attribute. It
  // depends on the object's identity, not on the guest's number: if the same guest stops two
  // orders in a row, the second still moves the focus. With null no field is marked and nothing
  // happens.
  useEffect(() => {
    const field = widget.current?.querySelector<HTMLElement>('[aria-invalid="true"]');
    // Focus alone would scroll just the input into view, so that is held back and left to the next
    // line.
    field?.focus({ preventScroll: true });
    // The closest fieldset is the guest's own block, not the whole widget, so the legend with the
    // guest's number comes into view too. "nearest" doesn't move a block that is already visible.
    field?.closest('fieldset')?.scrollIntoView({ block: 'nearest' });
  }, [invalidEmail]);

  return (
    <fieldset ref={widget} class="purchaseWidget" aria-label={`${name}, ${fee}`}>
      <div class="purchaseWidget__line">
        <p class="purchaseWidget__text">
          <strong>{name}</strong>
          <em class="font14 greyFont">{fee}</em>
          {DisplayAmount && <span>{formatAmount(Amount ?? 0, CurrencyCode ?? '')}</span>}
        </p>
        <StepButton choice={choice} step={-1} />
        <output name="ticketCount" class="ticketCount">
          {choice.count}
        </output>
        <StepButton choice={choice} step={1} />
      </div>
      <div class="functionGuestNamesContainer">
        {choice.guests.value.map((texts, guest) => (
          <Guest key={guest} choice={choice} guest={guest} texts={texts} isInvalid={invalidEmail?.guest === guest} />
        ))}
      </div>
    </fieldset>
  );
}

/** At its limit it is not `disabled`, which would throw a keyboard's focus out of the page. */
const StepButton = ({ choice, step }: { choice: TicketChoice; step: 1 | -1 }) => (
  <button
    type="button"
    class="ticketStep"
    aria-label={step > 0 ? getMessage('Increase', 'Increase') : getMessage('Reduce', 'Reduce')}
    aria-disabled={!choice.canStep(step)}
    onClick={() => choice.updateTicketCount(step)}
  >
    <Icon css={step > 0 ? 'fas fa-plus' : 'fas fa-minus'} />
  </button>
);

/**
 * Fallbacks for getMessage. The Record type makes the compiler ask for a label when a field is
 * added to GuestField.
 */
const LABELS: Record<GuestField, string> = {
  Title: 'Title',
  FirstName: 'First Name',
  LastName: 'Last Name',
  Position: 'Position',
  Organization: 'Organization',
  Email: 'Email',
};

interface GuestProps {
  choice: TicketChoice;
  /**
   * Counted from 0, as in the choice's guests array.
   */
  guest: number;
  texts: GuestTexts;
  isInvalid: boolean;
}

/**
 * The inputs are controlled: each keystroke goes through choice.type and comes back as new texts.
 * Only the fields that the organiser records are drawn, and only Email can be marked invalid.
 */
function Guest({ choice, guest, texts, isInvalid }: GuestProps) {
  // Names and legend count from 1, so guest 0 has an input called FirstName1.
  const number = guest + 1;
  return (
    <fieldset name={`guestContainer${number}`} class="guestContainer">
      <legend class="defaultColor">{`${getMessage('Guest', 'Guest')} ${number}`}</legend>
      {guestFieldsOf(choice.item).map((field) => (
        <label key={field} class={`guestField guestField--${field}`}>
          {getMessage(field, LABELS[field])}
          <input
            name={`${field}${number}`}
            dir="auto"
            autocomplete="off"
            {...(field === 'Email' && { inputMode: 'email', autocapitalize: 'none', 'aria-invalid': isInvalid })}
            value={texts[field] ?? ''}
            onInput={({ currentTarget }) => choice.type(guest, field, currentTarget.value)}
          />
        </label>
      ))}
    </fieldset>
  );
}
