/*
 * Holds the names, cities and looks from which attendees and their portraits are made. The
 * attendee generator combines the names country by country, and the same table is turned into a
 * map from first name to appearance when the module loads. Because both read one table, a
 * generated person's portrait suits the country they come from.
 */
import { plainName } from '../ids';
import type { Appearance } from '../pictures/portrait';

/** People who share a country: their names, and what they may look like. */
interface Compatriots {
  /**
   * Goes into the person's record as it is written here.
   */
  country: string;
  /**
   * Separated by spaces, as are the three lists of names, so no single entry may contain a space.
   * Delegates use the cities in turn.
   */
  cities: string;
  /**
   * Paired with the men by position when names are generated, so both lists should be equally
   * long.
   */
  women: string;
  men: string;
  /**
   * Also combined with each other into double names. One more therefore adds far more people than
   * one more first name: six give 30 doubles, seven give 42.
   */
  families: string;
  skin: Appearance['skin'];
  hair: Appearance['hair'];
  /**
   * Applies to the women if it is a headscarf and to the men if it is a turban.
   */
  headdress?: Appearance['headdress'];
}

/**
 * The palettes are shared between countries, so changing a colour changes the looks of all that
 * use it. Neighbouring ones can overlap: the last colour here is the first of OLIVE.
 */
const FAIR = ['#F6D3B8', '#F3C9A8', '#EFC09B'] as const;
const OLIVE = ['#EFC09B', '#E5AE85', '#D79B70'] as const;
const WARM = ['#E0A67C', '#C98B5E', '#B5774C'] as const;
const DEEP = ['#9A6242', '#875338', '#774A33'] as const;

/**
 * Ireland doesn't use this list but its own, with three of these colours and one from DARK.
 */
const MIXED = ['#E2B765', '#A8703A', '#5B3A26', '#C4622D'] as const;
const DARK = ['#2A211D', '#3E2A20', '#4E3324'] as const;
const BLACK = ['#1F1916', '#2A211D'] as const;

/**
 * Order and length matter beyond this table. Delegates are taken from one country after the other,
 * and their job, employer and photo follow from the position, so adding or moving a country
 * reshuffles the whole crowd.
 */
