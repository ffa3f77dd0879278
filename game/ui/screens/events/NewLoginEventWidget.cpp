/*
 * Runs an event page with tabs for packs and other offers. On the first opening OnEnable asks the
 * servers for purchases and subscribes to changes, and Start lays out the first tab; on later
 * openings OnEnable does the refresh itself. Show switches to an event, ViewOf picks the view for
 * its type and LayOut fills it. Daily and monthly packs also get a routine that asks the servers
 * again when the packs may have changed. InitialTabSelect and openType let other screens choose
 * the event.
 */
#include "game/ui/screens/events/NewLoginEventWidget.h"

#include "engine/platform/device/Window.h"
#include "engine/reactive/Observable.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/WebShop.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/FindBy.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/net/requests/ChanceShopRequests.h"
#include "game/net/requests/GiftBagRequests.h"
#include "game/net/requests/Guard.h"
#include "game/net/requests/LuckRequests.h"
#include "game/net/requests/RequestFrame.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/events/DailyEventItemSlot.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "game/ui/screens/shop/BarnItemExchanger.h"
#include "game/ui/screens/shop/CoinDescWidgets.h"
#include "game/ui/screens/shop/NewAllShopWidget.h"
#include "game/ui/screens/shop/RouletteCoinShop.h"
#include "game/ui/screens/weather/WeatherHarvestMeterWidget.h"
#include "game/ui/screens/wheels/RoulettePerviewWidget.h"
#include "schema/design/Billing.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/ItemEvent.h"

#include <fmt/format.h>

#include <algorithm>

using engine::SceneObject;
using Kivra::Blueprint::SaleItemCategory;
using land::WeatherHarvestMeterWidget;

static const engine::Declares<NewLoginEventWidget> declaredNewLoginEventWidget("NewLoginEventWidget", [](auto& type) {
  EventCentre::Declare(type);
  type.Field("dailyItemSlotPrefab", &NewLoginEventWidget::dailyItemSlotPrefab);
  type.Field("barnItemExchangerView", &NewLoginEventWidget::barnItemExchangerView);
  type.Field("rouletteCoinShopView", &NewLoginEventWidget::_rouletteCoinShopView);
  type.Field("specialEventShop", &NewLoginEventWidget::_specialEventShop);
  type.Field("shopInformationButton", &NewLoginEventWidget::_shopInformationButton);
  type.Operation("OnClickRouletteCoinDescButton", &NewLoginEventWidget::OnClickRouletteCoinDescButton);
  type.Operation("OnClickElPayDescButton", &NewLoginEventWidget::OnClickElPayDescButton);
  type.Operation("OnClickInformation", &NewLoginEventWidget::OnClickInformation);
  type.Operation("OnClickExternalBilling", &NewLoginEventWidget::OnClickExternalBilling);
});

namespace {

// Opens the store again with this pack. Called when a screen closes that has replaced the store.
template <const char* kShowType>
void BackToPack() {
  // Takes kShowType as a template argument, so that each instance is a plain function without
  // captures and can be passed on as a callback.
  NewAllShopWidget::Open(NewAllShopWidget::kEventPage, [](NewAllShopWidget& shop) {
    if (auto* page = shop.GetEventPage()) page->InitialTabSelect(PayEventType::DailyItemEvent, kShowType);
  });
}
// Named arrays, because a string literal can't be a template argument for BackToPack.
constexpr char kBlueStarPack[] = "BlueStarPack", kGoldenSeedPack[] = "GoldenSeedPack";

void OnClickBlueStardustPerviewButton() { RoulettePerviewWidget::OpenBlueStarDust(BackToPack<kBlueStarPack>); }

void ShowGoldenSeeds() {
  UIManager::Instance().ChangeToGUIView<WeatherHarvestMeterWidget>([](WeatherHarvestMeterWidget& meter) {
    // The tab is chosen before the view sets itself up. The handler refers to the view, so the
    // subscription ends with it.
    meter.OnPreOnSetupViewAsObservable().Subscribe([&meter] { meter.FocusTabAsync("Explanation"); }).EndWith(&meter);
    meter.BackToBaseView = BackToPack<kGoldenSeedPack>;
  });
}

// Daily packs with an explanation, with a web page that sells them, or with both.
struct PackOfTheDay {
  std::string_view showType;
  // Null if the pack has no explanation; the information button is then hidden.
  void (*explain)();
  // Points at the configured text, so its value is read at the click and not when this table is
  // built.
  const std::string* webShop;
};
const PackOfTheDay kPacks[] = {
    {kBlueStarPack, OnClickBlueStardustPerviewButton, &GameConfig::WebShop::BlueStarPackUrl},
    {"DailyLucky", nullptr, &GameConfig::WebShop::BlueStarPackUrl},
    {kGoldenSeedPack, ShowGoldenSeeds, &GameConfig::WebShop::GoldenSeedPackUrl},
};
const PackOfTheDay* FindPack(const EventCentre::Tab& event) {
  if (!event || event->eventData->EventType != PayEventType::DailyItemEvent) return nullptr;
  auto found = std::ranges::find(kPacks, event->eventData->ShowType, &PackOfTheDay::showType);
  return found == std::end(kPacks) ? nullptr : found;
}

}  // namespace

