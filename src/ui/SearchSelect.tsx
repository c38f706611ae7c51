/*
 * Shows the chosen option's label on a button, which opens a sheet with the searchable list. A
 * choice goes to the screen through `OnSelect`, and the field shows it once the new `value` comes
 * back in. Only whether the sheet is open is kept here.
 */
import { Block, block, say } from '../runtime'
import { DownIcon } from './moreIcons'
import { OptionList } from './OptionList'
import type { SelectProps } from './Select'
import css from './Select.module.css'
import { Sheet } from './Sheet'

class Search extends Block<SelectProps> {
  IsOpen = false
  Open() {
    this.IsOpen = true
  }
  Close() {
    // Also runs after the dialog has closed itself: left true, this would make the sheet open
    // again at its next change of inputs.
    this.IsOpen = false
  }

  Select(choice: { Value: string }) {
    this.Close()
    return this.inputs.OnSelect(choice)
  }
}

/** One of many values: a field that opens a list with a search. */
export const SearchSelect = block(
  Search,
  ({ inputs: { name, label, options, value, placeholder, error, isOff }, IsOpen, Open, Close, Select }) => {
    // A value that no option has counts as nothing chosen, and the placeholder shows.
    const chosen = options.find(option => option.value === value)
    return (
      <div class={css.field}>
        <span id={`${name}-label`}>{label}</span>
        <button
          type="button"
          id={name}
          class={css.box}
          disabled={isOff}
          aria-haspopup="dialog"
          aria-labelledby={`${name}-label ${name}`}
          aria-describedby={`${name}-note`}
          onClick={Open}>
          <span class={chosen ? undefined : css.empty}>{chosen?.label ?? placeholder ?? say('Escolher', 'Choose')}</span>
          <DownIcon size={20} />
        </button>
        <span id={`${name}-note`} class={css.error} role="status">
          {error}
        </span>
        <Sheet isOpen={IsOpen} title={label} OnClose={Close}>
          <OptionList label={say('Pesquisar', 'Search')} options={options} value={value} OnSelect={Select} />
        </Sheet>
      </div>
    )
  },
)
