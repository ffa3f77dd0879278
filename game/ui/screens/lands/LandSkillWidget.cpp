/*
 * Turns the text entries of the current land into descriptions of its advantages. OnUpdateView
 * reads the entries through GetLandMetaData and fills one section after another. For rarity,
 * resources and elf, the entry picks a row of a design table, the land's rarity picks a skill from
 * that row, and FindLandsSkill gets the skill's text and first effect. The element needs no
 * rarity: its texts come from a fixed table in this file. A section with no entry or no matching
 * design row stays hidden.
 */
#include "game/ui/screens/lands/LandSkillWidget.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/RarityLookup.h"
#include "game/text/FillIn.h"
#include "game/ui/framework/UIManager.h"
#include "schema/design/Elf.h"
#include "schema/design/Skill.h"
#include "schema/text/Interface.h"
#include "schema/text/Item.h"
#include "schema/wire/Town.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<LandSkillWidget, PopupBaseType1> declaredLandSkillWidget(
    "LandSkillWidget", [](auto& type) {
      type.Field("_landRarity", &LandSkillWidget::_landRarity);
      type.Field("HT1", &LandSkillWidget::HT1);
      type.Field("HT2", &LandSkillWidget::HT2);
      type.Field("HT3", &LandSkillWidget::HT3);
      type.Field("Skill1", &LandSkillWidget::Skill1);
      type.Field("Skill2", &LandSkillWidget::Skill2);
      type.Field("Skill3", &LandSkillWidget::Skill3);
      type.Field("Skill4", &LandSkillWidget::Skill4);
      type.Field("ElfDes", &LandSkillWidget::ElfDes);
      type.Field("ElementTitle", &LandSkillWidget::ElementTitle);
      type.Field("ElementDescription", &LandSkillWidget::ElementDescription);
      type.Operation("OnClickClose", &LandSkillWidget::OnClickClose);
      // Going back runs the same handler as the close button, so both leave the popup in the same
      // way.
      type.Operation("OnNavigateBack", &LandSkillWidget::OnClickClose);
    });

namespace {

// The keys of a land's details, in the order of LandMeta.
constexpr const char* _metaDataKeys[] = {"Classification",   "Rarity",          "Attribute",  "Elf",
                                         "Environment-Main", "Environment-Sub", "UniqueItem", "Resource-Center",
                                         "Resource-Right",   "Resource-Left",   "Name",       "Image",
                                         "ExpirationDate",   "Description",     "None"};

struct ElementPair {
  std::string GetTitleDescText() const { return BlueprintStorage::Instance().GetUIString(UIString); }
  std::string GetElementDescText() const {
    // A missing FAQ row gives an empty description, while the title is still shown.
    auto faq = Designs().L10N.FAQ->Item(FAQID);
    return faq ? faq->Info() : "";
  }

  std::string_view Environment, UIString;
  std::int32_t FAQID;
};
// Environment must match the land's EnvironmentMain entry letter for letter. A land whose entry is
// not listed here gets no element section.
constexpr ElementPair _elementDesc[] = {
    {"Inferno", "LandSkill_AttrPlusDesc_Fire", 1603},     {"Aquarium", "LandSkill_AttrPlusDesc_Water", 1602},
    {"Green Queen", "LandSkill_AttrPlusDesc_Wood", 1605}, {"Plasma", "LandSkill_AttrPlusDesc_Thunder", 1604},
    {"Gaia", "LandSkill_AttrPlusDesc_Rock", 1606},        {"Black Stardust", "LandSkill_AttrPlusDesc_Dark", 1608},
    {"Saint Flare", "LandSkill_AttrPlusDesc_Light", 1607}};

// The entries use the word "None" for no value, and GetLandMetaData returns an empty string for a
// missing one. Both count as nothing to show.
bool SaysSomething(std::string_view value) { return !value.empty() && value != "None"; }

// Returns the row with this key. Returns nullptr and logs an error if it is missing.
template <class Table, class Key>
auto LandSkillRow(const Table& table, std::string_view tableName, const Key& key) {
  auto row = table->Item(key);
  if (!row) engine::LogError("[LandSkill] Not Found {}.Records : {}", tableName, key);
  return row;
}

struct LandsSkill {
  std::string Desc;
  std::shared_ptr<Kivra::Blueprint::SkillV2Effect> Effect;  // nullptr if a row is missing
};
// Uses only the first effect of the skill. Desc can be filled while Effect is nullptr, when just
// the effect's row is missing, so callers test Effect before they show anything.
LandsSkill FindLandsSkill(std::int32_t skillID) {
  const BlueprintTables& tables = Designs();
  auto skill = LandSkillRow(tables.SkillV2, "SkillV2", skillID);
  if (!skill || skill->Effects().empty()) return {};
  return {BlueprintExtensions::L10N(skill)->Desc(),
          LandSkillRow(tables.SkillV2Effect, "SkillV2Effect", skill->Effects().front())};
}

// Returns the text of `key`, or `name` if there is no such text, with a colon. The spaces in it do not allow line
// breaks.
std::string SubTitle(const std::string& key, std::string_view name) {
  std::string title;
  // Works byte by byte, which is sound in UTF-8 because the byte of a space never occurs inside a
  // longer character. The no-break space takes more than one byte there, so the title is built
  // anew instead of being changed in place.
  for (char c : BlueprintStorage::Instance().GetUIString(key, name)) title += c == ' ' ? "\u00A0" : std::string(1, c);
  return title + ":";
}

}  // namespace

