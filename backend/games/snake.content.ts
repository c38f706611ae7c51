/** What comes onto the board, how often against the others, and what it is worth. */
export const fruits = [
  { name: 'Maçã', picture: 'fruit-apple', weight: 6, tokens: 1 },
  { name: 'Laranja', picture: 'fruit-orange', weight: 3, tokens: 2 },
  { name: 'Cerejas', picture: 'fruit-cherries', weight: 2, tokens: 3 },
  { name: 'Uvas', picture: 'fruit-grapes', weight: 1, tokens: 5 },
]

/** From so many points of the campaign on, each fruit counts more. */
export const snakeLevels = [
  { from: 200, factor: 2,
    words: { Title: 'Pontos a dobrar', Title_EN: 'Double points',
    Description: 'Com 200 pontos apanhados nesta campanha, cada fruta vale o dobro.',
    Description_EN: 'Once you’ve caught 200 points in this campaign, every fruit counts twice.' } },
  { from: 600, factor: 3,
    words: { Title: 'Pontos a triplicar', Title_EN: 'Triple points',
    Description: 'Com 600 pontos apanhados nesta campanha, cada fruta vale o triplo.',
    Description_EN: 'Once you’ve caught 600 points in this campaign, every fruit counts three times.' } },
]

/**
 * These texts are spread into `SnakeTimeFrame` after its `Id`, so the keys are field names of the
 * answer, odd spelling included, and a key `Id` in here would replace the campaign's. The values
 * carry HTML tags, which an edit has to keep balanced. The points in both rules texts are written
 * out by hand and repeat the `tokens` of `fruits`: 1, 2, 3 and 5. Whoever changes a fruit's worth,
 * or adds one, has to change the Portuguese and the English list too, or the rules promise other
 * points than the arena counts.
 */
export const snakeTexts = {
  FirstEntryTittlePT: 'Há fruta à <b>solta</b>',
  FirstEntryTittleEN: 'Fruit on the <b>loose</b>',
  FirstEntryTextPT: '<p>Guie a cobra, apanhe fruta e troque os pontos por cupões.</p>',
  FirstEntryTextEN: '<p>Guide the snake, catch fruit and exchange your points for coupons.</p>',
  RulesTextPT: '<p>Vire a cobra para apanhar a fruta. Ao sair por um lado do tabuleiro, entra pelo outro.</p><ul><li>Maçã: 1 ponto</li><li>Laranja: 2 pontos</li><li>Cerejas: 3 pontos</li><li>Uvas: 5 pontos</li></ul><p>O jogo acaba quando a cobra se morde. Pode jogar as vezes que quiser.</p>',
  RulesTextEN: '<p>Turn the snake to catch the fruit. When it leaves the board on one side, it comes back in on the other.</p><ul><li>Apple: 1 point</li><li>Orange: 2 points</li><li>Cherries: 3 points</li><li>Grapes: 5 points</li></ul><p>The game ends when the snake bites itself. Play as often as you like.</p>',
}
