/*
 * Lets the cashier set the cart's table from chips of listed tables or by typing a name. Both ways
 * end in `applyTable`, which checks the name against the open bills and then writes it to the cart
 * store. The typed text belongs to the parent's `useTypedTable`, so it outlives this component and
 * can still be entered once the row is closed. Whatever goes wrong is shown at the text field,
 * also when a chip caused it.
 */
import { useEffect, useRef, useState } from 'react'
import { withCartLock } from '../../../cashier/cart/cart-lock'
import { useCartStore } from '../../../cashier/cart/cart-store'
import type { Statements } from '../../../core/database/database'
import { useDatabase } from '../../../core/database/database-context'
import { useFocusLoad } from '../../../core/database/use-focus-load'
import { useT } from '../../../i18n/use-t'
import { Button } from '../../../ui/controls/button'
import { MultiChipGroup } from '../../../ui/controls/chips'
import { useAction } from '../../../ui/controls/use-action'
import { Loaded } from '../../../ui/feedback/loaded'
import { TextField } from '../../../ui/fields/text-field'
import { AppText } from '../../../ui/text/app-text'
import { listOpenTables } from '../bills/table-bill-store'
import { tableLabelError } from '../bills/table-strip'
import { normalizeTableLabel, toggleTableName } from '../sale/table-labels'
import { loadPickable } from '../tables/dining-table-store'
import { type PickerTable, pickerTables } from '../tables/dining-tables'
import type { useTypedTable } from './use-typed-table'

interface TablePickerProps {
  label: string
  typed: ReturnType<typeof useTypedTable>
  /**
   * The cart's own bill among the open ones, which must not count as a table taken by others. Null
   * while the cart has not been held.
   */
  heldOrderId: string | null
  /** It opens because the bill could not be saved on its table. */
  wasTaken: boolean
  /**
   * `keepOpen` is true for chips, as several tables can be picked one after another, and false for
   * a typed name, which is complete when it is sent.
   */
  onApplied: (label: string, keepOpen: boolean) => void
}

/** Puts the cart on listed tables, or on a name that is typed. */
export function TablePicker({ label, typed, heldOrderId, wasTaken, onApplied }: TablePickerProps) {
  const t = useT()
  const db = useDatabase()
  // Holds text keys, not texts. `wasTaken` counts on mounting alone; after that, typing or a
  // successful change clears the problem.
  const [problem, setProblem] = useState<'fnb.tableTaken' | 'tables.pickBusy' | null>(
    wasTaken ? 'fnb.tableTaken' : null,
  )
  const pickable = useFocusLoad(loadChoices, heldOrderId)
  const field = useRef<HTMLInputElement>(null)
  // The message stands at the field, which may be out of sight below the chips. This also runs on
  // mounting, when `wasTaken` has set the first problem.
  useEffect(() => {
    if (problem) field.current?.scrollIntoView({ block: 'center' })
  }, [problem])

  // Check and change happen under one cart lock, so that no other locked step changes the cart in
  // between. The open bills are read anew here, because the chips may have been drawn from an
  // older load.
  const applyTable = useAction((wanted: string, keepOpen: boolean) =>
    withCartLock(async () => {
      // Normalized before the check, so that the name compared is the very one that is stored. If
      // it is taken, the return comes before any change: the cart keeps its table and the field
      // keeps the text.
      const next = normalizeTableLabel(wanted)
      if (tableLabelError(next, await listOpenTables(db), heldOrderId)) return setProblem('fnb.tableTaken')
      setProblem(null)
      // The typed text is set to the same name as the cart, so nothing different is left to be
      // entered later.
      typed.type(next)
      useCartStore.getState().setTable(next)
      onApplied(next, keepOpen)
    }),
  )
  const saveName = () => void applyTable.run(typed.text, false)

  // A busy table is refused by the drawn choices without a read. Otherwise the tap adds the name
  // to the current label or takes it out, and the resulting label as a whole goes through
  // `applyTable`.
  function pickTable(name: string, choices: readonly PickerTable[]) {
    if (choices.some((table) => table.name === name && table.state === 'busy')) setProblem('tables.pickBusy')
    else void applyTable.run(toggleTableName(label, name), true)
  }

  return (
    <>
      <Loaded load={pickable} skeleton={[]} keepEarlier>
        {({ tables, bills, ownId }) => {
          // `label` decides which tables are marked as current. `ownId` is the id of the load, not
          // the prop, which may already be a newer one.
          const choices = pickerTables(tables, bills, label, ownId)
          // Without listed tables the hint and the button go too, and the text field alone
          // remains.
          if (choices.length === 0) return null
          return (
            <>
              <MultiChipGroup
                options={choices.map(({ name, state }) => ({
                  value: name,
                  label: state === 'busy' ? `${name} · ${t('tables.busy')}` : name,
                }))}
                selected={choices.filter(({ state }) => state === 'current').map(({ name }) => name)}
                onToggle={(name) => pickTable(name, choices)}
              />
              <AppText variant="caption" tone="muted">
                {t('tables.pickMany')}
              </AppText>
              {label && (
                <Button
                  label={t('tables.pickNone')}
                  variant="ghost"
                  onPress={() => void applyTable.run('', true)}
                />
              )}
            </>
          )
        }}
      </Loaded>
      <TextField
        ref={field}
        label={t('fnb.tableLabel')}
        hint={t('fnb.renameHint')}
        autoCapitalize="words"
        autoComplete="off"
        enterKeyHint="done"
        value={typed.text}
        error={applyTable.error ?? (problem && t(problem))}
        onChangeText={(text) => {
          // Both errors must go: the field shows that of `applyTable` before `problem`, so one
          // left over would still stand beside the new text.
          typed.type(text)
          setProblem(null)
          applyTable.clearError()
        }}
        onSubmitEditing={saveName}
      />
      <Button label={t('fnb.renameTable')} variant="secondary" onPress={saveName} />
    </>
  )
}

/** The id stays with the bills that it was read with: under its former one, the bill in hand would look busy. */
async function loadChoices(db: Statements, ownId: string | null) {
  return { ...(await loadPickable(db)), ownId }
}
