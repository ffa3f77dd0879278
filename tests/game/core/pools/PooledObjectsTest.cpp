/*
 * Takes pooled objects through creation, release and reuse, both directly and by way of the
 * asynchronous loader. The fixture's archive holds a single entry, oak, so another name fails to
 * load. A released tree is kept under the number given to DestroyTree and is not handed out for a
 * different one.
 */
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/pools/PooledObjects.h"
#include "tests/support/Assets.h"
#include "tests/support/EngineTest.h"

using engine::SceneObject;

namespace {

class PooledObjectsTest : public engine::EngineTest {
 protected:
  PooledObjectsTest() {
    ResourceHelper::Initialize();
    AsyncLoaderManager::Instance().Activate();
    archive_->Put("oak", engine::Template::Read("<object name='Tree'/>"));
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::Prop, 2, archive_);
  }
  ~PooledObjectsTest() override {
    // Teardown undoes the constructor's steps in reverse, so the archive and the loader go while
    // ResourceHelper is still initialized.
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::Prop, 2, nullptr);
    AsyncLoaderManager::Instance().UnloadGame();
    ResourceHelper::Uninitialize();
  }

  std::shared_ptr<engine::AssetSource> archive_ = EmptyAssets();
  SceneObject* town_ = SceneObject::New("Town");
};

}  // namespace

TEST_F(PooledObjectsTest, AreMadeOnceAndUsedAgain) {
  SceneObject* oak = ResourceHelper::CreateTree(2, 5, "oak", town_);
  ASSERT_TRUE(oak);
  EXPECT_EQ(oak->Name(), "oak");
  // Moved off the origin so that the later check can tell that reuse resets the position.
  oak->SetLocalPosition({1, 2, 3});
  ResourceHelper::DestroyTree(5, oak);
  SceneObject* other = ResourceHelper::CreateTree(2, 6, "oak", town_);
  EXPECT_NE(other, oak);
  EXPECT_EQ(ResourceHelper::CreateTree(2, 5, "oak", town_), oak);
  EXPECT_EQ(oak->Parent(), town_);
  EXPECT_EQ(oak->LocalPosition(), engine::Vector3());

  EXPECT_EQ(ResourceHelper::CreateTree(2, 7, "elm", town_), nullptr);
  EXPECT_EQ(TakeComplaints().size(), 1u);
}

TEST_F(PooledObjectsTest, AreDestroyedWhenTheyHaveNoNumber) {
  EXPECT_EQ(ResourceHelper::GetResourceHash(""), 0u);
  engine::Ref<SceneObject> oak = ResourceHelper::CreateWildObject(2, "oak", town_);
  // An empty name hashes to 0, and an object released under it is destroyed instead of kept. A
  // null object is accepted and ignored.
  ResourceHelper::DestroyWildObject("", oak.Get());
  ResourceHelper::DestroyWildObject("oak", nullptr);
  engine::Scenes::Run(0.1);
  EXPECT_FALSE(oak);
  EXPECT_EQ(ResourceHelper::CreateCreature(2, "lemur_1"), nullptr);
}

TEST_F(PooledObjectsTest, ComeLaterUnlessNobodyWaitsAnyMore) {
  SceneObject* made = nullptr;
  auto handler = [&](SceneObject* waiting) {
    return GOAction<SceneObject*>::New(waiting)->OnLive([&](SceneObject* object) { made = object; });
  };
  auto run = [&] {
    for (int i = 0; i < 5; i++) {
      engine::Scenes::Run(0.1);
      AsyncLoaderManager::Instance().Update();
    }
  };
  // A result other than 0 means that the object is still to come; 0 means that the pool had one
  // and the handler has already run.
  EXPECT_NE(ResourceHelper::CreateTreeAsync(2, 5, "oak", town_, handler(town_)), 0);
  EXPECT_FALSE(made);
  run();
  ASSERT_TRUE(made);
  EXPECT_EQ(made->Parent(), town_);

  ResourceHelper::DestroyTree(5, std::exchange(made, nullptr));
  EXPECT_EQ(ResourceHelper::CreateTreeAsync(2, 5, "oak", town_, handler(town_)), 0);
  EXPECT_TRUE(made) << "it was kept";

  made = nullptr;
  SceneObject* waiting = SceneObject::New();
  ResourceHelper::CreateTreeAsync(2, 5, "oak", town_, handler(waiting));
  // The handler is tied to this object, so destroying it before the load finishes keeps OnLive
  // from running.
  waiting->DestroyNow();
  run();
  EXPECT_FALSE(made);
}
