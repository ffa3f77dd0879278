/*
 * Checks that a guarded callback stops working when its owner ends, that lookups by path fail with
 * a telling message, and that enum names convert both ways. Guards can be ended while their owner
 * lives on, and a Ref to that owner then still holds.
 */
#include "engine/scene/Guarded.h"

#include "engine/scene/EnumTable.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Panel.h"
#include "tests/support/EngineTest.h"

#include <gmock/gmock.h>

namespace engine {
namespace {

using Guards = EngineTest;

TEST_F(Guards, EndWithTheirOwnerAndAreNotRevivedByItsSuccessor) {
  int sum = 0;
  auto add = [&](int more) { return sum += more; };
  auto owner = std::make_unique<Lifetime>();
  std::function<int(int)> first = Guarded(owner.get(), add);
  EXPECT_EQ(first(1), 1);
  owner = nullptr;
  Lifetime successor;
  std::function<int(int)> second = Guarded(&successor, add);
  // The ended guard returns 0 without calling `add`, so `sum` stays 1 and the next call gives 1 +
  // 100 = 101.
  EXPECT_EQ(first(10), 0);
  EXPECT_EQ(second(100), 101);
  EXPECT_EQ(Guarded(Ref<SceneObject>(), add)(1000), 0);
}

TEST_F(Guards, EndForAllThatIsPutAsideWhileRefsHold) {
  SceneObject* model = SceneObject::New("Model");
  Ref<Panel> part = SceneObject::New("Part", model)->AddComponent<Panel>();
  Guard ofModel(model), ofPart(part.Get());
  // Ends the guards of the child too, yet the component lives on and can be guarded anew.
  model->EndGuardsOfTree();
  EXPECT_FALSE(ofModel || ofPart);
  EXPECT_TRUE(part);
  EXPECT_TRUE(Guard(part.Get()));
}

using LookingUp = EngineTest;

TEST_F(LookingUp, NamesThePathThatIsMissing) {
  SceneObject* screen = SceneObject::New("Shop");
  auto* panel = SceneObject::New("List", SceneObject::New("View", screen))->AddComponent<Panel>();
  EXPECT_EQ(screen->At<Panel>("View/List"), panel);
  using testing::HasSubstr, testing::ThrowsMessage;
  EXPECT_THAT([&] { screen->At("View/Row"); }, ThrowsMessage<std::logic_error>(HasSubstr("View/Row")));
  // The object exists but has no Panel, so the message must name the type.
  EXPECT_THAT([&] { screen->At<Panel>("View"); }, ThrowsMessage<std::logic_error>(HasSubstr("Panel")));
}

enum class Temper { Calm, Cross = 5, CrossAgain };
ENUM_NAMES(Temper, Calm, Cross, CrossAgain)

TEST(EnumTable, GoesBothWays) {
  EXPECT_EQ(ToString(Temper::CrossAgain), "CrossAgain");
  // No name has the value 2, so the number itself becomes the text.
  EXPECT_EQ(ToString(Temper{2}), "2");
  Temper temper = Temper::Calm;
  EXPECT_TRUE(Parse("Cross", temper));
  // The mere beginning of a name is refused and leaves `temper` as it was.
  EXPECT_FALSE(Parse("Cal", temper));
  EXPECT_EQ(temper, Temper::Cross);
}

}  // namespace
}  // namespace engine
