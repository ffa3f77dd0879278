/*
 * Plays the services around the town: adverts and what they pay, shop offers, the purchase log,
 * the tip for new land, and the device's pictures, clipboard and photo album. Where a test needs
 * the town, it enters with a JSON patch of the player's records, starts the service by a call or a
 * touch, lets game time pass, and then compares the player's data or the number of requests that
 * reached the servers. The advert ending, the pretended device, the display and the log switch are
 * global, so the fixture puts them back after each test.
 */
#include "engine/platform/device/Native.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Image.h"
#include "engine/platform/services/Adverts.h"
#include "engine/render/camera/Display.h"
#include "engine/render/materials/Texture.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/production/FarmData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/ShopRequests.h"
#include "game/net/requests/TreasureBoxRequests.h"
#include "game/services/SoundManager.h"
#include "game/services/TipIconManager.h"
#include "game/services/adverts/RewardAds.h"
#include "game/services/native/PhotoSelector.h"
#include "game/services/native/ScreenCapture.h"
#include "game/services/native/TNativeCalls.h"
#include "game/services/quests/QuestManager.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/props/OrderBoard.h"
#include "schema/design/Advert.h"
#include "schema/wire/Advert.h"
#include "schema/wire/Common.h"
#include "schema/wire/TreasureBox.h"
#include "tests/game/quests/QuestTown.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/game/Records.h"

namespace {

using engine::Adverts::Ending;

class Services : public QuestTown {
 protected:
  // The body runs before the member "pictures" is destroyed, so the pretended device no longer
  // points to the folder when the folder object goes.
  ~Services() override {
    engine::Adverts::SetEnding(Ending::RewardThenClose);
    engine::Native::Pretend({});
    engine::Display::Close();
    GameConfig::Logging::UserLogToDebug = false;
  }

  TemporaryFolder pictures;
};

TEST_F(Services, AnAdvertRewardsOnceItHasBeenWatchedToItsEnd) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 12, "RewardLevel": 12}}})");
  RewardAds& ads = *RewardAds::Find();
  // The order of closing and rewarding must not matter: both middle cases pay one crystal. A
  // failed advert pays nothing but still starts the wait, whereas one that is closed early can be
  // played again at once.
  struct {
    Ending ending;
    int crystals;
    bool coolsDown;
  } cases[] = {{Ending::CloseEarly, 0, false},
               {Ending::RewardThenClose, 1, true},
               {Ending::CloseThenReward, 1, true},
               {Ending::Fail, 0, true}};
  for (auto& c : cases) {
    SCOPED_TRACE(static_cast<int>(c.ending));
    int before = Me().Money->Crystal();
    ASSERT_TRUE(ads.IsReadyBoardOrderAd());
    // Stay holds the advert open, so that the muted music can be checked while it runs. The real
    // ending follows below. A failing advert has to fail from the start, and then the music must
    // not be muted at all.
    engine::Adverts::SetEnding(c.ending == Ending::Fail ? Ending::Fail : Ending::Stay);
    ads.PlayBoardOrderAd();
    Pass(1);
    EXPECT_EQ(SoundManager::Instance().inAdvertBGMMute, c.ending != Ending::Fail);
    engine::Adverts::SetEnding(c.ending);
    Pass(1);
    EXPECT_FALSE(SoundManager::Instance().inAdvertBGMMute);
    EXPECT_EQ(Me().Money->Crystal() - before, c.crystals);
    EXPECT_EQ(ads.IsReadyBoardOrderAd(), !c.coolsDown);
    // The next case asserts that the advert is ready, so the wait that this one may have started
    // must be over by then.
    Skip(31 * 60);
  }
}

TEST_F(Services, LastYearsInterstitialsDoNotCountToday) {
  // The offer depends on a draw, so a single refusal proves nothing. One success in a hundred
  // draws is enough for true, and false means that none succeeded.
  auto isEverOffered = [&](int monthsAgo) {
    Me().InterAdverts.front()->SetLastRewardAt(ServerNow().AddMonths(-monthsAgo));
    for (int draw = 0; draw < 100; draw++) {
      if (RewardAds::Find()->IsReadyInterAd()) return true;
    }
    return false;
  };
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 12, "RewardLevel": 12},
      "AdvertInterstitialList": [{"AdvertInterstitialRef": 1, "LastRewardAt": "now", "RewardCount": 3}]}})");
  EXPECT_FALSE(isEverOffered(0));
  // Twelve months back is the same month of another year, so a check that ignored the year would
  // still count the three rewards as today's.
  EXPECT_TRUE(isEverOffered(12));
}

