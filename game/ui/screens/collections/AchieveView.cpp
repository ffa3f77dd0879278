/*
 * Shows the player's achievement groups as rows and lets the player claim the reward of a finished
 * step. AchieveView finds or creates the row of a group, hands it the group's data and scrolls to
 * the first reward to claim. AchieveSlot looks up the design of the present step and draws
 * progress, stars and reward from it. A claim locks the row and sends a request. The answer comes
 * back through the screen to AchieveView::SetupView, which redraws the row and so lifts the lock.
 */
#include "game/ui/screens/collections/AchieveView.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/LevelRequests.h"
#include "game/net/requests/Unanswered.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/collections/AchieveWidget.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "game/ui/screens/shared/GlideToRow.h"
#include "schema/design/Achievement.h"
#include "schema/design/Stuff.h"
#include "schema/text/Item.h"
#include "schema/wire/Achievement.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using Kivra::AchievementState;

static const engine::Declares<AchieveView> declaredAchieveView("AchieveView", [](auto& type) {
  type.Field("slotTemplate", &AchieveView::slotTemplate);
  type.Field("slotGrid", &AchieveView::slotGrid);
});
static const engine::Declares<AchieveSlot> declaredAchieveSlot("AchieveSlot", [](auto& type) {
  type.Operation("OnClickGetItem", &AchieveSlot::OnClickGetItem);
});

static const auto& Steps() { return *Designs().Achievement; }

// ---- The list

void AchieveView::SetupView(std::int32_t changedGroupRef) {
  // Has to come first, because it sets canRewardSlot, which decides whether to scroll. Stopping
  // the routines next ends an earlier scroll that may still be waiting, so two never compete.
  UpdateSlots(changedGroupRef);
  StopAllRoutines();
  // No routine can start while this list is hidden: the player may have opened another tab before the servers answered.
  if (canRewardSlot && object->IsActive()) StartRoutine(ScrollToRewardable());
}

void AchieveView::UpdateSlots(std::int32_t changedGroupRef) {
  const auto& groups = Me().Achievements;
  if (groups.empty()) return;
  auto* list = slotGrid->object->Parent()->GetComponent<engine::ScrollView>();
  // Pads the number to three digits, so group 7 becomes "007". Lookup and creation must use the
  // same name, or each update would add a second row for the group.
  auto nameOf = [](const Kivra::Achievement& group) { return fmt::format("{:03}", group.GroupRef()); };
  bool isLonger = false;
  int done = 0;
  // Cleared first, so that a reward claimed since the last update is no longer a place to scroll
  // to.
  canRewardSlot = nullptr;
  for (const auto& group : groups) {
    // Also updates the first row with a reward: its group may have progressed meanwhile, and the list scrolls there.
    bool isNextReward = !canRewardSlot && group->State() == AchievementState::Closed;
    if (changedGroupRef == 0 || changedGroupRef == group->GroupRef() || isNextReward) {
      SceneObject* row = slotGrid->object->Find(nameOf(*group));
      if (!row) {
        row = QuestViews::AddCell(*slotGrid, *slotTemplate, nameOf(*group));
        isLonger = true;
      }
      row->GetComponent<AchieveSlot>()->UpdateSlot(group, list);
      if (isNextReward) canRewardSlot = row;
    }
    if (auto step = Steps().Item(group->AchivementRef())) {
      done += step->Step() - (group->State() == AchievementState::Complete ? 2 : 1);
    }
  }
  // Rows that were only updated keep their places, so the grid is laid out again only after a new
  // row.
  if (isLonger) slotGrid->Reposition();
  object->At<Label>("Result/Text")->text = fmt::format("{} / {}", done, Steps().Records().size());
}

engine::Routine AchieveView::ScrollToRewardable() {
  // Sizes are only right when the screen is fully open.
  auto* screen = GetComponentInParent<AchieveWidget>(true);
  while (screen && screen->currentState != WidgetBaseEx::WidgetState::Expanded) co_yield nullptr;
  // Checked again because the row may have changed or gone during the wait.
  if (canRewardSlot) GlideToRow(*slotGrid->object->Parent()->GetComponent<engine::ScrollView>(), *canRewardSlot);
}

// ---- A row

void AchieveSlot::UpdateSlot(std::shared_ptr<Kivra::Achievement> achieve, engine::ScrollView* scrollView) {
  achievement = std::move(achieve);
  // The group's data names its present step, so the design has to be looked up again on each
  // update. If there is none, the row is hidden, and OnClickGetItem ignores it.
  achieveRef = Steps().Item(achievement->AchivementRef());
  // Gives the frame the list's scroll view, so that a drag that starts on the row moves the list.
  object->At<engine::DragScrollView>("Child/Frame")->scrollView = scrollView;
  object->SetActive(achieveRef != nullptr);
  if (achieveRef) SetupView();
}

void AchieveSlot::OnDestroy() {
  if (SceneObject* collect = object->Find("Child/RewardView/Collect")) GUIUtil::ClearGrayByNode(collect);
}

