#include "engine/thrift/OrderedMap.h"

#include <gtest/gtest.h>

#include <memory>

using engine::OrderedMap;

// The map changes its size during the test, so that keys are found with and without an index.
TEST(OrderedMap, KeepsTheOrderOfArrivalAndFindsEveryKey) {
  OrderedMap<int, std::string> map;
  for (int i = 0; i < 1000; ++i) map.Add(i * 7919 % 1000, std::to_string(i));
  for (int key = 3; key < 1000; key += 4) EXPECT_TRUE(map.Remove(key));
  EXPECT_FALSE(map.Remove(3));
  map.Add(3, "again");

  int last = -1;
  for (const auto& [key, value] : map) {
    if (key == 3) break;
    EXPECT_GT(std::stoi(value), last);
    last = std::stoi(value);
  }
  EXPECT_EQ((map.end() - 1)->second, "again");
  for (int i = 0; i < 1000; ++i) {
    int key = i * 7919 % 1000;
    const std::string* value = map.Find(key);
    ASSERT_EQ(value != nullptr, key % 4 != 3 || key == 3) << key;
    if (value && key != 3) {
      EXPECT_EQ(*value, std::to_string(i));
    }
  }
}

TEST(OrderedMap, RefusesAKeyThatIsThere) {
  OrderedMap<std::string, int> map;
  for (int size = 1; size < 40; ++size) {
    map.Add(std::to_string(size), size);
    EXPECT_THROW(map.Add("1", 0), std::invalid_argument);
    EXPECT_EQ(map.size(), static_cast<std::size_t>(size));
  }
  map["new"] = 5;
  map["1"] = 6;
  EXPECT_EQ(map.At("new") + map.At("1"), 11);
  EXPECT_THROW(map.At("none"), std::out_of_range);
}

// A message that contains the same map twice, or ends within it, resizes the map like this.
TEST(OrderedMap, ForgetsWhatWasTakenBack) {
  OrderedMap<int, int> map;
  for (int round = 0; round < 2; ++round) {
    map.Resize(0);
    map.Resize(20);
    for (int i = 0; i < 20; ++i) {
      (map.begin() + i)->first = round * 100 + i;
      map.Index(static_cast<std::size_t>(i));
    }
    EXPECT_TRUE(map.Contains(round * 100 + 3));
    EXPECT_FALSE(map.Contains(103 - round * 100));
  }
  map.Resize(12);
  EXPECT_FALSE(map.Contains(115));
  EXPECT_THROW(map.Add(103, 0), std::invalid_argument);
}
