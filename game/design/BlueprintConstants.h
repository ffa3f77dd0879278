#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>

class BlueprintStorage;

// The limits and waiting times of things that refill by themselves, such as letter paper and water buckets. They are
// needed often, so they are read from the design constants only when the tables are loaded.
struct BlueprintConstants {
  BlueprintConstants() = default;
  // Throws std::runtime_error if no landmark has the ladder game.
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
  std::int32_t MaxHandCount = 0;  // for helping at specialty makers
  engine::TimeSpan HandCoolTime;
  // The land that has the ladder game.
  std::int32_t TownRefID_LadderGame = 0;
};
