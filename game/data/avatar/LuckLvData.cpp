/*
 * Holds the luck level and its design lists in static members, so constructing an object replaces
 * the state that all users share.
 */
#include "game/data/avatar/LuckLvData.h"

#include "game/foundation/containers/FindBy.h"
#include "schema/design/Lucky.h"

#include <algorithm>

std::int32_t LuckLvData::Level = 0;
std::int32_t LuckLvData::Exp = 0;
engine::Stamp LuckLvData::ChangedAt, LuckLvData::PowderGivenAt;
engine::Stream<StarProductProbabilityData> LuckLvData::ChancesTold;
LuckLvData::List<Kivra::Blueprint::LuckySystem> LuckLvData::LuckySystem;
LuckLvData::List<Kivra::Blueprint::LuckyPowder> LuckLvData::LuckyPowder;
LuckLvData::List<Kivra::Blueprint::LuckyPowderEffect> LuckLvData::LuckyPowderEffect;

LuckLvData::LuckLvData(std::int32_t level, std::int32_t exp, List<Kivra::Blueprint::LuckyPowder> luckyPowder,
                       List<Kivra::Blueprint::LuckySystem> luckySystem,
                       List<Kivra::Blueprint::LuckyPowderEffect> luckyPowderEffect) {
  LuckyPowder.swap(luckyPowder);
  LuckySystem.swap(luckySystem);
  LuckyPowderEffect.swap(luckyPowderEffect);
  // Has to follow the swaps, because SetLevel() takes its limit from the new LuckySystem.
  SetLevel(level, exp);
}

void LuckLvData::SetLevel(std::int32_t lv, std::int32_t exp) {
  // The last row sets the limit, which relies on the list ascending by level: if it ends at 10,
  // then 12 becomes 10. An empty list sets no limit.
  Level = LuckySystem.empty() ? lv : std::min(lv, LuckySystem.back()->LuckyLevel());
  Exp = exp;
  ChangedAt.Touch();
}

std::shared_ptr<Kivra::Blueprint::LuckySystem> LuckLvData::GetLuckySystemConfig(std::int32_t lv) {
  return FindBy(LuckySystem, &Kivra::Blueprint::LuckySystem::LuckyLevel, lv);
}
