import { useNotifier, useScope, useWatch } from '@/core/state/react'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { QVScaffold } from '@/presentation/frame/layout/qv_scaffold'
import { temporaryRoleProvider } from '@/presentation/frame/theme/temporary_role_provider'
import { themeProvider } from '@/presentation/frame/theme/theme_notifier'

import { ButtonSamples } from './button_samples'
import { CardSamples } from './card_samples'
import { DialogSamples } from './dialog_samples'
import { FieldSamples } from './field_samples'
import { ListSamples } from './list_samples'
import { MapSamples } from './map_samples'
import { OtherSamples } from './other_samples'
import { PhotoSamples } from './photo_samples'
import { PickerSamples } from './picker_samples'
import { SectionSamples } from './section_samples'
import { SheetSamples } from './sheet_samples'

/** Only while the app is developed: every part of the kit in its states, with a line on when to use it. */
export function KitPage() {
  const scope = useScope()
  const theme = useNotifier(themeProvider)
  const { type } = useWatch(themeProvider, (state) => state.theme)
  const changeRole = () => {
    scope.set(temporaryRoleProvider, type === 'cr' ? 'cg' : 'cr')
    theme.updateTheme()
  }
  return (
    <QVScaffold
      title="Kit"
      actions={<TextButton onPressed={changeRole}>{type === 'cr' ? 'Caregiver' : 'Care receiver'}</TextButton>}
    >
      <ButtonSamples />
      <CardSamples />
      <FieldSamples />
      <DialogSamples />
      <SheetSamples />
      <PickerSamples />
      <PhotoSamples />
      <SectionSamples />
      <ListSamples />
      <MapSamples />
      <OtherSamples />
    </QVScaffold>
  )
}
