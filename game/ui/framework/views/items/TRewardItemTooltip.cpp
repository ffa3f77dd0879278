/*
 * Shows the reward tooltip for the item of a TItemView while the object is pressed. Awake connects
 * the events, and each press reads the view's fields afresh, so the tooltip follows later changes
 * of the item.
 */
#include "game/ui/framework/views/items/TRewardItemTooltip.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItemView.h"
#include "game/ui/framework/views/tooltips/TooltipRewardItem.h"

static const engine::Declares<TRewardItemTooltip> declaredTRewardItemTooltip("TRewardItemTooltip", [](auto& type) {
  type.Field("target", &TRewardItemTooltip::target);
  type.Field("itemView", &TRewardItemTooltip::itemView);
  type.Operation("ShowTooltip", &TRewardItemTooltip::ShowTooltip);
  type.Operation("HideTooltip", &TRewardItemTooltip::HideTooltip);
});

void TRewardItemTooltip::Awake() {
  auto* trigger = GOHelper::GetOrAddComponent<engine::EventTrigger>(object);
  // Replaces the events, so handlers that were on the trigger before are dropped.
  trigger->onPress = engine::Event();
  trigger->onPress.Add(this, "ShowTooltip");
  trigger->onRelease = engine::Event();
  trigger->onRelease.Add(this, "HideTooltip");
}

void TRewardItemTooltip::ShowTooltip() {
  if (!itemView) return;
  TItemType type = itemView->ItemType;
  bool isMoney = type == TItemType::Coin || type == TItemType::Crystal || type == TItemType::Heart;
  // Id 0 means no item, except for these three kinds of money. An empty view returns here, before
  // any open tooltip is touched.
  if (itemView->ItemRefID == 0 && !isMoney) return;
  auto& widgets = WidgetManager::Instance();
  widgets.Hide(TooltipRewardItem::kID);
  auto* tooltip = widgets.Show<TooltipRewardItem>();
  if (!tooltip) return;
  // Half the target's width, less 5, rounded down by the integer division: a width of 125 gives
  // 115 / 2 = 57. Without a target, the distance is 0.
  int distance = target ? (static_cast<int>(target->Width()) - 10) / 2 : 0;
  tooltip->UpdateView(object, static_cast<float>(distance), type, itemView->ItemRefID, itemView->ItemCount);
}

void TRewardItemTooltip::HideTooltip() { WidgetManager::Instance().Hide(TooltipRewardItem::kID); }
