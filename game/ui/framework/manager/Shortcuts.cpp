// Opens the shops for what the player lacks, and closes widgets that are in the way.

#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "game/ui/screens/storage/StorageFullWidget.h"
#include "schema/design/Shop.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"

#include <algorithm>

using Kivra::Blueprint::MultiShopType;
using Kivra::Blueprint::StuffType;
using Kivra::Blueprint::TicketShopType;

namespace {

constexpr std::string_view kTooFewCrystals = "Alert_NotEnoughCrystal";
constexpr std::string_view kModeless = "OneToOneNoti Widget";
constexpr std::string_view kChooseMaster = "Master/MasterChooseWidget";

// Runs the handler at most once: First() ends the subscription after the first hiding, and EndWith
// ties it to the widget. A null widget or an empty handler is ignored, so callers pass on the
// result of Show and an omitted hideHandler untested.
void RunWhenHidden(WidgetBase* widget, const UIManager::HideHandler& handler) {
  if (!widget || !handler) return;
  ObservableTriggerExtensions::OnHideAsObservable(widget)
      .First()
      .Subscribe([handler] { handler->Do(); })
      .EndWith(widget);
}

void OpenAllShop(MultiShopType shopType, TicketShopType ticketShopType, const UIManager::HideHandler& hideHandler) {
  // The tab and the handler are set in the callback, where the shop exists. [=] copies the
  // arguments, so the callback does not hold on to the references of this call.
  NewAllShopWidget::Open(NewAllShopWidget::kShopPage, [=](NewAllShopWidget& shop) {
    shop.SetTab(shopType, ticketShopType);
    RunWhenHidden(&shop, hideHandler);
  });
}

// Returns whether the player is in their own town. Shows the alert if not.
bool IsAtHome(std::string_view alert) {
  bool isAtHome = DataManager::Instance().IsInMyTown();
  if (!isAtHome) WidgetManager::Instance().Alert(AlertMessageType::Info, alert);
  return isAtHome;
}

// A type given by the caller is kept. Undefined means "find out": the silo is asked whether one
// more seed fits, then the barn whether one more item fits. If both are full the answer is Silo,
// and if both have room it stays Undefined.
StuffType FindFullStorage(StuffType storageType) {
  if (storageType != StuffType::Undefined) return storageType;
  auto me = DataManager::Instance().MyAvatar;
  if (!me->Seed->CanInsertToStorage(1)) return StuffType::Silo;
  return me->Stuff->CanInsertToStorage(1) ? StuffType::Undefined : StuffType::Barn;
}

// Tips are known by the beginning of their name alone, and capitals count. A new tip must be named
// "Hudtip..." for IsActiveHudTips and HideHudTips to find it.
bool IsShownHudTip(const engine::SceneObject* widget) {
  return widget->IsActiveSelf() && widget->Name().starts_with("Hudtip");
}

}  // namespace

void UIManager::ShowDiamondShopWidget(HideHandler hideHandler) {
  // Crystals cannot be bought in a closed test.
  if (GameManager::EntryMeta->CBT) return WidgetManager::Instance().Alert(AlertMessageType::Info, kTooFewCrystals);
  if (IsAtHome(kTooFewCrystals)) OpenAllShop(MultiShopType::CrystalShop, TicketShopType::Undefined, hideHandler);
}

// StillHere is taken when the offer is made, but asked when the action runs. If the player has
// moved on by then, they get the alert and no shop.
Core::Action<> OfferCrystals() {
  return [isStillHere = UIManager::Instance().StillHere()] {
    isStillHere() ? UIManager::Instance().ShowDiamondShopWidget()
                  : WidgetManager::Instance().Alert(AlertMessageType::Info, kTooFewCrystals);
  };
}

// Works like OfferCrystals. For Undefined, the full storage is looked up when the action runs, so
// the answer fits the contents at that moment.
Core::Action<> OfferStorage(StuffType storageType) {
  return [storageType, isStillHere = UIManager::Instance().StillHere()] {
    isStillHere() ? UIManager::Instance().StorageFull(storageType)
                  : WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_StorageFull");
  };
}

