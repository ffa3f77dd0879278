/*
 * Collects ripe crops or finished factory products in one request, while a right bought with a
 * ticket is running. collectType decides which storage, rows and request are used, so it must be
 * set before OnSetupView(). That method builds the rows and selects what fits; afterwards the
 * slots change the selection in the shared cell data and call UpdateGauge(). OnClickCollect()
 * drops what is no longer there and sends the rest. UpdateButton() switches between collecting and
 * using a ticket, according to the end time of the right.
 */
#include "game/ui/screens/farm/MultiCollectWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/events/MultiCollectData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/net/requests/FactoryProductRequests.h"
#include "game/net/requests/FarmRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/TTimer.h"
#include "game/ui/screens/farm/MultiCollectSlots.h"
#include "game/ui/screens/shared/CoverScreen.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Factory.h"
#include "schema/wire/FactoryProduct.h"

#include <algorithm>

static const engine::Declares<MultiCollectWidget, PopupBaseType1> declaredMultiCollectWidget(
    "MultiCollectWidget", [](auto& type) {
      type.Field("producerGrid", &MultiCollectWidget::producerGrid);
      type.Operation("OnClickCollect", &MultiCollectWidget::OnClickCollect);
      type.Operation("OnClickUseTicket", &MultiCollectWidget::OnClickUseTicket);
      type.Operation("OnClickClose", &MultiCollectWidget::OnClickClose);
      type.Operation("OnNavigateBack", &MultiCollectWidget::OnClickClose);
      type.Operation("OnTicketTimeout", &MultiCollectWidget::OnTicketTimeout);
    });

// A ticket may be looked up for a type it gives no right to; the result is then nullptr.
// UpdateButton() uses this to pass over unsuitable tickets.
static std::shared_ptr<Kivra::Blueprint::MultiCollect> FindRightOfTicket(std::int32_t ticketRefID,
                                                                         Kivra::Blueprint::MultiCollectType type) {
  for (const auto& [id, right] : Designs().MultiCollect->Records()) {
    if (right->Ticket() == ticketRefID && right->Type() == type) return right;
  }
  return nullptr;
}

void MultiCollectWidget::Start() { SetupViewTransform(object->At("Child")); }

bool MultiCollectWidget::CollectsCrops() const { return collectType == Kivra::Blueprint::MultiCollectType::FarmCrop; }

void MultiCollectWidget::OnSetupView() {
  MyAvatarData& me = Me();
  // Must come before the selection below, since IsStorageFull() reads the storage.
  storage = CollectsCrops() ? me.Seed : me.Stuff;
  if (CollectsCrops()) UpdateFarmSlot();
  if (collectType == Kivra::Blueprint::MultiCollectType::FactoryProduct) UpdateFactorySlot();

  for (const auto& row : rows) {
    for (const auto& product : row->ProductList) {
      // Each product selected takes room from those after it, so selectedCount has to grow within
      // the loop. With capacity 100 and 95 items stored, products of 3, 3 and 2 are judged at 98,
      // 101 and 100: the second is left out, the third still fits.
      product->IsSelected = !IsStorageFull(product->Count);
      if (product->IsSelected) selectedCount += product->Count;
    }
  }
  producerGrid->Fill(rows);

  engine::SceneObject* gauge = object->At("Child/GaugePanel/Storage");
  gauge->At("Icon/0")->SetActive(CollectsCrops());
  gauge->At("Icon/1")->SetActive(!CollectsCrops());
  // This bar shows what is stored already; UpdateGauge() sets the other one, which adds the
  // selection.
  gauge->At<engine::ProgressBar>("Gauge")->SetValue(PartOfStorage(storage->TotalCount()));
  UpdateGauge();
  UpdateButton();
}

// The row is owned through a shared pointer, so the returned reference stays valid when more rows
// are added.
ProducerCellData& MultiCollectWidget::AddRow(std::int32_t id, std::int32_t refID) {
  ProducerCellData& row = *rows.emplace_back(std::make_shared<ProducerCellData>());
  row.ID = id;
  row.RefID = refID;
  row.ProducerType = collectType;
  return row;
}

