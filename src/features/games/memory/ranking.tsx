/*
 * Turns a ranking source into markup: a placeholder list until the answer is there, then the best
 * rows, with the reader's own row beneath if it isn't among them. The placeholder and the real
 * rows go through the same list builder, so they keep one shape.
 */
import type { Get_Ranking } from '../../../contracts/endpoints/memory'
import { countOf, formatLength, type Of, say, type Source } from '../../../runtime'
import { chosenName } from '../../../services/app'
import { EasyPlaceholder } from '../../../ui/EasyPlaceholder'
import { whenRead } from '../../../ui/states'
import css from './MemoryGame.module.css'

export const turnsOf = (flips: number) => countOf(flips, ['jogada', 'jogadas'], ['turn', 'turns'])

/**
 * An empty name leaves the bare word, so the row reads "You" and not " (you)".
 */
const own = (name: string) => (name ? `${name} (${say('eu', 'you')})` : say('Eu', 'You'))

/**
 * Position is the key of a row, so it has to be unique within one list. That is why the reader's
 * extra row gets a list of its own.
 */
const list = (rows: Of<typeof Get_Ranking.outputs>['Ranking']) => (
  <ol class={css.ranking}>
    {rows.map(({ Position, Name, Plays, Time, IsSelf }) => (
      <li key={Position} class={IsSelf ? css.self : undefined}>
        <b>{Position}</b>
        <span>{IsSelf ? own(chosenName(Name)) : Name}</span>
        <small>
          {turnsOf(Plays)}, {formatLength(Time)}
        </small>
      </li>
    ))}
  </ol>
)

/**
 * Built once, when the module loads. No row is the reader's, so chosenName isn't called for it.
 */
const skeleton = (
  <EasyPlaceholder>
    {list([1, 2, 3, 4, 5].map(Position => ({ Position, Name: 'Inês M.', Plays: 12, Time: 40, IsSelf: false })))}
  </EasyPlaceholder>
)

/** The best games for practice. */
export const ranking = (source: Source<Of<typeof Get_Ranking.outputs>>) =>
  whenRead(source, skeleton, ({ Ranking, SelfRanking }) => (
    <>
      {!SelfRanking.Position && (
        <p class={css.none}>{say('Acabe um treino para entrar na classificação.', 'Finish a practice game to join the ranking.')}</p>
      )}
      {list(Ranking)}
      {/* The service may send the best few alone. */}
      {SelfRanking.Position > 0 && !Ranking.some(({ IsSelf }) => IsSelf) && list([{ ...SelfRanking, IsSelf: true }])}
    </>
  ))
