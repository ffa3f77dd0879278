/*
 * Compares the needed goods with what the barn and the silo hold, and sells the missing ones for
 * crystals. OnUpdateView builds one slot for each known item, and UpdateItemQtys fills in the
 * counts, the two lists of missing goods and the price. It runs again when either storage changes.
 * OnOkClick sends up to two purchases, and OnBought finishes once both lists are empty. Finish
 * runs `okHandler`, while leaving without a purchase runs `cancelHandler`.
 */
#include "game/ui/framework/dialogs/CrystalPaymentWidget.h"

#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/Prices.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/TItemType.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/ShopRequests.h"
#include "game/services/SoundManager.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"

#include <algorithm>
#include <utility>

using engine::SceneObject;
using Kivra::Blueprint::StuffType;

static const engine::Declares<CrystalPaymentWidget, PopupBaseType1> declaredCrystalPaymentWidget(
    "CrystalPaymentWidget", [](auto& type) {
      type.Field("msgText", &CrystalPaymentWidget::msgText);
      type.Field("crystalCountText", &CrystalPaymentWidget::crystalCountText);
      type.Field("grid", &CrystalPaymentWidget::grid);
      type.Field("slotPrefab", &CrystalPaymentWidget::slotPrefab);
      type.Operation("OnNavigateBack", &CrystalPaymentWidget::OnNavigateBack);
    });

void CrystalPaymentWidget::Start() {
  SetupViewTransform(object->Find("Child"));
  SoundManager::Instance().PlayUI(-1, "2D-Alert-Prohibition", 1.361f, false);
}

void CrystalPaymentWidget::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  for (auto* path : {"Close", "back"}) {
    viewTransform->At<engine::Button>(path)->onClick.Add([this] { OnCancelClick(); });
  }
  viewTransform->At<engine::Button>("Okay")->onClick.Add([this] {
    // ShowPrice shows this button only if there is nothing to pay, so it continues without a
    // purchase.
    if (IsExpanded()) Finish();
  });
  ObservableTriggerExtensions::OnClickWithConfirmAsObservable(viewTransform->Find("Crystal"))
      .Subscribe([this] { OnOkClick(); })
      .EndWith(this);
  StorageStuffData &barn = *Me().Stuff, &silo = *Me().Seed;
  // One flag stands for both storages: it is true while at least one of them is locked.
  auto either = [](bool barnIsLocked, bool siloIsLocked) { return barnIsLocked || siloIsLocked; };
  viewTransform->At<TWaitPanel>("WaitPanel")->Bind(barn.Lock.CombineLatest(either, silo.Lock)).EndWith(this);
  barn.ChangedAt.Merge(silo.ChangedAt).Subscribe([this] { UpdateItemQtys(); }).EndWith(this);
}

// Creates the slots anew, because the dialog may be shown again for other goods before it has closed.
void CrystalPaymentWidget::OnUpdateView() {
  // The old slots have to go at once, because UpdateItemQty finds slots by name and could
  // otherwise find an old one for the same item.
  for (SceneObject* slot : grid->object->Children()) slot->DestroyNow();
  for (auto& item : needItems) {
    auto stuff = Designs().Stuff->Item(item->ItemRef());
    if (stuff) AddItemSlot(TItemType::Stuff, stuff->ID(), stuff->Name());
  }
  grid->Reposition();
  UpdateItemQtys();
}

void CrystalPaymentWidget::AddItemSlot(TItemType itemType, std::int32_t itemRef, std::string_view iconName) {
  SceneObject* slot = SceneObject::Instantiate(slotPrefab->Root(), grid->object);
  // The name is the key by which UpdateItemQty finds the slot again.
  slot->SetName(std::to_string(itemRef));
  slot->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetItemIconTextureByName(iconName);
  slot->GetComponent<TItemTooltip>()->SetItem(itemType, itemRef);
}

void CrystalPaymentWidget::UpdateItemQtys() {
  // Starts from nothing each time, so that repeated calls do not add the same goods twice.
  lackSeed.clear();
  lackItem.clear();
  crystalLackBarn = crystalLackSilo = 0;
  for (auto& item : needItems) UpdateItemQty(*item);
  // If the barn's goods cost 12 and the silo's 5, the total is 17. With an override of 10 it is
  // 10, whatever is missing.
  totalCrystalsToPay = overrideCrystalCost != 0 ? overrideCrystalCost : crystalLackBarn + crystalLackSilo;
  ShowPrice();
}

