/*
 * Carries an item from the builder to the icon on screen. The builder fills a shared data object,
 * the list hands it to a cell through UpdateData, and the cell connects the touches and lets the
 * data draw itself. Cells are reused, so the touch handlers look up the current item instead of
 * remembering one.
 */
#include "game/ui/screens/shared/CommonItemIconListSlot.h"

#include "engine/scene/Declare.h"

static const engine::Declares<CommonItemIconListSlot, UIReuseScrollViewCell> declaredCommonItemIconListSlot(
    "CommonItemIconListSlot", [](auto& type) { type.Field("itemIcon", &CommonItemIconListSlot::itemIcon); });

using IconDataBuilder = NormalItemIconListData::NormalItemIconListDataBuilder;

IconDataBuilder& IconDataBuilder::WithItem(ItemIconType type, std::int32_t itemRef, std::int32_t count) {
  data_->SetItem(type, itemRef, count);
  return *this;
}

IconDataBuilder& IconDataBuilder::WithItemRef(std::int32_t itemRef) {
  // The type and the count stay as they are. Call this after WithItem, which overwrites the
  // number.
  data_->ItemRef = itemRef;
  return *this;
}

IconDataBuilder& IconDataBuilder::WithTexture(std::shared_ptr<engine::Texture> texture) {
  data_->Texture = std::move(texture);
  return *this;
}

IconDataBuilder& IconDataBuilder::WithCallbacks(Core::Action<> onClick, Core::Action<engine::SceneObject*> onPress,
                                                Core::Action<> onRelease) {
  data_->OnClickIcon = std::move(onClick);
  data_->OnPressIcon = std::move(onPress);
  data_->OnReleaseIcon = std::move(onRelease);
  return *this;
}

IconDataBuilder NormalItemIconListData::Create() { return IconDataBuilder(std::make_shared<NormalItemIconListData>()); }

void NormalItemIconListData::SetItem(ItemIconType type, std::int32_t itemRef, std::int32_t count) {
  currentItemType = type;
  ItemRef = itemRef;
  Count = count;
}

void NormalItemIconListData::UpdateDisplay(CommonItemIcon& icon) const {
  icon.SetItem(currentItemType, ItemRef, Count);
  // This redraws an item whose type is not None, so a count of 0 that SetItem may just have
  // written disappears again.
  icon.SetDisplayOptions(Count > 0, true);
}

void CommonItemIconListSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another kind becomes nullptr. UpdateSlot then leaves the icon's look unchanged, and
  // touches lead nowhere.
  itemData = std::dynamic_pointer_cast<CommonItemIconListData>(cellData);
  UpdateSlot();
}

// Forwards a touch to the item that the cell shows at that time.
template <class... Arguments>
void CommonItemIconListSlot::Forward(Core::Action<Arguments...> CommonItemIconListData::* callback,
                                     Core::Action<Arguments...>& ofIcon) {
  // A function left from an earlier item may stay on the icon, because it checks the current item
  // before it calls anything.
  if (!(*itemData.*callback)) return;
  ofIcon = [this, callback](Arguments... arguments) {
    // The local pointer keeps the item alive during the callback, even if that gives the cell
    // other data.
    if (auto item = itemData; item && *item.*callback) (*item.*callback)(arguments...);
  };
}

void CommonItemIconListSlot::UpdateSlot() {
  if (!itemData) return;
  Forward(&CommonItemIconListData::OnClickIcon, itemIcon->OnClickIcon);
  Forward(&CommonItemIconListData::OnPressIcon, itemIcon->OnPressIcon);
  Forward(&CommonItemIconListData::OnReleaseIcon, itemIcon->OnReleaseIcon);
  // This must come after the three forwards, because it attaches handlers only for callbacks that
  // are set.
  itemIcon->SetupClick();
  itemData->UpdateDisplay(*itemIcon);
}
