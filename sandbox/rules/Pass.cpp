/*
 * Books experience on today's pass and raises its level as far as the total reaches, unless the
 * pass has ended.
 */
#include "sandbox/rules/Pass.h"

#include "sandbox/rules/Today.h"

#include <algorithm>

namespace sandbox {

void GainPassExp(Act& act, int exp) {
  if (!act.Bag.contains("BattleTicketInfo")) return;
  Json& pass = PassOfToday(act);
  const Json& levels = List(act.Bag, "BattleTicketCfg");
  if (Date(pass, "EndAt") <= Now()) return;
  auto rowOf = [&levels](int level) -> const Json* {
    // Levels count from 1 and the list from 0. A level outside the list gives nullptr, which also
    // marks the end of the climb.
    return level >= 1 && level <= std::ssize(levels) ? &levels.at(static_cast<std::size_t>(level) - 1) : nullptr;
  };
  int level = Number(pass, "Level");
  const Json* row = rowOf(level);
  if (!row) return;
  // With a daily limit of 100 and 90 gained today, 30 more count as 10. `exp` must not be
  // negative, because clamp needs its bounds in order.
  int gained = std::clamp(Number(*row, "DayMaxExp") - Number(pass, "DayAccumulateExp"), 0, exp);
  int total = Number(pass, "Exp") + gained;
  while (rowOf(level + 1) && total >= Number(*rowOf(level), "Exp")) total -= Number(*rowOf(level++), "Exp");
  // On the last level there is nothing to climb to, so Exp stops at that row's value.
  pass.update({{"Level", level},
               {"Exp", std::min(total, Number(*rowOf(level), "Exp"))},
               {"DayAccumulateExp", Number(pass, "DayAccumulateExp") + gained}});
}

}  // namespace sandbox
