/*
 * Turns the player's events into tabs sorted by category, keeps track of the chosen one and shows
 * it in its view. ChangeState merges the events into payEventDic, finds the shown event again and
 * then redraws the category buttons, the tabs and the view in that order; a click on a category or
 * a tab changes the choice and runs those later steps as far as they are needed. currentCategory,
 * currentTab and currentPayEvent describe the choice together and are set before anything is
 * redrawn. Timers in countdowns_ belong to the shown event and are cleared before its view is
 * filled.
 */
#include "game/ui/screens/events/EventCentre.h"

#include "engine/reactive/Observable.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/WidgetBounds.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/data/events/AvatarEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/services/ImageDownloader.h"
#include "game/text/Locale.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/events/AttendanceEventView.h"
#include "game/ui/screens/events/NewAchieveEventView.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "game/ui/screens/shared/Countdown.h"
#include "game/ui/screens/shop/TSaleItemButton.h"
#include "schema/design/Attendance.h"
#include "schema/text/Event.h"
#include "schema/wire/Attendance.h"
#include "schema/wire/AvatarBag.h"
#include "schema/wire/Billing.h"
#include "schema/wire/GoalEvent.h"
#include "schema/wire/ItemEvent.h"
#include "schema/wire/LuckyBag.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;

namespace {

// Types may share a view: three rows lead to MoneyAchieveEvent and three to AttendanceEvent. A
// type without a row, such as DailyItemEvent, gets no view from ViewOf here and so no tab, unless
// a derived screen supplies one.
constexpr std::pair<PayEventType, std::string_view> kViews[] = {
    {PayEventType::AttendanceEvent, "AttendanceEvent"},     {PayEventType::Attendance, "Attendance"},
    {PayEventType::PaymentFirstEvent, "PaymentFirstEvent"}, {PayEventType::LuxuryItemEvent, "LuxuryItemEvent"},
    {PayEventType::SpecialItemEvent, "MySpecialEventTest"}, {PayEventType::MoneyAchieveEvent, "MoneyAchieveEvent"},
    {PayEventType::GoalItemEvent, "MoneyAchieveEvent"},     {PayEventType::AttendanceComebackEvent, "AttendanceEvent"},
    {PayEventType::GoalAchieveEvent, "MoneyAchieveEvent"},  {PayEventType::AttendanceStarter, "AttendanceEvent"},
    {PayEventType::PeriodItemEvent, "PeriodItemEvent"},     {PayEventType::LuckyBagEvent, "LuckyBagEvent"},
};

// Fills the tab from the record. Returns false if the record is of another type.
template <class Record>
bool Describe(const EventData::AnyRecord& info, EventCentre::PayEvent& tab) {
  auto* record = dynamic_cast<const Record*>(info.get());
  if (!record) return false;
  // Records name these two getters in one of two ways, so the compiler picks the pair that exists.
  // Title and picture are optional: a record type without them leaves the tab's fields empty, and
  // MakeTab fills in what it can.
  if constexpr (requires { record->EventCategory(); }) {
    tab.eventCategory = record->EventCategory();
    tab.sort = record->EventSort();
  } else {
    tab.eventCategory = record->Category();
    tab.sort = record->Sort();
  }
  if constexpr (requires { record->Title(); }) tab.title = record->Title();
  if constexpr (requires { record->ImageUrl(); }) tab.imageUrl = record->ImageUrl();
  return true;
}
template <class... Records>
bool DescribeAs(const EventData::AnyRecord& info, EventCentre::PayEvent& tab) {
  return (Describe<Records>(info, tab) || ...);
}

// Notes that the player has looked at the event, for types that are marked as new until then.
void MarkAsSeen(EventData& event) {
  constexpr std::pair<PayEventType, void (EventData::*)(bool)> kMarks[] = {
      {PayEventType::GoalAchieveEvent, &EventData::UpdateGoalAchiveNewIcon},
      {PayEventType::GoalItemEvent, &EventData::UpdateGoalItemNewIcon},
      {PayEventType::SpecialItemEvent, &EventData::UpdateSpecialItemNewIcon},
      {PayEventType::LuxuryItemEvent, &EventData::UpdateSpecialItemNewIcon},
      {PayEventType::PaymentFirstEvent, &EventData::UpdatePaymentFirstNewIcon},
      {PayEventType::MoneyAchieveEvent, &EventData::UpdateMoneyAchiveNewIcon},
      {PayEventType::PeriodItemEvent, &EventData::UpdatePeriodItemNewIcon}};
  for (auto [type, mark] : kMarks) {
    if (type == event.EventType) (event.*mark)(true);
  }
}

// Returns the view's banner, which stands beside the list or in it, or nullptr if there is none.
SceneObject* FindBanner(const SceneObject& view) {
  SceneObject* banner = view.Find("Desc/Image");
  return banner ? banner : view.Find("ScrollView/Desc/Image");
}

void SetOn(const SceneObject& button, bool isOn) {
  button.At("On")->SetActive(isOn);
  button.At("Off")->SetActive(!isOn);
}

}  // namespace