// The row keeps the factory's number and each product its ProductNo(), the pair that
// FactoryCollect() sends. A product without a recipe is left out, as its quantity comes from
// there.
void MultiCollectWidget::UpdateFactorySlot() {
  TownObjects::ForEachShown(DataManager::Instance().Factories, [this](const std::shared_ptr<FactoryData>& factory) {
    if (!factory->FactoryRef || !factory->HasCompleteProduct()) return;
    ProducerCellData& row = AddRow(static_cast<std::int32_t>(factory->FactoryID), factory->FactoryRef->ID());
    for (const auto& product : factory->GetCompleteProductList()) {
      auto recipe = Designs().FactoryRecipe->Item(product->ItemRef());
      if (recipe) row.Add(product->ProductNo(), product->ItemRef(), recipe->Quantity());
    }
  });
}

void MultiCollectWidget::UpdateFarmSlot() {
  TownObjects::ForEachShown(DataManager::Instance().Farms, [this](const std::shared_ptr<FarmData>& plot) {
    if (!plot->HasCrop() || !plot->CanHarvest()) return;
    std::int32_t crop = plot->CropRef->ID();
    // Plots are grouped by crop, so the row's ID is the crop and the product's ID is the plot.
    // Ripe plots 3 and 7 with crop 5 give one row 5 with products 3 and 7.
    auto known = std::ranges::find(rows, crop, &ProducerCellData::ID);
    (known != rows.end() ? **known : AddRow(crop, crop)).Add(plot->FarmID, crop, plot->CropRef->FruitQty());
  });
}

// `count` comes on top of the selection, so it must not include products already selected. Filling
// the storage exactly is allowed.
bool MultiCollectWidget::IsStorageFull(std::int64_t count) const {
  return storage->Capacity() < storage->TotalCount() + count + selectedCount;
}

// A storage without capacity gives 0 instead of a division by zero.
float MultiCollectWidget::PartOfStorage(std::int64_t count) const {
  return storage->Capacity() > 0 ? static_cast<float>(count) / static_cast<float>(storage->Capacity()) : 0;
}

// Counts anew from the flags rather than adjusting the old total, so the slots need only set
// IsSelected before calling it. With 5 items selected and room for 8, the text is "5/8".
void MultiCollectWidget::UpdateGauge() {
  selectedCount = 0;
  for (const auto& row : rows) {
    for (const auto& product : row->ProductList) selectedCount += product->IsSelected ? product->Count : 0;
  }
  engine::SceneObject* gauge = object->At("Child/GaugePanel/Storage");
  gauge->At<engine::ProgressBar>("ExpectGauge")->SetValue(PartOfStorage(selectedCount + storage->TotalCount()));
  gauge->At<engine::Label>("Text")->text =
      ToNumberString(selectedCount) + "/" + ToNumberString(storage->Capacity() - storage->TotalCount());
}

void MultiCollectWidget::UpdateButton() {
  MyAvatarData& me = Me();
  engine::DateTime endAt = me.MultiCollects->Get(collectType);
  bool isActive = endAt > ServerNow();
  object->At("Child/RemainTime")->SetActive(isActive);
  object->At("Child/GaugePanel/Button")->SetActive(isActive);
  object->At("Child/GaugePanel/ButtonUseTicket")->SetActive(!isActive);
  // While the right is running no ticket is needed, so the search below is skipped.
  if (isActive) return object->At<TTimer>("Child/RemainTime/Label")->StartTimer(endAt, false);

  // Takes the first ticket that the player still holds and that gives a right for this type.
  // OnClickUseTicket() relies on the ticketRef stored here.
  auto held = std::ranges::find_if(me.Ticket->Items, [this](const auto& ticket) {
    return ticket->Count > 0 && FindRightOfTicket(ticket->RefID, collectType);
  });
  bool hasTicket = held != me.Ticket->Items.end();
  if (hasTicket) ticketRef = (*held)->RefID;
  object->At<engine::TextureWidget>("Child/GaugePanel/ButtonUseTicket/Ticket")->texture =
      hasTicket ? ResourceHelper::GetTicketIconTextureById(ticketRef) : nullptr;
}

