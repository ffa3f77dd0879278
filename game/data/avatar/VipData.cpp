/*
 * Turns the design record of a VIP level into the list of benefits that is shown, and keeps the
 * list in VipDatas until a VipData is constructed. GetVipCfgData() is the way in: for a level not
 * yet stored it has InitVipDataList() walk kBenefits, calling one getter of Equity for each row.
 * Rows without a text go through InitSkillItem(), which takes text and number from the skill
 * tables. A list has one entry for each row, in that order, so a position means the same benefit
 * at every level.
 */
#include "game/data/avatar/VipData.h"

#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "schema/design/Clothing.h"
#include "schema/design/Skill.h"
#include "schema/text/Item.h"

using Kivra::Blueprint::Equity;
using Kivra::Blueprint::SkillEffectType;

engine::OrderedMap<std::int32_t, VipData::Items> VipData::VipDatas;

// The benefits in the order in which they are shown. A benefit is either a skill or a number with its own text.
struct Benefit {
  std::int32_t (Equity::*value)() const;
  std::string_view icon;
  std::string_view text = {};  // empty for a skill
  VipShowType showType = VipShowType::Percentage;
  bool isStar = false;
};
static constexpr Benefit kBenefits[] = {
    {&Equity::Slot, "VIPSkills_02", "Desc_StarSystem_11", VipShowType::Number},
    {&Equity::NoPhysicalExertion, "VIPSkills_01"},
    {&Equity::Double, "VIPSkills_07"},
    {&Equity::NoMaterial, "VIPSkills_06"},
    {&Equity::AddProduction, "VIPSkills_04"},
    {&Equity::ProductionTimeReduction, "VIPSkills_03"},
    {&Equity::EquityAddGolden, "VIPSkills_05", "Desc_StarSystem_12", VipShowType::Percentage, true},
    {&Equity::EquityAddSliver, "VIPSkills_05", "Desc_StarSystem_14", VipShowType::Percentage, true},
    {&Equity::EquityAddEmerald, "VIPSkills_05", "Desc_StarSystem_16", VipShowType::Percentage, true},
    {&Equity::EquityAddSapphire, "VIPSkills_05", "Desc_StarSystem_17", VipShowType::Percentage, true},
    {&Equity::EquityAddGlass, "VIPSkills_05", "Desc_StarSystem_18", VipShowType::Percentage, true},
};

VipData::Items VipData::GetVipCfgData(std::int32_t Id) {
  // The returned list is a copy, but its items are shared with VipDatas: changing an item changes
  // it for later callers too.
  if (auto* known = VipDatas.Find(Id)) return *known;
  auto equity = Designs().Equity->Item(Id);
  // An unknown level is not stored, so the next call looks it up again.
  return equity ? VipDatas[Id] = InitVipDataList(*equity) : Items();
}

VipData::Items VipData::InitVipDataList(const Equity& equity) {
  Items items;
  for (const Benefit& benefit : kBenefits) {
    std::int32_t value = (equity.*benefit.value)();
    if (benefit.text.empty()) {
      // Here `value` is the ID of a skill, not an amount. A nullptr is added as well, because
      // leaving it out would shift the later benefits.
      items.push_back(InitSkillItem(value, benefit.icon, benefit.showType));
      continue;
    }
    auto item = std::make_shared<VipDataItem>();
    item->ShowType = benefit.showType;
    item->Desc = StringUtil::GetUIString(benefit.text);
    item->Num = static_cast<float>(value);
    item->IsStar = benefit.isStar;
    item->Icon = benefit.icon;
    items.push_back(std::move(item));
  }
  return items;
}

std::shared_ptr<VipDataItem> VipData::InitSkillItem(std::int32_t Skill, std::string_view Icon, VipShowType vipType) {
  const auto& tables = Designs();
  auto skill = Skill == 0 ? nullptr : tables.SkillV2->Item(Skill);
  if (!skill) return nullptr;
  auto item = std::make_shared<VipDataItem>();
  item->ShowType = vipType;
  item->Desc = BlueprintExtensions::L10N(skill)->Desc();
  item->Icon = Icon;
  // Only the first effect counts. Without one, the item is still returned, with Num 0.
  auto effect = skill->Effects().empty() ? nullptr : tables.SkillV2Effect->Item(skill->Effects().front());
  if (effect) {
    // These two kinds show the size of the effect, the others its chance. With EffectValue 20 and
    // Prob 100, ShortenTimeRate shows 20 and another kind shows 100.
    bool isByValue =
        effect->EffectType() == SkillEffectType::ShortenTimeRate || effect->EffectType() == SkillEffectType::LuckPoint;
    item->Num = static_cast<float>(isByValue ? effect->EffectValue() : effect->Prob());
  }
  return item;
}
