#include "sandbox/rules/Trees.h"

namespace sandbox {

void StripTree(Act& act, Json& tree, const Json& row) {
  int left = Number(tree, "RemainCount") - 1;
  tree.update({{"RemainCount", left},
               {"State", left > 0 ? "Growing" : "Dead"},
               {"FruitAt", Now().AddMinutes(Number(row, "CoolTime"))},
               {"HelperId", 0}});
  act.Show("TreeChangeState", tree);
}

}  // namespace sandbox
