import { spawn } from 'node:child_process'
import { BaseSequencer, createVitest } from 'vitest/node'
import { stop } from './install.js'

/** Runs a tool that has something to say only when it finds faults. */
const check = (...command) =>
  new Promise(done => {
    const tool = spawn(process.execPath, command)
    let output = ''
    for (const stream of [tool.stdout, tool.stderr])
      stream.setEncoding('utf8').on('data', text => {
        output += text
      })
    tool.on('close', status => {
      if (status !== 0) console.log(output)
      done(status === 0)
    })
  })

const checks = [
  check('node_modules/typescript/bin/tsc', '--pretty'),
  check('node_modules/oxlint/bin/oxlint'),
  check('node_modules/oxfmt/bin/oxfmt', '--check').then(isDone => {
    if (!isDone) console.log('npm run format mends that.')
    return isDone
  }),
]

/** On a new machine nobody knows yet which files take long: those that walk through other browsers do. */
class LongestFirst extends BaseSequencer {
  async sort(files) {
    const isLong = ({ moduleId }) => Number(moduleId.includes('browsers.'))
    return (await super.sort(files)).toSorted((one, other) => isLong(other) - isLong(one))
  }
}

// Words after `--` choose tests by their files.
const names = process.argv.slice(3)
async function test(project) {
  const options = { project, watch: false, allowOnly: false, reporters: ['minimal'], sequence: { sequencer: LongestFirst } }
  const suite = await createVitest('test', options)
  if ((await suite.globTestSpecifications(names)).length) await suite.start(names)
  await suite.close()
  return suite
}
// While the app is built for the walks, and browsers come on a new machine, the rules are tested.
const suites = await Promise.all(['rules', 'journeys'].map(test))
const modules = suites.flatMap(({ state }) => state.getTestModules())
if (modules.length === 0) stop(`No test has a file called ${names.join(' or ')}.`)

const results = [
  ...(await Promise.all(checks)),
  ...modules
    .flatMap(module => [...module.children.allTests()])
    .map(test => test.result().state)
    .filter(state => state !== 'skipped')
    .map(state => state === 'passed'),
  // What broke outside of any test: a file that doesn't load, an error that nobody caught.
  ...modules
    .flatMap(module => module.errors())
    .concat(suites.flatMap(({ state }) => state.getUnhandledErrors()))
    .map(() => false),
]
const passed = results.filter(Boolean).length
console.log(`${passed} passed, ${results.length - passed} failed`)
process.exit(passed === results.length ? 0 : 1)
