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

// Shared part of the two event screens: LoginEventWidget, and NewLoginEventWidget, the store's page. The running events
// are sorted into categories, with a tab for each event, and one event at a time is shown in its view. Its template is
// UI/EventParts/Centre. The screens are components, so a view finds its own with GetComponentInParent<EventCentre>().
class EventCentre {
 public:
  enum PayEventCategory : std::int16_t { Event = 1, Package = 2, Period = 3, Payment = 4 };

  // An event with its tab.
  struct PayEvent {
    std::int32_t eventID = 0;
    std::shared_ptr<engine::Texture> texture;  // banner; nullptr until it is downloaded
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

  // Called when the player's events have changed: updates the tabs and shows the event again.
  virtual void ChangeState();
  virtual void OnClickClose() = 0;
  // A tab's object is named by its place in the list, a category's by its number.
  void OnClickTab(engine::SceneObject* tab);
  void OnClickCategory(engine::SceneObject* category);

  // Counts down to `time` in the "Label" of `obj`, then closes the screen. Stops when another event is shown.
  void CheckExpireTime(engine::SceneObject* obj, engine::DateTime time, bool isFreshTime);
  void WaitingStart();
  void WaitingEnd();

  // Called when the player touches a day or a button.
  void OnClickRewardSlot(engine::SceneObject* slot);
  void OnClickSupply(engine::SceneObject* button);
  void OnClickGoCrystalShop();
  void OnClickGetItem();
  void OnClickGetLuckyBagItem();
  void OnClickPeriodItemCollect(engine::SceneObject* button);
  void OnClickGoalItemPayButton();

  // Templates for tabs, days and packs.
  std::shared_ptr<engine::Template> tabPrefab, slotPrefab, specialItemSlotPrefab;
  engine::Ref<engine::Grid> categories, tabs;
  engine::Ref<engine::SceneObject> eventView;  // parent of the views
  engine::Ref<engine::SceneObject> descView, fillAttendView;
  engine::Ref<engine::Label> labelAttendMonthRemain;
  engine::Ref<TWaitPanel> waitPanel;

  int currentTab = 0;
  std::int16_t currentCategory = 0;
  Tab currentPayEvent;

  // Declares the fields that both screens share.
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
  // Returns the view for the event, or nullptr if this screen does not show it.
  virtual engine::SceneObject* ViewOf(const EventData& event) const;
  // Returns the category whose events have tabs.
  virtual std::int16_t TabsCategory() const { return currentCategory; }
  // Fills the view of the shown event.
  virtual void LayOut(engine::SceneObject& view);
  // Closes the screen. Called when there is nothing to show.
  void Leave();

  // Call this once before anything is shown.
  void BindButtons();

  void ResetPayEventDataEx();
  Tabs* GetPayEventList(std::int16_t category);
  Tab GetPayEventFromTypeAndID(PayEventType type, std::int32_t eventId) const;
  // Selects this event, with its category and tab.
  void InitCurrentTabs(const Tab& event);
  void SelectTab(int index);

  void SetCategoryActiveEx();
  void RefreshSubTab();
  void SetTabActiveEx();
  virtual void ResetTabViewEx();
  void StopCountdowns() { countdowns_.Clear(); }
  // Updates the sale buttons. Called when the player's money has changed.
  void RefreshPrices();

  // Each fills the view of one type of event with the shown event.
  void ResetAttendanceLayOut(engine::SceneObject& view);
  void ResetPaymentFirstEventLayout(engine::SceneObject& view);
  void ResetLuxuryItemEventLayOut(engine::SceneObject& view);
  void ResetSpecialItemEventLayOut(engine::SceneObject& view);
  void ResetPeriodItemEventLayOut(engine::SceneObject& view);
  void ResetLuckyBagEventLayout(engine::SceneObject& view);
  // A single pack, with how many of it the player has bought and may buy. Without `endAt` no countdown is shown.
  struct Pack {
    Kivra::Blueprint::SaleItemCategory category;
    std::int32_t saleItemRef;
    int bought, limit;
    engine::DateTime endAt;
  };
  void ShowPack(engine::SceneObject& view, const Pack& pack);
  // Arranges the rows of "ScrollView/Slots". Call this after they were added.
  void ShowRows(const engine::SceneObject& view, engine::Grid& grid);

  // Tabs by category, in the order in which the categories were found. None of the lists is empty.
  std::vector<std::pair<std::int16_t, Tabs>> payEventDic;
  // Whether the list in the event's view is scrolled to its start when it is filled.
  bool isChangeData = false;
  engine::SubscriptionSet countdowns_;  // countdowns of the shown event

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

// Returns the player's offer of this item, or nullptr.
std::shared_ptr<Kivra::SaleItem> Find(Kivra::Blueprint::SaleItemCategory category, std::int32_t saleItemRef);
// Returns how many of this item are paid for and still wait in the box of deliveries.
int CountDeliveries(std::int32_t saleItemRef);
// Enables the button of an offer for real money, if the button has a handler. At present none has, because the game
// takes no real money.
void ShowMoneyButton(const engine::SceneObject& button, bool isOffered);
// Buys a pack for the game's own money.
void BuyPack(Kivra::Blueprint::SaleItemCategory category, std::int32_t saleItemRef);

}  // namespace EventOffers
