import type { Exhibitor } from '../../data/records/exhibitors';
import { sized } from '../people/Portrait';
import './CompanyHeader.css';

/** A company's logo and name. */
export function CompanyHeader({
  company: { Photo, Organization },
}: {
  company: Pick<Exhibitor, 'Photo' | 'Organization'>;
}) {
  const photo = sized(Photo, 300);
  return (
    <header class="companyHeader">
      {photo && <img src={photo} alt="" />}
      <h2 dir="auto">{Organization}</h2>
    </header>
  );
}
