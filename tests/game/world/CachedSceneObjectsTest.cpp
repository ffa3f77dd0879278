/*
 * Builds the world's scene from small templates held in memory, and checks what CachedSceneObjects
 * finds, shows and keeps. The fixture registers the archive and prepares the scene. The tests then
 * rebuild and unload a map, or switch between house and town, and look at the groups directly
 * afterwards.
 */
#include "game/world/CachedSceneObjects.h"

#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/GameConfig.h"
#include "game/world/sky/EnvironmentController.h"
#include "tests/support/EngineTest.h"

namespace {

using engine::SceneObject;

class CachedSceneObjectsTest : public engine::EngineTest {
 protected:
  CachedSceneObjectsTest() {
    for (const char* name : {"ground03", "ground_alliance", "ground_deco_nft", "FieldSlot_nft"}) {
      archive_->Put(name, engine::Template::Read(R"(<object name="Land"/>)"));
    }
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::World, -1, archive_);
    archive_->Put("Character Group", engine::Template::Read(R"(<object name="Character Group" layer="3"/>)"));
    archive_->Put("Environment Controller",
                  engine::Template::Read(R"(<object name="Sky"><EnvironmentController/></object>)"));
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::UtilityObject, -1, archive_);
    // With this off, objects are there when a call returns. The tests look for them at once and
    // never run a frame.
    GameConfig::CurrentSetting::AsyncLoading = false;
    ResourceHelper::Initialize();
    scene_.InitWorldScene();
  }
  // The archives, the loader and the setting are global, so later tests would otherwise inherit
  // them.
  ~CachedSceneObjectsTest() override {
    ResourceHelper::Uninitialize();
    GameConfig::CurrentSetting::AsyncLoading = true;
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::World, -1, nullptr);
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::UtilityObject, -1, nullptr);
  }

  std::shared_ptr<engine::AssetSource> archive_ = engine::AssetSource::OpenFolder("nowhere");
  CachedSceneObjects scene_;
};

TEST_F(CachedSceneObjectsTest, ThePeoplesGroupAndTheEnvironmentComeFromTheirTemplates) {
  ASSERT_TRUE(scene_.CharacterGroup);
  EXPECT_EQ(scene_.World->Parent()->Find("Character"), scene_.CharacterGroup.Get());
  // The layer of 3 comes from the template and shows that the group is not a plain empty object.
  EXPECT_EQ(scene_.CharacterGroup->Layer(), 3);
  ASSERT_TRUE(scene_.EnvironmentController);
  EXPECT_EQ(scene_.EnvironmentController->object->Name(), "Environment Controller");
}

TEST_F(CachedSceneObjectsTest, ShowsTheLandOfAMapAndKeepsItForTheNextTown) {
  struct {
    int map;
    const char* land;
  } cases[] = {{3, "ground03"}, {0, "ground_alliance"}};
  for (auto& c : cases) {
    scene_.RebuildWorldScene(c.map);
    SceneObject* land = scene_.World->Find(c.land);
    ASSERT_TRUE(land) << c.map;
    EXPECT_TRUE(scene_.World->Find("ground_deco_nft"));
    // The land templates contain no slot, so it has to come from "FieldSlot_nft".
    ASSERT_TRUE(scene_.FieldSlot) << "the map has none of its own";
    EXPECT_EQ(scene_.FieldSlot->Name(), "Field Slot");

    scene_.UnloadWorldScene();
    EXPECT_FALSE(scene_.FieldSlot);
    EXPECT_FALSE(scene_.World->Find(c.land));
    scene_.RebuildWorldScene(c.map);
    // It has to be the same object as before. Unloading takes the land out of the world but does
    // not destroy it.
    EXPECT_EQ(scene_.World->Find(c.land), land);
    scene_.UnloadWorldScene();
  }
}

TEST_F(CachedSceneObjectsTest, InAHouseNothingOfTheTownIsSeen) {
  // Going back outdoors comes second, to show that the first switch is undone. The animals stay
  // active in both.
  for (bool indoor : {true, false}) {
    scene_.SetIndoorMode(indoor);
    EXPECT_EQ(scene_.World->IsActive(), !indoor);
    EXPECT_EQ(scene_.BuildingGroup->IsActive(), !indoor);
    EXPECT_EQ(scene_.InteriorGroup->IsActive(), indoor);
    EXPECT_TRUE(scene_.AnimalGroup->IsActive());
  }
}

}  // namespace