TEST_F(Services, AnInterstitialDoublesWhatAnOrderPays) {
  // Starts from the same records for both runs, so that the two payments differ only by the choice
  // between "Watch" and "Decline".
  auto payOfTheOrder = [&](bool watches) {
    Arrive(R"({"Player": {"AvatarLevel": {"Level": 12, "Exp": 0, "RewardLevel": 12},
        "AdvertInterstitialList": [{"AdvertInterstitialRef": 1, "LastRewardAt": "now", "RewardCount": 2}]}})");
    // The test waits for the offer below, so the ratio is raised to keep chance out of it.
    RewardAds::Find()->boardOrderInterAd->SetShowRatio(999);
    // Taken before the order is handed in, because the function returns the difference and not the
    // balance.
    int before = Me().Money->Coin();
    engine::SceneObject* board = OrderBoard::Find()->object;
    AvatarManager::Instance().GetPlayerCharacter()->WarpTo(
        MathFunctions::GetLogicPosByPhysicPos(board->Position() + engine::Vector3(1.5f, 0, 2.5f)));
    Pass(3);
    Tap(board);
    WaitForScreen("Order Advert Widget");
    Picture("order-advert");
    Touch(watches ? "Watch" : "Decline");
    WaitForAnswer("BoardOrderItemCollectReq");
    WaitUntilFree();
    return Me().Money->Coin() - before;
  };
  int plain = payOfTheOrder(false);
  EXPECT_GT(plain, 0);
  EXPECT_EQ(payOfTheOrder(true), 2 * plain);
  EXPECT_FALSE(RewardAds::Find()->IsReadyInterAd()) << "a fourth one would double nothing today";
  // The new sign-in loads the records again. The count must then be 3, which is the 2 of the patch
  // plus the advert just watched, so the servers have kept it too.
  SignInAgain();
  ASSERT_EQ(Me().InterAdverts.size(), 1u);
  EXPECT_EQ(Me().InterAdverts.front()->RewardCount(), 3);
}

TEST_F(Services, AnAdvertEmptiesATreasureBoxUnlessItFails) {
  constexpr int kBox = 2;
  Arrive(R"({"Player": {"TreasureBoxNew": {"TreasureBoxRef": 2}}})");
  NetworkHelper::SendTreasureBoxOpen(kBox);
  // The failure comes first and must leave the box uncollected, so that the same box can still be
  // emptied by the second advert.
  for (auto [ending, collected] : {std::pair{Ending::Fail, 0}, {Ending::RewardThenClose, 1}}) {
    engine::Adverts::SetEnding(ending);
    RewardAds::Find()->PlayTreasureBoxAd(kBox);
    Pass(4);
    EXPECT_EQ(Me().TreasureBox->OpenNumber(), collected);
  }
}

TEST_F(Services, PowderIsNotWastedOnAPlotThatWasHarvestedMeanwhile) {
  // A CropRef of 0 leaves the plot without a crop, so the advert must not lead to a request that
  // uses powder there.
  Arrive(R"({"Town": {"FarmList": {"FarmNo=1": {"CropRef": 0}}}})");
  RewardAds::Find()->PlayPowderAd(static_cast<std::int32_t>(DataManager::Instance().Farms.begin()->first));
  Pass(2);
  EXPECT_EQ(servers->CountOf("UseLuckyPowderReq"), 0);
}

TEST_F(Services, AFinishedQuestBringsUpItsOfferOnce) {
  Arrive();
  // Three checks are pushed, two of them for the same quest, yet a single request may reach the
  // servers.
  for (int quest : {20005, 20006, 20006}) {
    JobHelper::Push(QuestManager::JudegeChanceIsShow(quest));
    Pass(2);
  }
  EXPECT_EQ(servers->CountOf("ChanceShopOpenReq"), 1);
  EXPECT_EQ(Me().AvatarChanceShopList.size(), 2u) << "with the one for signing in";
}

