/*
 * Fills one entry of a list of goods with an icon and a negative number, and remembers the goods'
 * ID so that a later press can open the matching tooltip.
 */
#include "game/ui/screens/storage/ExpiredStuffUi.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/ui/framework/views/items/TItem.h"

static const engine::Declares<ExpiredStuffUi> declaredExpiredStuffUi("ExpiredStuffUi", [](auto& type) {
  type.Field("UiTexture", &ExpiredStuffUi::UiTexture);
  type.Field("CountLabel", &ExpiredStuffUi::CountLabel);
  type.Operation("OnPressThisBtn", &ExpiredStuffUi::OnPressThisBtn);
  type.Operation("OnReleaseThisBtn", &ExpiredStuffUi::OnReleaseThisBtn);
});

void ExpiredStuffUi::Refresh(std::int32_t configId, std::int32_t count) {
  ConfigId = configId;
  Count = count;
  object->SetActive(true);
  UiTexture->texture = ResourceHelper::GetStuffIconTextureById(configId);
  // The number appears as a loss: a count of 3 reads "-3". Widening to 64 bits first keeps the
  // negation from overflowing for the lowest 32-bit value.
  CountLabel->text = std::to_string(-std::int64_t{count});
}

void ExpiredStuffUi::OnPressThisBtn() { TItem{TItemType::Stuff, ConfigId}.ShowTooltip(object, {.tellsStock = true}); }

void ExpiredStuffUi::OnReleaseThisBtn() { TItem::HideTooltip(); }
