/*
 * Checks which text key a warning makes of the name of a result, and whether a message job changes
 * the state the interface is in. Warn and IsKept each prepare a fresh start, run one job and
 * report one observation, so that the tests can go through many cases in a row.
 */
#include "game/jobs/MessageJobs.h"

#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/interaction/UIStateBase.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "tests/support/game/TownWidgetTest.h"

namespace {

class MessageJobsTest : public TownWidgetTest {
 protected:
  MessageJobsTest() {
    // Puts the prefab for floating messages into the local resources, with its label and
    // background nested under Child.
    engine::Resources::Local().Put(
        "Prefabs/Widgets/Floating Message",
        engine::Template::Read(
            R"(<object name="Floating Message"><WidgetPosition/><FloatingMessage/><object name="Child"><object name="Message"><Label/></object><object name="BG"><Sprite/></object></object></object>)"));
  }

  // Returns the key of the text that the player is shown.
  std::string Warn(const std::string& result) {
    // Without this, a job that shows nothing would seem to repeat the key of the call before.
    widgets.lastWarningMessage.clear();
    JobHelper::Run(Jobs::WarningMessage(result, nullptr));
    return widgets.lastWarningMessage;
  }
  // Returns whether the interface is still in this state after the job.
  bool IsKept(UIState state, engine::Routine job) {
    // Entered anew for each job, because the job before may have left the state.
    ui.ChangeState(std::make_shared<UIStateBase>(state));
    JobHelper::Run(std::move(job));
    return ui.GetCurrentState() == state;
  }
};

TEST_F(MessageJobsTest, TheNamesOfResultsTellThePlayerWhatTheyMean) {
  EXPECT_EQ(Warn("UnderflowCoin"), "Alert_NotEnoughCoin");
  EXPECT_EQ(Warn("UnderflowMoney"), "Alert_NotEnoughCoin");
  EXPECT_EQ(Warn("BadTreeState"), "Alert_AlreadySoldOut");
  EXPECT_EQ(Warn("AssociationStorageCountError"), "Alert_AlreadySoldOut");
  // Upper and lower case count: this spelling is not recognised and gets the general text. The
  // five calls together leave a single complaint.
  EXPECT_EQ(Warn("underflowcoin"), "Alert_TryAgain");
  EXPECT_EQ(TakeComplaints().size(), 1U);
}

TEST_F(MessageJobsTest, MessagesCloseTheScreenThatIsOpen) {
  using enum UIState;
  for (UIState screen : {GUIView, FullScreenView, WebView}) {
    EXPECT_FALSE(IsKept(screen, Jobs::WarningMessage("BeBlock", nullptr)));
    EXPECT_FALSE(IsKept(screen, Jobs::ErrorMessage("No", nullptr)));
    EXPECT_FALSE(IsKept(screen, Jobs::InfoMessage("Yes", nullptr)));
  }
  for (bool isLoaded : {true, false}) {
    DataManager::Instance().TownLoadFinished = isLoaded;
    // A change of scenes is not cut short by warnings and errors. Only information ends it, and
    // only once the town has been loaded.
    EXPECT_TRUE(IsKept(Transition, Jobs::WarningMessage("BeBlock", nullptr)));
    EXPECT_TRUE(IsKept(Transition, Jobs::ErrorMessage("No", nullptr)));
    EXPECT_EQ(IsKept(Transition, Jobs::InfoMessage("Yes", nullptr)), !isLoaded);
  }
  Run();
  EXPECT_EQ(widgets.lastSysMessage->text, "Yes") << "as it is";
  TakeComplaints();
}

}  // namespace
