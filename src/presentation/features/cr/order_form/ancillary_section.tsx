import { usePage } from '@/core/navigation/page'
import { useWatch } from '@/core/state/react'
import { yuan } from '@/core/utils/money'
import { TextButton } from '@/core/widgets/buttons/text_button'
import type { AncillaryOption } from '@/data/cr/order/cr_order_info_records'
import { Card } from '@/presentation/frame/card/card'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'

import { AncillaryOptionBS } from './ancillary_option_sheet'
import { Extras } from './extras'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

function priceOf({ needRequest, price }: AncillaryOption): string {
  if (needRequest) return '授权付费'
  return price ? `+ ${yuan(price)}` : '免费'
}

/** What else the caregiver can do or bring. */
export function CrAncillaryWidget() {
  const page = usePage()
  const options = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.ancillaryOptions) ?? []
  const explain = () => void page.showSheet((sheet) => <AncillaryOptionBS options={options} onClose={sheet.close} />)
  return (
    <OrderSection of="ancillary" title="辅助服务" summary="完成" isReviewable>
      {(isEditable) => (
        <>
          {options.some(({ introduction }) => introduction) && (
            <TextButton className={styles.more} onPressed={explain}>查看详细介绍<ChevronRight aria-hidden /></TextButton>
          )}
          {options.length > 0 && (
            <Card>
              <Extras
                choice="ancillaryOptionIds"
                offers={options.map((option) => ({ id: option.ancillaryId, name: option.ancillaryName, price: priceOf(option) }))}
                isEditable={isEditable}
              />
            </Card>
          )}
          {options.length === 0 && <p className={styles.note}>该服务暂无可选的辅助服务</p>}
        </>
      )}
    </OrderSection>
  )
}
