export * from './identity'
export * from './payments'
export * from './sync'
export * from './tables'