EventCentre::~EventCentre() = default;

// ---- The list of events

SceneObject* EventCentre::ViewOf(const EventData& event) const {
  auto found = std::ranges::find(kViews, event.EventType, &std::pair<PayEventType, std::string_view>::first);
  return found == std::end(kViews) ? nullptr : eventView->Find(found->second);
}

// Returns nullptr, which means no tab, if the screen has no view for the event or its record is of
// none of the listed types. The title comes from the record, is replaced for MoneyAchieveEvent,
// and falls back to a text named after the type if it is still empty.
EventCentre::Tab EventCentre::MakeTab(const std::shared_ptr<EventData>& event) const {
  auto tab = std::make_shared<PayEvent>();
  tab->view = ViewOf(*event);
  bool isKnown =
      tab->view &&
      DescribeAs<Kivra::AttendanceEvent, Kivra::AttendanceBasic, Kivra::AttendanceComebackEvent,
                 Kivra::Blueprint::AttendanceStarter, Kivra::PaymentFirstEvent, Kivra::SpecialItemEvent,
                 Kivra::MoneyAchieveEvent, Kivra::GoalItemEvent, Kivra::GoalAchieveEvent, Kivra::PeriodItemEvent,
                 Kivra::LuckyBagEvent, Kivra::DailyItemEvent, Kivra::MonthItemEvent>(event->EventInfo, *tab);
  if (!isKnown) return nullptr;
  if (auto starter = std::dynamic_pointer_cast<Kivra::Blueprint::AttendanceStarter>(event->EventInfo)) {
    if (auto texts = BlueprintExtensions::L10N(starter)) tab->imageUrl = texts->ImageUrl();
  }
  if (auto* spending = dynamic_cast<const Kivra::MoneyAchieveEvent*>(event->EventInfo.get())) {
    tab->title =
        StringUtil::GetUIString(spending->Repeat() ? "Event_Money_Outgoing_Daily" : "Event_Money_Outgoing_All");
  }
  if (tab->title.empty()) tab->title = StringUtil::GetUIString(fmt::format("Event_{}", NameOf(event->EventType)));
  tab->eventID = event->EventId;
  tab->eventData = event;
  return tab;
}

void EventCentre::ResetPayEventDataEx() {
  for (const auto& event : Me().EventData->EventList) {
    Tab tab = MakeTab(event);
    if (!tab) continue;
    // Puts daily and monthly offers into the category that always has tabs in the store.
    bool isRepeated = event->EventType >= PayEventType::DailyItemEvent;
    // tab->eventCategory keeps the record's own value even here, so a repeated offer that is filed
    // under Event adds to that category's count of news only if its own category is Event, too.
    ChangePayEventData(isRepeated ? std::int16_t{Event} : tab->eventCategory, tab);
  }
}

