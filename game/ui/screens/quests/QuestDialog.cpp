/*
 * Fits a quest into the dialogue box on the same scene object. The quest's talk state for an NPC
 * decides the text, the button and what a click does. SetQuestData fills the box, and OnClickQuest
 * works out the state afresh and passes the quest to QuestManager. Most clicks then close the box;
 * a delivery of goods keeps it open until FinishSupply is called. Awake has to run first, because
 * it finds the views that the other methods use.
 */
#include "game/ui/screens/quests/QuestDialog.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/quests/QuestData.h"
#include "game/design/BlueprintStorage.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/services/quests/QuestManager.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/quests/QuestReward.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "schema/design/Stuff.h"

#include <fmt/format.h>

#include <algorithm>

static const engine::Declares<QuestDialog> declaredQuestDialog("QuestDialog", [](auto& type) {
  type.Field("questRewardSlot", &QuestDialog::questRewardSlot);
  type.Operation("OnClickQuest", &QuestDialog::OnClickQuest);
  type.Operation("OnTouchForOneButton", &QuestDialog::OnTouchForOneButton);
});

namespace {

// Indexed by QuestTalkState.
constexpr const char* kQuestButtonTexts[] = {"Quest_DialogBtn_None", "Quest_DialogBtn_Open", "Quest_DialogBtn_NpcTalk",
                                             "Quest_DialogBtn_ItemSupplyNotEnough"};

void ShowGoodsIcon(engine::SceneObject* icon, std::string_view itemName) {
  QuestViews::ShowIcon(icon, itemName.empty() ? nullptr : ResourceHelper::GetItemIconTextureByName(itemName));
}

}  // namespace

void QuestDialog::Awake() {
  dialogWidget = GetComponent<DialogWidget>();
  questView = object->At("Child/Views/Quest");
  supplyButton = object->At("Child/QuestButtons/0_Supply");
  questButton = object->At("Child/QuestButtons/0_Quest");
  questView->SetActive(false);
}

bool QuestDialog::HasCustomView() const {
  return questData && questData->IsOpenable() && questData->IsItemSupply(questData->currentActionId);
}

void QuestDialog::SetQuestData(std::shared_ptr<QuestData> quest) {
  if (!quest) return;
  questData = quest;
  QuestData::Action action = quest->GetActionData(quest->currentActionId);
  auto stuff = Designs().Stuff->Item(action.refId);
  // An action that names no known stuff leaves the name empty, and ShowGoodsIcon then passes on no
  // texture.
  std::string itemName = stuff ? stuff->Name() : "";

  // The box is emptied first; the view type, the custom view and the text set below build on that.
  dialogWidget->SetEmptyView();
  dialogWidget->viewType = DialogWidget::DialogViewType::Quest;
  if (HasCustomView()) ShowOffer(action.refId, itemName, action.count);
  // The state depends on who is speaking: the same quest can give another one for another NPC.
  QuestTalkState talkState = quest->GetTalkState(static_cast<std::int32_t>(dialogWidget->GetTalker().No()));
  UpdateQuestButton(talkState, itemName, action.count);
  dialogWidget->SetText(quest->GetTalkString(talkState), true);
}

void QuestDialog::ShowOffer(std::int32_t stuffID, std::string_view itemName, std::int32_t count) {
  dialogWidget->customView = questView;
  ShowGoodsIcon(questView->At("Content/Icon"), itemName);
  QuestViews::Write(questView.Get(), "Content/Label", fmt::format("{} X{}", QuestViews::StuffName(stuffID), count));
  QuestViews::ListRewards(*questView->At<engine::Grid>("Reward/Grid"), *questRewardSlot, QuestReward::Of(*questData));
}

// Shows exactly one of the two buttons: the supply button when the goods can be handed over,
// otherwise the quest button with a text for the state.
void QuestDialog::UpdateQuestButton(QuestTalkState talkState, std::string_view itemName, std::int32_t count) {
  bool canSupply = talkState == QuestTalkState::ItemSupplyClose;
  questButton->SetActive(!canSupply);
  supplyButton->SetActive(canSupply);
  if (canSupply) {
    ShowGoodsIcon(supplyButton->At("Item/BG/Icon"), itemName);
    QuestViews::Write(supplyButton.Get(), "Item/BG/Icon/Count", "X" + ToNumberString(count));
  } else if (auto text = static_cast<std::size_t>(talkState); text < std::size(kQuestButtonTexts)) {
    // The texts must stay in the order of QuestTalkState. A state beyond the table leaves the
    // label unchanged, and so does a negative one, which becomes a huge number when cast to
    // std::size_t.
    QuestViews::Write(questButton.Get(), "Text", StringUtil::GetUIString(kQuestButtonTexts[text]));
  }
  // The buttons are placed again because their visibility may have changed.
  object->At<engine::Grid>("Child/Buttons")->Reposition();
}

void QuestDialog::OnClickQuest() {
  // This copy keeps the quest alive even if questData is replaced during the calls below.
  auto quest = questData;
  if (!quest) return;
  auto npcID = static_cast<std::int32_t>(DialogManager::Instance().DialogTalkerID.No());
  QuestManager& quests = QuestManager::Instance();
  switch (quest->GetTalkState(npcID)) {
    case QuestTalkState::ItemSupplyClose:
      // Returns instead of breaking, so the box stays open while the player is asked. The callback
      // uses this component and is therefore wrapped in Guarded.
      quests.NpcOrderSupply(npcID, quest, engine::Guarded(this, [this](bool wasSent) { FinishSupply(wasSent); }));
      return;
    case QuestTalkState::NpcTalk:
      quests.NpcTalk(npcID, quest);
      break;
    case QuestTalkState::Open:
      quests.AcceptQuest(quest);
      break;
    default:
      break;
  }
  UIManager::Instance().ChangeToBasicState();
}

// Called after the player was asked for the goods. Shows the NPC's thanks, unless the player has kept the goods.
void QuestDialog::FinishSupply(bool wasSent) {
  // Clearing questData makes OnClickQuest do nothing while the thanks are shown, so a further
  // touch cannot start the delivery again.
  auto quest = std::exchange(questData, nullptr);
  std::string thanks = wasSent && quest ? quest->GetTalkString(QuestTalkState::Complete) : "";
  // The text is empty if the goods were kept, the quest is gone or it has no closing words. There
  // is nothing to show then, so the box closes.
  if (thanks.empty()) return UIManager::Instance().ChangeToBasicState();
  dialogWidget->SetEmptyView();
  dialogWidget->SetText(thanks, true);
}

// With one visible button, a touch anywhere counts as a click on it. With two, the touch does
// nothing, as the player has to choose. If the common buttons are hidden, the button inside the
// quest view decides.
void QuestDialog::OnTouchForOneButton() {
  engine::SceneObject* buttons = object->At("Child/QuestButtons");
  bool hasOneButton = buttons->IsActive()
                          ? std::ranges::count_if(buttons->Children(), &engine::SceneObject::IsActiveSelf) == 1
                          : questView->At("QuestButtons/0_Quest")->IsActive();
  if (hasOneButton) OnClickQuest();
}
