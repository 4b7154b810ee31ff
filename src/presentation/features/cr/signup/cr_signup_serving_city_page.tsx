import { usePage } from '@/core/navigation/page'
import { LoadNotifier } from '@/core/state/load_notifier'
import { notifierProvider } from '@/core/state/provider'
import { useNotifier, useWatch } from '@/core/state/react'
import { BaseTextField } from '@/core/widgets/fields/base_text_field'
import { Coming } from '@/core/widgets/notice/coming'
import { LoadedView } from '@/core/widgets/notice/loaded_view'
import { crSignupRepositoryProvider } from '@/data/cr/signup/cr_signup_repository'
import { servingCityRepositoryProvider } from '@/data/share/serving_city/serving_city_repository'
import { shareSignupProgressProvider } from '@/presentation/common/account/share_signup_progress_provider'
import { RadioRows } from '@/presentation/frame/card/choice_rows'
import { draft, useDraft } from '@/presentation/frame/form/draft'
import { FormCard } from '@/presentation/frame/form/form_card'
import { FormPage } from '@/presentation/frame/form/form_page'
import { routes } from '@/presentation/routes'
import { uuidProvider } from '@/session/auth_provider'

const servingCitiesProvider = notifierProvider(({ scope }) => new LoadNotifier(async () => {
  const answer = await scope.read(servingCityRepositoryProvider).getCityList(scope.read(uuidProvider))
  return answer.servingCities ?? []
}))

const cityDraft = draft<number | null>(null)
const codeDraft = draft('')

/** The second step: where care is wanted, and who recommended the app. */
export function CrSignupServingCityPage() {
  const page = usePage()
  const signup = useWatch(crSignupRepositoryProvider)
  const progress = useNotifier(shareSignupProgressProvider)
  const data = useWatch(servingCitiesProvider, (cities) => cities.data)
  const [chosen, setChosen] = useDraft(cityDraft)
  const [promotionalCode, setPromotionalCode] = useDraft(codeDraft)
  const city = data?.find(({ cityId }) => cityId === chosen) ?? data?.[0]
  const servingCityId = city?.cityId ?? undefined

  const save = async () => {
    if (promotionalCode) await signup.promotionalVerify(promotionalCode)
    await signup.setBasicInfo({ servingCityId })
    void progress.setCrProgress('crConsent')
    void page.push(routes.cr_signup_agreement.at())
  }

  return (
    // Nobody is kept from registering because the cities can't be loaded.
    <FormPage heading="请完善个人信息" onSubmit={save}>
      <FormCard title="服务城市">
        <LoadedView of={servingCitiesProvider} coming={<Coming as="rows" />}>
          {(cities) => cities.length > 0 && (
            <RadioRows
              label="服务城市"
              items={cities.map(({ cityId, cityName }) => ({ value: cityId, label: cityName }))}
              value={servingCityId}
              onChanged={setChosen}
            />
          )}
        </LoadedView>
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
