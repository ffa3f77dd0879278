#include "game/ui/screens/pets/PetGoodsSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/world/helpers/GOHelper.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Common.h"

static const engine::Declares<PetGoodsSlot> declaredPetGoodsSlot("PetGoodsSlot", [](auto& type) {
  type.Operation("OnPressSlot", &PetGoodsSlot::OnPressSlot);
  type.Operation("OnReleaseSlot", &PetGoodsSlot::OnReleaseSlot);
  type.Operation("OnClickBuy", &PetGoodsSlot::OnClickBuy);
});

void PetGoodsSlot::UpdateSlot(std::shared_ptr<Kivra::Blueprint::TicketShopItem> item, int) {
  slot = std::move(item);
  watchingPrice_.Clear();
  if (!slot || !slot->Ticket()) return;
  object->At<engine::TextureWidget>("Icon")->texture =
      ResourceHelper::GetTicketIconTextureById(slot->Ticket()->ItemRef());
  object->At<engine::Label>("Count")->text = std::to_string(slot->Ticket()->Count());

  MyAvatarData& player = Me();
  auto* currency = object->At<engine::TextureWidget>("Btn/Icon");
  auto* price = object->At<engine::Label>("Btn/Label");
  if (slot->CostTicketQty() > 0) {
    currency->texture = ResourceHelper::GetTicketIconTextureById(slot->CostTicket());
    price->text = std::to_string(slot->CostTicketQty());
    auto compare = [this, price](engine::DateTime) {
      bool isEnough = Me().Ticket->GetCount(slot->CostTicket()) >= slot->CostTicketQty();
      WidgetExtensions::SetFulfilled(price, isEnough);
      GOHelper::GetOrAddComponent<TButtonEnabler>(object->At("Btn"))->enableButton = isEnough;
    };
    player.Ticket->FxChangedAt.Subscribe(compare).EndWith(watchingPrice_);
  } else if (slot->CostCrystal() > 0) {
    currency->texture = ResourceHelper::GetItemIconTextureByName("Crystal");
    price->text = std::to_string(slot->CostCrystal());
    TDoubleClickButton::BeforeCrystals(object->At("Btn"));
    auto compare = [this, price](std::int32_t) {
      WidgetExtensions::SetFulfilled(price, Me().Money->Crystal() >= slot->CostCrystal());
    };
    player.Money->FxCrystal.Subscribe(compare).EndWith(watchingPrice_);
  }
}

void PetGoodsSlot::OnPressSlot() {
  if (!slot || !slot->Ticket()) return;
  TItem{TItemType::Ticket, slot->Ticket()->ItemRef()}.ShowTooltip(object, {.tellsStock = true});
}

void PetGoodsSlot::OnReleaseSlot() { TItem::HideTooltip(); }
