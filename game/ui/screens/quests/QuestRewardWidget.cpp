/*
 * Fills the reward popup from the QuestReward fields that the widget itself inherits, and runs
 * closeHandler when the player takes the rewards. UpdateView() has to come first, since it sets up
 * the view.
 */
#include "game/ui/screens/quests/QuestRewardWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/quests/QuestViews.h"

static const engine::Declares<QuestRewardWidget, PopupBaseType1> declaredQuestRewardWidget(
    "QuestRewardWidget", [](auto& type) {
      type.Field("questRewardSlot", &QuestRewardWidget::questRewardSlot);
      type.Operation("OnClose", &QuestRewardWidget::OnClose);
      type.Operation("OnNavigateBack", &QuestRewardWidget::OnNavigateBack);
      type.Operation("OnCloseBtnClick", &QuestRewardWidget::OnCloseBtnClick);
    });

void QuestRewardWidget::UpdateView() { SetupViewTransform(object->Find("Child")); }

void QuestRewardWidget::OnUpdateView() {
  QuestViews::ListRewards(*viewTransform->At<engine::Grid>("Reward/Grid"), *questRewardSlot, *this);
  QuestViews::ShowIcon(viewTransform->At("Face"), QuestViews::FaceOf(NpcID));
  QuestViews::Write(viewTransform.Get(), "Text1", StringUtil::GetUIString("Quest_Rewards") + " : " + Title);
}

void QuestRewardWidget::OnClose() {
  // A touch while the popup is not expanded takes nothing.
  if (!IsExpanded()) return;
  // The handler is moved out before the state changes, so a second call finds it empty and cannot
  // take the rewards twice.
  Core::Action<> take = std::exchange(closeHandler, {});
  UIManager::Instance().ChangeToBasicState();
  if (take) take();
}
