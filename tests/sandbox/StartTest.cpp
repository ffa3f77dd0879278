/*
 * Runs the real game against a sandbox, from the touch on the icon to the town. The fixture owns
 * the sandbox and the running game, and the tests press buttons by name and let frames run until a
 * condition holds. Errors go to a listener that notes their codes in shown_. Tests that need the
 * message on the screen take this listener away first. The sandbox can be told to fail, delay or
 * replace single answers, and it counts requests, which shows what was downloaded.
 */
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/device/Window.h"
#include "engine/platform/files/Preferences.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/SceneTransitions.h"
#include "game/data/DataManager.h"
#include "game/data/SystemResult.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/TownData.h"
#include "game/scenes/FrontendSceneMain.h"
#include "game/scenes/PlayersAnswer.h"
#include "game/ui/framework/UIManager.h"
#include "sandbox/Json.h"
#include "sandbox/Sandbox.h"
#include "schema/wire/Login.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/StartedGame.h"
#include "tests/support/game/WalletPage.h"

#include <gmock/gmock.h>

namespace {

using engine::Device::Network;
using testing::ElementsAre;
using testing::IsEmpty;

// A player's way from the touch on the game's icon into the town, over real sockets.
class Start : public engine::EngineTest {
 protected:
  // Begins with a device that knows no player and has no archives, so no test depends on the one
  // before.
  Start() {
    StartedGame::ForgetPlayer();
    StartedGame::ForgetArchives();
    UIManager::Instance().ResultListener = [this](const SystemResult& result, auto) {
      shown_.push_back(result.ResultCode);
    };
  }
  ~Start() override {
    // The listener holds this fixture's address, but the UIManager lives on, so it must go before
    // the fixture does.
    UIManager::Instance().ResultListener = nullptr;
    engine::Device::SetNetworkState(Network::Wifi);
    engine::Window::Close();  // resets IsEnding() for the next test
  }
  void TearDown() override {
    game_ = nullptr;
    TakeComplaints();  // ignores the failures that these tests cause
    EngineTest::TearDown();
  }

  void TouchIcon() {
    // Ends the old game before the new one begins. With the assignment below alone, the new game
    // would be built while the old one still exists.
    game_ = nullptr;
    game_ = std::make_unique<StartedGame>(sandbox_->EntryMetaUrl());
  }
  // Signs in as a guest for the first time on this device.
  void EnterAsGuest() {
    TouchIcon();
    ASSERT_TRUE(game_->Touch("Guest"));
    ASSERT_TRUE(game_->Touch("Agree"));
  }
  // The scene alone is not enough, as it can be active while the town still loads.
  bool ReachesTown() {
    return game_->RunUntil([] { return IsIn("TownScene")() && GameManager::IsTownActive(); });
  }
  static std::function<bool()> IsIn(const char* scene) {
    return [scene] { return engine::Scenes::Active().Name() == scene; };
  }
  static std::function<bool()> IsHeard(const char* music) {
    return [music] {
      auto* source = engine::Scenes::Find("Background Music")->GetComponent<engine::AudioSource>();
      return source->IsPlaying() && source->clip->Name().find(music) != std::string::npos;
    };
  }
  // Checks that the player is shown this error, and no other.
  void ExpectShown(SystemResultCode code) {
    EXPECT_TRUE(game_->RunUntil([this] { return !shown_.empty(); }));
    // Takes the codes out of the list, so the next call begins with an empty one.
    EXPECT_THAT(std::exchange(shown_, {}), ElementsAre(code));
  }

  // Declared before game_, so it is destroyed after it and the game does not lose its servers
  // first.
  std::unique_ptr<Sandbox> sandbox_ = Sandbox::Start();
  std::unique_ptr<StartedGame> game_;
  std::vector<SystemResultCode> shown_;
};

}  // namespace

