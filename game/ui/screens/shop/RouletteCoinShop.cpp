/*
 * Matches the player's payment offers with the design records of coin packs and shows them in a
 * fixed row of slots, next to a label with the number of coins held. Start() fills the slots once
 * and then listens for ticket changes, which refresh only the label; the slots stay as they are
 * until SetShopData() runs again. For each pack the offer decides what is bought, while the design
 * record with the same ID supplies the quantities on the slot. The offer ends up in the
 * TSaleItemButton on the buy button's object.
 */
#include "game/ui/screens/shop/RouletteCoinShop.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/content/StringTextHelper.h"
#include "game/ui/screens/shop/MultiShopSlot.h"
#include "game/ui/screens/shop/ShopWares.h"
#include "game/ui/screens/shop/TSaleItemButton.h"
#include "schema/design/Billing.h"
#include "schema/wire/Billing.h"

#include <fmt/format.h>

using SlotsInfo = RouletteCoinShop::SlotsInfo;

static const engine::DeclaresRecord<SlotsInfo> declaredSlotsInfo("SlotsInfo", [](auto& type) {
  type.Field("shopSlot", &SlotsInfo::_shopSlot);
  type.Field("slotName", &SlotsInfo::_slotName);
  type.Field("price", &SlotsInfo::_price);
  type.Field("increasePercent", &SlotsInfo::_increasePercent);
  type.Field("increasePercentSticker", &SlotsInfo::_increasePercentSticker);
  type.Field("buyButton", &SlotsInfo::_buyButton);
});
static const engine::Declares<RouletteCoinShop> declaredRouletteCoinShop("RouletteCoinShop", [](auto& type) {
  type.Field("haveRouletteCoinField", &RouletteCoinShop::_haveRouletteCoinField);
  type.Field("slots", &RouletteCoinShop::_slots);
  type.Operation("OnClick_BuyRouletteCoin", &RouletteCoinShop::OnClick_BuyRouletteCoin);
});

void RouletteCoinShop::Start() {
  SetShopData();
  // The lambda holds a bare `this`, so the subscription has to end together with the component.
  Me().Ticket->FxChangedAt.Subscribe([this] { UpdateHavingCoin(); }).EndWith(this);
}

void RouletteCoinShop::UpdateHavingCoin() {
  const StorageTicketData& tickets = *Me().Ticket;
  _haveRouletteCoinField->text =
      std::to_string(tickets.GetRouletteCoinCount(true) + tickets.GetRouletteCoinCount(false));
}

void RouletteCoinShop::SetShopData() {
  std::size_t shown = 0;
  for (const auto& offer : Me().PaymentEventList) {
    auto pack = Designs().Crystal->Item(offer->ID());
    // `shown` grows only for accepted packs, so the slots fill from the front without gaps and the
    // loop below can hide the rest by index.
    if (pack && ShopWares::IsRouletteCoinPack(*offer) && shown < _slots.size()) {
      _slots[shown++].SetSlotInfo(*pack, offer);
    }
  }
  for (std::size_t i = 0; i < _slots.size(); i++) _slots[i]._shopSlot->object->SetActive(i < shown);
}

void SlotsInfo::SetSlotInfo(const Kivra::Blueprint::Crystal& pack, std::shared_ptr<Kivra::SaleItem> offer) {
  std::int32_t gift = pack.GiftCrystalQty(), paid = pack.CrystalQty();
  // `_payButton` is not among the declared fields, so it is looked up here, before SetBuyFunc()
  // and SetView() need it. Its label must also be set before SetView(), which writes the price
  // text into it.
  _payButton = _buyButton->GetComponent<TSaleItemButton>();
  _payButton->uiLabel = _price;
  _slotName->text =
      fmt::format("{} {}", StringUtil::GetUIString("ShopItem_RouletteCoin"), paid) +
      StringTextHelper::SetColorCodeInText("+" + ToNumberString(gift), StringTextHelper::TextColor::ShopBonusColor);
  // The division rounds down: 30 paid coins with 10 free ones give 1000 / 30 = 33%. A pack with no
  // paid coins shows 0% instead of dividing by zero.
  _increasePercent->text =
      gift == 0 ? "" : fmt::format("{}%", paid == 0 ? 0 : static_cast<std::int32_t>(std::int64_t{gift} * 100 / paid));
  _increasePercentSticker->SetActive(gift != 0);
  // SetBuyFunc() must come before SetView(), which puts a question before the handlers if the price is in crystals.
  SetBuyFunc();
  _payButton->SetView(std::move(offer));
  // Has to follow SetView(), which sets `enableButton` itself according to the offer.
  _payButton->GetComponent<TButtonEnabler>()->enableButton = false;
}

void SlotsInfo::SetBuyFunc() {
  // Clearing first keeps the handler from being added twice when the slot is filled again.
  _payButton->onClick.Clear();
  _payButton->onClick.Add(_shopSlot.Get(), "OnClickBuy");
}

void SlotsInfo::SetClickButtonFunction(Core::Action<> action) { _buyButton->onClick.Add(std::move(action)); }

// Only writes to the log: each pack has a button of its own that buys it.
void RouletteCoinShop::OnClick_BuyRouletteCoin() { DCon::Log("BUY BUTTON"); }

void RouletteCoinShop::SetBuyButtonFunctions(const std::vector<Core::Action<>>& actions) {
  for (std::size_t i = 0; i < std::min(actions.size(), _slots.size()); i++) {
    _slots[i].SetClickButtonFunction(actions[i]);
  }
}
