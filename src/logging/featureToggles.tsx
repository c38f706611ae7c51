import type { ComponentChildren } from 'preact'
import { FeatureToggleStates, GetFeatureToggles, type FeatureToggle } from '../contracts/endpoints/featureToggles'
import { Block, block, clientVariables, record } from '../runtime'

const lastKnown = clientVariables('Velmora_FT_ClientFS', record({ FeatureToggles: FeatureToggleStates }), 'phone')

/** The home module goes by "Velmora" and by "Vel Mora". */
const moduleOf = (name: string) => (name === 'Vel Mora' ? 'Velmora' : name)

/** Answers at once, from the last known set: a feature that isn't in it is off. A view that asks follows a new set. */
export const GetFeatureToggleById = (FeatureToggleId: FeatureToggle, ModuleName = 'Velmora') =>
  lastKnown.FeatureToggles.some(
    toggle => toggle.Key === FeatureToggleId && moduleOf(toggle.ModuleName) === moduleOf(ModuleName) && toggle.IsOn,
  )

export async function refreshFeatureToggles() {
  lastKnown.FeatureToggles = (await GetFeatureToggles()).FeatureToggles
}

/** A new phone that hasn't heard of any feature waits for the first set. Without an answer they are all off. */
export const firstFeatureToggles = async () => {
  if (!lastKnown.FeatureToggles.length) await refreshFeatureToggles().catch(() => {})
}

/** Shows its content while the feature is on. */
export const FeatureToggle_IsActive = block(
  class extends Block<{ FeatureToggleId: FeatureToggle; ModuleName?: string; children: ComponentChildren }> {},
  ({ inputs }) => GetFeatureToggleById(inputs.FeatureToggleId, inputs.ModuleName) && inputs.children,
)
