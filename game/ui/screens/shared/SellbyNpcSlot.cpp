/*
 * Fills a reusable row with one kind of goods and passes touches on to handlers that come with the
 * data. The list gives the row a RoadShopSellCellData through UpdateData(), which keeps it and
 * lets UpdateView() write the widgets. The touch functions then read the handlers from the kept
 * data, so the same row serves other goods after the next UpdateData().
 */
#include "game/ui/screens/shared/SellbyNpcSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/TItemType.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "schema/design/Stuff.h"

// Binds the fields and operations to the names by which a template refers to them, so a renamed
// string must be changed in the templates too.
static const engine::Declares<SellbyNpcSlot> declaredSellbyNpcSlot("SellbyNpcSlot", [](auto& type) {
  type.Field("itemTexture", &SellbyNpcSlot::itemTexture);
  type.Field("itemCount", &SellbyNpcSlot::itemCount);
  type.Operation("OnClickSlot", &SellbyNpcSlot::OnClickSlot);
  type.Operation("OnPressSlot", &SellbyNpcSlot::OnPressSlot);
  type.Operation("OnReleaseSlot", &SellbyNpcSlot::OnReleaseSlot);
});

RoadShopSellCellData::RoadShopSellCellData(int index, std::shared_ptr<StorageStuffItemData> data, Handler onClick,
                                           Handler onPress, Core::Action<> onRelease)
    : Data(std::move(data)), OnClick(std::move(onClick)), OnPress(std::move(onPress)), OnRelease(std::move(onRelease)) {
  // Index is inherited, so it can't be set in the initializer list above.
  Index = index;
}

void SellbyNpcSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // The cast gives nullptr for data of another type, and the touch functions then do nothing.
  roadShopCellData = std::dynamic_pointer_cast<RoadShopSellCellData>(cellData);
  if (roadShopCellData && roadShopCellData->Data->StuffRef) UpdateView();
}

// Needs data with a StuffRef; UpdateData() checks this before the call.
void SellbyNpcSlot::UpdateView() {
  const Kivra::Blueprint::Stuff& stuff = *roadShopCellData->Data->StuffRef;
  object->SetActive(true);
  itemTexture->texture = ResourceHelper::GetItemIconTextureByName(stuff.Name());
  itemCount->text = ToNumberString(roadShopCellData->Data->Count());
  // The ID and the name are kept in public fields, where a handler that gets the row can read
  // which goods it shows.
  seletedRefId = stuff.ID();
  itemName = ItemTexts::Of(TItemType::Stuff, stuff.ID()).name;
  TDoubleClickButton::CheckUpdate(object);
}

// These functions keep the row's data during the call, because a handler may fill the list again.
void SellbyNpcSlot::OnClickSlot() {
  if (auto row = roadShopCellData; row && row->OnClick) row->OnClick(object);
}

void SellbyNpcSlot::OnPressSlot() {
  if (auto row = roadShopCellData; row && row->OnPress) row->OnPress(object);
}

void SellbyNpcSlot::OnReleaseSlot() {
  // Unlike the other two handlers, this one isn't told which row was touched.
  if (auto row = roadShopCellData; row && row->OnRelease) row->OnRelease();
}
