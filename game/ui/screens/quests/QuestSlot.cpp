/*
 * Draws entries of the quest list and turns a touch into the quest's next step. UpdateView()
 * stores the quest and derives the frame and marks from its state, while OnClickSlot() checks that
 * state again at the moment of the touch. A closable quest is closed, one under way opens its
 * info, and an openable one leads to a telephone call or to the NPC. The contest entry shares the
 * drawing of the face but has no quest behind it.
 */
#include "game/ui/screens/quests/QuestSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/data/DataManager.h"
#include "game/data/events/IndividualRankingTime.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/SideQuestData.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/services/quests/QuestManager.h"
#include "game/tutorial/BeginnerGuide.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/quests/QuestDialog.h"
#include "game/ui/screens/quests/QuestInfoWidget.h"
#include "game/ui/screens/quests/QuestViews.h"

static const engine::Declares<QuestSlot> declaredQuestSlot("QuestSlot", [](auto& type) {
  type.Operation("OnClickSlot", &QuestSlot::OnClickSlot);
});
static const engine::Declares<Quest::IndividualRankingSlot> declaredIndividualRankingSlot(
    "IndividualRankingSlot",
    [](auto& type) { type.Operation("OnClickSlot", &Quest::IndividualRankingSlot::OnClickSlot); });

namespace {

constexpr const char* kEventFrame = "Frame_RoundBase_02";

// Any quest that is neither a main nor a side quest gets the event frame.
const char* FrameOfQuest(const QuestData* quest) {
  if (dynamic_cast<const MainQuestData*>(quest)) return "Frame_RoundBase_07";
  return dynamic_cast<const SideQuestData*>(quest) ? "Frame_RoundBase_01" : kEventFrame;
}

void ShowQuestGiver(engine::SceneObject* entry, engine::ScrollView* scrollView, std::int32_t npcID, bool isLocked,
                    const char* frame) {
  if (QuestViews::ShowEntryFace(entry, npcID, isLocked)) entry->At<engine::Sprite>("BG")->spriteName = frame;
  entry->At<engine::DragScrollView>("Icon")->scrollView = scrollView;
}

}  // namespace

void QuestSlot::UpdateView(engine::ScrollView* scrollView, std::shared_ptr<QuestData> quest) {
  questData = quest;
  ShowQuestGiver(object, scrollView, quest->OpenNpcID(), quest->isLock, FrameOfQuest(quest.get()));
  object->At("New")->SetActive(quest->IsOpenable());
  object->At("Complete")->SetActive(quest->IsClosable());
  // The "Action" mark gives way to the other two, so a quest with isAction set that is also
  // closable shows only "Complete".
  object->At("Action")->SetActive(quest->isAction && !quest->IsOpenable() && !quest->IsClosable());
}

void QuestSlot::OnClickSlot() {
  // This copy keeps the quest alive through the calls below, even if the slot is given another
  // quest meanwhile.
  auto quest = questData;
  if (!quest || quest->isLock) return;
  UIManager::Instance().DeselectObject();
  quest->isAction = false;
  object->At("Action")->SetActive(false);
  if (dynamic_cast<MainQuestData*>(quest.get())) BeginnerGuide::OnClicQuest();

  if (quest->IsClosable()) {
    QuestViews::MakeRoom();
    QuestManager::Instance().CloseQuest(quest);
  } else if (!quest->IsOpenable()) {
    // An info screen that is already open stays and is handed the touched quest.
    QuestViews::MakeRoom(QuestInfoWidget::kID);
    UIManager::Instance().ShowQuestInfo(quest);
  } else if (quest->IsPhone() || DataManager::Instance().Town->TownRefID != GameConfig::Contents::TownRefID_Default) {
    // Outside the default town the quest is opened by telephone, even if it is not a phone quest.
    QuestViews::TakeCall(quest->OpenNpcID(),
                         [quest](engine::SceneObject& box) { box.GetComponent<QuestDialog>()->SetQuestData(quest); });
  } else {
    QuestViews::LookForNpc(quest->OpenNpcID());
  }
}

void Quest::IndividualRankingSlot::UpdateView(engine::ScrollView* scrollView) {
  ShowQuestGiver(object, scrollView, IndividualRankingMatch::NpcID, false, kEventFrame);
  object->At("Action")->SetActive(true);
}

void Quest::IndividualRankingSlot::OnClickSlot() { QuestViews::LookForNpc(IndividualRankingMatch::NpcID); }