TEST_F(Start, LeadsANewGuestThroughTheDownloadIntoTheTown) {
  // Holds the archive back for a while, so that the download can be seen on the way.
  sandbox_->Misbehave("gamedata.ttrs", {.Delay = 3});
  TouchIcon();
  game_->Rest("1-title");
  EXPECT_TRUE(game_->RunUntil(IsHeard("BGM-Title")));
  ASSERT_TRUE(game_->Touch("Guest"));
  game_->Rest("2-consent");
  ASSERT_TRUE(game_->Touch("Agree"));
  ASSERT_TRUE(game_->RunUntil(IsIn("DownloadHQ")));
  game_->Rest("3-download");
  ASSERT_TRUE(ReachesTown());
  EXPECT_EQ(Me().Nickname.Value(), "Wren");
  EXPECT_EQ(DataManager::Instance().Town->Name.Value(), "Lantern Lake");
  game_->Rest("4-town");
  EXPECT_TRUE(game_->RunUntil(IsHeard("BGM-Outdoor-Day")));
  EXPECT_THAT(shown_, IsEmpty());
  EXPECT_THAT(sandbox_->Complaints(), IsEmpty());
  std::int64_t guest = FrontendSceneMain::StartUserID();
  EXPECT_GT(guest, 0);

  // On the next start, the device knows the player and has the archives.
  TouchIcon();
  ASSERT_TRUE(ReachesTown());
  EXPECT_EQ(FrontendSceneMain::StartUserID(), guest);
  // Still one download in all, so the second start has used the stored archives.
  EXPECT_EQ(sandbox_->CountOf("gamedata.ttrs"), 1);

  // The operators have published new archives.
  sandbox_->RenewArchives();
  TouchIcon();
  ASSERT_TRUE(game_->RunUntil(IsIn("DownloadHQ")));
  ASSERT_TRUE(ReachesTown());
  EXPECT_EQ(sandbox_->CountOf("gamedata.ttrs"), 2);
  EXPECT_THAT(sandbox_->Complaints(), IsEmpty());
}

// The first start refuses the download, which must end the game with nothing fetched. The second
// start accepts it.
TEST_F(Start, AsksBeforeItDownloadsWithoutWifi) {
  engine::Device::SetNetworkState(Network::Mobile);
  EnterAsGuest();
  game_->Rest("5-download-question");
  ASSERT_TRUE(game_->Touch("No"));
  EXPECT_TRUE(game_->RunUntil(engine::Window::IsEnding));
  EXPECT_EQ(sandbox_->CountOf("gamedata.ttrs"), 0);

  TouchIcon();
  // There is no "Guest" or "Agree" this time: the device remembers both from the first start.
  ASSERT_TRUE(game_->Touch("Yes"));
  EXPECT_TRUE(ReachesTown());
}

// Ends the game again and again in the middle of a start. Neither the player nor their place in
// the town may be lost by it.
TEST_F(Start, CanBeLeftAtAnyMoment) {
  EnterAsGuest();
  ASSERT_TRUE(ReachesTown());
  std::int64_t guest = FrontendSceneMain::StartUserID();
  sandbox_->RenewArchives();
  // Stops after 1, 2, 4 and so on up to 128 frames, so the cuts lie close together at the
  // beginning. The next TouchIcon is what ends the game. New archives are waiting, so the download
  // can be hit too.
  for (int frames = 1; frames < 200; frames *= 2) {
    TouchIcon();
    int left = frames;
    game_->RunUntil([&] { return left-- == 0; });
  }
  // If the player ends the game while the town still loads, the next start puts them where they were before.
  auto place = [] { return engine::Preferences::Instance().GetString("AvatarLoc_Position"); };
  TouchIcon();
  const std::string before = place();
  // Waits for the moment at which the town's data is there but the town is not yet active, where a
  // place that is saved too early would replace the right one.
  ASSERT_TRUE(game_->RunUntil(GameManager::IsTownJobReady));
  ASSERT_FALSE(GameManager::IsTownActive());
  game_ = nullptr;
  EXPECT_EQ(place(), before);
  TouchIcon();
  ASSERT_TRUE(ReachesTown());
  EXPECT_EQ(FrontendSceneMain::StartUserID(), guest);
}

TEST_F(Start, WaitsForANetwork) {
  engine::Device::SetNetworkState(Network::None);
  TouchIcon();
  engine::Scenes::Run(3);
  // Without a network, the game must not even try to ask.
  EXPECT_EQ(sandbox_->CountOf("query"), 0);
  engine::Device::SetNetworkState(Network::Wifi);
  EXPECT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("Title") != nullptr; }));
}

// Provokes one fault per round at a different stage of the start and checks the error shown for
// it. The player has been in the town before, so no buttons have to be pressed.
TEST_F(Start, TellsWhyThePlayerCannotComeIn) {
  EnterAsGuest();
  ASSERT_TRUE(ReachesTown());
  using enum SystemResultCode;
  struct {
    const char* request;
    sandbox::Mischief mischief;
    SystemResultCode shown;
    // The number of requests that the fault hits. It must be over by the second start of the
    // round, which has to succeed.
    int times = 1;
  } cases[] = {
      {"query", {.Status = 500}, EntryMeta_HttpFailed},
      {"Meta.json", {.Status = 503}, Meta_NetworkFailed, 3},
      {"ESEntryPointReq", {.Result = 1}, EntryPoint_UnderMaintenance},
      {"DSAccountAuthReq", {.Result = 1}, DS_UnderMaintenance},
      {"AvatarTownLoginVisitReq", {.IsCut = true}, Network_Disconnected},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.request);
    sandbox_->Misbehave(c.request, c.mischief, c.times);
    TouchIcon();
    ExpectShown(c.shown);
    // Without the fault, the next start succeeds.
    TouchIcon();
    EXPECT_TRUE(ReachesTown());
  }
  // This change is not taken back, so it comes after the loop.
  sandbox_->SetEntryMeta("AppVersion", "99999");
  TouchIcon();
  ExpectShown(Appversion_Low);
}

