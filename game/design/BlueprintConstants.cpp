/*
 * Copies limits and waiting times out of the design constants into plain fields. The constructor
 * works on the storage it is given, whose constants and landmarks must already be there.
 */
#include "game/design/BlueprintConstants.h"

#include "game/design/BlueprintStorage.h"
#include "schema/design/Building.h"
#include "schema/design/Constant.h"

#include <stdexcept>

using enum Kivra::Blueprint::ConstantType;

static std::int32_t FindLadderGame(const BlueprintStorage& storage) {
  // The first landmark with the ladder game wins, and its town number is returned, not its own ID.
  for (auto& [id, landmark] : storage.Tables.Landmark->Records()) {
    if (landmark->Game() == Kivra::Blueprint::LandmarkGameType::Ladder) return landmark->TownID();
  }
  throw std::runtime_error("No landmark has the ladder game");
}

BlueprintConstants::BlueprintConstants(const BlueprintStorage& storage) {
  // The constants are plain integers, so the unit is chosen here: 30 becomes half an hour through
  // minutes() but 30 hours through hours().
  auto minutes = [&](auto constant) { return engine::TimeSpan::FromMinutes(storage.GetConstantInt(constant)); };
  auto hours = [&](auto constant) { return engine::TimeSpan::FromHours(storage.GetConstantInt(constant)); };

  LetterCoolTime = minutes(LetterPaperCoolTime);
  MaxLetterCount = storage.GetConstantInt(LetterPaperCountMax);
  WaterCoolTimeMin = minutes(FarmWaterBucketCoolTimeMinute);
  MaxWaterCount = storage.GetConstantInt(FarmWaterBucketCountMax);
  MaxWaterTownCount = storage.GetConstantInt(FarmWateringTownCountMax);
  // The one waiting time kept in hours; minutes() would make it sixty times too short.
  FeedCoolTime = hours(AquariumFishFeedCoolTimeHour);
  MaxFeedCount = storage.GetConstantInt(AquariumFishFeedCountMax);
  PondFishingTokenCoolTime = minutes(PondFishingTokenCoolTimeMinute);
  MaxPondFishingTokenCount = storage.GetConstantInt(PondFishingTokenCountMax);
  MaxHandCount = storage.GetConstantInt(SpecialtyMakerHandCountMax);
  HandCoolTime = minutes(SpecialtyMakerHandCoolTimeMinute);
  TownRefID_LadderGame = FindLadderGame(storage);
}
