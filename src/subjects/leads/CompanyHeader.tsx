import type { ComponentChildren } from 'preact';
import { useReachable } from '../../core/offline/useReachable';
import type { Exhibitor } from '../../data/records/exhibitors';
import { sized } from '../people/Portrait';
import './CompanyHeader.css';

interface Props {
  company: Pick<Exhibitor, 'Photo' | 'Organization'>;
  /** False leaves out the logo. */
  photo?: boolean;
  /** In pixels, wide and high. */
  size?: number;
  /** Follows the name. */
  children?: ComponentChildren;
}

/** A company's logo and name. */
export function CompanyHeader({ company: { Photo, Organization }, photo = true, size = 300, children }: Props) {
  const logo = useReachable(photo && sized(Photo, size));
  return (
    <header class="companyHeader">
      {logo && <img {...logo} alt="" />}
      <h2 dir="auto">{Organization}</h2>
      {children}
    </header>
  );
}
