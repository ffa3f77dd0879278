#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/events/EventCentre.h"

#include <cstdint>
#include <string>

namespace engine {
class Button;
}
class BarnItemExchanger;
class RouletteCoinShop;

// The store's page of events and offers. It has a tab for each event of the first category, whatever category is shown.
// The code that opens the store chooses the event, before or after this page has started.
class NewLoginEventWidget final : public engine::Component, public EventCentre {
 public:
  // Shows the event of this type and `showType`, or another event if that one has no tab.
  void InitialTabSelect(PayEventType eventType, const std::string& showType);
  void ChangeState() override;
  // Called when the page is shown again. Keeps the shown event, unless another event has taken its tab; then the first
  // tab is selected.
  void JudegeIsChooseFirst();
  void OnClickClose() override;

  void OnClickRouletteCoinDescButton();
  void OnClickElPayDescButton();
  void OnClickInformation();
  void OnClickExternalBilling();

  void Start() override;
  void OnEnable() override;
  void OnDisable() override;

  // The page opens with the event for the first purchase if isShowInitial is true, or with the offer whose type is
  // `openType`.
  bool isShowInitial = false;
  std::string openType;

  std::shared_ptr<engine::Template> dailyItemSlotPrefab;
  engine::Ref<BarnItemExchanger> barnItemExchangerView;
  engine::Ref<RouletteCoinShop> _rouletteCoinShopView;
  engine::Ref<engine::SceneObject> _specialEventShop;
  engine::Ref<engine::Button> _shopInformationButton;

 private:
  engine::SceneObject* ViewOf(const EventData& event) const override;
  std::int16_t TabsCategory() const override { return Event; }
  void LayOut(engine::SceneObject& view) override;
  void ResetTabViewEx() override;

  void SetForceActivateTab(PayEventType eventType, std::int32_t eventId);
  Tab GetDefaultPayEvent() const;
  void SelectInitialTab();
  void ApplyOpenType();
  void Show(const Tab& event);

  void ResetPackList(engine::SceneObject& view);
  void ResetDailyLuxuryItemEventLayOut(engine::SceneObject& view);
  void ResetMonthLuxuryItemEventLayOut(engine::SceneObject& view);
  // Watch() runs a routine while the event is shown. The routines below ask the servers again when the daily or monthly
  // packs may have changed.
  void Watch(engine::Routine routine);
  engine::Routine CheckIsNewDay();
  engine::Routine CheckIsNewMonth();

  void AskForPurchases();

  bool hasStarted_ = false;
  PayEventType initialType_ = PayEventType::None;
  std::string initialShowType_;
  bool isReq = true;
  engine::DateTime refreshTime;
  engine::DateTime askedForPurchaseOf_;  // purchase time of the monthly packs that the servers were last asked about
  engine::SubscriptionSet news_;
};
