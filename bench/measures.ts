export { measureHandle } from './measure-handle'
