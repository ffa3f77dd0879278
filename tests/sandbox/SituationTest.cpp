/*
 * Enters the town from two prepared situations and checks what the game has loaded: level and
 * guild for the village, the number of farms for the big town.
 */
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "tests/support/game/PlayedTown.h"

#include <gmock/gmock.h>

namespace {
class Situations : public PlayedTown {};
}  // namespace

TEST_F(Situations, TheVillageIsOpen) {
  situation = "Village";
  Enter(R"({"Operators": {"Visitors": 0}})");
  EXPECT_GE(Me().Level, 15);
  EXPECT_TRUE(Guild().IsJoinAssoiac());
}

TEST_F(Situations, TheBigTownLoads) {
  situation = "BigTown";
  Enter();
  EXPECT_THAT(DataManager::Instance().Farms, testing::SizeIs(200));
}