TEST_F(Services, BuyingTheLastMaterialIsLoggedAndBringsTheTipForNewLand) {
  Arrive(R"({"Player": {"Barn": {"BarnItemList":
      [{"BarnItemRef": 55001, "BarnItemCount": 6}, {"BarnItemRef": 55002, "BarnItemCount": 6}]}}})");
  const auto& tip = TipIconManager::Instance().Tips.at(TipIconType::LandExpansion);
  EXPECT_FALSE(tip.Active.Value());

  std::vector<nlohmann::json> lines;
  // Other log lines pass through here as well, so the listener keeps those that begin with the
  // "Seq" key and parses them as JSON.
  int listener = engine::AddLogListener([&](engine::LogLevel, std::string_view line) {
    if (line.starts_with(R"({"Seq":)")) lines.push_back(nlohmann::json::parse(line));
  });
  GameConfig::Logging::UserLogToDebug = true;
  NetworkHelper::SendBarnMaterialItemBuy(RecordsOf<Kivra::MaterialItem>(R"([{"ItemRef": 55003, "Count": 4}])"), 8);
  Pass(2);
  // The listener writes to a local vector by reference, so it has to go before the vector does.
  engine::RemoveLogListener(listener);

  EXPECT_TRUE(tip.Active.Value() && tip.Target);
  ASSERT_EQ(lines.size(), 2u);
  // One purchase writes two lines that belong together by their "Seq": the first has the crystals
  // that are left, the second the new stock of the item. The barn had no 55003 before, so buying 4
  // makes a total of 4.
  EXPECT_EQ(lines[0]["Seq"], lines[1]["Seq"]);
  EXPECT_EQ(lines[0]["Total"], Me().Money->Crystal());
  EXPECT_EQ(lines[1]["Items"][0]["Total"], 4);
}

// The player has the materials for the next site, which also needs level 8 and a prosperity of 30.
TEST_F(Services, TheTipForNewLandAlsoAsksForALevelAndProsperity) {
  Arrive(R"({"Player": {"Barn": {"BarnItemList": [
      {"BarnItemRef": 55001, "BarnItemCount": 4}, {"BarnItemRef": 55002, "BarnItemCount": 4},
      {"BarnItemRef": 55003, "BarnItemCount": 2}]}}})");
  auto& tips = TipIconManager::Instance();
  // Writes level and prosperity straight into the data, then sets the flag by hand so that the tip
  // is judged again during the next moments.
  auto isShown = [&](int level, int prosperity) {
    DataManager::Instance().Resident->Level = level;
    Me().Prosperity = prosperity;
    tips.DirtySiteOpen = true;
    Pass(0.3);
    return tips.Tips.at(TipIconType::LandExpansion).Active.Value();
  };
  // The first two cases each miss one condition by a single point, which shows that neither can
  // stand in for the other.
  EXPECT_FALSE(isShown(7, 30));
  EXPECT_FALSE(isShown(8, 29));
  EXPECT_TRUE(isShown(8, 30));
}

TEST_F(Services, APartOfTheScreenIsKeptAsAPicture) {
  Enter();
  if (!engine::Display::OpenOffScreen()) GTEST_SKIP() << "nothing can be drawn here";
  std::string path;
  // The handler stores the path of the finished file. The path stays empty until then, which is
  // what the wait below relies on.
  auto keep = ScreenCapture::Handler::New(GameManager::Tools->object)->OnLive([&](auto file, auto) { path = file; });
  engine::Native::Pretend({.Folder = pictures.Path(), .HasPermission = false});
  // Without the permission the capture must be turned down at once, by its return value.
  EXPECT_FALSE(GameManager::Tools->screenCapture->CaptureFullScreen(keep));

  engine::Native::Pretend({.Kind = engine::Native::System::Android, .Folder = pictures.Path()});
  // The fractions are dropped and not rounded: 100.7 by 50.2 becomes a picture of 100 by 50.
  ASSERT_TRUE(GameManager::Tools->screenCapture->CaptureScreen({10, 10, 100.7f, 50.2f}, keep));
  WaitUntil([&] { return !path.empty(); });
  engine::Image picture = engine::Image::Decode(engine::Files::Read(path).value());
  EXPECT_EQ(std::pair(picture.Width, picture.Height), std::pair(100, 50));
  EXPECT_TRUE(path.starts_with(pictures.Path()));
  EXPECT_TRUE(engine::Files::Exists(pictures.Path() + "/Fenmarch"));
}

TEST_F(Services, ThePlayersIdCanBeCopied) {
  engine::Native::Pretend({.Folder = pictures.Path()});
  TNativeCalls::CopyToClipboard("8480846255734200000");
  EXPECT_EQ(engine::Native::LastText(), "8480846255734200000");
}

TEST_F(Services, OnlyAPictureBecomesThePlayersPhoto) {
  Enter();
  struct {
    std::string bytes;
    int width;
  } cases[] = {{"", 0}, {"no picture", 0}, {engine::Texture(3, 2).EncodePng(), 3}};
  for (auto& c : cases) {
    // Starts at -1, which no outcome gives: 0 means that the callback came without a photo, and -1
    // would mean that it never came.
    int width = -1;
    engine::Native::Pretend({.Folder = pictures.Path(), .Photo = c.bytes});
    GameManager::Tools->photoSelector->StartAlbum([&](auto photo) { width = photo ? photo->Width : 0; });
    Pass(0.2);
    EXPECT_EQ(width, c.width);
  }
}

}  // namespace