// Adds or updates the tab of the event, or removes it once the player has completed the event. An event that is no
// longer in the player's list keeps its tab.
void EventCentre::ChangePayEventData(std::int16_t category, const Tab& event) {
  bool isComplete = event->eventData->isComplete();
  Tabs* list = GetPayEventList(category);
  if (!list) {
    // A completed event must not open a category, because an entry with an empty list would break
    // the callers of front().
    if (!isComplete) payEventDic.push_back({category, {event}});
    return;
  }
  auto known = std::ranges::find_if(*list, [&](const Tab& tab) { return tab->IsSame(*event); });
  if (isComplete) {
    if (known != list->end()) list->erase(known);
    // Drops the category along with its last tab, so that no list is empty. This may leave list
    // pointing at another entry or at none, so nothing may use it afterwards.
    std::erase_if(payEventDic, [](const auto& entry) { return entry.second.empty(); });
    return;
  }
  // The new tab starts without a texture, and currentPayEvent still points to the old one until
  // CheckCurrentTab renews it.
  if (known != list->end()) {
    *known = event;
  } else {
    list->push_back(event);
  }
  // Events with an equal sort keep their order: 20, 10, 10 becomes the two tens as they stood and
  // then 20.
  std::ranges::stable_sort(*list, {}, [](const Tab& tab) { return tab->sort; });
}

// The result points into payEventDic and is good only until a category is added or removed there.
EventCentre::Tabs* EventCentre::GetPayEventList(std::int16_t category) {
  auto found = std::ranges::find(payEventDic, category, &std::pair<std::int16_t, Tabs>::first);
  return found == payEventDic.end() ? nullptr : &found->second;
}

// An eventId of 0 stands for any event of the type; the first one in the order of the lists is
// returned.
EventCentre::Tab EventCentre::GetPayEventFromTypeAndID(PayEventType type, std::int32_t eventId) const {
  for (const auto& [category, list] : payEventDic) {
    for (const Tab& tab : list) {
      if (tab->eventData->EventType == type && (eventId == 0 || tab->eventID == eventId)) return tab;
    }
  }
  return nullptr;
}

// ---- Choosing an event

void EventCentre::InitCurrentTabs(const Tab& event) {
  currentPayEvent = event;
  for (const auto& [category, list] : payEventDic) {
    // Compares pointers, not type and id, so the event must be a tab taken from these lists. For
    // any other object the category and the tab number stay as they were. Filling the view is left
    // to the caller.
    auto found = std::ranges::find(list, event);
    if (found == list.end()) continue;
    currentTab = static_cast<int>(found - list.begin());
    currentCategory = category;
  }
  SetCategoryActiveEx();
  RefreshSubTab();
  BringTabIntoView();
}

// Scrolls to the current tab, which may be one of the last when another screen has opened this one.
void EventCentre::BringTabIntoView() {
  auto children = tabs->object->Children();
  if (currentTab >= std::ssize(children)) return;
  auto* list = tabs->object->Parent()->GetComponent<engine::ScrollView>();
  engine::Bounds place = WidgetBounds(*children[static_cast<std::size_t>(currentTab)], list->object);
  list->MoveRelative({0, list->GetPanel()->ConstrainOffset(place.Min().XY(), place.Max().XY()).y});
}

void EventCentre::Leave() {
  // Stopped first, because a countdown that ran on would call OnClickClose on a screen that has
  // already been left.
  StopCountdowns();
  MainHUDWidget::SetDirtyView();
  UIManager::Instance().ChangeToBasicState();
}

// The order matters: the merge replaces tab objects, CheckCurrentTab renews the choice from them,
// and the buttons, tabs and view are drawn from that choice. isChangeData stays set until the view
// has been filled.
void EventCentre::ChangeState() {
  ResetPayEventDataEx();
  if (!CheckCurrentTab()) return Leave();
  SetCategoryActiveEx();
  RefreshSubTab();
  ResetTabViewEx();
  isChangeData = false;
}

