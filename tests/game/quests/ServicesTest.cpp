#include "engine/platform/Adverts.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/platform/Native.h"
#include "engine/render/Display.h"
#include "engine/render/Texture.h"
#include "game/core/GameManager.h"
#include "game/core/InGameTools.h"
#include "game/net/ServerTime.h"
#include "game/services/SoundManager.h"
#include "game/services/adverts/RewardAds.h"
#include "game/services/native/PhotoSelector.h"
#include "game/services/native/ScreenCapture.h"
#include "schema/wire/Advert.h"
#include "tests/game/quests/QuestTown.h"
#include "tests/support/TemporaryFolder.h"

namespace {

using engine::Adverts::Ending;

class Services : public QuestTown {
 protected:
  ~Services() override {
    engine::Adverts::SetEnding(Ending::RewardThenClose);
    engine::Native::Pretend({});
    engine::Display::Close();
  }

  TemporaryFolder pictures;
};

TEST_F(Services, AnAdvertRewardsOnceItHasBeenWatchedToItsEnd) {
  Arrive(R"({"Player": {"AvatarLevel": {"Level": 12, "RewardLevel": 12}}})");
  RewardAds& ads = *RewardAds::Find();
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
    engine::Adverts::SetEnding(c.ending == Ending::Fail ? Ending::Fail : Ending::Stay);
    ads.PlayBoardOrderAd();
    Pass(1);
    EXPECT_EQ(SoundManager::Instance().inAdvertBGMMute, c.ending != Ending::Fail);
    engine::Adverts::SetEnding(c.ending);
    Pass(1);
    EXPECT_FALSE(SoundManager::Instance().inAdvertBGMMute);
    EXPECT_EQ(Me().Money->Crystal() - before, c.crystals);
    EXPECT_EQ(ads.IsReadyBoardOrderAd(), !c.coolsDown);
    Skip(31 * 60);
  }
}

TEST_F(Services, LastYearsInterstitialsDoNotCountToday) {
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
  EXPECT_TRUE(isEverOffered(12));
}

TEST_F(Services, APartOfTheScreenIsKeptAsAPicture) {
  Enter();
  if (!engine::Display::OpenOffScreen()) GTEST_SKIP() << "nothing can be drawn here";
  std::string path;
  auto keep = ScreenCapture::Handler::New(GameManager::Tools->object)->OnLive([&](auto file, auto) { path = file; });
  engine::Native::Pretend({.Folder = pictures.Path(), .HasPermission = false});
  EXPECT_FALSE(GameManager::Tools->screenCapture->CaptureFullScreen(keep));

  engine::Native::Pretend({.Kind = engine::Native::System::Android, .Folder = pictures.Path()});
  ASSERT_TRUE(GameManager::Tools->screenCapture->CaptureScreen({10, 10, 100.7f, 50.2f}, keep));
  WaitUntil([&] { return !path.empty(); });
  engine::Image picture = engine::Image::Decode(engine::Files::Read(path).value());
  EXPECT_EQ(std::pair(picture.Width, picture.Height), std::pair(100, 50));
  EXPECT_TRUE(path.starts_with(pictures.Path()));
  EXPECT_TRUE(engine::Files::Exists(pictures.Path() + "/Fenmarch"));
}

TEST_F(Services, OnlyAPictureBecomesThePlayersPhoto) {
  Enter();
  struct {
    std::string bytes;
    int width;
  } cases[] = {{"", 0}, {"no picture", 0}, {engine::Texture(3, 2).EncodePng(), 3}};
  for (auto& c : cases) {
    int width = 0;
    engine::Native::Pretend({.Folder = pictures.Path(), .Photo = c.bytes});
    GameManager::Tools->photoSelector->StartAlbum([&](auto photo) { width = photo->Width; });
    Pass(0.2);
    EXPECT_EQ(width, c.width);
  }
}

}  // namespace
