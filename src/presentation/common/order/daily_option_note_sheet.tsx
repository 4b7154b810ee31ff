import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'

interface Props {
  onClose: () => void
  optionName: string
  optionNote: string
}

/** Explains an option of an order, in the server's words. */
export const DailyOptionNoteBS = ({ onClose, optionName, optionNote }: Props) => (
  <SheetSurface
    title={optionName}
    onClose={onClose}
    foot={<BaseOutlinedButton wide onPressed={onClose}>我知道了</BaseOutlinedButton>}
  >
    <p>{optionNote}</p>
  </SheetSurface>
)