// Finds the shown event among the updated ones, or else chooses another event. Returns false if there are no events.
bool EventCentre::CheckCurrentTab() {
  if (payEventDic.empty()) return false;
  // Category 0 is the starting value: nothing has been chosen yet, so there is no choice to renew
  // and none is made here.
  if (currentCategory == 0) return true;
  isChangeData = true;
  Tabs* list = GetPayEventList(currentCategory);
  for (const auto& [category, tabsOfOne] : payEventDic) {
    if (!list || !currentPayEvent) break;
    auto same = std::ranges::find_if(tabsOfOne, [&](const Tab& tab) { return tab->IsSame(*currentPayEvent); });
    if (same == tabsOfOne.end()) continue;
    currentPayEvent = *same;
    return true;
  }
  // If category 3 has lost its last tab and payEventDic starts with category 1, tab 0 of category
  // 1 is chosen. If only the event is gone, the category stays and its tab 0 is chosen.
  if (!list) {
    currentCategory = payEventDic.front().first;
    list = &payEventDic.front().second;
  }
  currentTab = 0;
  currentPayEvent = list->front();
  return true;
}

void EventCentre::OnClickCategory(SceneObject* category) {
  auto number = static_cast<std::int16_t>(GUIUtil::NumberOf(*category, currentCategory));
  if (number == currentCategory) return;
  currentTab = 0;
  currentCategory = number;
  Tabs* list = GetPayEventList(number);
  currentPayEvent = list ? list->front() : nullptr;
  // Needed here, because without an event ResetTabViewEx returns before ShowBanner could end the
  // wait for the previous picture.
  WaitingEnd();
  isChangeData = true;
  SetCategoryActiveEx();
  RefreshSubTab();
  tabs->object->Parent()->GetComponent<engine::ScrollView>()->ResetPosition();
  ResetTabViewEx();
  isChangeData = false;
}

void EventCentre::OnClickTab(SceneObject* tab) { SelectTab(GUIUtil::NumberOf(*tab)); }

void EventCentre::SelectTab(int index) {
  // Asks TabsCategory(), not currentCategory, because a derived screen may show the tabs of
  // another category than the current one.
  Tabs* list = GetPayEventList(TabsCategory());
  bool isListed = list && index >= 0 && index < std::ssize(*list);
  Tab event = isListed ? (*list)[static_cast<std::size_t>(index)] : nullptr;
  // Compares the events, too: the tab may be marked as current while an event of another category is shown.
  if (index == currentTab && (!event || event == currentPayEvent)) return;
  currentTab = index;
  currentPayEvent = event;
  WaitingEnd();
  isChangeData = true;
  SetTabActiveEx();
  ResetTabViewEx();
  isChangeData = false;
}

// ---- The buttons of categories and events

void EventCentre::SetCategoryActiveEx() {
  std::int16_t number = 0;
  for (SceneObject* button : categories->object->Children()) {
    // Counts from 1, so the buttons must stand in the order of the categories' numbers, with Event
    // first.
    const Tabs* list = GetPayEventList(++number);
    bool isCurrent = number == currentCategory;
    button->SetActive(isCurrent || list);
    SetOn(*button, isCurrent);
    auto news = !list ? 0 : std::ranges::count_if(*list, [number](const Tab& tab) {
      return tab->eventCategory == number && tab->eventData->isNew;
    });
    SceneObject* badge = button->At("Badge");
    badge->SetActive(!isCurrent && news > 0);
    badge->At<Label>("Label")->text = ToNumberString(news);
  }
  categories->Reposition();
}

