/** What there is to find, a pair of each. */
export const memoryPictures = ['toys', 'plants', 'gelado', 'fruit', 'coffee', 'cheese', 'bread', 'wine']
  .map(picture => `/art/coupons/${picture}.svg`)

/** The most turns with which each of the campaign’s prizes is won. */
export const memoryTurns = [14, 20, 30]

export const memoryMessages = [
  { Title: 'Boa memória!', Title_EN: 'Good memory!', Description: 'É assim que se ganham prémios.',
    Description_EN: 'That’s how prizes are won.' },
  { Title: 'Encontrou-os todos!', Title_EN: 'You found them all!', Description: 'Com menos jogadas sobe na classificação.',
    Description_EN: 'Fewer turns take you up the ranking.' },
  { Title: 'Pares feitos!', Title_EN: 'All paired up!', Description: 'Mais um treino e ninguém lhe ganha.',
    Description_EN: 'One more round and nobody will catch you.' },
]

/** The other players of the ranking. */
export const memoryPlayers = [
  { Name: 'Inês M.', Plays: 11, Time: 38 }, { Name: 'Rui T.', Plays: 12, Time: 41 }, { Name: 'Carla S.', Plays: 13, Time: 52 },
  { Name: 'João P.', Plays: 15, Time: 47 },
  { Name: 'Ana L.', Plays: 17, Time: 66 }, { Name: 'Miguel F.', Plays: 19, Time: 71 }, { Name: 'Sofia R.', Plays: 22, Time: 90 },
]
