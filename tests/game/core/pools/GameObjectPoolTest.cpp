/*
 * Drives a pool that parks scene objects under a number and hands them out again. A freed object
 * is switched off and waits in the pool, and loading its number switches it on. Objects that the
 * pool has no room for are destroyed, so raw pointers to them must not be used after the next
 * frame.
 */
#include "engine/scene/Scene.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/pools/GameObjectPool.h"
#include "game/world/traits/PoolableComponent.h"
#include "game/world/traits/TraitIgnorePooling.h"
#include "tests/support/EngineTest.h"

using engine::SceneObject;

namespace {

// Notes the callbacks that it receives.
class Lamp final : public PoolableComponent {
 public:
  void OnEnablePool() override { heard += "enable "; }
  void OnLoadPool() override { heard += "load "; }
  void OnFreePool() override { heard += "free "; }
  std::string Take() { return std::exchange(heard, ""); }
  std::string heard;
};

class GameObjectPoolTest : public engine::EngineTest {
 protected:
  // Creates a pool that keeps `perSlot` objects of each number. The last `recent` numbers count as recently used.
  static GameObjectPool Pool(int recent, int perSlot, int total = -1) {
    return GameObjectPool("Pool", SceneObject::New("Pools"), recent, perSlot, total);
  }
};

}  // namespace

TEST_F(GameObjectPoolTest, HandsOutWhatCameFirst) {
  auto pool = Pool(4, 2);
  EXPECT_EQ(pool.Load(7), nullptr);
  SceneObject *first = SceneObject::New("first"), *second = SceneObject::New("second"), *third = SceneObject::New();
  EXPECT_TRUE(pool.Free(7, first));
  EXPECT_TRUE(pool.Free(7, second));
  EXPECT_FALSE(pool.Free(7, third)) << "there is room for two";
  // A Ref turns false once its object is destroyed, which the raw pointer could not show. It has
  // to be taken before the frame runs.
  engine::Ref<SceneObject> rest = third;
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(rest);
  EXPECT_FALSE(first->IsActive());
  EXPECT_EQ(pool.Load(7), first);
  EXPECT_TRUE(first->IsActive());
  second->DestroyNow();
  EXPECT_EQ(pool.Load(7), nullptr) << "it was destroyed meanwhile";
  EXPECT_EQ(pool.ObjectCount(), 0);

  SceneObject* single = SceneObject::New();
  single->AddComponent<TraitIgnorePooling>();
  EXPECT_FALSE(pool.Free(7, single));
}

TEST_F(GameObjectPoolTest, ForgetsWhatNobodyWantedLately) {
  auto pool = Pool(4, 3, 4);
  // The last four numbers are 2 to 5, so both objects of 1 go. Seven remain for four places: 2, 3
  // and two of the 4s stay, while the third 4 and both 5s go.
  for (std::uint32_t id : {1, 1, 2, 3, 4, 4, 4, 5, 5}) pool.Free(id, SceneObject::New());
  pool.CompactPool(false);
  EXPECT_FALSE(pool.Contains(1)) << "four others came after it";
  EXPECT_TRUE(pool.Contains(2) && pool.Contains(3) && pool.Contains(4));
  EXPECT_FALSE(pool.Contains(5)) << "there is room for four in all";
  EXPECT_EQ(pool.ObjectCount(), 4);
  pool.CompactPool(true);
  EXPECT_EQ(pool.ObjectCount(), 0);
  EXPECT_FALSE(pool.Contains(2));
}

TEST_F(GameObjectPoolTest, IsCompactedNowAndThenOnlyWhenFairlyFull) {
  auto pool = Pool(1, 3, 6);
  // Four of six places do not trigger the scheduled run, but the fifth object does. It then leaves
  // three, since only number 2 is recent.
  for (std::uint32_t id : {1, 1, 2, 2}) pool.Free(id, SceneObject::New());
  pool.ScheduledCompactPool();
  EXPECT_EQ(pool.ObjectCount(), 4);
  pool.Free(2, SceneObject::New());
  pool.ScheduledCompactPool();
  EXPECT_EQ(pool.ObjectCount(), 3);
}

TEST_F(GameObjectPoolTest, TellsComponentsWhatHappensToThem) {
  ResourceHelper::Initialize();
  auto pool = Pool(4, 2);
  auto* lamp = SceneObject::New()->AddComponent<Lamp>();
  EXPECT_EQ(lamp->Take(), "enable ");
  engine::Scenes::Run(0.1);
  EXPECT_EQ(lamp->Take(), "load ");
  pool.Free(1, lamp->object);
  EXPECT_EQ(lamp->Take(), "free ");
  // Freed again before a frame has passed, the lamp hears enable and free but no load.
  pool.Load(1);
  pool.Free(1, lamp->object);
  engine::Scenes::Run(0.1);
  EXPECT_EQ(lamp->Take(), "enable free ") << "it was never ready";
  // Switching it off and on within the frame gives neither a second enable nor a second load.
  pool.Load(1)->SetActive(false);
  lamp->object->SetActive(true);
  engine::Scenes::Run(0.1);
  EXPECT_EQ(lamp->Take(), "enable load ");
  ResourceHelper::Uninitialize();
}
