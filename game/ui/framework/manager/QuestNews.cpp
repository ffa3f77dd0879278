// Messages to the player about quests, orders and other players.

#include "engine/scene/SceneObject.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/log/EventLogNames.h"
#include "game/data/quests/QuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "game/interaction/guidance/ShortCutGuides.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "game/npc/NPCManager.h"
#include "game/services/log/EventLogManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/layouts/AvatarScreen.h"
#include "game/ui/screens/quests/QuestInfoWidget.h"
#include "game/ui/screens/quests/QuestRewardWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"
#include "schema/wire/TimeOrder.h"
#include "schema/wire/WillowOrder.h"

namespace {

// Tells the player that an order has expired. `giveBack` is called when they press the button, but not when they close
// the message in another way.
void ShowExpiry(const char* message, Core::Action<> giveBack) {
  AskPlayer::Okay(StringUtil::GetUIString(message), std::move(giveBack));
}

}  // namespace

// Passes on a QuestReward taken from the quest, so a message that has to wait does not depend on
// the caller's quest data.
void UIManager::ShowQuestReward(const QuestData& questData, Core::Action<> onClick) {
  ShowQuestReward(std::move(onClick), QuestReward::Of(questData));
}

// What happens depends on the state of the UI. During a dialogue the message is queued, in a basic
// state it opens at once, and in any other state it is dropped and onClick is never called.
void UIManager::ShowQuestReward(Core::Action<> onClick, QuestReward reward) {
  if (GetCurrentState() == UIState::Dialog) {
    // The job runs later, so it holds copies of the arguments. It calls this function again and so
    // checks the state anew.
    JobHelper::PushUI(false, [=, this] { ShowQuestReward(onClick, reward); });
  } else if (IsBasicState()) {
    ChangeToGUIView<QuestRewardWidget>(QuestRewardWidget::kID, GUIViewOption::HUD, [=](QuestRewardWidget& widget) {
      // Assigns only the QuestReward part of the widget and leaves its other fields alone. The
      // view is updated last, once reward and handler are both set.
      static_cast<QuestReward&>(widget) = reward;
      widget.closeHandler = onClick;
      widget.UpdateView();
    });
  }
}

// The quest must not be null, since its refId is read when a quest is already on show. Otherwise
// the same rules apply as for rewards: wait during a dialogue, open in a basic state, drop in the
// rest.
void UIManager::ShowQuestInfo(std::shared_ptr<QuestData> questData) {
  auto fillIn = [questData](QuestInfoWidget& widget) { widget.data = questData; };
  WidgetManager& widgets = WidgetManager::Instance();
  auto* shown = widgets.Get<QuestInfoWidget>();
  if (shown && shown->IsExpanded()) {
    // The same quest stays open untouched. For another quest the widget is closed and shown again,
    // so that it opens with the new data.
    if (shown->data && shown->data->refId == questData->refId) return;
    widgets.Hide(QuestInfoWidget::kID);
    widgets.Show<QuestInfoWidget>([&](QuestInfoWidget* again) { fillIn(*again); });
  } else if (GetCurrentState() == UIState::Dialog) {
    JobHelper::PushUI(false, [this, questData] { ShowQuestInfo(questData); });
  } else if (IsBasicState()) {
    ChangeToGUIView<QuestInfoWidget>(QuestInfoWidget::kID, GUIViewOption::NoDim | GUIViewOption::Quest, fillIn);
  }
}

// The callback shares ownership of the order, because the player may press the button long after
// this function has returned.
void UIManager::ShowTimeOrderExpireMessage(std::shared_ptr<TimeOrderData> data) {
  ShowExpiry("TimeOrder_Expired_Message", [data] {
    // If the order is already locked, a request for it is under way and nothing more is sent. The
    // lock is handed to the request, which is to release it.
    if (!data->TryLock()) return;
    // The ID is copied before sending, so the log names the expired order whatever the data holds
    // by the time the answer arrives.
    auto logRemoval = [id = data->TimeOrder->TimeOrderRef()] {
      EventLogManager::Instance().OnTimeOrderRemoved(EventSources::TimeOrderAdd, id);
    };
    NetworkHelper::SendTimeOrderAdd(logRemoval)->Unlock(data);
  });
}

// Works like the message above, lock included, but writes no log entry.
void UIManager::ShowWillowOrderExpireMessage(std::shared_ptr<WillowOrderData> data) {
  ShowExpiry("WillowOrder_Expired_Message", [data] {
    if (data->TryLock()) NetworkHelper::SendWillowOrderDrop(data->WillowOrder->WillowOrderRef())->Unlock(data);
  });
}

// Leads the player to the character if it is absent or on the other side of a door. Otherwise
// turns the camera to it and offers the talk about the order.
void UIManager::SelectTimeOrderNpc(std::int32_t npcID) {
  bool isOutdoor = DataManager::Instance().IsOutdoor();
  CharacterBase* npc = NPCManager::Instance().GetNPC(npcID);
  if (!npc || isOutdoor != npc->isOutdoor) {
    ChangeToBasicState();
    // The arrow at the warp is for a player indoors whose target is outdoors. A character that was
    // not found, or that is indoors while the player is outside, goes to the guide by ID.
    npc && npc->isOutdoor ? ShortCutHelper::ShowArrowAtWarp(false) : ShortCutHelper::Npc(npcID);
    return;
  }
  if (!HudCanOpenUI()) ChangeToBasicState();  // an open screen would cover the offer
  if (auto& camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(npc->object);
  // Leaves the talk as the only action on offer. If there is no such action, the list stays empty.
  ActionCtrl->AvailableActions.clear();
  if (auto action = ActionCtrl->GetAction(ActionButtonID::TimeTalk)) {
    // The target is set on a new instance, not on the action that the controller keeps.
    auto talk = action->NewInstance();
    talk->UpdateTarget({.target = npc->object, .identity = npc->GetComponent<Identity>()});
    ActionCtrl->AvailableActions.push_back(talk);
  }
  // Comes last, so that the list of actions is ready when the character is selected.
  ActionCtrl->OnSelect(npc->object);
}

// The player's own profile has a different widget ID, but both are AvatarScreens and are filled in
// the same way.
void UIManager::ShowAvatarInfo(std::int64_t avatarID, bool isConnectFromFriend, bool isExistBackWidget) {
  bool isMine = avatarID == DataManager::Instance().MyAvatarID;
  ChangeToGUIView<AvatarScreen>(isMine ? "MySocialInfoWidget" : "SocialInfo Widget", GUIViewOption::HUD,
                                [=](AvatarScreen& profile) {
                                  profile.avatarID = avatarID;
                                  profile.isConnectFromFriend = isConnectFromFriend;
                                  profile.isExistBackWidget = isExistBackWidget;
                                });
}
