/*
 * Plays through the fame screens in a simulated town and checks their texts, their parts and how
 * they close. A test enters the town with a JSON patch of its starting state, opens a screen or
 * waits for it, lets time pass and looks widgets up by their path. Celebrate and EndCelebration
 * belong together: the second waits until the celebration has vanished, so that the next one
 * cannot be mistaken for it.
 */
#include "engine/widgets/InputField.h"
#include "engine/widgets/Sprite.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/fame/DoddleWidget.h"
#include "game/ui/screens/fame/FameEffectWidget.h"
#include "game/ui/screens/fame/FameRewardInfoWidget.h"
#include "schema/wire/Fame.h"
#include "tests/support/game/PlayedTown.h"

namespace {

class Fame : public PlayedTown {
 protected:
  Fame() { situation = "Village"; }

  static bool IsShown(const char* name) { return Find(std::string(FameEffectWidget::kID) + "/" + name) != nullptr; }
  // Shows the celebration of a change from `oldTier` to the player's present tier.
  void Celebrate(std::int32_t oldTier) {
    // The tier is captured by value, so the callback does not depend on this call's parameter
    // still being alive.
    WidgetManager::Instance().Show<FameEffectWidget>([=](auto* effect) { effect->oldFameRef = oldTier; });
    Pass(1);
  }
  void EndCelebration() {
    // The celebration cannot be closed while it runs, as the first test shows with the back
    // button, so the touch has to come after this wait.
    Pass(2);
    Touch("Fame Effect Widget/Button");
    WaitUntil([] { return !Find("Fame Effect Widget"); });
  }
};

TEST_F(Fame, AHigherTierIsCelebratedAfterSignIn) {
  // The player signs in with tier 2 and 320 points and ends up in tier 3, which is what sets off
  // the celebration.
  Enter(R"({"Operators": {"Visitors": 0}, "Player": {"AvatarFame": {"FameRef": 2, "FamePoint": 320}}})");
  WaitFor("Fame Effect Widget");
  Pass(1);
  EXPECT_TRUE(IsShown("Title/Up"));
  PressBack();
  Pass(0.5);
  Picture("fame-risen");
  EXPECT_TRUE(Find("Fame Effect Widget")) << "it cannot be closed before it has ended";
  Pass(2);
  Picture("fame-rewards");
  EXPECT_EQ(TextOf("Fame Effect Widget/Name"), "Friend of the lake");
  EXPECT_EQ(TextOf("Rewards/1/Label"), "3");
  EXPECT_EQ(TextOf("Rewards/2/Label"), "2%");
  // Rewards are counted from 0, so a missing entry 3 means that the list ends after entry 2.
  EXPECT_FALSE(Find("Rewards/3"));
  EXPECT_EQ(Find("RewardBG")->GetComponent<engine::Sprite>()->Width(), 240);
  Touch("Fame Effect Widget/Button");
  WaitUntil([] { return !Find("Fame Effect Widget"); });
  EXPECT_TRUE(UIManager::Instance().IsBasicState());
  EXPECT_EQ(Me().FameRefID.Value(), 3);
  EXPECT_TRUE(Me().FameChangeList.empty());

  // A second sign-in must not bring the change back, or the same rise would be celebrated again.
  SignInAgain();
  EXPECT_TRUE(Me().FameChangeList.empty());
}

TEST_F(Fame, ALowerTierIsToldWithoutAFanfare) {
  Enter(R"({"Operators": {"Visitors": 0}})");
  Celebrate(3);
  EXPECT_FALSE(IsShown("Title/Up"));
  EXPECT_EQ(TextOf("Title/Other/Label"), "A little less famous");
  EXPECT_TRUE(IsShown("Down"));
  Picture("fame-fallen");
  EndCelebration();
  // The player's tier here is 2: coming from 3 is a fall, and coming from 2 is no change, with
  // neither arrow shown.
  Celebrate(2);
  EXPECT_EQ(TextOf("Title/Other/Label"), "As famous as before");
  EXPECT_FALSE(IsShown("Up") || IsShown("Down"));
  EndCelebration();
}

TEST_F(Fame, IsExplainedWithWhatItBrings) {
  Enter(R"({"Operators": {"Visitors": 0}})");
  FameRewardInfoWidget::Open();
  WaitFor("Fame Reward Info Widget");
  Pass(1);
  EXPECT_EQ(TextOf("Rows/0/Child/Label"), "Light of the valley");
  // The tooltip lives as long as the finger is down, so its text and picture are taken before the
  // release.
  auto explain = [&](const std::string& reward) {
    finger.Press(PointOf(Find(reward)));
    Pass(0.5);
    std::string text = TextOf("Tooltip Message");
    Picture("fame-tooltip");
    finger.Release();
    Pass(0.5);
    EXPECT_FALSE(Find("Tooltip Message"));
    return text;
  };
  EXPECT_EQ(explain("Rows/0/Child/Rewards/4"), "4% more crystals with each purchase");
  // Reward 3002 must not fall into the percentage wording of reward 4, which would put its number
  // into the sentence.
  EXPECT_NE(explain("Rows/0/Child/Rewards/3002"), "3002% more crystals with each purchase");
  Touch("Fame Reward Info Widget/Info");
  WaitFor("Fame Info Widget");
  Pass(1);
  Touch("Fame Info Widget/Close");
  WaitUntil([] { return !Find("Fame Info Widget"); });
}

TEST_F(Fame, IsExplainedOverSomebodysProfile) {
  Enter(R"({"Operators": {"Visitors": 0}})");
  UIManager::Instance().ShowAvatarInfo(Sandbox::kNeighbour);
  WaitFor("SocialInfo Widget/Fame");
  Pass(1);
  Picture("fame-profile");
  Touch("SocialInfo Widget/Fame");
  WaitFor("Fame Info Widget");
  Pass(1);
  Picture("fame-info");
  Touch("Fame Info Widget/Close");
  WaitUntil([] { return !Find("Fame Info Widget"); });
  // Closing the explanation must leave the profile beneath it open.
  EXPECT_TRUE(Find("SocialInfo Widget"));
}

TEST_F(Fame, ACommentIsOneLineWithoutForbiddenWordsAndHandedOverOnce) {
  Enter(R"({"Operators": {"Visitors": 0}})");
  std::vector<std::string> comments;
  DoddleWidget::Open([&](const std::string& comment) { comments.push_back(comment); });
  WaitFor("Doddle Widget");
  Pass(1);
  // With nothing typed, the button hands over no comment and the dialog stays open for the typing
  // below.
  Touch("Doddle Widget/OK");
  Pass(0.5);
  EXPECT_TRUE(comments.empty());
  Touch("Doddle Widget/Input");
  Type("Well do");
  // The rest is appended directly to the field's text, which brings in a line break that the field
  // has to remove.
  Find("Doddle Widget/Input")->GetComponent<engine::InputField>()->text += "\nne, LOSER";
  Pass(0.2);
  // The two parts have 7 and 10 characters, 17 together; without the line break 16 remain.
  EXPECT_EQ(TextOf("Input/Edit"), "16/60");
  Picture("comment");
  // Two quick presses follow each other before the dialog is gone. A second handover would add
  // another entry to the list compared below.
  finger.Press(PointOf(Find("Doddle Widget/OK")));
  finger.Release();
  Pass(0.1);
  finger.Press(PointOf(Find("Doddle Widget/OK")));
  finger.Release();
  WaitUntil([] { return !Find("Doddle Widget"); });
  EXPECT_EQ(comments, std::vector<std::string>{"Well done, *"});
}

}  // namespace
