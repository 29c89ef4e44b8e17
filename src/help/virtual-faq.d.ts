declare module 'virtual:texts/id-faq' {
  export const topics: readonly import('./faq-entry').FaqTopic[]
}

declare module 'virtual:texts/en-faq' {
  export const topics: readonly import('./faq-entry').FaqTopic[]
}