void AchieveSlot::SetupView() {
  // Every redraw lifts the lock, both after an answer and when none came. ShowReward then sets the
  // button by the state of the achievement.
  isSlotLock = false;
  SceneObject* child = object->At("Child");
  bool isComplete = achievement->State() == AchievementState::Complete;
  child->At<engine::TextureWidget>("Icon")->texture = ResourceHelper::GetAchievementTexture(achieveRef->Name());
  std::int64_t value = achievement->Value(), target = achieveRef->TargetCount();
  // Avoids a division by zero for a step without a target. A value of 30 with a target of 40 gives
  // 0.75. A value of 50 gives 1.25, which the bar cuts to 1 while the text still reads "50 / 40".
  double part = target > 0 ? static_cast<double>(value) / static_cast<double>(target) : 0;
  child->At<engine::ProgressBar>("Gage")->SetValue(static_cast<float>(std::min(part, 1.0)));
  child->At<Label>("Gage/Text")->text = fmt::format("{} / {}", value, target);
  child->At("RewardView")->SetActive(!isComplete);
  if (!isComplete) ShowReward();
  for (SceneObject* star : child->At("Stars")->Children()) {
    // The present step is not reached yet. With Step 3, the stars numbered 1 and 2 are lit and
    // number 3 is not. A complete group lights all of them.
    bool isReached = isComplete || GUIUtil::NumberOf(*star) < achieveRef->Step();
    star->GetComponent<engine::Sprite>()->spriteName =
        isReached ? "Main_AchievementButton_02" : "Main_AchievementButton_01";
  }
  child->At("Complete")->SetActive(isComplete);
  auto texts = BlueprintExtensions::L10N(achieveRef);
  child->At<Label>("Title")->text = texts->Title();
  child->At<Label>("Text")->text = texts->Desc();
}

void AchieveSlot::ShowReward() {
  SceneObject* view = object->At("Child/RewardView");
  const auto& step = *achieveRef;
  TItem item;
  // The row has room for one item.
  for (const auto& [type, reward] : {std::pair{TItemType::Equipment, step.Equipment()},
                                     {TItemType::Furniture, step.Furniture()},
                                     {TItemType::Artifact, step.Artifact()},
                                     {TItemType::Stuff, step.Stuff()},
                                     {TItemType::Ticket, step.Ticket()}}) {
    // The first reward in the order of the list above wins: a step with both furniture and a
    // ticket shows the furniture.
    if (reward && item.type == TItemType::None) item = {type, reward->ItemRef(), reward->Count()};
  }
  view->At("Item")->SetActive(item.type != TItemType::None);
  if (item.type != TItemType::None) {
    view->At<engine::TextureWidget>("Item")->texture = item.Picture();
    view->At<Label>("Item/Count")->text = ToNumberString(item.count);
  }
  SceneObject* amounts = view->At("Reward");
  for (auto [name, amount] :
       {std::pair{"Coin", step.Coin()}, {"Crystal", step.Crystal()}, {"Exp", step.Exp()}, {"Heart", step.Heart()}}) {
    amounts->At(name)->SetActive(amount > 0);
    amounts->At(name)->At<Label>("Text")->text = ToNumberString(amount);
  }
  // Has to follow the loop, since hiding the amounts that are zero changes which entries need a
  // place.
  amounts->GetComponent<engine::Table>()->Reposition();

  // Closed means that the step is finished but its reward not yet claimed. In other states the
  // button is off and gray.
  bool canClaim = achievement->State() == AchievementState::Closed;
  SceneObject* collect = view->At("Collect");
  collect->At<engine::Button>("BG")->SetEnabled(canClaim);
  canClaim ? GUIUtil::SetNodeToColor(collect) : GUIUtil::SetNodeToGray(collect, true);
}

void AchieveSlot::OnClickGetItem() {
  // Ignores further touches while a claim is under way, so one reward is not requested twice.
  if (isSlotLock || !achieveRef) return;
  SceneObject* button = object->At("Child/RewardView/Collect/BG");
  button->GetComponent<engine::Button>()->SetEnabled(false);
  GUIUtil::SetNodeToGray(button->Parent(), true);
  engine::Vector2 place = GUIUtil::UIWorldToUIScreenPoint(button->Position());

  const auto& reward = achieveRef->Stuff();
  // The request needs a stuff type even if the step gives no stuff or its design is not found.
  // Barn is sent in that case.
  auto stuff = reward ? Designs().Stuff->Item(reward->ItemRef()) : nullptr;
  // Looks for the screen again: the player may have reopened it meanwhile, and it would go on offering the reward.
  auto onAnswer = [group = achievement->GroupRef()] {
    WidgetManager::Instance().TryWith<AchieveWidget>([group](AchieveWidget* screen) {
      screen->GetComponentInChildren<AchieveView>(true)->SetupView(group);
      // Comes after the list has been updated, as the claimed reward may have been the last one
      // that the tab was marked for.
      screen->UpdateTabNew();
    });
  };
  isSlotLock = true;
  auto request = NetworkHelper::SendAchievementRewardCollect(
      achievement->AchivementRef(), achievement->GroupRef(), stuff ? stuff->Type() : Kivra::Blueprint::StuffType::Barn,
      place, GOAction<>::New()->OnAlways(onAnswer));
  // Without an answer, the reward can be claimed again.
  NetworkHelper::WhenUnanswered(request, engine::Guarded(this, [this] { SetupView(); }));
}