void UIManager::ShowCoinShopWidget(HideHandler hideHandler) {
  // Away from home nothing is opened, so the hide handler is dropped and does not run.
  if (!IsAtHome("Alert_NotEnoughCoin")) return;
  RunWhenHidden(WidgetManager::Instance().Show("EAGWayContentWidget"), hideHandler);
}

void UIManager::ShowHeartShopWidget(HideHandler hideHandler) {
  if (IsAtHome("Alert_NotEnoughHeart")) OpenAllShop(MultiShopType::HeartShop, TicketShopType::Undefined, hideHandler);
}

// Does not ask IsAtHome, and neither does the ticket shop, so both also open in other towns.
void UIManager::ShowRoseShopWidget(HideHandler hideHandler) {
  OpenAllShop(MultiShopType::RoseShop, TicketShopType::Undefined, hideHandler);
}

void UIManager::ShowTicketShopWidget(TicketShopType shopType, HideHandler hideHandler) {
  OpenAllShop(MultiShopType::TicketShop, shopType, hideHandler);
}

void UIManager::ShowStockBoxWidget(HideHandler hideHandler) {
  if (!IsAtHome("Alert_AvailableInMyTown")) return;
  RunWhenHidden(WidgetManager::Instance().Show("StockBoxWidget"), hideHandler);
}

// Goes through ChangeToGUIView, while StorageFullOnGUI shows the same widget without asking for
// another view.
void UIManager::StorageFull(StuffType storageType) {
  storageType = FindFullStorage(storageType);
  ChangeToGUIView<StorageFullWidget>([storageType](StorageFullWidget& widget) { widget.storageType = storageType; });
}

void UIManager::StorageFullOnGUI(StuffType storageType) {
  auto* shown = WidgetManager::Instance().Get<StorageFullWidget>();
  // A widget that is already open keeps its storage type.
  if (shown && shown->IsExpanded()) return;
  storageType = FindFullStorage(storageType);
  WidgetManager::Instance().Show<StorageFullWidget>([storageType](StorageFullWidget* widget) {
    if (widget) widget->storageType = storageType;
  });
}

bool UIManager::IsActiveHudTips() const {
  return std::ranges::any_of(WidgetManager::Instance().ToEnumerable(), IsShownHudTip);
}

void UIManager::HideHudTips() {
  WidgetManager& widgets = WidgetManager::Instance();
  for (engine::SceneObject* widget : widgets.ToEnumerable()) {
    auto* tip = IsShownHudTip(widget) ? widget->GetComponent<WidgetBase>() : nullptr;
    if (tip) widgets.Hide(tip->ID);
  }
}

bool UIManager::IsAllowModelessPopup() const { return !IsTutorialMode() && IsFreeUIState(); }

bool UIManager::IsActiveModelessPopup() const { return WidgetManager::Instance().IsActive(kModeless); }

// There is one such widget, kModeless. A second kind would have to be added here and in
// IsActiveModelessPopup.
void UIManager::HideAllModelessPopups() { WidgetManager::Instance().Hide(kModeless); }

// True leaves that view alone. The other widgets are hidden whatever is passed.
void UIManager::HideSideWidgets(bool questView, bool chatView) {
  WidgetManager& widgets = WidgetManager::Instance();
  if (!questView) widgets.Hide("Quest Widget");
  if (!chatView) widgets.Hide("Chat Widget");
  widgets.Hide("Emotion Widget");
  widgets.Hide("EventBanner Widget");
  HideAllModelessPopups();
}

void UIManager::HideWidgetsToPetWidgets() {
  if (WidgetManager::Instance().IsActive(kChooseMaster)) WidgetManager::Instance().Hide(kChooseMaster);
}

void UIManager::CloseAllGuildViews() {
  // Guild views are known by the "Association/" at the start of their ID. Other views stay open.
  if (GetCurrentState() == UIState::GUIView && _currentViewWidgetID.starts_with("Association/")) ChangeToBasicState();
}
