export { measureHandle } from './measure-handle'
export { measureShop } from './measure-shop'
