/*
 * Fills the tooltip of a held button and places it beside that button. UpdateView stores the field
 * and passes the button and item to Open, which keeps them and expands the popup; OnUpdateView
 * then looks the item up and writes name, stock, growing time and crystal price. The stored target
 * is checked again on state updates and before placing, since the button may disappear while the
 * tooltip is open.
 */
#include "game/ui/screens/actionmenu/ActionTooltips.h"

#include "engine/platform/device/Screen.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/town/BufferController.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "schema/design/Crop.h"
#include "schema/design/Skill.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"

#include <fmt/format.h>

static const engine::Declares<TooltipActionButton, PopupBaseTooltip> declaredTooltipActionButton("TooltipActionButton");
static const engine::Declares<TooltipFieldPetFeedButton, PopupBaseTooltip> declaredTooltipFieldPetFeedButton(
    "TooltipFieldPetFeedButton");

// Returns the time that the crop takes on this field, in whole seconds. `shortened` is in hundredths of a percent.
static engine::TimeSpan TimeToGrow(const Kivra::Blueprint::Crop& crop, std::int32_t farmId) {
  DataManager& data = DataManager::Instance();
  // The alliance town uses its own cool time, and the shortening rates of the player's town don't
  // apply to it.
  if (data.IsInAllianceTown()) return engine::TimeSpan::FromMinutes(crop.AssociationCoolTime());
  constexpr auto kFarm = Kivra::Blueprint::SkillEffectObject::Farm;
  int shortened = BufferController::GetShortenTimeRate(kFarm, crop.ID(), farmId, data.Town->TownRefID) +
                  BufferController::GetPlayerShortenTimeRate(kFarm, crop.ID(), farmId, data.Town->TownRefID);
  // The two rates are added, not applied one after the other. With a cool time of 10 minutes and
  // 2,500 shortened, this is 10 * 60 * 7,500 / 10,000 = 450 seconds. The 64-bit start matters:
  // 3,600 minutes give 2,160,000,000 before the division, too much for 32 bits.
  return engine::TimeSpan::FromSeconds(std::int64_t{crop.CoolTime()} * 60 * (10'000 - shortened) / 10'000);
}

void ActionTooltipBase::Open(engine::SceneObject* button, std::int32_t itemID) {
  // Target and item are stored before Expand, so that a view update during opening finds the new
  // ones.
  target = button;
  refID = itemID;
  SetupViewTransform(object->At("Child"));
  Expand(nullptr);
}

void ActionTooltipBase::OnUpdateState() {
  if (!target) Hide();
}

void ActionTooltipBase::PlaceBesideTarget(engine::Vector2 offset) {
  if (target) object->SetPosition(target->Position() + engine::Vector3(offset * GUIUtil::GetUIScreenHalfHeight()));
}

void TooltipActionButton::UpdateView(engine::SceneObject* button, std::int32_t stuffRefID, std::int32_t onFarm) {
  farmId = onFarm;
  Open(button, stuffRefID);
}

void TooltipActionButton::OnUpdateView() {
  DataManager& data = DataManager::Instance();
  // One ID is looked up in both tables. A seed needs its row in each to be offered for crystals,
  // as the level limit comes from Stuff and the price from Crop.
  auto crop = Designs().Crop->Item(refID);
  auto stuff = Designs().Stuff->Item(refID);
  if (!crop && !stuff) return;

  auto label = [this](std::string_view path) { return viewTransform->At<engine::Label>(path); };
  auto storage = !crop ? Me().Stuff : data.IsInAllianceTown() ? data.AssoicationData->AssSilo : Me().Seed;
  label("Name")->text = crop ? BlueprintExtensions::L10N(crop)->ExtName() : BlueprintExtensions::L10N(stuff)->ExtName();
  std::int64_t held = storage ? storage->FindItemByRefID(refID) : 0;
  label("Sub/Have")->text = fmt::format("x{}", held);
  viewTransform->At("Sub/TimeText")->SetActive(crop != nullptr);
  viewTransform->At("Sub/Time")->SetActive(crop != nullptr);
  if (crop) {
    label("Sub/Time")->text = StringUtil::GetFullTimeSpanString(TimeToGrow(*crop, farmId));
  }
  // Without seeds the player can still sow, for crystals.
  bool isSold = crop && crop->Crystal() > 0 && stuff && Me().Level >= stuff->LevLimit();
  viewTransform->At("None")->SetActive(isSold && held == 0 && !data.IsInAllianceTown());
  if (isSold) {
    label("None/Text")->text = StringUtil::GetUIString("CropSeed_None", {std::to_string(crop->Crystal())});
  }

  // The wider the screen, the further the tooltip is from the button.
  constexpr float kLongPhone = 2.1668875f, kDistanceThere = 0.8f;
  // Without the casts the division would drop the fraction. A screen of 1920 by 1080 gives 1.778 /
  // 2.167 * 0.8, so the tooltip is about 0.66 of half the screen's height away.
  float aspect = static_cast<float>(engine::Screen::Width()) / static_cast<float>(engine::Screen::Height());
  PlaceBesideTarget({aspect / kLongPhone * kDistanceThere, 0});
}
