/*
 * Keeps the slide-in list of quests, timed orders and the delivery contest in step with
 * QuestManager. Changes are signalled through the shared flag isUpdated: RefreshView() rebuilds
 * the list only while it is expanded, and ResetLayout() clears the flag as it does so. Main quest,
 * side quest, orders and contest have fixed slots that are switched on and off, while event quests
 * get entries created and destroyed as needed. Whatever changes which entries are visible has to
 * end in Reposition().
 */
#include "game/ui/screens/quests/QuestWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/events/IndividualRankingTime.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/services/quests/QuestManager.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/orders/OrderSlot.h"
#include "game/ui/screens/quests/QuestInfoWidget.h"
#include "game/ui/screens/quests/QuestSlot.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "schema/wire/Quest.h"

#include <algorithm>

static const engine::Declares<QuestWidget, PopupBaseSlideH> declaredQuestWidget("QuestWidget", [](auto& type) {
  type.Field("questSlotPrefab", &QuestWidget::questSlotPrefab);
  type.Field("view", &QuestWidget::view);
  type.Field("mainQuestSlot", &QuestWidget::mainQuestSlot);
  type.Field("sideQuestSlot", &QuestWidget::sideQuestSlot);
  type.Field("timeOrderSlot", &QuestWidget::timeOrderSlot);
  type.Field("willowOrderSlot", &QuestWidget::willowOrderSlot);
  type.Field("eventQuestSlots", &QuestWidget::eventQuestSlots);
  type.Field("individualRankingSlot", &QuestWidget::individualRankingSlot);
  type.Operation("OnClickCloseButton", &QuestWidget::OnClickCloseButton);
  type.Operation("Show", &QuestWidget::Show);
});

namespace {

template <class Data>
void ShowQuestEntry(QuestSlot& slot, engine::ScrollView* scrollView, const std::shared_ptr<Data>& quest) {
  // A missing quest and a closed one both hide the slot. UpdateView() must not run for a missing
  // quest, because it reads the quest at once.
  bool isListed = quest && quest->state != decltype(quest->state)::Closed;
  slot.object->SetActive(isListed);
  if (isListed) slot.UpdateView(scrollView, quest);
}

void ShowOrderEntry(OrderSlot& slot, const TimedOrder& order) {
  bool isListed = order && !order.IsOver();
  slot.object->SetActive(isListed);
  if (isListed) slot.UpdateView();
}

}  // namespace

void QuestWidget::Start() {
  // This list is still empty and has to be filled, even if no quest has changed lately.
  QuestManager::Instance().isUpdated = true;
  SetupViewTransform(object->Find("Child"));
}

void QuestWidget::Hide() {
  // The list refuses to hide only if it is locked and a tutorial is running; the lock alone has no
  // effect.
  if (tutorialLock && UIManager::Instance().IsTutorialMode()) return;
  object->At("BringBack")->SetActive(false);
  Shrink();
}

void QuestWidget::OnBeginExpand() {
  object->At("BringBack")->SetActive(false);
  Reposition();
}

// Called every frame. Updates the list when the delivery contest begins or ends, because no quest changes then.
void QuestWidget::OnUpdateState() {
  // The visibility of the entry itself serves as the record of the last known contest state, so no
  // separate flag has to be kept in step.
  bool isMatchListed = individualRankingSlot->object->IsActiveSelf();
  if (isMatchListed != IndividualRankingMatch::IsRunning()) QuestManager::Instance().UpdateQuestNotification();
}

void QuestWidget::RefreshView() {
  // While the list is not expanded isUpdated stays set, so a change made meanwhile is picked up
  // once the list is open.
  if (IsExpanded() && viewTransform && viewTransform->IsActive()) ResetLayout();
}

