import type { ComponentChildren } from 'preact';
import { Page } from '../../../ui/pages/Pages';
import type { OpenAllocation } from '../OpenAllocation';
import { closedText } from '../TableAllocationHelper';

interface Props {
  opened: OpenAllocation;
  title: string;
  children: ComponentChildren;
}

/** A page on which seats are chosen. Whoever looks at it when that ends learns why there is nothing left to do. */
export const ChoicePage = ({ opened, title, children }: Props) => (
  <Page title={title}>{opened.isOpen.value ? children : <ClosedNote />}</Page>
);

export const ClosedNote = () => (
  <p class="closedSeats greyFont" role="status">
    {closedText()}
  </p>
);