// Adds one item to the missing goods and the price, and updates its slot. If 10 are needed and 3
// are held, 7 are missing and the 3 is put in colour tags before "/10". If 12 are held, the
// difference is -2, so nothing is added and the text is "12/10".
void CrystalPaymentWidget::UpdateItemQty(const Kivra::MaterialItem& item) {
  auto stuff = Designs().Stuff->Item(item.ItemRef());
  if (!stuff) return;
  bool isSeed = stuff->Type() == StuffType::Silo;
  std::int64_t held = (isSeed ? Me().Seed : Me().Stuff)->FindItemByRefID(item.ItemRef());
  std::int64_t missing = item.Count() - held;
  std::string text = ToNumberString(held);
  if (missing > 0) {
    auto lack = std::make_shared<Kivra::MaterialItem>();
    lack->SetItemRef(item.ItemRef());
    lack->SetCount(static_cast<std::int32_t>(missing));
    (isSeed ? lackSeed : lackItem).push_back(lack);
    (isSeed ? crystalLackSilo : crystalLackBarn) += DataHelper::CalcCrystalOnItemPrice(item.ItemRef(), missing);
    text = "[FC321D]" + text + "[-]";
  }
  SceneObject* slot = grid->object->Find(std::to_string(item.ItemRef()));
  // The price already includes the item at this point, so a missing slot affects only the display.
  if (!slot) return;
  slot->GetComponent<TItemTooltip>()->SetCountAtTop(held, item.Count());
  slot->At<engine::Label>("Value")->text = text + "/" + ToNumberString(item.Count());
}

void CrystalPaymentWidget::ShowPrice() {
  // The price decides here, not the lists of missing goods. Exactly one of the two buttons is
  // visible.
  bool isEnough = totalCrystalsToPay < 1;
  msgText->text = StringUtil::GetUIString(isEnough ? "CrystalPayment_EnoughGoods" : "CrystalPayment_LackGoods");
  viewTransform->At("Crystal")->SetActive(!isEnough);
  viewTransform->At("Okay")->SetActive(isEnough);
  TDoubleClickButton::SetPrice(viewTransform->At("Crystal"), std::max(totalCrystalsToPay, 0));
  if (!isEnough) crystalCountText->text = ToNumberString(totalCrystalsToPay);
}

void CrystalPaymentWidget::OnOkClick() {
  if (!IsExpanded()) return;
  // The caller pays in this case, so no storage is locked and no purchase is sent.
  if (skipBuyMaterial) return Finish();
  auto offerCrystals = [this] {
    OnCancelClick();  // otherwise this dialog would lie over the shop
    UIManager::Instance().ShowDiamondShopWidget(nullptr);
  };
  // Checks the total first. Otherwise only one of the two purchases might succeed, and the action could not continue.
  if (Me().Money->Crystal() < totalCrystalsToPay) return offerCrystals();
  auto barn = Me().Stuff, silo = Me().Seed;
  // The lock is taken only if there is something to buy. If the storage is already locked, no
  // request is sent for it.
  if (!lackItem.empty() && barn->TryLock()) {
    // The request keeps a copy of `needItems`, by which OnBought can tell whether the dialog still
    // shows the same goods.
    NetworkHelper::SendBarnMaterialItemBuy(lackItem, crystalLackBarn)
        ->Unlock(barn)
        ->OnSuccess(object, [this, goods = needItems] { OnBought(goods, lackItem); })
        ->OnUnderflowCrystal(object, offerCrystals);
  }
  // This purchase does not wait for the one above, so the replies may come in either order.
  if (!lackSeed.empty() && silo->TryLock()) {
    NetworkHelper::SendSiloMaterialItemBuy(lackSeed, crystalLackSilo)
        ->Unlock(silo)
        ->OnSuccess(object, [this, goods = needItems] { OnBought(goods, lackSeed); })
        ->OnUnderflowCrystal(object, offerCrystals);
  }
}

void CrystalPaymentWidget::OnBought(const Goods& goods, Goods& lack) {
  // This compares the pointers and not the contents, so equal goods in new objects count as other
  // goods.
  if (goods != needItems) return;  // the dialog has been shown again for other goods
  lack.clear();
  // If both purchases are under way, the first reply empties only its own list, and the second one
  // finishes.
  if (lackItem.empty() && lackSeed.empty() && IsExpanded()) Finish();
}

void CrystalPaymentWidget::Finish() {
  // Calls through a local copy, so that the handler may assign `okHandler` while it runs.
  if (auto handler = okHandler) handler->Do();
  Hide();
}

void CrystalPaymentWidget::OnCancelClick() {
  if (!IsExpanded()) return;
  // The handler is taken out before it is called, so it runs at most once, even if both purchases
  // fail for lack of crystals and each of them cancels.
  if (auto handler = std::exchange(cancelHandler, nullptr)) handler->Do();
  Hide();
}
