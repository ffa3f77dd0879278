#include "sandbox/rules/Pass.h"

#include <algorithm>

namespace sandbox {

void GainPassExp(Act& act, int exp) {
  if (!act.Bag.contains("BattleTicketInfo")) return;
  Json& pass = act.Bag["BattleTicketInfo"];
  const Json& levels = List(act.Bag, "BattleTicketCfg");
  if (Date(pass, "EndAt") <= Now()) return;
  Json& day = act.Me.Account["PassDay"];
  if (day != Json(Now().Date())) pass["DayAccumulateExp"] = 0;
  day = Now().Date();
  auto rowOf = [&levels](int level) -> const Json* {
    return level >= 1 && level <= std::ssize(levels) ? &levels.at(static_cast<std::size_t>(level) - 1) : nullptr;
  };
  int level = Number(pass, "Level");
  const Json* row = rowOf(level);
  if (!row) return;
  int gained = std::clamp(Number(*row, "DayMaxExp") - Number(pass, "DayAccumulateExp"), 0, exp);
  int total = Number(pass, "Exp") + gained;
  while (rowOf(level + 1) && total >= Number(*rowOf(level), "Exp")) total -= Number(*rowOf(level++), "Exp");
  pass.update({{"Level", level},
               {"Exp", std::min(total, Number(*rowOf(level), "Exp"))},
               {"DayAccumulateExp", Number(pass, "DayAccumulateExp") + gained}});
}

}  // namespace sandbox
