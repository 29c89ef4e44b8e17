/*
 * Runs the unit tests once, passing on any arguments it gets.
 */
import { installDependencies, runTool } from './set-up.mjs'

installDependencies()
runTool('vitest', ['run', ...process.argv.slice(2)])
