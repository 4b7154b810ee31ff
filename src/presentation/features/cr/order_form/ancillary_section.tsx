import { usePage } from '@/core/navigation/page'
import { useNotifier, useWatch } from '@/core/state/react'
import { toMoneyString } from '@/core/utils/money'
import { TextButton } from '@/core/widgets/buttons/text_button'
import { keyed } from '@/core/widgets/keyed'
import type { AncillaryOption } from '@/data/cr/order/cr_order_info_records'
import { Card } from '@/presentation/frame/card/card'
import { CheckRow } from '@/presentation/frame/card/choice_rows'
import ChevronRight from '~icons/material-symbols/chevron-right-rounded'

import { AncillaryOptionBS } from './ancillary_option_bs'
import { Offer } from './offer'
import { crPlaceOrderProvider } from './order_form_providers'
import { OrderSection } from './order_section'
import styles from './order_section.module.css'

function priceOf({ needRequest, price }: AncillaryOption): string {
  if (needRequest) return '授权付费'
  return price ? `+ ${toMoneyString(price, { withSymbol: true })}` : '免费'
}

/** What else the caregiver can do or bring. */
export function CrAncillaryWidget() {
  const page = usePage()
  const form = useNotifier(crPlaceOrderProvider)
  const options = useWatch(crPlaceOrderProvider, ({ serviceInfo }) => serviceInfo?.ancillaryOptions) ?? []
  const chosen = useWatch(crPlaceOrderProvider, ({ submitRequest }) => submitRequest.ancillaryOptionIds)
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
              {keyed(options, ({ ancillaryId }) => ancillaryId).map(([key, option]) => (
                <CheckRow
                  key={key}
                  checked={chosen?.includes(option.ancillaryId) ?? false}
                  onChanged={isEditable ? () => form.toggle('ancillaryOptionIds', option.ancillaryId) : undefined}
                >
                  <Offer name={option.ancillaryName} price={priceOf(option)} />
                </CheckRow>
              ))}
            </Card>
          )}
          {options.length === 0 && <p className={styles.note}>该服务暂无可选的辅助服务</p>}
        </>
      )}
    </OrderSection>
  )
}
