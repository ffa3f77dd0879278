/*
 * Plays the invitation code from the town's HUD button through its screen to the coins it pays, by
 * touching widgets as a player would. Each test lands first, then acts, waits for the servers'
 * answer and compares button, screen and avatar data. The number given to WaitForAnswer counts
 * answers over the whole test, so it goes on rising after a refused code or a new sign-in.
 */
#include "engine/widgets/InputField.h"
#include "engine/widgets/Label.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/MailBoxData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/invitation/InvitationCodeLogic.h"
#include "game/ui/screens/invitation/InvitationCodeWidget.h"
#include "schema/wire/Mail.h"
#include "tests/game/social/AmongPeople.h"

#include <gmock/gmock.h>

namespace {

class Invitation : public AmongPeople {
 protected:
  static engine::SceneObject* Button() { return MainHUDWidget::Find()->object->At("LT/Icons/Header/Invitation"); }
  static std::string TimeLeft() { return Button()->At<engine::Label>("Time")->text; }
  static InvitationCodeWidget* Screen() {
    return WidgetManager::Instance().Get<InvitationCodeWidget>(InvitationCodeWidget::kID);
  }

  void Send(std::string_view code) {
    Touch("InvitationCodeWidget/Input");
    Type(code);
    Pass(0.2);
    Touch("SubmitOn");
  }
  void Okay() {
    Pass(1);
    Touch("Message Widget/Yes");
    Pass(1);
  }
};

TEST_F(Invitation, IsAcceptedOnceWithTheRightCode) {
  Land(R"({"Player": {"TutorialFinishTime": "now-2.23:00:00"}})");
  // 71 of the 72 hours are over, and landing takes a little more, so the label reads something
  // like 0:59.
  EXPECT_TRUE(TimeLeft().starts_with("0:5")) << TimeLeft();
  std::int64_t coins = Me().Money->Coin();
  Touch("Header/Invitation");
  Pass(1);
  Picture("invitation");
  EXPECT_FALSE(Find("SubmitOn"));

  Send("not mine!");
  // The field drops the space and the exclamation mark: nine typed characters leave seven.
  EXPECT_EQ(Screen()->uiInput->text, "notmine");
  WaitForAnswer("InvitationBindReq");
  EXPECT_TRUE(IsWritten("Nobody has given out that code."));
  Picture("invitation-refused");
  Okay();
  ASSERT_TRUE(Screen() && Button()->IsActiveSelf()) << "another code can be tried";

  Screen()->uiInput->text.clear();
  Send(" marlow-7");
  WaitForAnswer("InvitationBindReq", 2);
  Okay();
  Screen()->uiInput->text.clear();
  Send("Marlow_7");
  WaitForAnswer("InvitationBindReq", 3);
  EXPECT_TRUE(IsWritten("Thank you!"));
  Picture("invitation-accepted");
  Okay();
  EXPECT_FALSE(Screen());
  EXPECT_FALSE(Button()->IsActiveSelf());
  // The coins were counted before the first try, so the earlier tries must have paid nothing.
  EXPECT_EQ(Me().Money->Coin(), coins + 500);
  // The button stays hidden even if the servers refuse a second code that was already on its way.
  InvitationCodeLogic::SendInvitationBindReq("marlow_8", 10001);
  WaitForAnswer("InvitationBindReq", 4);
  EXPECT_FALSE(Me().CanBandInvitationCode);
  SignInAgain();
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_FALSE(Button()->IsActiveSelf());
}

TEST_F(Invitation, EndsThreeDaysAfterTheThirdLevel) {
  Land(R"({"Player": {"TutorialFinishTime": "now-2.23:59:40"}})");
  EXPECT_TRUE(Button()->IsActiveSelf());
  // Twenty seconds are left at sign-in, so 25 more pass the end while the player stays in the
  // town.
  Pass(25);
  EXPECT_FALSE(Button()->IsActiveSelf());
}

TEST_F(Invitation, IsStillThereAfterTheNextSignIn) {
  Land();
  EXPECT_FALSE(Button()->IsActiveSelf());
  InvitationCodeLogic::CheckLevelAndRecordStartTime(InvitationCodeWidget::LevelLimit);
  WaitForAnswer("AvatarCompleteTutorialReq");
  SignInAgain();
  WaitForAnswer("TownLoadFinishedReq", 2);
  EXPECT_TRUE(Button()->IsActiveSelf());
  EXPECT_THAT(Me().MailBox->Items.back()->Message(), testing::HasSubstr("MARLOW_7"));
}

TEST_F(Invitation, TheWalletIsComparedEveryHour) {
  Land();
  // 3500 and 101 seconds make 3601, just past the first hour. The later rounds skip 3601 each, so
  // every round crosses one more hour.
  Skip(3500);
  EXPECT_EQ(servers->CountOf("SyncNFTsReq"), 0);
  for (int hour = 1; hour <= 3; hour++) {
    Skip(hour == 1 ? 101 : 3601);
    WaitForAnswer("SyncNFTsReq", hour);
  }
  EXPECT_EQ(servers->CountOf("SyncNFTsReq"), 3);
}

}  // namespace
