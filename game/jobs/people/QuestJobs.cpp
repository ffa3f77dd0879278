/*
 * Applies lists of changes to the quests and orders that QuestManager holds and starts the
 * dialogues, screens and notices that follow from them. Each list is walked in order, and a change
 * is handled as the first variant whose accessor yields a part. Quest changes pass through small
 * shared helpers that mark new quests, note reached goals and tell a real change of state from a
 * repeated one. Order changes edit the current order in place, and the manager is refreshed at
 * most once, after the loop.
 */
#include "game/jobs/people/QuestJobs.h"

#include "game/characters/CharacterBase.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/quests/EventQuestData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/interaction/states/UIStateDialog.h"
#include "game/interaction/states/UIStateFocusTargetAndMoveTo.h"
#include "game/npc/NPC.h"
#include "game/npc/NPCManager.h"
#include "game/npc/dialog/Talk.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/orders/OrderDialogs.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Order.h"
#include "schema/wire/Quest.h"
#include "schema/wire/TimeOrder.h"
#include "schema/wire/WillowOrder.h"

#include <utility>

namespace {

// Only raises isAction and never clears it. With a goal of 5, a count of 4 leaves the flag as it
// was, while 5 or more sets it.
void NoteReachedGoal(QuestData& quest, std::int32_t action) {
  if (quest.GetActionSuccessCount(action) >= quest.GetActionData(action).count) quest.isAction = true;
}

// Accepts null, so that callers can pass on the result of a Fill method unchecked. isNew is set
// first because the notification is given the same quest object.
void AnnounceQuest(const std::shared_ptr<QuestData>& quest) {
  if (!quest) return;
  quest->isNew = true;
  QuestManager::Instance().UpdateQuestNotification(quest);
}

// Sets the quest's state. Returns true if the state is a new one and does not close the quest.
template <class Quest, class State>
bool EnterQuestState(const std::shared_ptr<Quest>& quest, State state) {
  // The exchange stores the new state and keeps the old one for the comparison below. The
  // notification goes out even if the state is unchanged, so only the return value tells callers
  // whether to act.
  State old = std::exchange(quest->state, state);
  QuestManager::Instance().UpdateQuestNotification(quest);
  return state != State::Closed && state != old;
}

// The lambda keeps just the pointer, so the text must live until the job has run. The callers here
// pass string literals.
void OpenBoxesWhenFree(const char* supplyScreen) {
  JobHelper::PushUI(false,
                    [supplyScreen] { UIManager::Instance().ChangeToGUIView(supplyScreen, GUIViewOption::Quest); });
}

// Serves both kinds of order. A box number that is not in the list changes nothing.
template <class Order, class Change>
void SetOrderBoxState(Order& order, const Change& change) {
  for (const auto& box : order.BoxList()) {
    if (box->BoxNo() == change.BoxNo()) box->SetBoxState(change.BoxState());
  }
}

// Both values replace the old ones instead of being added to them, so applying the same change
// twice does no harm.
template <class Order, class Change>
void ExtendOrder(Order& order, const Change& change) {
  order.SetExpireAt(change.ExpireAt());
  order.SetRemainExtendCount(change.RemainExtendCount());
}

// Lets the player walk to the NPC who wants the goods, opens the dialogue and then shows the boxes.
void VisitWillowOrderNpc(const Kivra::Blueprint::WillowOrder& design) {
  // A player who has closed the shop and turned to something else finds the order among the quests.
  bool isFree = UIManager::Instance().HudCanOpenUIWithTutotial();
  // A busy HUD does not stop the visit while the buy widget is still active, since the player is
  // then still at the purchase.
  if (!isFree && !WidgetManager::Instance().IsActive("WillowOrder Buy Widget")) return;
  // Copies the ID rather than referring to `design`, because the lambda is also stored in
  // `arrive`, which can run after this function has returned.
  auto showTheWay = [npcID = design.NpcID()] {
    UIManager::Instance().ChangeToBasicState();
    ShortCutHelper::Npc(npcID);
  };
  CharacterBase* npc = NPCManager::Instance().GetNPC(design.NpcID());
  // Without an active NPC there is no object to walk to. The player is only guided, and neither
  // the dialogue nor the boxes are opened from here.
  if (!npc || !npc->object->IsActive()) return showTheWay();

  // Receives null if no target was reached and then falls back to guidance. The boxes are queued
  // in both cases.
  auto arrive = [showTheWay, orderRef = design.ID()](engine::SceneObject* reached) {
    if (reached) {
      UIManager::Instance().ChangeState(
          std::make_shared<UIStateDialog>(reached->GetComponent<Talk>(), reached->GetComponent<Identity>(), 0));
      // Looked up only after the state change above, which brings up the dialogue. The order's ID
      // was captured by value for this call.
      auto* dialog = WidgetManager::Instance().Get<WillowOrderDialog>("Dialog Widget");
      if (dialog) dialog->OnQuestBuyCompleted(orderRef);
    } else {
      showTheWay();
    }
    OpenBoxesWhenFree("WillowOrder Supply Widget");
  };
  using Approach = UIStateFocusTargetAndMoveTo;
  UIManager::Instance().ChangeState(
      std::make_shared<Approach>(npc->object, 1.5f, arrive, Approach::State::WaitForFocus));
}

}  // namespace

