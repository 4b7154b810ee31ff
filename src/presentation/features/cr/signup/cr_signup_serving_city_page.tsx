import { useEffect, useState } from 'react'

import { usePage } from '@/core/navigation/page'
import { LONG_MS } from '@/core/network/look'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { crSignupRepositoryProvider } from '@/data/cr/signup/cr_signup_repository'
import { shareSignupProgressProvider } from '@/presentation/common/account/share_signup_progress_provider'
import { servingCitiesProvider, ServingCityRows, useLikelyCity } from '@/presentation/common/profile/serving_city_rows'
import { draft, useDraft } from '@/presentation/frame/form/draft'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { routes } from '@/presentation/routes'

const cityDraft = draft<number | null>(null)
const codeDraft = draft('')

/** The second step of a care receiver's registration: the city where they want care, and who recommended the app. */
export function CrSignupServingCityPage() {
  const page = usePage()
  const signup = useWatch(crSignupRepositoryProvider)
  const progress = useNotifier(shareSignupProgressProvider)
  const { data, state } = useWatch(servingCitiesProvider)
  const [chosen, setChosen] = useDraft(cityDraft)
  const [promotionalCode, setPromotionalCode] = useDraft(codeDraft)
  const likely = useLikelyCity()
  const city = data?.find(({ cityId }) => cityId === chosen) ?? likely
  const servingCityId = city?.cityId ?? undefined
  const [hasWaited, setHasWaited] = useState(false)
  useEffect(() => {
    if (state === 'error') return
    const timer = setTimeout(() => setHasWaited(true), LONG_MS)
    return () => {
      clearTimeout(timer)
      setHasWaited(false) // if the list is loaded again, the person waits for it again
    }
  }, [state])

  const save = async () => {
    if (promotionalCode) await signup.promotionalVerify(promotionalCode)
    await signup.setBasicInfo({ servingCityId })
    void progress.setCrProgress('crConsent')
    void page.push(routes.cr_signup_agreement.at())
  }

  return (
    // People who choose no city get the likeliest one, so the button waits for the list of cities. It doesn't wait if the
    // list fails, nor longer than some seconds: everybody has to be able to register.
    <FormPage
      heading="请完善个人信息"
      step="第2步，共2步"
      canSubmit={data !== null || state === 'error' || hasWaited}
      onSubmit={save}
    >
      <FormCard title="服务城市">
        <ServingCityRows cityId={servingCityId} onChanged={setChosen} />
      </FormCard>
      <FormCard title="推广码（可选）">
        <BaseTextField
          labelText="请输入推广码"
          value={promotionalCode}
          errorText={null}
          onChanged={(text) => setPromotionalCode(text.trim())}
        />
      </FormCard>
    </FormPage>
  )
}
