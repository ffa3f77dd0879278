#pragma once

#include "engine/reactive/Stamp.h"
#include "engine/reactive/Stream.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The chances that a star seed grows into a star of each metal, and what powder adds to them, in hundredths of a
// percent.
struct StarProductProbabilityData {
  std::int32_t CurrLevel = 0, NextLevel = 0;
  std::shared_ptr<Kivra::StarProductProbability> CurrProbability;
  std::shared_ptr<Kivra::StarPowderKind> NextProbabilityBuff;
  // The highest chance for each metal.
  std::int64_t CopperFruitProbIncrease = 0, SilverFruitProbIncrease = 0, GoldenFruitProbIncrease = 0;
  // Whether a star of this metal is possible at all.
  bool CopperLimit = false, SilverLimit = false, GoldenLimit = false;
};

// The player's level of luck, on which the chances of star seeds depend. The data is shared by the whole program:
// constructing another object replaces it.
class LuckLvData {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  LuckLvData(std::int32_t level, std::int32_t exp, List<Kivra::Blueprint::LuckyPowder> luckyPowder,
             List<Kivra::Blueprint::LuckySystem> luckySystem,
             List<Kivra::Blueprint::LuckyPowderEffect> luckyPowderEffect);

  // SetLevel() limits `lv` to the highest level that exists.
  static void SetLevel(std::int32_t lv, std::int32_t exp);
  static std::shared_ptr<Kivra::Blueprint::LuckySystem> GetLuckySystemConfig(std::int32_t lv);

  static std::int32_t Level, Exp;
  static engine::Stamp ChangedAt;  // when Level or Exp changed
  // Sends the chances of a crop after a screen has asked for them, or after the player has used powder.
  static engine::Stream<StarProductProbabilityData> ChancesTold;
  static engine::Stamp PowderGivenAt;                      // when the player got powder for watching an advert
  static List<Kivra::Blueprint::LuckySystem> LuckySystem;  // one entry for each level
  static List<Kivra::Blueprint::LuckyPowder> LuckyPowder;
  static List<Kivra::Blueprint::LuckyPowderEffect> LuckyPowderEffect;
};
