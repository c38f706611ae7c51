import { Block, block, countOf, say } from '../runtime'
import { searchable } from '../services/plainText'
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
    const wanted = searchable(this.Search.trim()).split(' ')
    return this.inputs.options.filter(({ label, detail = '', words = '' }) => {
      const text = searchable(`${label} ${detail} ${words}`)
      return wanted.every(word => text.includes(word))
    })
  }

  /** Arrows walk through the list, and Enter in the search takes the first that was found. */
  Walk(event: KeyboardEvent) {
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.key]
    const first = this.Found[0]
    if (event.key === 'Enter' && event.target instanceof HTMLInputElement && this.Search && first)
      return this.inputs.OnSelect({ Value: first.value })
    if (!step) return
    event.preventDefault()
    const places = [...(event.currentTarget as Element).querySelectorAll<HTMLElement>('input, li:not([data-way-past]) > button')]
    places[places.indexOf(event.target as HTMLElement) + step]?.focus()
  }
}

/** A list of any length to choose one from, with its search. It fills a screen, or a sheet as in `SearchSelect`. */
export const OptionList = block(Options, list => (
  <div class={css.list} onKeyDown={list.Walk}>
    <div class={css.search}>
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