TEST_F(Start, BeginsAnewWhenTheConnectionIsLost) {
  UIManager::Instance().ResultListener = nullptr;
  sandbox_->Misbehave("AvatarTownLoginVisitReq", {.IsCut = true});
  EnterAsGuest();
  ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("System Message Widget") != nullptr; }));
  game_->Rest("7-lost-on-the-way");
  ASSERT_TRUE(game_->Touch("Yes"));
  EXPECT_TRUE(game_->RunUntil(IsIn("FrontendMenu")));
  // The cut hits one request, so the new attempt gets through, and without a touch, since the
  // player is known by now.
  EXPECT_TRUE(ReachesTown());
}

TEST_F(Start, LeadsBackToTheTitleWhenTheAnswerMakesNoSense) {
  UIManager::Instance().ResultListener = nullptr;
  EnterAsGuest();
  ASSERT_TRUE(ReachesTown());
  // The first answer lists item 50001 twice in the silo, the second lacks the "TownBag".
  constexpr const char* kAnswers[] = {
      R"({"TownBag": {}, "AvatarBag": {"Silo": {"SiloItemList": [
          {"SiloItemRef": 50001, "SiloItemCount": 2}, {"SiloItemRef": 50001, "SiloItemCount": 3}]}}})",
      R"({"AvatarBag": {}})"};
  for (const char* answer : kAnswers) {
    for (bool isOnVisit : {false, true}) {
      SCOPED_TRACE(std::string(answer) + (isOnVisit ? " on a visit" : ""));
      sandbox_->Misbehave(
          "AvatarTownLoginVisitReq",
          {.Instead = sandbox::MakeRecord<Kivra::AvatarTownLoginVisitAck>(sandbox::Json::parse(answer))});
      // The bad answer is met either at a new start or while travelling to the neighbour's town.
      // The latter needs a game that is in the town, which the end of the previous round has made
      // sure of.
      isOnVisit ? SceneHelper::LeaveTown(Sandbox::kNeighbour, false) : TouchIcon();
      ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("System Message Widget") != nullptr; }));
      game_->Rest("9-nonsense");
      ASSERT_TRUE(game_->Touch("Yes"));
      EXPECT_TRUE(game_->RunUntil(IsIn("FrontendMenu")));
      EXPECT_TRUE(ReachesTown());
    }
  }
}

// The servers answer well here, but the place itself fails: first a land whose data does not fit,
// then a shop that does not exist.
TEST_F(Start, LeadsBackToTheTitleWhenAPlaceCannotBeShown) {
  UIManager::Instance().ResultListener = nullptr;
  EnterAsGuest();
  for (bool isLand : {true, false}) {
    SCOPED_TRACE(isLand ? "a land" : "a shop that is not there");
    ASSERT_TRUE(ReachesTown());
    // The town can be active while something still covers the screen, so this waits before it
    // leaves.
    ASSERT_TRUE(game_->RunUntil([] { return UIManager::Instance().IsBasicState(); }));
    if (isLand) {
      // Turns the kind of all decorations around, so that the land can no longer be built from
      // them.
      for (auto& [id, thing] : DataManager::Instance().FieldDecos) thing->IsKindOfTile = !thing->IsKindOfTile;
      SceneHelper::SwitchTown(1, nullptr);
    } else {
      SceneHelper::VisitBuilding({IdentifierType::Shop, 4711}, nullptr);
    }
    ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("System Message Widget") != nullptr; }));
    game_->Rest("10-no-place");
    ASSERT_TRUE(game_->Touch("Yes"));
    EXPECT_TRUE(game_->RunUntil(IsIn("FrontendMenu")));
  }
  EXPECT_TRUE(ReachesTown());
}

TEST_F(Start, FetchesAllAnewWhenThePlayerAsksForIt) {
  EnterAsGuest();
  ASSERT_TRUE(ReachesTown());
  // Forgets the player but not the archives. The title then stays open for a touch, and the second
  // download counted at the end must come from the repair.
  StartedGame::ForgetPlayer();
  TouchIcon();
  ASSERT_TRUE(game_->Touch("FixBtn"));
  game_->Rest("8-repair");
  ASSERT_TRUE(game_->Touch("Ok"));
  ASSERT_TRUE(game_->Touch("Guest"));
  ASSERT_TRUE(game_->Touch("Agree"));
  ASSERT_TRUE(ReachesTown());
  EXPECT_EQ(sandbox_->CountOf("gamedata.ttrs"), 2);
}

