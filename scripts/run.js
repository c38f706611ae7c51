// Every command comes in here. Old syntax on purpose: whatever Node there is can read it, and say what is wrong.
if (parseInt(process.versions.node) < 20) {
  console.error('Velmora needs Node 20 or newer, and this is Node ' + process.versions.node + '. https://nodejs.org has newer ones.')
  process.exit(1)
}
void import('./install.js')
  .then(function (module) { return module.install() })
  .then(function () { return import('./' + process.argv[2] + '.js') })