// There is one current main quest, so a state change whose reference differs from it is skipped.
// `callByDialog` belongs to the first quest action that the list triggers.
void Jobs::ApplyQuestChanges(const Changes<Kivra::MainQuestChangeBase>& changes, bool callByDialog) {
  QuestManager& quests = QuestManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->MainQuestChangeAdd()) {
      AnnounceQuest(quests.FillMainQuestData(add->MainQuestRef(), Kivra::MainQuestState::Add, 1, 0, 0, 0));
    } else if (const auto& now = change->MainQuestChangeState()) {
      // Read anew for each change, so that it sees what an earlier add in the same list has left.
      // The copied pointer also keeps the quest alive during the callbacks below.
      auto quest = quests.MainQuestData;
      if (!quest || quest->refId != now->MainQuestRef()) continue;
      // Has to come before EnterQuestState, which overwrites the state. Progress is therefore
      // judged by the state before this change.
      if (quest->IsOpened()) {
        std::int32_t action = QuestManager::CurrentAction({now->Cond1(), now->Cond2(), now->Cond3()});
        quest->SetCurrentAction(action, now->Value1(), now->Value2(), now->Value3());
        NoteReachedGoal(*quest, action);
      }
      // The exchange runs only when an action is really triggered, so skipped changes do not use
      // up the flag. If two changes trigger one and the flag was true, the first call gets true
      // and the second false.
      if (EnterQuestState(quest, now->State())) quests.OnMainQuestAction(quest, std::exchange(callByDialog, false));
    }
  }
}

// Works like the main quest version, but with a single condition and value for each state change.
void Jobs::ApplyQuestChanges(const Changes<Kivra::SideQuestChangeBase>& changes, bool callByDialog) {
  QuestManager& quests = QuestManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->SideQuestChangeAdd()) {
      AnnounceQuest(quests.FillSideQuestData(add->SideQuestRef(), Kivra::SideQuestState::Add, 1, 0));
    } else if (const auto& now = change->SideQuestChangeState()) {
      auto quest = quests.SideQuestData;
      if (!quest || quest->refId != now->SideQuestRef()) continue;
      if (quest->IsOpened()) {
        quest->SetCurrentAction(QuestManager::CurrentAction({now->Cond1()}), now->Value1());
        // With only one condition to meet, the goal is checked against the fixed action 1.
        NoteReachedGoal(*quest, 1);
      }
      if (EnterQuestState(quest, now->State())) quests.OnSideQuestAction(quest, std::exchange(callByDialog, false));
    }
  }
}

// Event quests are looked up by ID for each change, so one list can touch several of them. Unknown
// IDs are skipped.
void Jobs::ApplyQuestChanges(const Changes<Kivra::EventQuestChangeBase>& changes) {
  using State = Kivra::EventQuestState;
  QuestManager& quests = QuestManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->EventQuestChangeAdd()) {
      auto quest = quests.FillEventQuestData(add->EventQuestRef(), State::Add, add->NpcOrder(), 1, 0, 0);
      // The call dereferences the quest and so needs its own null check, unlike AnnounceQuest.
      if (quest) QuestManager::CallEventQuestNpc(*quest);
      AnnounceQuest(quest);
    } else if (const auto& now = change->EventQuestChangeState()) {
      auto quest = quests.FindQuestById(now->EventQuestRef());
      if (!quest) continue;
      quest->SetCurrentAction(QuestManager::CurrentAction({now->Cond1(), now->Cond2()}), now->Value1(), now->Value2());
      NoteReachedGoal(*quest, quest->currentActionId);
      // The result is ignored on purpose: it is false for Closed and for an unchanged state, yet
      // closing and mere progress must both reach the manager below.
      EnterQuestState(quest, now->State());
      if (now->State() == State::Closed) {
        quests.OnEventQuestClosed(quest);
      } else {
        quests.OnEventQuestAction(quest);
      }
    } else if (const auto& accept = change->EventQuestChangeAccept()) {
      auto quest = quests.FindQuestById(accept->EventQuestRef());
      if (!quest) continue;
      // Accepting needs no count. The flag is set before the state so that the notification
      // already finds it.
      quest->isAction = true;
      EnterQuestState(quest, State::Opened);
      quests.OnEventQuestAccepted(quest);
    } else if (const auto& remove = change->EventQuestChangeRemove()) {
      // Passes the reference straight on, so no lookup is needed here.
      quests.OnEventQuestClosed(remove->EventQuestRef());
    }
  }
}

