/*
 * Draws the rows of producers and their products, and turns touches into selections. The selection
 * lives in the cell data that rows and screen share, not in the slots, so a slot can be filled
 * with other data without losing it. A touch changes IsSelected, then refreshes the ticks and the
 * look of the row, and last has MultiCollectWidget count its total anew. That total decides
 * whether the next product still fits.
 */
#include "game/ui/screens/farm/MultiCollectSlots.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/TItemType.h"
#include "game/data/town/production/FactoryData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/items/TItemView.h"
#include "game/ui/screens/farm/MultiCollectWidget.h"
#include "schema/design/Factory.h"
#include "schema/design/Ticket.h"

static const engine::Declares<MultiCollectProducerSlot> declaredMultiCollectProducerSlot(
    "MultiCollectProducerSlot", [](auto& type) {
      type.Field("productGrid", &MultiCollectProducerSlot::productGrid);
      type.Operation("OnClickRow", &MultiCollectProducerSlot::OnClick);
    });
static const engine::Declares<MultiCollectProductSlot> declaredMultiCollectProductSlot(
    "MultiCollectProductSlot", [](auto& type) { type.Operation("OnClickProduct", &MultiCollectProductSlot::OnClick); });

namespace {

// Returns whether there is room for `count` more items. Alerts the player if not.
bool HasRoomToCollect(const MultiCollectWidget& screen, std::int64_t count) {
  if (!screen.IsStorageFull(count)) return true;
  WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_StorageFull");
  return false;
}

// A row of crops finds its picture by RefID, a factory by its own number, because the picture
// depends on the skin in use. Returns nullptr if the factory is gone or has no active skin.
std::shared_ptr<engine::Texture> PictureOfProducer(const ProducerCellData& row) {
  if (row.ProducerType == Kivra::Blueprint::MultiCollectType::FarmCrop) {
    return ResourceHelper::GetStuffIconTextureById(row.RefID);
  }
  auto factory = GetOrNull(DataManager::Instance().Factories, std::int64_t{row.ID});
  auto skin = factory ? factory->ActiveSkinRef : nullptr;
  return skin ? ResourceHelper::GetFactoryIconTextureByName(skin->BundleNumber(), skin->Name()) : nullptr;
}

}  // namespace

void ProducerCellData::Add(std::int64_t id, std::int32_t stuffRefID, std::int32_t count) {
  ProductCellData& product = *ProductList.emplace_back(std::make_shared<ProductCellData>());
  product.ID = id;
  product.RefID = stuffRefID;
  product.Count = count;
}

std::vector<std::int64_t> ProducerCellData::SelectedIDs() const {
  std::vector<std::int64_t> ids;
  for (const auto& product : ProductList) {
    if (product->IsSelected) ids.push_back(product->ID);
  }
  return ids;
}

void MultiCollectProducerSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another kind becomes nullptr here, and OnClick() then ignores touches.
  data = std::dynamic_pointer_cast<ProducerCellData>(cellData);
  if (!data) return;
  object->At<engine::TextureWidget>("Image")->texture = PictureOfProducer(*data);
  productGrid->InitData();
  productGrid->ResetPosition();
  productGrid->ChangeItem({data->ProductList.begin(), data->ProductList.end()});
  productGrid->UpdateAll();
  UpdateSelected();
}

// Needs data, so callers check it first. With three products, none selected gives a gray picture
// on a gray box, one or two a coloured picture on a gray box, and three a coloured picture on a
// brown box.
void MultiCollectProducerSlot::UpdateSelected() {
  std::size_t chosen = data->SelectedIDs().size();
  auto* picture = object->At<engine::TextureWidget>("Image");
  chosen > 0 ? WidgetExtensions::SetColoredShader(picture) : WidgetExtensions::SetGrayscaledShader(picture, 1);
  object->At<engine::Sprite>("Image/BG")->spriteName =
      chosen == data->ProductList.size() ? "StitchBoxBrown" : "StitchBoxGray";
}

void MultiCollectProducerSlot::OnClick() {
  auto* screen = GetComponentInParent<MultiCollectWidget>();
  if (!data || !screen) return;
  // Selects only if nothing in the row is selected yet. So none of its products is in the screen's
  // total, and the room check below counts none twice. The row is taken whole or not at all: three
  // products of 2 items need room for 6.
  bool chooses = data->SelectedIDs().empty();
  std::int64_t count = 0;
  for (const auto& product : data->ProductList) count += product->Count;
  if (chooses && !HasRoomToCollect(*screen, count)) return;
  for (const auto& product : data->ProductList) product->IsSelected = chooses;
  productGrid->UpdateAll();
  UpdateSelected();
  screen->UpdateGauge();
}

void MultiCollectProductSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  data = std::dynamic_pointer_cast<ProductCellData>(cellData);
  if (!data) return;
  object->At("Selected")->SetActive(data->IsSelected);
  object->At<TItemView>("Item")->SetItem(TItemType::Stuff, data->RefID, data->Count, false);
}

void MultiCollectProductSlot::OnClick() {
  auto* screen = GetComponentInParent<MultiCollectWidget>();
  // Only selecting needs room; a product can be deselected even when the storage is full.
  if (!data || !screen || (!data->IsSelected && !HasRoomToCollect(*screen, data->Count))) return;
  data->IsSelected = !data->IsSelected;
  object->At("Selected")->SetActive(data->IsSelected);
  GetComponentInParent<MultiCollectProducerSlot>()->UpdateSelected();
  screen->UpdateGauge();
}
