import { readableOn } from '../../../core/theme/contrast';
import type { Exhibitor, Sponsor } from '../../../data/records/exhibitors';
import { initialOf } from '../../../data/stores/headings';

/** The companies below it share a rank in its organiser's colours, or else a first letter. */
export function RankHeading({ company }: { company: Exhibitor | Sponsor | undefined }) {
  if (!company?.RankHeading) return <h2 class="listGroupHeader">{initialOf(company?.SortOrganization)}</h2>;
  const { RankHeading, RankTextColor, RankBackgroundColor, RankIsBold } = company;
  const style = {
    backgroundColor: RankBackgroundColor ?? undefined,
    color: readableOn(RankBackgroundColor, RankTextColor),
    fontWeight: RankIsBold ? 700 : 400,
  };
  return (
    <h2 class="listGroupHeader" style={style} dir="auto">
      {RankHeading}
    </h2>
  );
}
