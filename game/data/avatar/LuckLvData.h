#pragma once

#include "engine/reactive/Stamp.h"
#include "engine/reactive/Stream.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// How likely a star seed is to become a star of each metal, in hundredths of a percent; and what more powder adds.
struct StarProductProbabilityData {
  std::int32_t CurrLevel = 0, NextLevel = 0;
  std::shared_ptr<Kivra::StarProductProbability> CurrProbability;
  std::shared_ptr<Kivra::StarPowderKind> NextProbabilityBuff;
  std::int64_t CopperFruitProbIncrease = 0, SilverFruitProbIncrease = 0, GoldenFruitProbIncrease = 0;  // the ceilings
  bool CopperLimit = false, SilverLimit = false, GoldenLimit = false;  // whether it can come at all
};

// The player's luck: how likely a harvest is of gold or of glass. There is one for the whole program; making another
// one of these replaces it.
class LuckLvData {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  LuckLvData(std::int32_t level, std::int32_t exp, List<Kivra::Blueprint::LuckyPowder> luckyPowder,
             List<Kivra::Blueprint::LuckySystem> luckySystem,
             List<Kivra::Blueprint::LuckyPowderEffect> luckyPowderEffect);

  // No more than the highest level there is.
  static void SetLevel(std::int32_t lv, std::int32_t exp);
  static std::shared_ptr<Kivra::Blueprint::LuckySystem> GetLuckySystemConfig(std::int32_t lv);

  static std::int32_t Level, Exp;
  static engine::Stamp ChangedAt;  // of these two
  // Of the crop that was asked for, or has just got powder.
  static engine::Stream<StarProductProbabilityData> ChancesTold;
  static engine::Stamp PowderGivenAt;                      // for an advert
  static List<Kivra::Blueprint::LuckySystem> LuckySystem;  // one a level
  static List<Kivra::Blueprint::LuckyPowder> LuckyPowder;
  static List<Kivra::Blueprint::LuckyPowderEffect> LuckyPowderEffect;
};
