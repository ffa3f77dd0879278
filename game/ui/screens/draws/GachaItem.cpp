/*
 * Explains a drawn prize while it is pressed. SetItem() stores the prize and connects the trigger
 * on the same object, whose press and release then show and hide the tooltip.
 */
#include "game/ui/screens/draws/GachaItem.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "schema/design/Event.h"
#include "schema/design/Gacha.h"

static const engine::Declares<GachaItem> declaredGachaItem("GachaItem", [](auto& type) {
  type.Field("isShowShortCut", &GachaItem::isShowShortCut);
  type.Operation("ShowClickTooltip", &GachaItem::ShowClickTooltip);
  type.Operation("HideTooltip", &GachaItem::HideTooltip);
});

void GachaItem::SetItem(std::shared_ptr<Kivra::Blueprint::CardBagContent> content) {
  data = std::move(content);
  auto* trigger = GetComponent<engine::EventTrigger>();
  // Starting from a fresh event drops the earlier handlers, so setting another prize on the same
  // item does not call them twice.
  trigger->onPress = engine::Event();
  // The handler is found by its registered name, so this string must match the declaration above.
  trigger->onPress.Add(this, "ShowClickTooltip");
  trigger->onRelease = engine::Event();
  trigger->onRelease.Add(this, "HideTooltip");
}

void GachaItem::ShowClickTooltip() {
  if (!data) return;
  if (data->ContentType() == Kivra::Blueprint::ContentType::Crystal) {
    // These crystals are won, so they need another text than bought ones.
    if (auto* tooltip = WidgetManager::Instance().Show<TooltipMessage>()) tooltip->UpdateView("Crystal", object, 2);
    return;
  }
  // Furniture offers the shortcut even when isShowShortCut is false.
  bool isFurniture = data->ContentType() == Kivra::Blueprint::ContentType::Furniture;
  TItem::Of(data->ContentType(), data->ArticleID(), data->Amount())
      .ShowTooltip(object, {.offersShortCut = isShowShortCut || isFurniture, .tellsStock = true});
}

void GachaItem::HideTooltip() { TItem::HideTooltip(isShowShortCut); }