TEST_F(Start, LeavesThePlayerAtTheTitleWhoDoesNotAgree) {
  TouchIcon();
  ASSERT_TRUE(game_->Touch("Guest"));
  ASSERT_TRUE(game_->Touch("Disagree"));
  // The player may still agree afterwards.
  ASSERT_TRUE(game_->Touch("Guest"));
  ASSERT_TRUE(game_->Touch("Agree"));
  EXPECT_TRUE(ReachesTown());
}

TEST_F(Start, TakesANewcomerToTheirAvatar) {
  // Replaces the sandbox of the fixture before any game has connected to it.
  sandbox_ = Sandbox::Start({.Situation = "Newcomer"});
  EnterAsGuest();
  ASSERT_TRUE(game_->RunUntil(IsIn("AvatarScene")));
  game_->Rest("6-avatar");
  ASSERT_TRUE(game_->Touch("Back"));
  EXPECT_TRUE(game_->RunUntil(IsIn("FrontendMenu")));
}

// The hash is taken as a signed number. All ones is -1 and gives the same id as 1. The smallest
// number has no positive counterpart, stays negative, and so leads to an id below
// 100,000,000,000,001.
TEST(GuestUserID, FollowsFromTheHash) {
  struct {
    std::uint64_t hash;
    std::int64_t userID;
  } cases[] = {
      {0, 100'000'000'000'001},
      {1, 100'000'000'000'002},
      {0xFFFFFFFFFFFFFFFF, 100'000'000'000'002},
      {0x8000000000000000, 62'039'681'511'793},  // cannot be negated
  };
  for (auto& c : cases) EXPECT_EQ(FrontendSceneMain::GetGuestUserID(c.hash), c.userID) << c.hash;
}

// After a failed sign-in the player is asked whether to try again. If they repair the downloads instead, the question
// must count as not answered.
TEST_F(Start, TakesNoAnswerForAQuestionThatIsLeft) {
  auto isTitleThere = [] { return engine::Scenes::Find("Title") != nullptr; };
  TouchIcon();
  // The question must be left from the title, so the title has to be there first.
  ASSERT_TRUE(game_->RunUntil(isTitleThere));
  PlayersAnswer answer("Again?");
  EXPECT_FALSE(answer.IsOver());
  SceneHelper::BackToFrontendMenu();
  ASSERT_TRUE(game_->RunUntil([&] { return answer.IsOver(); }));
  // Over without a yes or a no is a third outcome, which callers have to tell apart from a
  // refusal.
  EXPECT_FALSE(answer.IsYes() || answer.IsNo());
  EXPECT_TRUE(game_->RunUntil(isTitleThere));
}

TEST_F(Start, TakesATouchThatComesBeforeTheOperatorsAnswer) {
  // The touches of EnterAsGuest come while this answer is still on its way, and they must not be
  // lost.
  sandbox_->Misbehave("query", {.Delay = 2});
  EnterAsGuest();
  EXPECT_TRUE(ReachesTown());
  EXPECT_THAT(shown_, IsEmpty());
}

TEST_F(Start, TakesAGuestWhoTurnsBackFromTheWallet) {
  TouchIcon();
  ASSERT_TRUE(game_->Touch("Wallet"));
  ASSERT_TRUE(game_->Touch("Agree"));
  ASSERT_TRUE(game_->Touch("Connect/Back"));
  // No second "Agree" is needed, as the one on the way to the wallet still counts.
  ASSERT_TRUE(game_->Touch("Guest"));
  EXPECT_TRUE(ReachesTown());
  EXPECT_THAT(shown_, IsEmpty());
}

// The question whether to try again must not cover this message.
TEST_F(Start, TellsAPlayerWithAWalletWhyTheyCannotComeIn) {
  UIManager::Instance().ResultListener = nullptr;
  sandbox_->Misbehave("ESEntryPointReq", {.Result = 1});
  TouchIcon();
  ASSERT_TRUE(game_->Touch("Wallet"));
  // Has to stand in for the wallet's page before "Agree" opens it.
  WalletPage::Install();
  ASSERT_TRUE(game_->Touch("Agree"));
  ASSERT_TRUE(game_->RunUntil(WalletPage::IsOpen));
  WalletPage::Finish("0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318");
  ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("System Message Widget") != nullptr; }));
  game_->Rest("refused");
  // Names the widget as well, so that the "Yes" of another question cannot be pressed by mistake.
  // The game must then end instead of trying again.
  EXPECT_TRUE(game_->Touch("System Message Widget/Yes"));
  EXPECT_TRUE(game_->RunUntil(engine::Window::IsEnding));
}
