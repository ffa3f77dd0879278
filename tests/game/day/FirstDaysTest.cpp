#include "game/data/player/MyAvatarData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"
#include "schema/wire/Tutorial.h"
#include "tests/game/day/Pupil.h"

#include <gmock/gmock.h>

namespace {

enum Lesson { GreetJames = 3010, MeetWiz = 3020, HarvestCrop = 3030, SeedCrop = 3040, BuyFarm = 3050, ChangeName = 3060,
              Quest = 3070, OrderBoard = 3100 };

using FirstDays = Pupil;

TEST_F(FirstDays, LeadFromTheFerryToTheFirstQuest) {
  situation = "Newcomer";
  SignInAsGuest();
  WaitFor("Random");
  Pass(1.5);
  Press("Start");
  Touch("B2/Yes");
  WaitForTown();
  Follow(GreetJames);
  Follow(MeetWiz);
  Follow(HarvestCrop);
  Follow(SeedCrop);
  for (const auto& [no, plot] : DataManager::Instance().Farms) EXPECT_TRUE(plot->HasCrop()) << no;
  Follow(BuyFarm);
  EXPECT_EQ(DataManager::Instance().Farms.size(), 6u);
  Follow(ChangeName);
  EXPECT_EQ(Me().Nickname.Value(), "Robin");
  Follow(Quest);
  EXPECT_EQ(servers->CountOf("MainQuestAcceptReq"), 1);
  ExpectFree();
  ExpectSameAfterSignIn();
  EXPECT_THAT(openEnds, testing::IsEmpty());
}

}  // namespace
