/*
 * Starts Vite's development server, passing a port only where PORT is set.
 */
import { installDependencies, runTool } from './set-up.mjs'

installDependencies()
runTool('vite', process.env.PORT ? ['--port', process.env.PORT] : [])
