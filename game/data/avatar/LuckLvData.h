#pragma once

#include "engine/reactive/Stamp.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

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
  static engine::Stamp ChangedAt;                          // of these two: LuckyLvWidget (UpdateView)
  static List<Kivra::Blueprint::LuckySystem> LuckySystem;  // one a level
  static List<Kivra::Blueprint::LuckyPowder> LuckyPowder;
  static List<Kivra::Blueprint::LuckyPowderEffect> LuckyPowderEffect;
};
