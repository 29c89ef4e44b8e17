/*
 * Lists the routes for reports, expenses, payment setup, tax and shifts, all in the money area.
 * Two of them come from a settings folder and one from `(tabs)`, so neither path nor folder tells
 * the area. Each loader imports its screen when called.
 */
import type { Routes } from '../../frame/route'

export const routes = {
  reports: {
    area: 'money',
    icon: 'stats-chart',
    isWide: true,
    // `reports` and `report/index` are separate routes with different modules; only the latter has
    // a title.
    load: async () => (await import('../../(tabs)/reports')).ReportsScreen,
  },
  'expense/[id]': {
    title: 'expense.edit',
    area: 'money',
    icon: 'cash-outline',
    load: async () => (await import('../../expense/[id]')).ExpenseFormScreen,
  },
  expenses: {
    title: 'expenses.title',
    area: 'money',
    icon: 'cash-outline',
    isWide: true,
    load: async () => (await import('../../expenses')).ExpensesScreen,
  },
  'report/[id]': {
    title: 'rh.title',
    area: 'money',
    icon: 'stats-chart',
    isWide: true,
    load: async () => (await import('../../report/[id]')).ReportScreen,
  },
  'report/index': {
    title: 'rh.title',
    area: 'money',
    icon: 'stats-chart',
    isWide: true,
    // This export is `ReportHub`, without the usual `Screen` ending. Its title key is the same as
    // that of `report/[id]`, so changing the text changes both headers.
    load: async () => (await import('../../report/index')).ReportHub,
  },
  'settings/payments': {
    title: 'paysetup.title',
    area: 'money',
    icon: 'wallet-outline',
    load: async () => (await import('../../settings/payments')).PaymentSetupScreen,
  },
  'settings/tax': {
    title: 'tax.title',
    area: 'money',
    icon: 'calculator-outline',
    load: async () => (await import('../../settings/tax')).TaxSettingsScreen,
  },
  shift: {
    title: 'shift.title',
    area: 'money',
    icon: 'time-outline',
    load: async () => (await import('../../shift')).ShiftScreen,
  },
} satisfies Routes