// Works on the single current time order. State and box changes must name that order, or they are
// skipped.
void Jobs::ApplyTimeOrderChanges(const Changes<Kivra::TimeOrderChangeBase>& changes) {
  QuestManager& quests = QuestManager::Instance();
  bool isChanged = false;
  for (const auto& change : changes) {
    // Fetched inside the loop so that changes after an add apply to the new order. It is null if
    // there is no order yet.
    auto order = quests.TimeOrderData ? quests.TimeOrderData->TimeOrder : nullptr;
    if (const auto& add = change->TimeOrderChangeAdd()) {
      if (!add->NewTimeOrder()) continue;
      quests.TimeOrderData = std::make_shared<TimeOrderData>(add->NewTimeOrder());
      isChanged = true;
    } else if (const auto& now = change->TimeOrderChangeState()) {
      if (!order || order->TimeOrderRef() != now->TimeOrderRef()) continue;
      order->SetTimeOrderState(now->State());
      order->SetExpireAt(now->ExpireAt());
      if (now->State() == Kivra::TimeOrderState::Accepted) OpenBoxesWhenFree("TimeOrder Supply Widget");
      isChanged = true;
    } else if (const auto& box = change->TimeOrderChangeBoxState()) {
      if (!order || order->TimeOrderRef() != box->TimeOrderRef()) continue;
      SetOrderBoxState(*order, *box);
      isChanged = true;
    } else if (const auto& other = change->TimeOrderChangeSwitch()) {
      // The change carries the reference of the new order, not of the old one, so there is nothing
      // to compare and only the existence of an order is checked.
      if (!order) continue;
      order->SetTimeOrderRef(other->TimeOrderRef());
      order->SetRemainSwitchCount(other->RemainSwitchCount());
      // Keeps the design in step with the reference just set. A non-null `order` implies that
      // TimeOrderData exists.
      quests.TimeOrderData->TimeOrderRef = Designs().TimeOrder->Item(other->TimeOrderRef());
      if (auto* dialog = WidgetManager::Instance().Get<TimeOrderDialog>("Dialog Widget"))
        dialog->UpdateTimeOrderReward();
    } else if (const auto& extend = change->TimeOrderChangeExtend()) {
      if (!order) continue;
      ExtendOrder(*order, *extend);
      isChanged = true;
    }
  }
  // One refresh covers the whole list, and a list whose changes were all skipped causes none.
  if (isChanged) quests.UpdateTimeOrder();
}

// Mirrors the time order job, except that a purchase also sends the player to the NPC.
void Jobs::ApplyWillowOrderChanges(const Changes<Kivra::WillowOrderChangeBase>& changes) {
  QuestManager& quests = QuestManager::Instance();
  bool isChanged = false;
  for (const auto& change : changes) {
    auto order = quests.WillowOrderData ? quests.WillowOrderData->WillowOrder : nullptr;
    if (const auto& buy = change->WillowOrderChangeBuy()) {
      // Replaces the held order even if the result is null. The visit is then left out, but the
      // manager is still refreshed.
      quests.WillowOrderData = WillowOrderData::GetWillowOrderData(buy->NewWillowOrder());
      if (quests.WillowOrderData) VisitWillowOrderNpc(*quests.WillowOrderData->WillowOrderRef);
      isChanged = true;
    } else if (const auto& now = change->WillowOrderChangeState()) {
      if (!order || order->WillowOrderRef() != now->WillowOrderRef()) continue;
      order->SetWillowOrderState(now->State());
      order->SetExpireAt(now->ExpireAt());
      if (now->State() == Kivra::WillowOrderState::Accepted) OpenBoxesWhenFree("WillowOrder Supply Widget");
      isChanged = true;
    } else if (const auto& box = change->WillowOrderChangeBoxState()) {
      if (!order || order->WillowOrderRef() != box->WillowOrderRef()) continue;
      SetOrderBoxState(*order, *box);
      isChanged = true;
    } else if (const auto& extend = change->WillowOrderChangeExtend()) {
      if (!order) continue;
      ExtendOrder(*order, *extend);
      isChanged = true;
    }
  }
  if (isChanged) quests.UpdateWillowOrder();
}
