import { expect, test } from 'vitest'
import { detailFields, newCheckInDraft } from './check-in-draft'

test('what an earlier stay told of a tenant goes when another one is chosen, and what was typed stays', () => {
  const room = { id: 'a', name: '1', monthlyPrice: 1_000_000, facilities: null, status: 'READY' } as const
  const draft = newCheckInDraft(room, new Date(2026, 2, 1))
  const sari = { ...draft, ...detailFields(draft, { idNumber: '3201', emergencyContact: 'Ibu' }) }
  expect(sari).toMatchObject({ idNumber: '3201', emergencyContact: 'Ibu' })
  expect(detailFields({ ...sari, emergencyContact: 'Kakak' }, null)).toMatchObject({
    idNumber: '',
    emergencyContact: 'Kakak',
  })
})