std::string LandSkillWidget::GetLandMetaData(LandMeta meta) {
  auto land = DataManager::Instance().Town->GetTownLandData();
  // The enum value is the index into _metaDataKeys, so a new LandMeta needs its key at the same
  // position in that array.
  const std::string* value = land ? land->MetaData().Find(_metaDataKeys[static_cast<int>(meta)]) : nullptr;
  if (value) return *value;
  engine::LogError("[LandSkill] {} Is Failed", land ? "Get Town MetaData" : "GetTownLandData");
  return "";
}

bool LandSkillWidget::IsHavingMetaData(LandMeta meta) { return SaysSomething(GetLandMetaData(meta)); }

void LandSkillWidget::Start() { SetupViewTransform(object->At("Child")); }
void LandSkillWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

void LandSkillWidget::OnUpdateView() {
  using enum LandMeta;
  // Without land data each lookup below would log an error, so the view is left as it was.
  if (!DataManager::Instance().Town->GetTownLandData()) return;
  HT1->SetActive(IsHavingMetaData(ResourceCenter) || IsHavingMetaData(ResourceLeft) || IsHavingMetaData(ResourceRight));
  _landRarity->SetActive(IsHavingMetaData(Rarity));
  // "Rarity" is itself the name of a row in the LandSkill table, not an entry of the land. The
  // three calls after it pass the land's own entries.
  SetSkillInfo("Rarity", *Skill4);
  SetSkillInfo(GetLandMetaData(ResourceCenter), *Skill1);
  SetSkillInfo(GetLandMetaData(ResourceLeft), *Skill2);
  SetSkillInfo(GetLandMetaData(ResourceRight), *Skill3);
  SetELFInfo();
  SetEnviromentSkill();
}

void LandSkillWidget::SetSkillInfo(const std::string& name, engine::Label& label) {
  // Hides the label first, so that each early return below leaves it hidden instead of showing the
  // text of an earlier land.
  label.object->SetActive(false);
  if (!SaysSomething(name)) return;
  auto grades = LandSkillRow(Designs().LandSkill, "LandSkill", name);
  if (!grades || !IsHavingMetaData(LandMeta::Rarity)) return;
  auto [desc, effect] = FindLandsSkill(Item(*grades, GetLandMetaData(LandMeta::Rarity)));
  if (!effect) return;
  bool savesTime = effect->EffectType() == Kivra::Blueprint::SkillEffectType::ShortenTimeRate;
  // The number is in EffectValue for effects that shorten a time and in Prob for the others, in
  // hundredths of a percent. The cast comes before the division to keep the fraction: 1250 gives
  // 12.5, not 12.
  float percent = static_cast<float>(savesTime ? effect->EffectValue() : effect->Prob()) / 100;
  std::string key = name == "Rarity" ? "LandSkill_SubTitle_RarityBonus" : "LandSkill_SubTitle_Resource_" + name;
  label.object->SetActive(true);
  label.text = SubTitle(key, name) + FillIn(desc, {fmt::format("{}", percent)});
}

void LandSkillWidget::SetELFInfo() {
  engine::SceneObject* section = ElfDes->object->Parent();
  // The heading and the section start hidden and appear together only once the effect is found.
  // The effect's number is not used here; the description is shown as it is.
  HT2->SetActive(false);
  section->SetActive(false);
  std::string elf = GetLandMetaData(LandMeta::Elf);
  if (!SaysSomething(elf)) return;
  auto grades = LandSkillRow(Designs().LandElfSkill, "LandELFSkill", elf);
  if (!grades) return;
  auto [desc, effect] = FindLandsSkill(Item(*grades, GetLandMetaData(LandMeta::Rarity)));
  if (!effect) return;
  HT2->SetActive(true);
  section->SetActive(true);
  ElfDes->text = SubTitle("LandSkill_SubTitle_ELF_" + elf, elf) + desc;
}

void LandSkillWidget::SetEnviromentSkill() {
  // The search returns the end of the table for an unknown or empty entry. The heading and both
  // texts are then hidden, and the end is not read.
  auto pair = std::ranges::find(_elementDesc, GetLandMetaData(LandMeta::EnvironmentMain), &ElementPair::Environment);
  bool isKnown = pair != std::end(_elementDesc);
  for (engine::SceneObject* part : {HT3.Get(), ElementTitle->object, ElementDescription->object}) {
    part->SetActive(isKnown);
  }
  if (!isKnown) return;
  ElementTitle->text = pair->GetTitleDescText();
  ElementDescription->text = pair->GetElementDescText();
}
