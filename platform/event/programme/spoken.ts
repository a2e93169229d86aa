/** What is said in the clip of the stage, and what its interpreters make of it. Each line has five seconds. */
export const SPOKEN = {
  english: [
    'Welcome to Kerb and Canopy.',
    'A good street begins with somewhere to sit.',
    'Then it needs a tree, and room for its roots.',
    'Count the people, and not the cars.',
    'Ask a child where the crossing should be.',
    'And on Monday, begin with one parking space.',
  ],
  danish: [
    'Velkommen til konferencen.',
    'En god gade begynder med et sted at sidde.',
    'Så skal den have et træ, og plads til rødderne.',
    'Tæl menneskene, ikke bilerne.',
    'Spørg et barn, hvor overgangen skal være.',
    'Og begynd på mandag med én parkeringsplads.',
  ],
  spanish: [
    'Bienvenidos a la conferencia.',
    'Una buena calle empieza con un lugar donde sentarse.',
    'Luego necesita un árbol, y sitio para sus raíces.',
    'Cuenta a las personas, no los coches.',
    'Pregunta a un niño dónde debe estar el cruce.',
    'Y el lunes, empieza con una plaza de aparcamiento.',
  ],
};
