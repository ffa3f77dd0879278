#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>

class BlueprintStorage;

// The limits and cool-downs of what a player has a few of at a time and gets back by waiting. They are asked for in
// every frame, so they are read out of the constants once.
struct BlueprintConstants {
  BlueprintConstants() = default;
  // Throws std::runtime_error when no town has the ladder game.
  explicit BlueprintConstants(const BlueprintStorage& storage);

  std::int32_t MaxLetterCount = 0;
  engine::TimeSpan LetterCoolTime;
  std::int32_t MaxWaterCount = 0;
  std::int32_t MaxWaterTownCount = 0;
  engine::TimeSpan WaterCoolTimeMin;
  std::int32_t MaxFeedCount = 0;
  engine::TimeSpan FeedCoolTime;
  std::int32_t MaxPondFishingTokenCount = 0;
  engine::TimeSpan PondFishingTokenCoolTime;
  std::int32_t MaxHandCount = 0;  // at the specialty maker
  engine::TimeSpan HandCoolTime;
  // The town where the ladder game is.
  std::int32_t TownRefID_LadderGame = 0;
};