// ---- Opening

void NewLoginEventWidget::Start() {
  BindButtons();
  // From here on InitialTabSelect and ChangeState act at once; before, the first only stores its
  // choice and the second returns.
  hasStarted_ = true;
  if (initialType_ != PayEventType::None) {
    SelectInitialTab();
  } else if (isShowInitial) {
    constexpr std::int32_t kFirstPayment = 2;
    SetForceActivateTab(PayEventType::PaymentFirstEvent, kFirstPayment);
  } else {
    SetForceActivateTab(PayEventType::PeriodItemEvent, 0);
  }
  // Runs last, so that a banner's wish replaces the tab chosen above.
  ApplyOpenType();
}

void NewLoginEventWidget::OnEnable() {
  AskForPurchases();
  MyAvatarData& me = Me();
  // Several changes in one frame update the page once.
  for (const engine::Stamp* changedAt : {&me.EventData->ChangedAt, &me.BillingChangedAt}) {
    changedAt->Skip(1).SampleFrame().Subscribe([this] { ChangeState(); }).EndWith(news_);
  }
  me.Money->ChangedAt.Skip(1).SampleFrame().Subscribe([this] { RefreshPrices(); }).EndWith(news_);
  if (!hasStarted_) return;
  ChangeState();  // shows what has changed while another page was open
  JudegeIsChooseFirst();
}

void NewLoginEventWidget::OnDisable() {
  StopCountdowns();
  news_.Clear();
  // Lets the next opening ask the servers again.
  isReq = true;
}

// Asks the servers which packs were bought today and this month. The purchase of item 0 buys nothing, but its answer
// can tell the same of special packs.
void NewLoginEventWidget::AskForPurchases() {
  // Asks once per opening and at most once a second. If the page opens again 0.4 seconds after the
  // last request, isReq stays true and a later opening can ask.
  if (!isReq || ServerNow() - refreshTime < engine::TimeSpan::FromSeconds(1)) return;
  isReq = false;
  refreshTime = ServerNow();
  NetworkHelper::ReqGiftTimes = 0;
  NetworkHelper::SendDailyGiftBag();
  NetworkHelper::SendMonthGiftBag();
  NetworkHelper::SendSpecialItemEventBuy(0);
}

void NewLoginEventWidget::InitialTabSelect(PayEventType eventType, const std::string& showType) {
  initialType_ = eventType;
  initialShowType_ = showType;
  if (hasStarted_) SelectInitialTab();
}

void NewLoginEventWidget::SelectInitialTab() {
  // Rebuilds the list and shows a fallback first. It stays if no event has both the wanted type
  // and the wanted ShowType.
  SetForceActivateTab(PayEventType::PeriodItemEvent, 0);
  Tabs* list = GetPayEventList(Event);
  for (int i = 0; list && i < std::ssize(*list); i++) {
    Tab event = (*list)[static_cast<std::size_t>(i)];
    if (event->eventData->EventType == initialType_ && event->eventData->ShowType == initialShowType_)
      return Show(event);
  }
}

