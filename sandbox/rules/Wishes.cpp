#include "sandbox/rules/Wishes.h"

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
  const std::vector<int> wished = WishedGoods(act, column);
  Json goods = Json::array();
  auto first = static_cast<std::size_t>(Now().ToUnixSeconds() / 3600);
  for (std::size_t i = 0; i < wished.size() && std::ssize(goods) < kinds; i++) {
    goods.push_back({{"ItemRef", wished[(first + i) % wished.size()]}, {"Count", 2 + (first + i) % 3}});
  }
  return goods;
}

}  // namespace sandbox
