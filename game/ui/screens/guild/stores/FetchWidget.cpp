/*
 * Asks how many of the chosen goods to take from the guild's stores, and requests their removal if
 * the player has room. Open() passes in the row object of the stores' screen, which the amount
 * chooser then changes directly. For goods that expire, SetApply() also requests the batches, and
 * the answer comes back through the subscription in OnUpdateView() to SetBarnDetailList().
 */
#include "game/ui/screens/guild/stores/FetchWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/DetailedSlot.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/stores/AmountChooser.h"
#include "game/ui/screens/guild/stores/AssStorageItemSlot.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/wire/AssociationStorage.h"
#include "schema/wire/Barn.h"
#include "schema/wire/WareHouse.h"

static const engine::Declares<FetchWidget, PopupBaseType1> declaredFetchWidget("FetchWidget", [](auto& type) {
  type.Field("amount", &FetchWidget::amount);
  type.Operation("OnClickFetch", &FetchWidget::OnClickFetch);
  type.Operation("OnClickClose", &FetchWidget::OnClickClose);
  type.Operation("OnNavigateBack", &FetchWidget::OnClickClose);
});

void FetchWidget::Open(std::shared_ptr<AssStorageItemData> goods) {
  WidgetManager::Instance().Show<FetchWidget>([&](FetchWidget* popUp) { popUp->data = goods; });
}

// Types other than crops and stuff give `None`. The stores' screen uses this mapping for gifts
// too, so a change here affects both directions.
Kivra::WarehouseType FetchWidget::WarehouseOf(StorageType type) {
  return type == StorageType::Crop    ? Kivra::WarehouseType::Silo
         : type == StorageType::Stuff ? Kivra::WarehouseType::Bran
                                      : Kivra::WarehouseType::None;
}

void FetchWidget::Start() {
  SetupViewTransform(object->At("Child"));
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
}

void FetchWidget::OnUpdateView() {
  GuildScreens::HideWithMembership(*this);
  // Subscribes before SetApply() sends the request, so that the answer finds a listener.
  Guild()
      .BarnItemDetailTold
      .Subscribe([this](const auto& news) {
        // An answer may belong to goods shown earlier, so it is used only if it names the goods
        // now on view.
        if (data && news->BarnItemRef() == data->RefID) SetBarnDetailList(news->BarnDetailList());
      })
      .EndWith(whileShown);
  SetApply();
}

void FetchWidget::SetApply() {
  auto stuff = data ? Designs().Stuff->Item(data->RefID) : nullptr;
  if (!stuff) return;
  // An expire time of 0 means that the goods keep. The list of batches is then hidden and no
  // details are requested.
  bool spoils = stuff->ExpireTime() > 0;
  viewTransform->At("ListBG")->SetActive(spoils);
  if (spoils) NetworkHelper::AssociationStorageBarnItemDetail(data->RefID, Guild().AssociationId());
  auto texts = BlueprintExtensions::L10N(stuff);
  GuildScreens::Write(viewTransform.Get(), "Desc", texts->Desc());
  GuildScreens::Write(viewTransform.Get(), "Name", texts->ExtName());
  viewTransform->At<engine::TextureWidget>("Icon")->texture =
      ResourceHelper::GetItemIconTextureByName(data->TextureName);
  amount->Choose(data);
}

// Makes one line for each batch, with its day and its count, in the order received.
void FetchWidget::SetBarnDetailList(const std::vector<std::shared_ptr<Kivra::BarnDetailItem>>& batches) {
  std::vector<std::shared_ptr<DetailedData>> lines;
  for (const auto& batch : batches)
    lines.push_back(std::make_shared<DetailedData>(batch->Day(), batch->BarnItemCount()));
  viewTransform->At<UIReuseGrid>("ListBG/List/View/Rows")->Fill(lines);
}

void FetchWidget::OnClickFetch() {
  if (!IsExpanded() || !data || data->UsedCount < 1 || amount->isWaiting) return;
  const MyAvatarData& player = Me();
  // Stuff goes to the player's barn, and goods of other types are counted against the silo.
  const auto& own = data->StorageType == StorageType::Stuff ? player.Stuff : player.Seed;
  // Filling the store exactly is allowed. With a capacity of 100 and 95 in use, 5 pass and 6 bring
  // up the alert; the pop-up stays open, so the player can lower the amount.
  if (own->Capacity() < own->TotalCount() + data->UsedCount)
    return WidgetManager::Instance().Alert(AlertMessageType::Info, "Alliance_Desc_52");
  // Has to be set before SetBtnType(), which reads it to disable the button. It also stops a
  // second request at the check above.
  amount->isWaiting = true;
  amount->SetBtnType();
  // If the request is refused, the screen of the guild's stores below this pop-up closes, too.
  NetworkHelper::AssociationStorageItemRemove(Guild().AssociationId(), WarehouseOf(data->StorageType), data->RefID,
                                              static_cast<std::int32_t>(data->UsedCount))
      ->Releasing(NetworkHelper::Guard(engine::Guarded(this, [this] { OnClickClose(); })));
}

void FetchWidget::OnClickClose() {
  // The row is shared with the stores' screen and would keep the amount. With 0, Choose() begins
  // at 1 when the same row is opened again.
  if (data) data->UsedCount = 0;
  Hide();
}
