/*
 * Covers what a player meets when the way into the town is delayed or the town closes, and how
 * photos are taken and stored. SlowStart starts a sandbox server with a situation or a patch,
 * signs in as a guest, and then watches texts and scenes while the clock is turned by hand. The
 * photo test plays in an ordinary town and checks the saved file as well as the print on the
 * screen.
 */
#include "engine/platform/device/Device.h"
#include "engine/platform/device/Native.h"
#include "engine/platform/device/Screen.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Display.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/GameManager.h"
#include "game/interaction/states/UIStateScreenShot.h"
#include "game/net/signin/LoginManager.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/download/DownloadScreen.h"
#include "game/ui/screens/download/DownloadScreenplay.h"
#include "game/ui/screens/settings/ScreenShotWidget.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/game/PlayedTown.h"
#include "tests/support/game/StartedGame.h"
#include "tests/support/game/WalletPage.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace {

// Starts the game in situations that delay the way into the town.
class SlowStart : public PlayedTown {
 protected:
  // The game is destroyed before the device description is put back, so it never sees the device
  // change. The description and walletLogin belong to the process and would otherwise reach later
  // tests.
  void TearDown() override {
    game_ = nullptr;
    engine::Device::SetDescription(device_);
    FrontendSceneMain::walletLogin = false;
    PlayedTown::TearDown();
  }

  // Forgetting the player makes the game ask again, so the touches on Guest and Agree find their
  // buttons. The servers must run before the game, which is given their address.
  void Begin(const std::string& world, const std::string& patch = "") {
    StartedGame::ForgetPlayer();
    servers = Sandbox::Start({.Situation = world, .Patch = patch});
    game_ = std::make_unique<StartedGame>(servers->EntryMetaUrl());
    ASSERT_TRUE(game_->Touch("Guest"));
    ASSERT_TRUE(game_->Touch("Agree"));
  }
  // Waits up to 20 seconds for the text, while Reaches allows 100 because a scene may have to load
  // or download first. Both report a timeout as false and leave the verdict to the caller.
  bool Says(std::string_view text) {
    return game_->RunUntil([text] { return IsWritten(text); }, 20);
  }
  bool Reaches(std::string_view scene) {
    return game_->RunUntil([scene] { return engine::Scenes::Active().Name() == scene; }, 100);
  }

  std::unique_ptr<StartedGame> game_;
  // Read when the fixture is constructed, so it holds the real device before a test replaces it.
  engine::Device::Description device_ = engine::Device::Describe();
};

TEST_F(SlowStart, TellsTheStoryWhileTheArchivesCome) {
  // The system string decides which of the two download scenes tells the story, so both are
  // played.
  for (auto [system, scene] : {std::pair("Android OS 4.4 / API-19 (KTU84)", "Download"), {"Linux 6.1", "DownloadHQ"}}) {
    auto phone = device_;
    phone.OperatingSystem = system;
    engine::Device::SetDescription(phone);
    // The game of the previous round must be gone before the archives it uses are deleted. Without
    // deleting them, there would be nothing to download and no story.
    game_ = nullptr;
    StartedGame::ForgetArchives();
    Begin("");
    // Twelve seconds keep the download scene open long enough to be read, and still let the town
    // be reached within the limit.
    servers->Misbehave("gamedata.ttrs", {.Delay = 12});
    ASSERT_TRUE(Reaches(scene));
    ASSERT_TRUE(game_->RunUntil([] { return Find("Dialog/Message"); }));
    // The condition is never true, so this simply lets 2.2 seconds pass; the result is ignored.
    game_->RunUntil([] { return false; }, 2.2);
    StartedGame::TakePicture(std::string("story-") + scene);
    EXPECT_GT(TextOf("Dialog/Message").size(), 15u);
    EXPECT_THAT(TextOf("Dialog/Message"), testing::Not(testing::HasSubstr("S1_")));
    ASSERT_TRUE(Reaches("TownScene"));
  }
}

TEST_F(SlowStart, EverySceneOfTheStoryIsPlayedToItsEnd) {
  StartedGame::ForgetArchives();
  Begin("");
  // The delay is longer than the 290 seconds watched below, so the download cannot cut the story
  // short.
  servers->Misbehave("gamedata.ttrs", {.Delay = 500});
  ASSERT_TRUE(Reaches("DownloadHQ"));
  std::set<std::string> lines;
  // Looks at both figures after every tenth of a second. The set keeps a line once, however many
  // frames it stays on the screen.
  for (double end = engine::Clock::Time() + 290; engine::Clock::Time() < end; StartedGame::Frame()) {
    engine::Clock::Turn(0.1);
    for (const char* figure : {"FigureL/Message", "FigureR/Message"}) {
      if (Find(figure) && !TextOf(figure).empty()) lines.insert(TextOf(figure));
    }
  }
  EXPECT_EQ(lines.size(), 40u);
  EXPECT_THAT(lines, testing::Each(testing::Not(testing::HasSubstr("S1_"))));
}

TEST_F(SlowStart, CountsDownToTheEndOfAMaintenance) {
  // One day, one hour and 50 seconds are shown as 25 hours. The text looked for ends in the first
  // digit of the seconds, so any moment from 39 down to 30 will match.
  Begin("", R"({"Operators": {"MaintainEndTime": "now+1.01:00:50"}})");
  ASSERT_TRUE(Says("Open again in 25:00:3"));
  StartedGame::TakePicture("maintenance");
  // While the game is in the background, only the real clock goes on.
  engine::Clock::SetTimeScale(0);
  // 24 hours and 30 minutes go by, so 25:00:3x becomes 00:30:3x. A countdown that followed the
  // scaled game time would not have moved.
  engine::Clock::Turn(24 * 3600 + 1800);
  EXPECT_TRUE(Says("Open again in 00:30:"));
  // Another hour goes past the end, where the display has to stop at zero instead of turning
  // negative.
  engine::Clock::Turn(3600);
  EXPECT_TRUE(Says("Open again in 00:00:00"));
  engine::Clock::SetTimeScale(1);
  ASSERT_TRUE(game_->Touch("RestartServer Widget/Yes"));
  EXPECT_TRUE(game_->RunUntil([] { return !Find("RestartServer Widget"); }));
  EXPECT_TRUE(Reaches("TownScene"));
}

