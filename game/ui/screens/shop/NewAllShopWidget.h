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

// The store. Four pages: events and offers, the shops with a tab for each, what is paid for by watching adverts, and
// the season's pass. The first and the last are screens of their own, for which it only makes room.
//
// Whoever opens it chooses the page and the tab, before or after it is set up.
class NewAllShopWidget final : public PopupBaseType1 {
 public:
  using MultiShopType = Kivra::Blueprint::MultiShopType;
  using TicketShopType = Kivra::Blueprint::TicketShopType;

  static constexpr std::string_view kID = "NewAllShop Widget";
  enum Page { kEventPage = 0, kShopPage = 1, kAdvertPage = 2, kBattleTicketPage = 3 };

  // As a view that takes the screen; one that is open only turns to the page. The action then chooses more.
  static void Open(int page, const std::function<void(NewAllShopWidget&)>& fill = {});

  void SetTapPage(int index);
  // A shop of the second page.
  void SetTab(MultiShopType shopType, TicketShopType ticketShopType);

  // The page of events, shown or not; nothing before it exists.
  NewLoginEventWidget* GetEventPage() const;
  // The page of the season's pass while it is shown.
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
  std::vector<engine::Ref<engine::SceneObject>> MaxTapContent;  // the pages
  engine::Ref<engine::Grid> tabs, slots, MyAdvisslots;
  engine::Ref<engine::SceneObject> _multiShopPanel;
  engine::Ref<engine::ScrollView> _skinShopPanel;
  engine::Ref<MultiShopSlot> _skinShopSlot;  // copied for each piece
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
  // The marks on the tabs of the adverts and of the pass, and the wait for an advert that is marked.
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
