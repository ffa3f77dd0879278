/*
 * Takes one harvest off a tree: a RemainCount of 1 becomes 0 and the state Dead, while FruitAt is
 * set anew either way.
 */
#include "sandbox/rules/Trees.h"

#include "sandbox/rules/Gains.h"

namespace sandbox {

void StripTree(Act& act, Json& tree, const Json& row, const Json* master) {
  int left = Number(tree, "RemainCount") - 1;
  tree.update({{"RemainCount", left},
               {"State", left > 0 ? "Growing" : "Dead"},
               {"FruitAt", Now() + TimeFor(act, {"Tree", tree, master}, Number(row, "CoolTime") * 60)},
               {"HelperId", 0}});
  act.Show("TreeChangeState", tree);
}

}  // namespace sandbox