export const COMPATRIOTS: readonly Compatriots[] = [
  {
    country: 'Denmark',
    cities: 'Aarhus Odense Aalborg',
    women: 'Maren Freja Astrid Signe Karen Ida Liv Tove',
    men: 'Jeppe Anders Rasmus Mikkel Søren Emil Villads Holger',
    families: 'Holt Kjær Bruun Skovgaard Lund Dahl Winther Toft Østergaard',
    skin: FAIR,
    hair: MIXED,
  },
  {
    country: 'Sweden',
    cities: 'Malmö Uppsala Lund',
    women: 'Elsa Linnea Greta Saga Ebba Hedda',
    men: 'Nils Axel Gustav Oskar Viktor Sixten',
    families: 'Lindqvist Ekström Sandberg Nyberg Åkesson Hallgren Björk',
    skin: FAIR,
    hair: MIXED,
  },
  {
    country: 'Netherlands',
    cities: 'Utrecht Groningen Delft',
    women: 'Femke Sanne Lotte Marijke Roos Anouk',
    men: 'Joost Bram Sjoerd Wouter Thijs Ruben',
    families: 'Bakker Visser Hoekstra Mulder Postma Dekker Brouwer',
    skin: FAIR,
    hair: MIXED,
  },
  {
    country: 'Ireland',
    cities: 'Cork Galway Limerick',
    women: 'Aoife Niamh Orla Maeve Clodagh',
    men: 'Cormac Eoin Declan Ronan Fergal',
    families: 'Byrne Kavanagh Nolan Doyle Keane Tierney',
    skin: FAIR,
    hair: ['#C4622D', '#A8703A', '#5B3A26', '#3E2A20'],
  },
  {
    country: 'Germany',
    cities: 'Freiburg Leipzig Bremen',
    women: 'Anneliese Frieda Hanna Ulrike Jule',
    men: 'Konrad Matthias Lorenz Jannik Bernd',
    families: 'Vogel Brandt Seidel Krause Lorenzen Albrecht',
    skin: FAIR,
    hair: MIXED,
  },
  {
    country: 'France',
    cities: 'Nantes Grenoble Lyon',
    women: 'Camille Solène Margaux Élise Noémie',
    men: 'Bastien Théo Lucien Étienne Olivier',
    families: 'Marchand Lefort Garnier Chevalier Rousselle Perrin',
    skin: OLIVE,
    hair: DARK,
  },
  {
    country: 'Spain',
    cities: 'Pontevedra Vitoria Seville',
    women: 'Nerea Lucía Itziar Carmen Alba',
    men: 'Iker Álvaro Jordi Mateo Xabier',
    families: 'Ibarra Romero Ferrer Navarro Otero Campos',
    skin: OLIVE,
    hair: DARK,
  },
  {
    country: 'Poland',
    cities: 'Gdynia Wrocław Poznań',
    women: 'Agnieszka Zofia Kinga Hanka Marta',
    men: 'Tomasz Wojciech Jakub Marek Piotr',
    families: 'Zieliński Wójcik Mazur Kowalczyk Sikora Baran',
    skin: FAIR,
    hair: MIXED,
  },
  {
    country: 'Türkiye',
    cities: 'Izmir Eskişehir Bursa',
    women: 'Elif Zeynep Defne Selin Ayşe',
    men: 'Emre Kerem Ozan Cem Deniz',
    families: 'Yıldız Aydın Demir Kaplan Şahin Arslan',
    skin: OLIVE,
    hair: DARK,
    headdress: 'headscarf',
  },
  {
    country: 'Morocco',
    cities: 'Rabat Fez Agadir',
    women: 'Salma Nadia Yasmine Imane Houda',
    men: 'Youssef Karim Idriss Hamza Tariq',
    families: 'Benali Alaoui Idrissi Tazi Berrada Amrani',
    skin: WARM,
    hair: BLACK,
    headdress: 'headscarf',
  },
  {
    country: 'Ghana',
    cities: 'Kumasi Accra Tamale',
    women: 'Abena Efua Akosua Adjoa Esi',
    men: 'Kwame Kofi Yaw Kojo Ebo',
    families: 'Mensah Owusu Asante Boateng Quaye Ofori',
    skin: DEEP,
    hair: BLACK,
  },
  {
    country: 'Kenya',
    cities: 'Nairobi Kisumu Mombasa',
    women: 'Wanjiru Achieng Njeri Makena Atieno',
    men: 'Otieno Kamau Baraka Mwangi Kiptoo',
    families: 'Odhiambo Kariuki Wafula Njoroge Cheruiyot Mutua',
    skin: DEEP,
    hair: BLACK,
  },
  {
    country: 'India',
    cities: 'Pune Kochi Chandigarh',
    women: 'Priya Ananya Meera Kavya Lakshmi',
    men: 'Arjun Vikram Rohan Harpreet Sanjay',
    families: 'Iyer Deshpande Nair Kulkarni Menon Sidhu',
    skin: WARM,
    hair: BLACK,
    headdress: 'turban',
  },
  {
    country: 'Japan',
    cities: 'Toyama Kanazawa Sendai',
    women: 'Haruka Yui Sakura Emiko Naoko',
    men: 'Kenji Daichi Haruto Takumi Shinji',
    families: 'Nakamura Fujita Ishikawa Mori Okada Sato',
    skin: OLIVE,
    hair: BLACK,
  },
  {
    country: 'Brazil',
    cities: 'Curitiba Recife Fortaleza',
    women: 'Beatriz Larissa Thaís Juliana Renata',
    men: 'Thiago Caio Rafael Leandro Davi',
    families: 'Moreira Teixeira Barros Cardoso Azevedo Pinto',
    skin: ['#EFC09B', '#C98B5E', '#9A6242'],
    hair: DARK,
  },
  {
    country: 'Colombia',
    cities: 'Medellín Bogotá Manizales',
    women: 'Valentina Catalina Marisol Paola Ximena',
    men: 'Andrés Julián Santiago Esteban Felipe',
    families: 'Restrepo Quintero Cárdenas Ospina Rincón Vélez',
    skin: WARM,
    hair: DARK,
  },
];

/**
 * Keyed by first name only, across all countries. If two of them shared a first name, the later
 * one's looks would replace the earlier one's for both.
 */
const APPEARANCES = new Map(COMPATRIOTS.flatMap(appearancesOf));

/**
 * Gives one entry for each first name, women before men. For Türkiye, Elif gets the headscarf and
 * Emre none; for India, Arjun gets the turban and Priya none. The men are the ones who may have a
 * beard.
 */
function appearancesOf({ women, men, skin, hair, headdress }: Compatriots): [string, Appearance][] {
  // One object for the whole country; its lists of colours are shared by all of its entries.
  const looks = { skin, hair };
  return [
    ...women
      .split(' ')
      .map((name): [string, Appearance] => [
        plainName(name),
        { ...looks, beard: false, headdress: headdress === 'headscarf' ? headdress : undefined },
      ]),
    ...men
      .split(' ')
      .map((name): [string, Appearance] => [
        plainName(name),
        { ...looks, beard: true, headdress: headdress === 'turban' ? headdress : undefined },
      ]),
  ];
}

/**
 * The keys went through plainName, and nothing is converted here, so the name has to be passed in
 * that form. First names outside the table, such as those of some guests, give undefined, and the
 * caller needs an answer to that.
 */
export const appearanceOf = (firstName: string) => APPEARANCES.get(firstName);
