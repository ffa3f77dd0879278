#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Ref.h"
#include "game/data/events/EventData.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {
class Grid;
class Label;
class SceneObject;
class ScrollView;
class Template;
class Texture;
}  // namespace engine
class TWaitPanel;

// What the two screens of events share: LoginEventWidget, and NewLoginEventWidget, the store's page. The events that
// run are sorted into categories, with a tab for each, and one at a time is shown in its view. Its template is
// UI/EventParts/Centre.
//
// It is no component itself: a view asks for its centre with GetComponentInParent<EventCentre>().
class EventCentre {
 public:
  enum PayEventCategory : std::int16_t { Event = 1, Package = 2, Period = 3, Payment = 4 };

  // A tab.
  struct PayEvent {
    std::int32_t eventID = 0;
    std::shared_ptr<engine::Texture> texture;  // its banner, once that has come
    std::string imageUrl;
    std::int16_t eventCategory = 0;
    engine::Ref<engine::SceneObject> view;
    std::string title;
    std::int16_t sort = 0;
    std::shared_ptr<EventData> eventData;

    bool IsSame(PayEventType type, std::int32_t id) const { return eventData->EventType == type && eventID == id; }
    bool IsSame(const PayEvent& other) const { return IsSame(other.eventData->EventType, other.eventID); }
  };
  using Tab = std::shared_ptr<PayEvent>;
  using Tabs = std::vector<Tab>;

  virtual ~EventCentre();

  // The player's events have changed: takes in what is new, and shows the event again.
  virtual void ChangeState();
  virtual void OnClickClose() = 0;
  // Named by the place of its event, and by its number.
  void OnClickTab(engine::SceneObject* tab);
  void OnClickCategory(engine::SceneObject* category);

  // Tells below "Label" how long it is until then, and closes the screen at the end. Until another event is shown.
  void CheckExpireTime(engine::SceneObject* obj, engine::DateTime time, bool isFreshTime);
  // Scrolls a calendar to where that day is seen.
  static void ShowDay(engine::ScrollView& list, const engine::Grid& days, int day);
  void WaitingStart();
  void WaitingEnd();

  // What the views' buttons do.
  void OnClickRewardSlot(engine::SceneObject* slot);
  void OnClickSupply(engine::SceneObject* button);
  void OnClickGoCrystalShop();
  void OnClickGetItem();
  void OnClickGetLuckyBagItem();
  void OnClickPeriodItemCollect(engine::SceneObject* button);
  void OnClickGoalItemPayButton();

  // Rows that are made for each tab, day and pack.
  std::shared_ptr<engine::Template> tabPrefab, slotPrefab, specialItemSlotPrefab;
  engine::Ref<engine::Grid> categories, tabs;
  engine::Ref<engine::SceneObject> eventView;  // above the views
  engine::Ref<engine::SceneObject> descView, fillAttendView;
  engine::Ref<engine::Label> labelAttendMonthRemain;
  engine::Ref<TWaitPanel> waitPanel;

  int currentTab = 0;
  std::int16_t currentCategory = 0;
  Tab currentPayEvent;

  // For the declarations of both.
  template <class Declaration>
  static void Declare(Declaration& type) {
    type.Field("tabPrefab", &EventCentre::tabPrefab);
    type.Field("slotPrefab", &EventCentre::slotPrefab);
    type.Field("specialItemSlotPrefab", &EventCentre::specialItemSlotPrefab);
    type.Field("categories", &EventCentre::categories);
    type.Field("tabs", &EventCentre::tabs);
    type.Field("eventView", &EventCentre::eventView);
    type.Field("descView", &EventCentre::descView);
    type.Field("fillAttendView", &EventCentre::fillAttendView);
    type.Field("labelAttendMonthRemain", &EventCentre::labelAttendMonthRemain);
    type.Field("waitPanel", &EventCentre::waitPanel);
  }

 protected:
  // The view of an event; nothing for one that has no place here.
  virtual engine::SceneObject* ViewOf(const EventData& event) const;
  // Whose events have tabs.
  virtual std::int16_t TabsCategory() const { return currentCategory; }
  // Fills the view of the shown event.
  virtual void LayOut(engine::SceneObject& view);
  // When there is nothing to show.
  void Leave();

  // To be called once, before anything is shown.
  void BindButtons();

  void ResetPayEventDataEx();
  Tabs* GetPayEventList(std::int16_t category);
  Tab GetPayEventFromTypeAndID(PayEventType type, std::int32_t eventId) const;
  // Makes that event the shown one, with its category and tab.
  void InitCurrentTabs(const Tab& event);
  void SelectTab(int index);

  void SetCategoryActiveEx();
  void RefreshSubTab();
  void SetTabActiveEx();
  virtual void ResetTabViewEx();
  void StopCountdowns() { countdowns_.Clear(); }
  // What the player has decides what can be bought.
  void RefreshPrices();

  // The events of the shown type that the views show.
  void ResetAttendanceLayOut(engine::SceneObject& view);
  void ResetPaymentFirstEventLayout(engine::SceneObject& view);
  void ResetLuxuryItemEventLayOut(engine::SceneObject& view);
  void ResetSpecialItemEventLayOut(engine::SceneObject& view);
  void ResetPeriodItemEventLayOut(engine::SceneObject& view);
  void ResetLuckyBagEventLayout(engine::SceneObject& view);
  // A single pack, of which so many were bought. Without an end it shows no countdown.
  struct Pack {
    Kivra::Blueprint::SaleItemCategory category;
    std::int32_t saleItemRef;
    int bought, limit;
    engine::DateTime endAt;
  };
  void ShowPack(engine::SceneObject& view, const Pack& pack);
  // After the rows of "ScrollView/Slots" were made.
  void ShowRows(const engine::SceneObject& view, engine::Grid& grid);

  // By category, in the order in which these were met; none is empty.
  std::vector<std::pair<std::int16_t, Tabs>> payEventDic;
  // Another event is shown than before, so lists begin at their start.
  bool isChangeData = false;
  engine::SubscriptionSet countdowns_;  // of the shown event

 private:
  void BringTabIntoView();
  Tab MakeTab(const std::shared_ptr<EventData>& event) const;
  void ChangePayEventData(std::int16_t category, const Tab& event);
  bool CheckCurrentTab();
  void ShowBanner(engine::SceneObject& view);
  void CheckExpireMonth();
  void ShowFilling(int today);
  void PeriodNextGetTime(engine::Label* label);
};

namespace EventOffers {

// Of the player's offers, or nothing.
std::shared_ptr<Kivra::SaleItem> Find(Kivra::Blueprint::SaleItemCategory category, std::int32_t saleItemRef);
// Paid for, and still in the box of deliveries.
int CountDeliveries(std::int32_t saleItemRef);
// Of what is sold for real money. The game takes none, so the button is off as long as nothing is bound to it.
void ShowMoneyButton(const engine::SceneObject& button, bool isOffered);
// A pack, for the game's money.
void BuyPack(Kivra::Blueprint::SaleItemCategory category, std::int32_t saleItemRef);

}  // namespace EventOffers
