/**
 * The kit at a glance: `npm run dev`, then /src/gallery/; add #dark for the dark theme.
 * Each room and area brings a `samples.tsx`, whose default is a component that draws its pieces.
 */
import { render, type ComponentType } from 'preact'
import '../ui/base.css'
import { Pieces } from './pieces'

document.documentElement.dataset.theme = location.hash === '#dark' ? 'dark' : 'light'

const samples = import.meta.glob<ComponentType>('../{ui,blocks,features}/**/samples.tsx', { eager: true, import: 'default' })

render(
  <main
    style={{
      height: '100%',
      overflow: 'auto',
      padding: 'var(--space-4)',
      display: 'grid',
      gridTemplateColumns: 'minmax(0,1fr)',
      gap: 'var(--space-5)',
      alignContent: 'start',
    }}>
    <h1 style="font-size:var(--text-xl)">Peças</h1>
    <Pieces />
    {Object.entries(samples).map(([place, Samples]) => (
      <Samples key={place} />
    ))}
  </main>,
  document.body,
)
