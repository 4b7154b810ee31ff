import type { Wire } from '@/core/wire/record'
import type { CityLocationResponse } from '@/data/share/region/region_records'
import type { CityItem } from '@/data/share/serving_city/serving_city_records'

// Administrative codes: two digits for the province, two for the city, two for the district.
const places = `
  110000 北京市
    110101 东城区 110102 西城区 110105 朝阳区 110106 丰台区 110107 石景山区 110108 海淀区 110109 门头沟区 110111 房山区
    110112 通州区 110113 顺义区 110114 昌平区 110115 大兴区 110116 怀柔区 110117 平谷区 110118 密云区 110119 延庆区
  120000 天津市
    120101 和平区 120102 河东区 120103 河西区 120104 南开区 120105 河北区 120106 红桥区 120110 东丽区 120111 西青区
    120112 津南区 120113 北辰区 120114 武清区 120115 宝坻区 120116 滨海新区 120117 宁河区 120118 静海区 120119 蓟州区
  130000 河北省
    130100 石家庄市 130102 长安区 130104 桥西区 130105 新华区 130108 裕华区
    130600 保定市 130602 竞秀区 130606 莲池区
  310000 上海市
    310101 黄浦区 310104 徐汇区 310105 长宁区 310106 静安区 310107 普陀区 310109 虹口区 310110 杨浦区 310112 闵行区
    310113 宝山区 310114 嘉定区 310115 浦东新区 310116 金山区 310117 松江区 310118 青浦区 310120 奉贤区 310151 崇明区
  320000 江苏省
    320100 南京市 320102 玄武区 320104 秦淮区 320105 建邺区 320106 鼓楼区 320113 栖霞区 320114 雨花台区 320115 江宁区
    320500 苏州市 320505 虎丘区 320506 吴中区 320507 相城区 320508 姑苏区 320509 吴江区
  330000 浙江省
    330100 杭州市 330102 上城区 330105 拱墅区 330106 西湖区 330108 滨江区 330109 萧山区 330110 余杭区 330113 临平区
    330200 宁波市 330203 海曙区 330205 江北区 330206 北仑区 330212 鄞州区
  370000 山东省
    370100 济南市 370102 历下区 370103 市中区 370104 槐荫区 370105 天桥区 370112 历城区
    370200 青岛市 370202 市南区 370203 市北区 370212 崂山区 370213 李沧区
  420000 湖北省
    420100 武汉市 420102 江岸区 420103 江汉区 420104 硚口区 420105 汉阳区 420106 武昌区 420107 青山区 420111 洪山区
  440000 广东省
    440100 广州市 440103 荔湾区 440104 越秀区 440105 海珠区 440106 天河区 440111 白云区 440112 黄埔区 440113 番禺区
    440300 深圳市 440303 罗湖区 440304 福田区 440305 南山区 440306 宝安区 440307 龙岗区 440308 盐田区
    441900 东莞市
  500000 重庆市
    500101 万州区 500102 涪陵区 500103 渝中区 500104 大渡口区 500105 江北区 500106 沙坪坝区 500107 九龙坡区
    500108 南岸区 500109 北碚区 500110 綦江区 500111 大足区 500112 渝北区 500113 巴南区
  510000 四川省
    510100 成都市 510104 锦江区 510105 青羊区 510106 金牛区 510107 武侯区 510108 成华区 510112 龙泉驿区
    510700 绵阳市 510703 涪城区 510704 游仙区
  610000 陕西省
    610100 西安市 610102 新城区 610103 碑林区 610104 莲湖区 610111 灞桥区 610112 未央区 610113 雁塔区
`

type Region = Wire<typeof CityLocationResponse>

const country: Region = { id: 1, name: '中国', level: '国家', full_name: '中国', code: '000000' }
const regions = new Map([[1, country]])

for (const [, code = '', name] of places.matchAll(/(\d+) (\S+)/g)) {
  const id = Number(code)
  const province = regions.get(id - (id % 10_000))
  const parent = regions.get(id - (id % 100)) ?? province ?? country
  const level = id % 10_000 === 0 ? '省' : id % 100 === 0 ? '市' : '区'
  const full_name = `${parent === country ? '' : parent.full_name}${name}`
  regions.set(id, { id, name, parent_id: parent.id, level, full_name, code })
}

/** The region with its direct children. */
export function regionWithChildren(id: number): Region | undefined {
  const region = regions.get(id)
  return region && { ...region, children: [...regions.values()].filter(({ parent_id }) => parent_id === id) }
}

export const servingCities: Wire<typeof CityItem>[] = [110000, 310000, 320100, 330100, 440100, 440300, 510100]
  .map((id) => ({ city_id: id, city_name: regions.get(id)?.name }))
