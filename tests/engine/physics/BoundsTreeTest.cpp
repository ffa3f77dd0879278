#include "engine/physics/BoundsTree.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

// The tree does not become as high as a list, whatever the order in which things are added. PhysicsTest.cpp shows that
// queries find the right things.
TEST(BoundsTree, StaysLow) {
  struct {
    const char* what;
    Bounds (*box)(int i);
  } cases[] = {
      {"all in one place", [](int) { return Bounds{{}, {1, 1, 1}}; }},
      {"points in one place", [](int) { return Bounds{}; }},
      {"in a row", [](int i) { return Bounds{{static_cast<float>(i), 0, 0}, {1, 1, 1}}; }},
      {"a flat row", [](int i) { return Bounds{{static_cast<float>(i), 0, 0}, {1, 0, 0}}; }},
      {"one within the other", [](int i) { return Bounds{{}, Vector3::One() * static_cast<float>(5000 - i)}; }},
      {"one around the other",
       [](int i) { return Bounds{{}, Vector3::One() * std::pow(1.01f, static_cast<float>(i))}; }},
  };
  for (auto& c : cases) {
    BoundsTree tree;
    auto* item = reinterpret_cast<ColliderBase*>(&tree);  // only the address of the item is used
    std::vector<int> leaves;
    for (int i = 0; i < 5000; i++) leaves.push_back(tree.Add(*item, c.box(i)));
    EXPECT_LT(tree.Height(), 120) << c.what;
    int found = 0;
    tree.Visit(Bounds{{}, Vector3::One() * 1e30f}, [&](ColliderBase&) { found++; });
    EXPECT_EQ(found, 5000) << c.what;
    for (int leaf : leaves) tree.Remove(leaf);
    EXPECT_EQ(tree.Height(), 0);
  }
}

}  // namespace
