import { signal } from '@preact/signals';
import { getComponentData } from '../../data/ComponentDataHelper';
import { mask, unmask } from '../../ui/screen';

/** One section of a page that the organiser wrote. */
export interface Information {
  Id: string;
  Heading: string;
  Details: string;
  Order: number;
}

export class Informations {
  readonly items = signal<Information[]>([]);

  constructor(private readonly componentId: string) {}

  async load() {
    mask();
    const items = await getComponentData<Information[]>(`Informations-${this.componentId}`);
    this.items.value = (items ?? []).toSorted((a, b) => a.Order - b.Order);
    unmask();
  }
}