void QuestWidget::ResetLayout() {
  QuestManager& quests = QuestManager::Instance();
  // Reads and clears the flag in one step, so calls without a change in between cost next to
  // nothing.
  if (!std::exchange(quests.isUpdated, false)) return;

  auto* scrollView = view->GetComponent<engine::ScrollView>();
  scrollView->restrictWithinPanel = false;
  ShowQuestEntry(*mainQuestSlot, scrollView, quests.MainQuestData);
  ShowQuestEntry(*sideQuestSlot, scrollView, quests.SideQuestData);
  ShowOrderEntry(*timeOrderSlot, quests.TimeOrderData);
  ShowOrderEntry(*willowOrderSlot, quests.WillowOrderData);
  scrollView->restrictWithinPanel = true;
  ListEventQuests(scrollView);

  bool isMatchOn = IndividualRankingMatch::IsRunning();
  individualRankingSlot->object->SetActive(isMatchOn);
  if (isMatchOn) individualRankingSlot->UpdateView(scrollView);
  Reposition();
}

void QuestWidget::ListEventQuests(engine::ScrollView* scrollView) {
  // Starts with all present entries and strikes out those that still have a quest; the rest is
  // removed at the end. With entries 11 and 12 and quests 12 and 13, entry 12 is reused, 13 is
  // added and 11 is destroyed.
  auto stale = eventQuestSlots->object->Children();
  for (const auto& quest : QuestManager::Instance().EventQuestDataList) {
    std::string name = std::to_string(quest->refId);
    // Entries are found by the quest's refId, which AddCell() gave them as their name. Renaming
    // them would create duplicates.
    engine::SceneObject* entry = eventQuestSlots->object->Find(name);
    if (!entry) entry = QuestViews::AddCell(*eventQuestSlots, *questSlotPrefab, name);
    std::erase(stale, entry);
    entry->GetComponent<QuestSlot>()->UpdateView(scrollView, quest);
  }
  // They are destroyed at once, because Reposition() follows in the same pass and counts the
  // children.
  for (engine::SceneObject* entry : stale) entry->DestroyNow();
}

void QuestWidget::RefreshTimeOrderIcon() { RefreshOrderIcon(*timeOrderSlot, QuestManager::Instance().TimeOrderData); }

void QuestWidget::RefreshWillowOrderIcon() {
  RefreshOrderIcon(*willowOrderSlot, QuestManager::Instance().WillowOrderData);
}

void QuestWidget::RefreshOrderIcon(OrderSlot& slot, const TimedOrder& order) {
  // Without an order the slot keeps its present state until the next ResetLayout().
  if (!order) return;
  bool wasListed = slot.object->IsActiveSelf();
  ShowOrderEntry(slot, order);
  // The other entries only have to move if this one appeared or vanished.
  if (wasListed != slot.object->IsActiveSelf()) Reposition();
}

void QuestWidget::Reposition() {
  eventQuestSlots->Reposition();
  auto* slots = view->At<engine::Grid>("Slots");
  slots->Reposition();
  // The button that puts the list away is only shown while the list has entries.
  auto isListed = [this](const engine::SceneObject* slot) {
    // The container of the event quests counts by its children, since it can be active while
    // empty. The other slots count by their own active state.
    return slot == eventQuestSlots->object ? slot->ChildCount() > 0 : slot->IsActiveSelf();
  };
  object->At("Child/PutAway")->SetActive(std::ranges::any_of(slots->object->Children(), isListed));
}

void QuestWidget::OnClickCloseButton() {
  // The info screen belongs to an entry of this list, so it is closed along with it.
  if (WidgetManager::Instance().IsActive(QuestInfoWidget::kID)) UIManager::Instance().ChangeToBasicState();
  Shrink();
  object->At("BringBack")->SetActive(true);
  BeginnerGuide::OnClicQuest();
}

// The "BringBack" button doubles as the record that the player put the list away. Hide() and
// OnBeginExpand() switch it off, so a list closed through Hide() does not count as put away.
bool QuestWidget::IsPutAway() const { return object->At("BringBack")->IsActiveSelf(); }