TEST_F(SlowStart, FollowsWhenTheServersHaveClosed) {
  Begin("Closing");
  ASSERT_TRUE(Reaches("TownScene"));
  WaitForAnswer("TownLoadFinishedReq");
  // The warning arrives while the player is in the town, five minutes before the servers close.
  Skip(60);
  WaitFor("System Message Widget");
  Pass(1);
  Picture("closing-soon");
  EXPECT_TRUE(IsWritten("In 5 minutes"));
  Touch("System Message Widget/Yes");
  // Four and a half of the five minutes are skipped at once, and the remainder passes while Says
  // waits for the closing message.
  Skip(4.5 * 60);
  ASSERT_TRUE(Says("We are sweeping the pier."));
  Pass(1);
  Picture("closing");
  Pass(10);
  EXPECT_TRUE(engine::Window::IsEnding());
  engine::Window::Close();

  // Assigning null first ends the old game before the new one is built; a plain assignment would
  // construct the second while the first still lives. Unlike Begin, this keeps the player and the
  // servers.
  auto comeBack = [this] {
    game_ = nullptr;
    game_ = std::make_unique<StartedGame>(servers->EntryMetaUrl());
  };
  comeBack();
  ASSERT_TRUE(Says("Open again in 00:01:"));
  Skip(2 * 60);
  ASSERT_TRUE(game_->Touch("RestartServer Widget/Yes"));
  ASSERT_TRUE(Reaches("TownScene"));
  // A day later the same notice must not come up again, so the game is started once more and
  // watched for 15 seconds.
  Skip(24 * 60 * 60);
  comeBack();
  ASSERT_TRUE(Reaches("TownScene"));
  Pass(15);
  EXPECT_FALSE(Find("System Message Widget")) << "it was once";
}

TEST_F(SlowStart, WaitsForTheTokensAndSignsInAnew) {
  Begin("", R"({"Operators": {"TokenSyncEndTime": "now+00:01:00"}})");
  // Two different numbers are awaited in turn, which proves that the seconds are counting down and
  // not just printed once.
  ASSERT_TRUE(Says("Counting what you own...(5s)"));
  ASSERT_TRUE(Says("(3s)"));
  StartedGame::TakePicture("token-sync");
  // The wallet page is installed before the clock passes the end of the wait, because the sign-in
  // may open it right afterwards.
  WalletPage::Install();
  engine::Clock::Turn(60);
  // Only players with a wallet have tokens, so the player now signs in with the wallet. If the title is not shown,
  // because the game has signed in after a download, the test opens the wallet's page itself.
  if (engine::Scenes::Active().Name() != "FrontendMenu") LoginManager::Instance().SetupLoginTop(nullptr);
  ASSERT_TRUE(game_->RunUntil(WalletPage::IsOpen));
  WalletPage::Finish("0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318");
  EXPECT_TRUE(Reaches("TownScene"));
  TakeComplaints();  // the refused sign-in is logged
}

using Photo = PlayedTown;

TEST_F(Photo, IsSavedAndShownAsAPrint) {
  Enter();
  WaitForAnswer("TownLoadFinishedReq");
  TemporaryFolder album;
  engine::Native::Pretend({.Folder = album.Path()});
  // 480 by 360 is a ratio of 4 to 3, which the print has to keep. The check multiplies before it
  // divides: a height of 100 gives 133, while 4 / 3 taken first would be 1.
  engine::Screen::SetSize(480, 360);
  UIManager& ui = UIManager::Instance();
  ui.ChangeState(std::make_shared<UIStateScreenShot>());
  Pass(0.6);
  Picture("photo-camera");
  Touch("Shutter");
  auto* print = WaitFor("Picture/Image")->GetComponent<engine::TextureWidget>();
  engine::Display::Close();  // otherwise all later frames would be drawn
  Pass(0.6);
  Picture("photo-print");
  EXPECT_EQ(print->Width(), print->Height() * 4 / 3);
  // The path is read from the widget, so this has to happen before the print is closed.
  EXPECT_TRUE(
      std::filesystem::exists(WidgetManager::Instance().Get<ScreenShotWidget>("Screen Shot Widget")->saveFilePath));
  EXPECT_EQ(Find("Picture/Saved")->GetComponent<engine::Label>()->text, "The picture is in " + album.Path() + ".");
  Touch("Picture/Close");
  Pass(0.5);
  EXPECT_EQ(ui.GetCurrentState(), UIState::Joystick);
  EXPECT_FALSE(Find("Screen Shot Widget"));

  // A picture that cannot be stored must not leave the player without any button.
  engine::Native::Pretend({.Folder = "/proc/none"});
  ui.ChangeState(std::make_shared<UIStateScreenShot>());
  Pass(0.6);
  Touch("Shutter");
  WaitUntil([&] { return ui.GetCurrentState() == UIState::Joystick; });
  engine::Display::Close();
  EXPECT_EQ(TakeComplaints().size(), 1u);
  // The pretended folder is a setting of the process, so it is reset for the tests that follow.
  engine::Native::Pretend({});
}

}  // namespace
