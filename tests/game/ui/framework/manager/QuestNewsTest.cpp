/*
 * Checks how UIManager presents news of quests and orders, and which profile screen it picks. A
 * reward has to wait for the end of a conversation, quest details stay open when asked for again,
 * and an expired order is handed back only after its message is confirmed. The tests call
 * UIManager, let the widgets open and then read what these were given.
 */
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "game/characters/CharacterBase.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/interaction/UIStateBase.h"
#include "game/ui/framework/dialogs/MessageWidget.h"
#include "game/ui/screens/people/MySocialInfoWidget.h"
#include "game/ui/screens/quests/QuestInfoWidget.h"
#include "game/ui/screens/quests/QuestRewardWidget.h"
#include "schema/design/Quest.h"
#include "schema/wire/TimeOrder.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/TownWidgetTest.h"

namespace {

class QuestNewsTalking final : public UIStateBase {
 public:
  QuestNewsTalking() : UIStateBase(UIState::Dialog) {}
};

using QuestNewsTest = TownWidgetTest;

TEST_F(QuestNewsTest, ARewardWaitsForTheEndOfTheConversation) {
  ui.ChangeState(std::make_shared<QuestNewsTalking>());
  ui.ShowQuestReward({}, {.Title = "The lost lantern", .Coin = 20});
  Run(0.2);
  EXPECT_FALSE(widgets.Find("Quest Reward Widget"));
  // The reward was asked for during the conversation and is not asked for again; leaving the
  // Dialog state has to be enough to show it with its title and coins intact.
  ui.ChangeToBasicState();
  Run(0.2);
  auto* shown = widgets.Get<QuestRewardWidget>("Quest Reward Widget");
  ASSERT_TRUE(shown);
  EXPECT_EQ(shown->Title, "The lost lantern");
  EXPECT_EQ(shown->Coin, 20);
  EXPECT_EQ(TakeComplaints().size(), 1u) << "the coin's icon is in an archive, and there are none here";
}

TEST_F(QuestNewsTest, TheSameQuestIsNotShownTwice) {
  auto first = std::make_shared<MainQuestData>(), second = std::make_shared<MainQuestData>();
  first->refId = 1;
  second->refId = 2;
  // Both quests share one design record, so only refId tells them apart.
  first->QuestRef = second->QuestRef = std::make_shared<Kivra::Blueprint::MainQuest>();
  // The second quest comes twice in a row. The repeated call must leave the screen open with the
  // same data and not close it.
  for (auto& quest : {first, second, second}) {
    ui.ShowQuestInfo(quest);
    Run(1);
    auto* shown = widgets.Get<QuestInfoWidget>("Quest Info Widget");
    EXPECT_TRUE(shown->IsExpanded());
    EXPECT_EQ(shown->data, quest);
  }
  ui.ChangeToBasicState();
  Run(1);
  // The same quest as last time, but its screen has been closed since, so it has to open again.
  ui.ShowQuestInfo(second);
  Run(1);
  EXPECT_TRUE(widgets.Get<QuestInfoWidget>("Quest Info Widget")->IsExpanded());
}

TEST_F(QuestNewsTest, AnExpiredOrderIsGivenBackWhenThePlayerHasReadOfIt) {
  auto order = std::make_shared<TimeOrderData>(std::make_shared<Kivra::TimeOrder>());
  ui.ShowTimeOrderExpireMessage(order);
  Run(0.8);
  auto* dialog = widgets.Get<MessageWidget>("Message Widget");
  ASSERT_TRUE(dialog && dialog->IsExpanded());
  EXPECT_EQ(dialog->object->Find("DRT/V1/Text")->GetComponent<engine::Label>()->text, "Too late for this order.");
  bool wasLocked = false;
  // The lock is taken and released again while the answer is handled, so looking at the end would
  // miss it. The subscription must exist before the click and keeps any true it hears.
  order->Lock.Subscribe([&](bool isLocked) { wasLocked = wasLocked || isLocked; }).EndWith(player);
  Fingers::Click(dialog->GetOKButton());
  Run(0.8);
  EXPECT_FALSE(dialog->IsExpanded());
  EXPECT_TRUE(wasLocked);
  EXPECT_FALSE(order->IsLocked());
}

TEST_F(QuestNewsTest, ThePlayersOwnProfileIsAnotherScreen) {
  // The flag passed as true has to arrive on the player's own screen as isConnectFromFriend. A
  // different ID opens the other profile widget.
  ui.ShowAvatarInfo(me->ID, true, false);
  auto* mine = widgets.Get<MySocialInfoWidget>("MySocialInfoWidget");
  ASSERT_TRUE(mine);
  EXPECT_TRUE(mine->isConnectFromFriend);
  ui.ShowAvatarInfo(me->ID + 1);
  EXPECT_TRUE(widgets.IsActive("SocialInfo Widget"));
}

}  // namespace
