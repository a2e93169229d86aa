import type { Exhibitor } from '../../data/records/exhibitors';
import './CompanyHeader.css';

/** A company's logo and name. */
export function CompanyHeader({
  company: { Photo, Organization },
}: {
  company: Pick<Exhibitor, 'Photo' | 'Organization'>;
}) {
  return (
    <header class="companyHeader">
      {Photo && <img src={`${Photo}?width=300&height=300`} alt="" />}
      <h2 dir="auto">{Organization}</h2>
    </header>
  );
}
