#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/events/NewLoginEventWidget.h"
#include "game/ui/screens/shop/ShopWares.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string_view>
#include <vector>

namespace engine {
class Grid;
class Label;
class ScrollView;
}  // namespace engine
class BattleTicketWidget;
class MultiShopSlot;

// The store. It has four pages: events and offers, the shops with a tab for each, rewards for watching adverts, and the
// season's pass. The first and the last page are screens of their own that are embedded here.
//
// The page and the tab can be chosen before or after the store is set up.
class NewAllShopWidget final : public PopupBaseType1 {
 public:
  using MultiShopType = Kivra::Blueprint::MultiShopType;
  using TicketShopType = Kivra::Blueprint::TicketShopType;

  static constexpr std::string_view kID = "NewAllShop Widget";
  enum Page { kEventPage = 0, kShopPage = 1, kAdvertPage = 2, kBattleTicketPage = 3 };

  // Opens the store at this page, or only turns to the page if the store is already the open view. In both cases `fill`
  // is called, for example to choose a tab.
  static void Open(int page, const std::function<void(NewAllShopWidget&)>& fill = {});

  void SetTapPage(int index);
  // Chooses a shop on the second page.
  void SetTab(MultiShopType shopType, TicketShopType ticketShopType);

  // Returns the page of events, even if another page is shown. nullptr if the page does not exist yet.
  NewLoginEventWidget* GetEventPage() const;
  // Returns the page of the season's pass, or nullptr if another page is shown.
  BattleTicketWidget* GetBattleTicke() const;

  void OnClikBigTab(engine::SceneObject* tab);
  void OnClickLeft() { SetTapPage(_curTapIndex - 1); }
  void OnClickRight() { SetTapPage(_curTapIndex + 1); }
  void OnClickClose() { CloseOrBack(); }
  void OnNavigateBack() { OnClickClose(); }
  void OnClickShowDesc();
  void ConClickRefreshShop();

  void Awake() override;
  void Start() override;
  void OnSetupView() override;
  void OnEndShrink() override;

  engine::Ref<engine::SceneObject> tabSlot;                     // copied for each shop
  std::vector<engine::Ref<engine::SceneObject>> MaxTapContent;  // the pages, in the order of `Page`
  engine::Ref<engine::Grid> tabs, slots, MyAdvisslots;
  engine::Ref<engine::SceneObject> _multiShopPanel;
  engine::Ref<engine::ScrollView> _skinShopPanel;
  engine::Ref<MultiShopSlot> _skinShopSlot;  // copied for each piece of clothing
  engine::Ref<engine::SceneObject> _unifiedIntervalIndicator;
  engine::Ref<engine::Label> _unifiedIntervalLabel;

 private:
  void ShowPage();
  void RequestBattleTicket();
  void SetInitState(int index);
  void ShowTab();
  void SetSkinShop(const ShopWares::Wares& wares);
  void ChangeState();
  void UpdateCrystal();
  void ShowAdverts();
  void SetOneAddView();
  // SetAdsRedNode() updates the mark on the adverts' tab. OpenAdsTimeCoroutine() calls it when the advert can be
  // watched again.
  void SetAdsRedNode();
  void SetBattleTicketRedNode();
  void OpenAdsTimeCoroutine(std::int32_t advertId);
  void CountDownAdverts(const ShopWares::Wares& wares);
  void CheckNewDay();

  int _curTapIndex = kEventPage;
  MultiShopType currType{};
  TicketShopType currTicketType{};
  bool IsFirstBattle = true;
  engine::Subscription advertsCountdown_, newDay_;
  std::map<std::int32_t, engine::Subscription> advertWaits_;
};