// The rows date from the opening of the screen, and plots or factories may have changed since.
// Although const, this changes the selection, because the rows only point to their products.
void MultiCollectWidget::LeaveOutWhatIsGone() const {
  const DataManager& data = DataManager::Instance();
  auto isThere = [&](std::int64_t producer, std::int64_t id) {
    // A plot is found by the product's ID alone, a factory product by the row's ID and its own
    // number. If the plot is missing, the factory stays nullptr too and the result is false.
    if (auto plot = CollectsCrops() ? GetOrNull(data.Farms, id) : nullptr) return plot->HasCrop() && plot->CanHarvest();
    auto factory = CollectsCrops() ? nullptr : GetOrNull(data.Factories, producer);
    return factory &&
           std::ranges::count(factory->GetCompleteProductList(), id, [](auto& one) { return one->ProductNo(); });
  };
  for (const auto& row : rows) {
    // The `&=` can only take a selection away, so products the player left out stay out.
    for (const auto& product : row->ProductList) product->IsSelected &= isThere(row->ID, product->ID);
  }
}

// Makes one entry for each factory with something selected. Returns nullptr if there is none,
// which tells OnClickCollect() not to send anything.
NetworkHelper::Context MultiCollectWidget::FactoryCollect() const {
  std::vector<std::shared_ptr<Kivra::FactoryProductCollect>> factories;
  for (const auto& row : rows) {
    if (row->SelectedIDs().empty()) continue;
    auto& factory = factories.emplace_back(std::make_shared<Kivra::FactoryProductCollect>());
    factory->SetFactoryNo(row->ID);
    factory->SetProductNoList(row->SelectedIDs());
  }
  return factories.empty() ? nullptr : NetworkHelper::SendFactoryProductCollectMulti(factories);
}

// The rows do not matter to the request: the plots of all crops go into one list. As in
// FactoryCollect(), nullptr means that nothing is selected.
NetworkHelper::Context MultiCollectWidget::FarmCollect() const {
  NetworkHelper::FarmNumbers plots;
  for (const auto& row : rows) {
    for (std::int64_t farmNo : row->SelectedIDs()) plots.push_back(static_cast<std::int32_t>(farmNo));
  }
  return plots.empty() ? nullptr : NetworkHelper::SendFarmCropCollectMulti(plots);
}

void MultiCollectWidget::OnClickCollect() {
  if (!IsExpanded()) return;
  // Must run before the request is built, since both kinds of request read the selection.
  LeaveOutWhatIsGone();
  auto request = CollectsCrops() ? FarmCollect() : FactoryCollect();
  if (!request) {
    producerGrid->Fill(rows);  // removes the ticks at products that are gone
    return UpdateGauge();
  }
  request->Releasing(CoverScreen(kID))->Then(object, [](std::string) { UIManager::Instance().ChangeToBasicState(); });
}

void MultiCollectWidget::OnClickUseTicket() {
  // Finds the right again from the ticket that UpdateButton() chose, and does nothing if there is
  // none for this type.
  auto right = FindRightOfTicket(ticketRef, collectType);
  if (!IsExpanded() || !right) return;
  NetworkHelper::SendMultiCollectBuy(right->ID())
      ->Releasing(CoverScreen(kID))
      ->Then(object, [this](std::string result) {
        // Runs whatever the result is, so that the buttons follow the end time now on record; only
        // the message depends on success.
        UpdateButton();
        if (result == "Success") WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_MultiCollectActivated");
      });
}

// Reads the end time again first, so a right that has meanwhile been extended gets a new timer.
// The screen stays open as long as HasTicketCount() gives at least 1.
void MultiCollectWidget::OnTicketTimeout() {
  UpdateButton();
  if (Me().MultiCollects->HasTicketCount(collectType) < 1) OnClickClose();
}
