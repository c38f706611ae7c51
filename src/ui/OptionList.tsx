import { search } from '../contracts/search'
import { Block, block, countOf, say } from '../runtime'
import { SearchBox } from './fields'
import { SearchIcon } from './icons'
import { ListItem } from './ListItem'
import { LongList } from './LongList'
import type { Option } from './Select'
import css from './Select.module.css'
import { EmptyState } from './states'

interface OptionListProps {
  /** What is searched. */
  label: string
  options: Option[]
  value: string
  OnSelect(choice: { Value: string }): unknown
}

class Options extends Block<OptionListProps> {
  Search = ''

  get Found() {
    return search(this.Search, this.inputs.options, ({ label, detail = '', words = '' }) => [label, detail, words])
  }

  /** Enter in the search takes the one that is left. */
  TakeLast(press: KeyboardEvent) {
    const [last, another] = this.Found
    if (press.key !== 'Enter' || !last || another) return
    // A sheet that closes gives the focus back to its button, which the same press would open again.
    press.preventDefault()
    return this.inputs.OnSelect({ Value: last.value })
  }
}

/** A list of any length to choose one from, with its search. It fills a screen, or a sheet as in `SearchSelect`. */
export const OptionList = block(Options, list => (
  <div class={css.list}>
    <div class={css.search} onKeyDown={list.TakeLast}>
      <SearchBox
        label={list.inputs.label}
        value={list.Search}
        found={list.Search && countOf(list.Found.length, ['resultado', 'resultados'], ['result', 'results'])}
        OnSearch={({ Text }) => {
          list.Search = Text
        }}
      />
    </div>
    <LongList items={list.Found} rowHeight={60}>
      {({ value, label, detail, start, end }) => (
        <li key={value}>
          <ListItem
            start={start}
            title={label}
            detail={detail}
            end={end}
            isChosen={value === list.inputs.value}
            onClick={() => list.inputs.OnSelect({ Value: value })}
          />
        </li>
      )}
    </LongList>
    {!list.Found.length && (
      <EmptyState
        picture={<SearchIcon />}
        title={say('Nada encontrado', 'Nothing found')}
        text={say('Experimente outra palavra.', 'Try another word.')}
      />
    )}
  </div>
))
