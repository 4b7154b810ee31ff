import { BaseOutlinedButton } from '@/core/widgets/buttons/base_button'
import { keyed } from '@/core/widgets/keyed'
import { SheetSurface } from '@/core/widgets/sheets/sheet_surface'
import type { AncillaryOption } from '@/data/cr/order/cr_order_info_records'

import styles from './ancillary_option_sheet.module.css'

interface Props {
  options: readonly AncillaryOption[]
  onClose: () => void
}

/** Explains all ancillary services below each other. */
export const AncillaryOptionBS = ({ options, onClose }: Props) => (
  <SheetSurface
    title="辅助服务"
    onClose={onClose}
    foot={<BaseOutlinedButton wide onPressed={onClose}>我知道了</BaseOutlinedButton>}
  >
    <dl className={styles.options}>
      {keyed(options, ({ ancillaryId }) => ancillaryId).map(([key, { ancillaryName, introduction }]) => (
        <div key={key}>
          <dt>{ancillaryName}</dt>
          <dd>{introduction}</dd>
        </div>
      ))}
    </dl>
  </SheetSurface>
)