// Creates the tabs anew, because another event may have taken a tab's place.
void EventCentre::RefreshSubTab() {
  TransformExtensions::RemoveChildren(tabs->object);
  const Tabs* list = GetPayEventList(TabsCategory());
  for (int i = 0; list && i < std::ssize(*list); i++) {
    // The name is the tab's place counted from 0, such as 07 for the eighth, and OnClickTab reads
    // it back.
    SceneObject* tab = QuestViews::AddCell(*tabs, *tabPrefab, fmt::format("{:02}", i));
    // Both looks get the handler and the title, because SetOn shows one of them at a time and may
    // swap them later.
    for (const char* look : {"On", "Off"}) {
      tab->At<engine::EventTrigger>(look)->onClick.Add([this, tab = engine::Ref(tab)] { OnClickTab(tab.Get()); });
    }
    for (const char* label : {"On/Label", "Off/Label"}) {
      tab->At<Label>(label)->text = (*list)[static_cast<std::size_t>(i)]->title;
    }
  }
  SetTabActiveEx();
}

void EventCentre::SetTabActiveEx() {
  const Tabs* list = GetPayEventList(TabsCategory());
  int i = 0;
  for (SceneObject* tab : tabs->object->Children()) {
    bool isListed = list && i < std::ssize(*list);
    tab->SetActive(isListed);
    if (!isListed) continue;
    EventData& event = *(*list)[static_cast<std::size_t>(i)]->eventData;
    bool isCurrent = i++ == currentTab;
    SetOn(*tab, isCurrent);
    // Reads isNew before MarkAsSeen below, so the mark shows the state from before the event was
    // noted as seen.
    tab->At(isCurrent ? "On/New" : "Off/New")->SetActive(event.isNew);
    if (isCurrent) MarkAsSeen(event);
  }
  tabs->Reposition();
}

// ---- The shown event

void EventCentre::ResetTabViewEx() {
  if (!currentPayEvent || !currentPayEvent->view) return;
  // Must come before ShowBanner and LayOut, which add timers to the same set; clearing it
  // afterwards would stop those, too.
  StopCountdowns();
  SceneObject& view = *currentPayEvent->view;
  for (SceneObject* child : eventView->Children()) child->SetActive(child == &view);
  ShowBanner(view);
  LayOut(view);
}

void EventCentre::ShowBanner(SceneObject& view) {
  WaitingEnd();
  SceneObject* object = FindBanner(view);
  if (!object) return;
  auto* banner = object->GetComponent<engine::TextureWidget>();
  // Sets the texture even if it is nullptr, so that a shared view does not keep the picture of the
  // event before.
  banner->texture = currentPayEvent->texture;
  SceneObject* standIn = object->Parent()->Find("ImageNo");
  if (standIn) standIn->SetActive(currentPayEvent->imageUrl.empty());
  if (currentPayEvent->texture || currentPayEvent->imageUrl.empty()) return;
  WaitingStart();
  // Uncovers the event if its picture is late or never comes, because the player needs the buttons.
  constexpr double kLongestWait = 3;
  // Belongs to countdowns_, so it is dropped when another event is shown and cannot end that one's
  // wait.
  engine::Timer(kLongestWait).Subscribe([this] { WaitingEnd(); }).EndWith(countdowns_);
  // Events share views, so the view may show another event by the time the picture is downloaded.
  auto show = [this, banner, asked = currentPayEvent](const std::shared_ptr<engine::Texture>& texture) {
    // Kept in the tab that asked for it even if another event is shown by now, so it is there when
    // the player returns to that tab.
    asked->texture = texture;
    // Compares type and id rather than pointers, because an update may have put a new tab in the
    // place of the one that asked.
    if (!currentPayEvent || !currentPayEvent->IsSame(*asked)) return;
    // Without a texture the banner stays as it is, but the wait ends all the same.
    if (texture) banner->texture = texture;
    WaitingEnd();
  };
  GameManager::Tools->imageDownloader->Download(currentPayEvent->imageUrl,
                                                ImageDownloader::Answer::New(object)->OnLive(show), false, true);
}

