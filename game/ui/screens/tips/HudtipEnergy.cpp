/*
 * Draws the player's energy as a bar and as text, together with the skill that belongs to the
 * current range of energy. OnUpdateView() reads the maximum and subscribes to energy changes, and
 * ShowEnergy() then redraws bar, text and skill together. OnDisable() ends the subscription. The
 * button leads to a choice of ways to add energy, unless the energy is already full.
 */
#include "game/ui/screens/tips/HudtipEnergy.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Slider.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/MyEnergyData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/FillIn.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/masters/PlayerAddEnergyContentSelectWidget.h"
#include "schema/design/Level.h"
#include "schema/design/Skill.h"
#include "schema/text/Item.h"
#include "schema/wire/Energy.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

using Kivra::Blueprint::SkillEffectType;

static const engine::Declares<HudtipEnergy, WidgetBaseEx> declaredHudtipEnergy("HudtipEnergy", [](auto& type) {
  type.Field("Energy", &HudtipEnergy::Energy);
  type.Field("EnergyValue", &HudtipEnergy::EnergyValue);
  type.Field("SkillName", &HudtipEnergy::SkillName);
  type.Field("SkillDescription", &HudtipEnergy::SkillDescription);
  type.Operation("OnClickAddEnergy", &HudtipEnergy::OnClickAddEnergy);
});

void HudtipEnergy::Start() {
  UseBackscreen(GetComponentInParent<engine::Panel>(true), [this] { Hide(); }, false);
  SetupViewTransform(object->Find("Child"));
}

std::int32_t HudtipEnergy::GetEnergy() {
  const auto& info = Me().EnergyInfo;
  return info && info->MyEnergy ? info->MyEnergy->Energy() : 0;
}

void HudtipEnergy::OnUpdateView() {
  // Must come before ShowEnergy(), which divides by it. It is read only here, so a maximum that
  // changes while the tip is open shows after the next view update.
  maxEnergy = PlayerAddEnergyContentSelectWidget::GetMaxEnergy();
  if (const auto& info = Me().EnergyInfo) {
    energyChanges_ = info->EnergyChangedAt.Subscribe([this] { ShowEnergy(); });
  } else {
    // Without energy info there is nothing to subscribe to, so the tip is drawn once, with an
    // energy of 0.
    ShowEnergy();
  }
}

// The subscribed callback holds a bare `this`, so it must not outlive the time in which the tip is
// shown.
void HudtipEnergy::OnDisable() { energyChanges_.End(); }

void HudtipEnergy::ShowEnergy() {
  // A maximum of 0 gives an empty bar instead of a division by zero. Energy above the maximum
  // gives a ratio above 1.
  Energy->SetValue(maxEnergy > 0 ? static_cast<float>(GetEnergy()) / static_cast<float>(maxEnergy) : 0);
  EnergyValue->text = ToNumberString(GetEnergy()) + "/" + ToNumberString(maxEnergy);
  ShowSkill();
}

std::shared_ptr<Kivra::Blueprint::UserEnergy> HudtipEnergy::FindBand() const {
  for (auto& [id, band] : Designs().UserEnergy->Records()) {
    // Energy may exceed the maximum, and then the top range must still match. With a maximum of
    // 100, an energy of 130 and a range of 81 to 100, the test is 81 <= 130 and 100 >= 100.
    // Comparing its end with 130 would find no range.
    if (band->Min() <= GetEnergy() && band->Max() >= std::min(GetEnergy(), maxEnergy)) return band;
  }
  return nullptr;
}

void HudtipEnergy::ShowSkill() {
  const BlueprintTables& tables = Designs();
  auto band = FindBand();
  auto skill = band ? tables.SkillV2->Item(band->SkillId()) : nullptr;
  auto effect = skill && !skill->Effects().empty() ? tables.SkillV2Effect->Item(skill->Effects().front()) : nullptr;
  SkillName->text = band ? BlueprintExtensions::L10N(band)->Name() : "";
  // Cleared first, so that no description of an earlier range remains when the new one has no
  // skill or no effect.
  SkillDescription->text = "";
  if (!effect) return;
  SkillEffectType type = effect->EffectType();
  bool isTime = type == SkillEffectType::ShortenTimeRate || type == SkillEffectType::PlayerShortenTimeRate;
  // Time effects keep their size in the effect value, others in the probability, both in
  // hundredths. The sign is dropped because the text gets only the amount: -1250 becomes 12.5.
  float number = std::abs(static_cast<float>(isTime ? effect->EffectValue() : effect->Prob()) / 100);
  SkillDescription->text = FillIn(BlueprintExtensions::L10N(skill)->Desc(), {fmt::format("{}", number)});
}

void HudtipEnergy::OnClickAddEnergy() {
  auto& widgets = WidgetManager::Instance();
  if (GetEnergy() >= maxEnergy) {
    widgets.AlertWithString(AlertMessageType::Info, StringUtil::GetUIString("Master_AddSupplyButSupplyMaxTips"));
  } else if (auto* choice = widgets.Show<PlayerAddEnergyContentSelectWidget>()) {
    choice->SetPanelPos(-394, 262, 0);
  }
}