void NewLoginEventWidget::SetForceActivateTab(PayEventType eventType, std::int32_t eventId) {
  Me().EventData->ResetEventData();
  payEventDic.clear();
  ResetPayEventDataEx();
  Tab event = GetPayEventFromTypeAndID(eventType, eventId);
  // A missing event is replaced by the default one. If that is null too, eventView is hidden and
  // the page is left.
  if (!event) event = GetDefaultPayEvent();
  eventView->SetActive(event != nullptr);
  if (!event) return Leave();
  Show(event);
}

void NewLoginEventWidget::Show(const Tab& event) {
  // True just during this layout, which marks a change of event. Later refreshes through
  // ChangeState run with false and can be told apart.
  isChangeData = true;
  InitCurrentTabs(event);
  ResetTabViewEx();
  isChangeData = false;
}

EventCentre::Tab NewLoginEventWidget::GetDefaultPayEvent() const {
  // Takes the first event of the first category other than Package and Period; if there are just
  // those two, the result is null. The list it takes from has to be non-empty.
  for (const auto& [category, list] : payEventDic) {
    if (category != Package && category != Period) return list.front();
  }
  return nullptr;
}

// Shows the offer that a banner of the HUD has asked for.
void NewLoginEventWidget::ApplyOpenType() {
  // Empties openType as it is read, so the wish counts once and later updates don't switch the tab
  // again. It is used up even if no event matches.
  std::string wanted = std::exchange(openType, "");
  if (wanted.empty()) return;
  Tab found;
  // Each category offers its first match, and a match in a later category replaces an earlier one.
  for (const auto& [category, list] : payEventDic) {
    auto event = std::ranges::find(list, wanted, [](const Tab& tab) { return tab->eventData->ShowType; });
    if (event != list.end()) found = *event;
  }
  if (found) Show(found);
}

void NewLoginEventWidget::ChangeState() {
  if (!hasStarted_) return;
  EventCentre::ChangeState();
  ApplyOpenType();
}

void NewLoginEventWidget::JudegeIsChooseFirst() {
  // While the first tab is marked, another event may be shown, such as the first of another category. It stays.
  if (currentTab == 0) return;
  Tabs* list = GetPayEventList(Event);
  // The index may lie beyond a list that has become shorter: index 3 in a list of 3 fails the
  // test, and the first tab is selected. Otherwise the titles must agree, since another event may
  // have moved to this place.
  bool hasTab = list && currentPayEvent && currentTab < std::ssize(*list);
  if (!hasTab || (*list)[static_cast<std::size_t>(currentTab)]->title != currentPayEvent->title) SelectTab(0);
}

void NewLoginEventWidget::OnClickClose() {
  StopCountdowns();
  MainHUDWidget::SetDirtyNewIcon();
  UIManager::Instance().ChangeToBasicState();
}

// ---- The shown event

SceneObject* NewLoginEventWidget::ViewOf(const EventData& event) const {
  // Daily and monthly packs share _specialEventShop with special events, so ResetPackList has to
  // clear what the last one left there.
  switch (event.EventType) {
    case PayEventType::SpecialItemEvent:
      if (event.ShowType == "Roulette") return _rouletteCoinShopView->object;
      if (event.ShowType == "BarnItemExchanger") return barnItemExchangerView->object;
      return _specialEventShop.Get();
    case PayEventType::DailyItemEvent:
    case PayEventType::MonthItemEvent:
      return _specialEventShop.Get();
    case PayEventType::DailyLuxuryItemEvent:
    case PayEventType::MonthLuxuryItemEvent:
      return eventView->Find("LuxuryItemEvent");
    default:
      return EventCentre::ViewOf(event);
  }
}

void NewLoginEventWidget::ResetTabViewEx() {
  const PackOfTheDay* pack = FindPack(currentPayEvent);
  _shopInformationButton->object->SetActive(pack && pack->explain);
  EventCentre::ResetTabViewEx();
}