void EventCentre::LayOut(SceneObject& view) {
  switch (currentPayEvent->eventData->EventType) {
    case PayEventType::AttendanceComebackEvent:
    case PayEventType::AttendanceStarter:
      // In the Thai build these two types show their view as it stands; elsewhere they get the
      // same layout as AttendanceEvent.
      if (GameConfig::Build::Locale == Language::th) return;
      [[fallthrough]];
    case PayEventType::AttendanceEvent:
      return view.GetComponent<AttendanceEventView>()->RequestLayOut(currentPayEvent->eventData);
    case PayEventType::Attendance:
      return ResetAttendanceLayOut(view);
    case PayEventType::PaymentFirstEvent:
      return ResetPaymentFirstEventLayout(view);
    case PayEventType::LuxuryItemEvent:
      return ResetLuxuryItemEventLayOut(view);
    case PayEventType::SpecialItemEvent:
      return ResetSpecialItemEventLayOut(view);
    case PayEventType::MoneyAchieveEvent:
    case PayEventType::GoalItemEvent:
    case PayEventType::GoalAchieveEvent:
      return view.GetComponent<NewAchieveEventView>()->RequestLayOut(currentPayEvent->eventData, true);
    case PayEventType::PeriodItemEvent:
      return ResetPeriodItemEventLayOut(view);
    case PayEventType::LuckyBagEvent:
      return ResetLuckyBagEventLayout(view);
    default:
      return;
  }
}

void EventCentre::CheckExpireTime(SceneObject* obj, engine::DateTime time, bool isFreshTime) {
  Countdown(
      time, 1,
      [obj = engine::Ref(obj), time, isFreshTime](engine::TimeSpan) {
        if (!obj) return;
        // Worked out anew from the end time at each step; an empty text hides the whole object
        // instead of leaving a bare caption.
        std::string left = StringUtil::GetStringRemainTime(time, true);
        obj->SetActive(!left.empty());
        obj->At<Label>("Label")->text =
            StringUtil::GetUIString(isFreshTime ? "Event_Refresh_In" : "Event_End_In", left);
      },
      [this] { OnClickClose(); })
      .EndWith(countdowns_);
}

void EventCentre::WaitingStart() { waitPanel->Play(); }
void EventCentre::WaitingEnd() { waitPanel->Stop(); }

// A second call would add the handlers again, and one click would then act twice.
void EventCentre::BindButtons() {
  for (SceneObject* category : categories->object->Children()) {
    // Only the Off look is wired, because the On look belongs to the category that is already
    // current.
    category->At<engine::EventTrigger>("Off")->onClick.Add([this, category] { OnClickCategory(category); });
  }
  auto find = [this](const char* path) { return eventView->At(path); };
  auto press = [](SceneObject* button, std::function<void()> work) {
    button->GetComponent<engine::Button>()->onClick.Add(std::move(work));
  };
  auto sell = [](SceneObject* button, std::function<void()> work) {
    button->GetComponent<TSaleItemButton>()->onClick.Add(std::move(work));
  };
  SceneObject *fill = fillAttendView->At("Button"), *collect = find("PeriodItemEvent/Reward/Button");
  press(fill, [this, fill] { OnClickSupply(fill); });
  press(collect, [this, collect] { OnClickPeriodItemCollect(collect); });
  press(find("PaymentFirstEvent/Button"), [this] { OnClickGoCrystalShop(); });
  // Three types share this view, so the one handler has to deal with whichever of them is shown.
  press(find("MoneyAchieveEvent/ScrollView/Desc/Button"), [this] { OnClickGoalItemPayButton(); });
  sell(find("LuxuryItemEvent/Button"), [this] { OnClickGetItem(); });
  sell(find("LuckyBagEvent/Button"), [this] { OnClickGetLuckyBagItem(); });
}
