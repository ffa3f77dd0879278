/*
 * Opens the quest screens in the Village. Both quest screens show the main quest, and the reward
 * screen dereferences it, so the QuestManager must have one by then.
 */
#include "game/data/quests/MainQuestData.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/screens/quests/LevelUpWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kQuests[] = {
    {"Quest Info Widget", [](auto) { Interface().ShowQuestInfo(QuestManager::Instance().MainQuestData); }},
    {"Quest Reward Widget", [](auto) { Interface().ShowQuestReward(*QuestManager::Instance().MainQuestData, [] {}); }},
    {"Level Up Widget", ViewWith<LevelUpWidget>([](auto& view) { view.level = 5; })},
};
const ScreenOpeners kQuestsScreens(OpenedIn::Village, kQuests);

}  // namespace
