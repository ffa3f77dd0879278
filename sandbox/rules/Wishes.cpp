#include "sandbox/rules/Wishes.h"

#include <vector>

namespace sandbox {

Json DrawGoods(Act& act, const std::string& column, int kinds) {
  std::vector<int> wanted;
  for (auto& [key, row] : act.Design.Rows("Stuff")) {
    if (row.value(column, false) && Number(row, "OrderLevLimit") <= act.Level()) wanted.push_back(key);
  }
  Json goods = Json::array();
  auto first = static_cast<std::size_t>(Now().ToUnixSeconds() / 3600);
  for (std::size_t i = 0; i < wanted.size() && std::ssize(goods) < kinds; i++) {
    goods.push_back({{"ItemRef", wanted[(first + i) % wanted.size()]}, {"Count", 2 + (first + i) % 3}});
  }
  return goods;
}

}  // namespace sandbox