void NewLoginEventWidget::LayOut(SceneObject& view) {
  switch (currentPayEvent->eventData->EventType) {
    case PayEventType::SpecialItemEvent:
      // The view for exchanging goods of the barn has no packs.
      if (&view != barnItemExchangerView->object) ResetPackList(view);
      return;
    case PayEventType::DailyItemEvent:
      ResetPackList(view);
      return Watch(CheckIsNewDay());
    case PayEventType::DailyLuxuryItemEvent:
      ResetDailyLuxuryItemEventLayOut(view);
      return Watch(CheckIsNewDay());
    case PayEventType::MonthItemEvent:
      ResetPackList(view);
      return Watch(CheckIsNewMonth());
    case PayEventType::MonthLuxuryItemEvent:
      ResetMonthLuxuryItemEventLayOut(view);
      return Watch(CheckIsNewMonth());
    default:
      return EventCentre::LayOut(view);
  }
}

void NewLoginEventWidget::ResetPackList(SceneObject& view) {
  auto* grid = view.At<engine::Grid>("ScrollView/Slots");
  TransformExtensions::RemoveChildren(grid->object);
  view.At("ScrollView/Desc/RemainTime")->SetActive(false);
  int place = 0;
  auto add = [&](const engine::Template& row) {
    return QuestViews::AddCell(*grid, row, fmt::format("{:02}", place++))->GetComponent<DailyEventItemSlot>();
  };
  // The type of the record decides the prefab and the arguments of UpdateSlot. A record of another
  // type leaves the list empty.
  const auto& info = currentPayEvent->eventData->EventInfo;
  std::int32_t id = currentPayEvent->eventID;
  if (auto special = std::dynamic_pointer_cast<Kivra::SpecialItemEvent>(info)) {
    for (const auto& slot : special->SlotList()) add(*specialItemSlotPrefab)->UpdateSlot(*slot, id, special->EndAt());
  } else if (auto daily = std::dynamic_pointer_cast<Kivra::DailyItemEvent>(info)) {
    for (const auto& slot : daily->SlotList()) add(*dailyItemSlotPrefab)->UpdateSlot(*slot, id);
  } else if (auto monthly = std::dynamic_pointer_cast<Kivra::MonthItemEvent>(info)) {
    for (const auto& slot : monthly->SlotList()) add(*dailyItemSlotPrefab)->UpdateSlot(*slot, id);
  }
  ShowRows(view, *grid);
}

template <class Event, class Progress>
static int FirstPackBought(const std::shared_ptr<Event>& event, const std::shared_ptr<Progress>& progress) {
  // Counts the purchases of the first slot, the one that the luxury views show. No record of the
  // player means 0.
  return event && progress && !progress->SlotList().empty() ? progress->SlotList().front()->BuyCount() : 0;
}

void NewLoginEventWidget::ResetDailyLuxuryItemEventLayOut(SceneObject& view) {
  auto event = std::dynamic_pointer_cast<Kivra::DailyItemEvent>(currentPayEvent->eventData->EventInfo);
  if (!event || event->SlotList().empty()) return;
  auto mine =
      FindBy(Me().AvatarDailyItemEventList, &Kivra::AvatarDailyItemEvent::DailyItemEventRef, currentPayEvent->eventID);
  const auto& slot = *event->SlotList().front();
  ShowPack(view, {.category = SaleItemCategory::DailyItemEventSlot,
                  .saleItemRef = slot.SaleItemRef(),
                  .bought = FirstPackBought(event, mine),
                  .limit = slot.PurchaseCount(),
                  .endAt = {}});
}

void NewLoginEventWidget::ResetMonthLuxuryItemEventLayOut(SceneObject& view) {
  auto event = std::dynamic_pointer_cast<Kivra::MonthItemEvent>(currentPayEvent->eventData->EventInfo);
  if (!event || event->SlotList().empty()) return;
  auto mine =
      FindBy(Me().AvatarMonthItemEventList, &Kivra::AvatarMonthItemEvent::MonthItemEventRef, currentPayEvent->eventID);
  const auto& slot = *event->SlotList().front();
  ShowPack(view, {.category = SaleItemCategory::MonthItemEventSlot,
                  .saleItemRef = slot.SaleItemRef(),
                  .bought = FirstPackBought(event, mine),
                  .limit = slot.PurchaseCount(),
                  .endAt = {}});
}

