/*
 * Draws an entry of the stock box, which is either a purchase or a reward in crystals from an
 * offerwall. UpdateData stores the cell and chooses the view by whether Billing is set. Both views
 * use the same template and call ShowFrame first, which shows the parts for one kind and hides
 * those for the other. A click is passed to the StockBoxWidget that contains the slot.
 */
#include "game/ui/screens/boxes/StockBoxSlot.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/foundation/ServerTime.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/TTimer.h"
#include "game/ui/screens/boxes/StockBoxWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Billing.h"

static const engine::Declares<StockBoxSlot> declaredStockBoxSlot("StockBoxSlot", [](auto& type) {
  type.Operation("OnClickGetItem", &StockBoxSlot::OnClickGetItem);
  type.Operation("OnTimeOut", &StockBoxSlot::OnTimeOut);
});

void StockBoxSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  itemData = std::dynamic_pointer_cast<StockCellData>(cellData);
  if (!itemData) return;
  itemData->Billing ? UpdateBillingView() : UpdateOfferwallView();
}

// Uses itemData without a check, so both views test it before they call this.
void StockBoxSlot::ShowFrame(const char* sprite, bool isCollectable) const {
  object->At("type_billing")->SetActive(itemData->Billing != nullptr);
  object->At("type_offerwall")->SetActive(itemData->OfferwallReward != nullptr);
  object->At("item/qty")->SetActive(itemData->OfferwallReward != nullptr);
  GetComponent<engine::Sprite>()->spriteName = sprite;
  object->At<TButtonEnabler>("collect")->enableButton = isCollectable;
}

void StockBoxSlot::UpdateBillingView() {
  constexpr int kDaysThatAreCounted = 99;
  if (!itemData || !itemData->Billing) return;
  const StockCellData& data = *itemData;
  engine::DateTime now = ServerNow();
  bool isCollectable = data.IsCollectable();
  // An entry that can't be collected gets the "Off" frame even if it needs an alert.
  ShowFrame(!isCollectable       ? "Raft_Boxbg02Off"
            : data.isNeedAlert() ? "Raft_Boxbg02Red"
                                 : "Raft_Boxbg02",
            isCollectable);

  auto* billing = object->At("type_billing");
  // An end 30 days ahead is counted down. One 120 days ahead is not, nor is one that has passed.
  bool isCountedDown = data.endAt > now && data.endAt - now < engine::TimeSpan::FromDays(kDaysThatAreCounted);
  billing->At("end_at")->SetActive(isCountedDown);
  billing->At("end_at/icon")->SetActive(data.isNeedAlert());
  auto* timer = billing->At<TTimer>("end_at");
  // Stopping matters when the slot showed another entry before, whose countdown would otherwise go
  // on.
  isCountedDown ? timer->StartTimer(data.endAt, false) : timer->StopTimer();

  billing->At<engine::Label>("title")->text = data.title;
  // The notice of expiry replaces even the entry's own description. The general text appears only
  // if that description is empty.
  billing->At<engine::Label>("desc")->text = !isCollectable      ? StringUtil::GetUIString("StockBox_Expired_Desc")
                                             : data.desc.empty() ? StringUtil::GetUIString("StockBox_Desc")
                                                                 : data.desc;
  // The function holds a copy of the purchase time instead of itemData, which the next UpdateData
  // replaces. It asks for the server's time on each call, so the text can grow older.
  age_ = ShowAge(billing->At<engine::Label>("billing_time"), [boughtAt = data.Billing->BillingAt()] {
    return StringUtil::GetPastTimeSpanString(ServerNow(), boughtAt);
  });
  object->At<engine::TextureWidget>("item/icon")->texture = data.iconTex;
}

// These rewards have no end and can always be collected. Only this view fills in the quantity,
// which ShowFrame hides for purchases.
void StockBoxSlot::UpdateOfferwallView() {
  if (!itemData || !itemData->OfferwallReward) return;
  ShowFrame("Raft_Boxbg02", true);
  object->At<engine::TextureWidget>("item/icon")->texture = ResourceHelper::GetItemIconTextureByName("Crystal");
  object->At<engine::Label>("item/qty")->text = ToNumberString(itemData->OfferwallReward->Crystal());
}

// Does nothing if the slot is not inside a StockBoxWidget.
void StockBoxSlot::OnClickGetItem() {
  if (auto* box = GetComponentInParent<StockBoxWidget>()) box->OnClickGetItem(*this);
}
