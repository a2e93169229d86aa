/*
 * Draws the model's leads as rows of people. Waiting leads and listed ones share a row, as the
 * model gives both the same shape.
 */
import type { ViewLead } from '../../data/records/people';
import type { Card } from '../../navigation/cards/Card';
import { useModel } from '../../navigation/cards/useModel';
import { ListCard } from '../../subjects/lists/ListCard';
import { PersonRow } from '../../subjects/people/Person';
import { ViewLeadsModel } from './ViewLeadsModel';

/** Everybody whom the company has met at its stands. */
export function ViewLeadsCard({ card }: { card: Card }) {
  const model = useModel(card, () => new ViewLeadsModel(card));
  return <ListCard model={model} row={LeadRow} emptyText="No matching records found" />;
}

/**
 * The arrow follows the model's `opens`, so a lead that is still waiting has none.
 */
const LeadRow = ({ item, model }: { item: ViewLead; model: ViewLeadsModel }) => (
  <PersonRow person={item} order="LastName" arrow={model.list.opens?.(item)} />
);
