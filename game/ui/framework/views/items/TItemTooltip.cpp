/*
 * Opens an item's tooltip when a finger presses the object and closes it on release. SetItem must
 * come first: it stores the item and connects the press and release events to this component.
 * ShowTooltip then leaves the work to TItem, except for LuckPoint, whose text depends on the kind
 * of star.
 */
#include "game/ui/framework/views/items/TItemTooltip.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "schema/design/Constant.h"
#include "schema/text/Item.h"

#include <algorithm>

static const engine::Declares<TItemTooltip> declaredTItemTooltip("TItemTooltip", [](auto& type) {
  type.Field("isShowShortCut", &TItemTooltip::isShowShortCut);
  // SetItem connects the events by these names, so a name changed here must change there too.
  type.Operation("ShowTooltip", &TItemTooltip::ShowTooltip);
  type.Operation("HideTooltip", &TItemTooltip::HideTooltip);
});

// The constants that hold the design ids of the stars.
using Constant = Kivra::Blueprint::ConstantType;
constexpr std::pair<TItemTooltip::LuckSubItem, Constant> kLuckSubItems[] = {
    {TItemTooltip::LuckSubItem::COPPER, Constant::Copper_StarProduct_StuffID},
    {TItemTooltip::LuckSubItem::SILVER, Constant::Silver_StarProduct_StuffID},
    {TItemTooltip::LuckSubItem::GOLD, Constant::Gold_StarProduct_StuffID},
    {TItemTooltip::LuckSubItem::EMERALD, Constant::Emerald_StarProduct_StuffID},
    {TItemTooltip::LuckSubItem::SAPPHIRE, Constant::Sapphire_StarProduct_StuffID},
    {TItemTooltip::LuckSubItem::GLASS, Constant::Glass_StarProduct_StuffID}};

void TItemTooltip::SetItem(TItemType newItemType, std::int32_t newItemRef, LuckSubItem newLuckSubItem) {
  itemType = newItemType;
  itemRef = newItemRef;
  luckSubItem = newLuckSubItem;
  auto* trigger = GOHelper::GetOrAddComponent<engine::EventTrigger>(object);
  // A fresh event drops the earlier handlers. Without it, each further SetItem would add another
  // call per press. Handlers that others added to this trigger are dropped as well.
  trigger->onPress = engine::Event();
  trigger->onPress.Add(this, "ShowTooltip");
  trigger->onRelease = engine::Event();
  trigger->onRelease.Add(this, "HideTooltip");
}

// Only stores the numbers, which show from the next ShowTooltip on. SetItem leaves them as they
// are.
void TItemTooltip::SetCountAtTop(std::int64_t numerator, std::int32_t denominator) {
  _isShowingCountAtTop = true;
  _numerator = numerator;
  _denominator = denominator;
}

void TItemTooltip::ShowTooltip() {
  // Must come before TItem, which has just one general text for LuckPoint and knows nothing of
  // stars.
  if (itemType == TItemType::LuckPoint) return ShowMessage(GetLuckText());
  bool offersShortCut = isShowShortCut || itemType == TItemType::Furniture;
  auto* tooltip = TItem{itemType, itemRef}.ShowTooltip(object, {.offersShortCut = offersShortCut});
  // The count appears only on the tooltip for goods. For money, decorations and clothes, the
  // pointer is nullptr.
  if (tooltip && _isShowingCountAtTop) tooltip->HideBottomCountAndShowTop(_numerator, _denominator);
}

void TItemTooltip::ShowMessage(const std::string& text) {
  constexpr float kSeconds = 2;
  if (auto* tooltip = WidgetManager::Instance().Show<TooltipMessage>()) {
    tooltip->UpdateViewByText(text, object, kSeconds);
  }
}

std::string TItemTooltip::GetLuckText() const {
  // Without a star, this is the same text that TItem shows for lucky points.
  if (luckSubItem == LuckSubItem::NONE) return StringUtil::GetUIString("Master_Lucky_Point_01");
  auto found = std::ranges::find(kLuckSubItems, luckSubItem, &std::pair<LuckSubItem, Constant>::first);
  // NONE has been dealt with above, so only a value without a row in the table gets here.
  if (found == std::end(kLuckSubItems)) {
    DCon::LogError("[LuckPoint] SubItemType is None");
    return {};
  }
  // Two steps lead to the name: the star's constant gives a design id, and the localized texts are
  // looked up by that id.
  int stuffID = ConstantOf(found->second);
  auto texts = Designs().L10N.Stuff->Item(stuffID);
  if (!texts) DCon::LogError("[LuckPoint] UnKnown Stuff Item ID : {}", stuffID);
  return texts ? texts->ExtName() : "";
}

void TItemTooltip::HideTooltip() { TItem::HideTooltip(isShowShortCut); }
