/*
 * Filters the Stuff table by price, column and level, then draws goods from the result.
 */
#include "sandbox/rules/Wishes.h"

#include "sandbox/rules/Luck.h"

namespace sandbox {

std::vector<int> WishedGoods(Act& act, const std::string& column) {
  std::vector<int> wished;
  for (auto& [key, row] : act.Design.Rows("Stuff")) {
    bool isPaid = Number(row, "Price") > 0;
    if (isPaid && row.value(column, false) && Number(row, "OrderLevLimit") <= act.Level()) wished.push_back(key);
  }
  return wished;
}

Json DrawGoods(Act& act, const std::string& column, int kinds) {
  std::vector<int> wished = WishedGoods(act, column);
  Json goods = Json::array();
  while (!wished.empty() && std::ssize(goods) < kinds) {
    auto drawn = wished.begin() + Draw(act, std::ssize(wished));
    goods.push_back({{"ItemRef", *drawn}, {"Count", DrawBetween(act, 2, 4)}});
    // A drawn good leaves the list, so none comes twice. If 3 kinds are asked for but 2 are
    // wished, the list runs empty and 2 are returned.
    wished.erase(drawn);
  }
  return goods;
}

}  // namespace sandbox
