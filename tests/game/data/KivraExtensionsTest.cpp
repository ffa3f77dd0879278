/*
 * Checks that a player's total weight is the sum of the fish sizes, and 0 without a catch.
 */
#include "game/data/KivraExtensions.h"

#include "schema/wire/PondFishing.h"

#include <gtest/gtest.h>

TEST(PondFishingPlayer, IsAsGoodAsTheWholeCatch) {
  Kivra::PondFishingPlayer player;
  EXPECT_EQ(KivraExtensions::GetTotalWeight(player), 0);
  player.SetFishSizeList({12, 30, 8});
  EXPECT_EQ(KivraExtensions::GetTotalWeight(player), 50);
}
