/*
 * Fills the recipe tooltip and keeps it next to the slot or the dragged copy. ResetLayout() runs
 * on each update of the view: it reads the recipe from selectedSlot, fills either the time and
 * materials or the required level, and then places the tooltip. After that, UpdateWidgetState()
 * keeps it at the slot until UpdateTooltipPos() sets isDragging. The next ResetLayout() ends that
 * state.
 */
#include "game/ui/screens/factory/FactoryTooltipWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/TItemType.h"
#include "game/data/town/BufferController.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "game/ui/screens/factory/FactoryRecipeSlot.h"
#include "game/ui/screens/shared/MaterialList.h"
#include "schema/design/Factory.h"
#include "schema/design/Skill.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

#include <cmath>

using engine::Label;
using engine::Vector3;

static const engine::Declares<FactoryTooltipWidget, PopupBaseTooltip> declaredFactoryTooltipWidget(
    "FactoryTooltipWidget");

// Returns the recipe's time less what the land and the player's skills save. The savings are in ten-thousandths.
static engine::TimeSpan TimeToMake(const Kivra::Blueprint::FactoryRecipe& recipe) {
  constexpr auto kFactory = Kivra::Blueprint::SkillEffectObject::Factory;
  std::int32_t town = DataManager::Instance().Town->TownRefID;
  std::int32_t saved = BufferController::GetShortenTimeRate(kFactory, recipe.ID(), recipe.Factory(), town) +
                       BufferController::GetPlayerShortenTimeRate(kFactory, recipe.ID(), recipe.Factory(), town);
  // Savings of 1500 and 1000 make 2500, so a recipe of 90 seconds takes 7500 * 90 / 10000 = 67.5
  // seconds, which is cut to 67.
  return engine::TimeSpan::FromSeconds(
      std::floor(static_cast<float>(10000 - saved) * static_cast<float>(recipe.ProcessTime()) / 10000));
}

void FactoryTooltipWidget::Awake() {
  toolTipSprite = object->At<engine::Sprite>("Child/Frame");
  SetupViewTransform(object->At("Child"));
}

void FactoryTooltipWidget::ResetLayout() {
  isDragging = false;
  auto recipe = selectedSlot ? selectedSlot->recipe : nullptr;
  // Without a slot, a recipe or a design for the product, the tooltip keeps its former content and
  // position.
  if (!recipe || !Designs().Stuff->Item(recipe->ID())) return;
  bool isLocked = selectedSlot->IsLocked();
  viewTransform->At<Label>("Name")->text = ItemTexts::Of(TItemType::Stuff, recipe->ID()).name;
  viewTransform->At("Time")->SetActive(!isLocked);
  viewTransform->At("Needs")->SetActive(!isLocked);
  viewTransform->At("Lock")->SetActive(isLocked);
  viewTransform->At<Label>("Lock/Label")->text = StringUtil::GetLevel(recipe->LevLimit());
  viewTransform->At<Label>("Time")->text = StringUtil::GetShortTimeSpanString(TimeToMake(*recipe));
  ShowMaterials();
  // A third material needs a taller frame. The height must be set before FollowSlot(), because the
  // position is calculated from the sprite's size.
  toolTipSprite->SetHeight(recipe->Material3() ? 320 : 240);
  FollowSlot();
}

void FactoryTooltipWidget::ShowMaterials() {
  MaterialList needs = MaterialList::Of(*selectedSlot->recipe);
  for (int number = 1; const auto& material : needs.Materials()) {
    // The number goes up before an empty material is skipped, so each material keeps its own row:
    // the second one is in "Needs/02" even if the first is missing.
    engine::SceneObject* row = viewTransform->At(fmt::format("Needs/{:02}", number++));
    row->SetActive(material != nullptr);
    if (!material) continue;
    row->At<engine::TextureWidget>("Item")->texture = ResourceHelper::GetStuffIconTextureById(material->ItemRef());
    row->At<Label>("Name")->text = ItemTexts::Of(TItemType::Stuff, material->ItemRef()).name;
    auto* count = row->At<Label>("Count");
    count->text = MaterialList::HeldOfNeeded(FactoryRecipeSlot::Holdings(material->ItemRef()), material->Count());
    count->effectColor = MaterialList::kDarkRedOutline;
  }
}

void FactoryTooltipWidget::UpdateWidgetState() {
  PopupBaseTooltip::UpdateWidgetState();
  // The slot can move with its strip while the tooltip is open, so the position is calculated
  // again here.
  if (!isDragging && selectedSlot && viewTransform->IsActiveSelf()) FollowSlot();
}

void FactoryTooltipWidget::FollowSlot() {
  Vector3 slot(GUIUtil::UIWorldToUIScreenPoint(selectedSlot->object->Position()));
  object->SetLocalPosition(GetAboveSlotLocalPosition(slot));
}

void FactoryTooltipWidget::UpdateTooltipPos(engine::SceneObject* target) {
  isDragging = true;
  object->SetLocalPosition(GetAboveSlotLocalPosition(Vector3(target->LocalPosition().XY())));
}

Vector3 FactoryTooltipWidget::GetAboveSlotLocalPosition(const Vector3& slot) const {
  engine::Vector2 size = toolTipSprite->Size();
  float aside = size.x / 2 + padding;
  // With a frame of 300 by 240 and a slot at (0, 100), aside is 150 + 70 = 220, and the box starts
  // at (-220, 290) and ends at the height 530.
  engine::Rect box{slot.x - aside, slot.y + size.y / 2 + padding, size.x, size.y};
  engine::Rect safe = WidgetManager::Instance().GetSafeRect(box);
  float y = engine::Clamp(box.y, safe.y, safe.Max().y);
  // If the box ends above the safe area, the tooltip goes to the left of the slot, or to the right
  // if the left side has no room. In the example, x becomes -220 or 220.
  if (box.Max().y > safe.Max().y) return {slot.x + (box.x < safe.x ? aside : -aside), y, slot.z};
  return {engine::Clamp(slot.x, safe.x, safe.Max().x), y, slot.z};
}