void NewLoginEventWidget::Watch(engine::Routine routine) {
  engine::RoutineHandle handle = StartRoutine(std::move(routine));
  // Ties the routine to countdowns_, so it stops when they end. Otherwise it would go on asking
  // for an event that is no longer shown.
  engine::Subscription([this, handle] { StopRoutine(handle); }).EndWith(countdowns_);
}

engine::Routine NewLoginEventWidget::CheckIsNewDay() {
  const auto& events = Me().DailyItemEventList;
  // Taken once, so the routine goes on comparing with this event even if the list is replaced
  // meanwhile.
  auto first = events.empty() ? nullptr : events.front();
  for (;; co_yield engine::WaitForSeconds(1)) {
    engine::DateTime now = ServerNow(), asked = Me().GiftFirstTime;
    bool isNewDay = asked.Date() != now.Date();
    // GiftFirstTime serves as the time of the last request. If that was 9:58 and the event begins
    // at 10:00, hasBegun is true at 10:01. Storing 10:01 then makes it false, so the change leads
    // to one request here.
    bool hasBegun = first && asked < first->StartTime() && first->StartTime() < now && now < first->EndTime();
    bool hasEnded = first && first->EndTime() < now && asked <= first->EndTime();
    if (!isNewDay && !hasBegun && !hasEnded) continue;
    Me().GiftFirstTime = now;
    // A begin or end during the day waits two more seconds before the request; a new day asks at
    // once.
    if (!isNewDay) co_yield engine::WaitForSeconds(2);
    NetworkHelper::SendDailyGiftBag();
  }
}

// Asks the servers again 30 days after the purchase, when monthly packs can be bought again.
engine::Routine NewLoginEventWidget::CheckIsNewMonth() {
  auto mine =
      FindBy(Me().AvatarMonthItemEventList, &Kivra::AvatarMonthItemEvent::MonthItemEventRef, currentPayEvent->eventID);
  // Without a purchase there is no span of 30 days to wait for.
  if (!mine || mine->SlotList().empty()) co_return;
  auto purchase = mine->SlotList().front();
  for (;; co_yield engine::WaitForSeconds(1)) {
    engine::DateTime boughtAt = purchase->BuyDate();
    bool isOver = boughtAt.AddDays(30) < ServerNow();
    // The continue leads to the co_yield in the loop's header, so a pass without a request still
    // waits a second. askedForPurchaseOf_ keeps this view from asking twice for one purchase, and
    // ReqMonthTag keeps two of these requests from overlapping.
    if (!isOver || NetworkHelper::ReqMonthTag || boughtAt == askedForPurchaseOf_) continue;
    co_yield engine::WaitForSeconds(2);
    // Noted after the wait, so a routine stopped during it leaves the purchase open for the next
    // one.
    askedForPurchaseOf_ = boughtAt;
    NetworkHelper::ReqMonthTag = true;
    // The guard that clears the flag goes with the request and not with the routine, which may be
    // stopped before the answer comes.
    NetworkHelper::SendMonthGiftBag()->Releasing(NetworkHelper::Guard([] { NetworkHelper::ReqMonthTag = false; }));
  }
}

// ---- Explanations, and other shops

void NewLoginEventWidget::OnClickInformation() {
  const PackOfTheDay* pack = FindPack(currentPayEvent);
  if (pack && pack->explain) pack->explain();
}

void NewLoginEventWidget::OnClickExternalBilling() {
  const PackOfTheDay* pack = FindPack(currentPayEvent);
  // The page opens only when the game's language is Japanese. Each entry of kPacks has a webShop,
  // so the pointer needs no test.
  if (pack && GameConfig::GetLanguage() == "ja") engine::Window::OpenPage(*pack->webShop);
}

void NewLoginEventWidget::OnClickRouletteCoinDescButton() {
  WidgetManager::Instance().Show(ShopRouletteCoinWidget::kID);
}
void NewLoginEventWidget::OnClickElPayDescButton() { WidgetManager::Instance().Show(ElPayDescWidget::kID); }
