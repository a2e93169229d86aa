import type { TicksField } from '../../../subjects/filters/fields';

/** What exhibitors can be tagged with. A "Subcode" is only the heading of its tags. */
export interface MarketingTag {
  Id: string;
  Name: string;
  Type: string;
  SubTags?: { Id: string; Name: string }[] | null;
}

export const tagFields = (tags: readonly MarketingTag[] | null | undefined): TicksField[] =>
  (tags ?? []).map(({ Id, Name, Type, SubTags }) => ({
    kind: 'ticks',
    label: Name,
    boxes: boxesOf(Id, Type, SubTags),
  }));

function boxesOf(Id: string, type: string, subTags: MarketingTag['SubTags']) {
  if (type === 'TagOnly') return [{ name: Id }];
  return type === 'Subcode' ? (subTags ?? []).map((tag) => ({ name: tag.Id, label: tag.Name })) : [];
}
