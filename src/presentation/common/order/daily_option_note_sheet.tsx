import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

interface Props {
  onClose: () => void
  optionName: string
  optionNote: string
}

/** Explains something that can be booked. */
export const DailyOptionNoteBS = ({ onClose, optionName, optionNote }: Props) => (
  <SheetSurface
    title={optionName}
    onClose={onClose}
    foot={<BaseOutlinedButton wide onPressed={onClose}>我知道了</BaseOutlinedButton>}
  >
    <p>{optionNote}</p>
  </SheetSurface>
)
