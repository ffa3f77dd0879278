/*
 * Checks how LookViews sets up and clears away the camera rigs that draw avatars, pets, props and
 * workers into textures for the interface. The fixture registers small templates as the
 * UtilityObject archive, from which the rigs are made, and Find() then tells by place and number
 * which rigs are in the scene. Most tests start one view after another and check that a rig is
 * replaced, kept or removed as its slot demands.
 */
#include "game/ui/framework/manager/LookViews.h"

#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "schema/design/Artifact.h"
#include "schema/design/Pet.h"
#include "tests/support/InterfaceTest.h"

using engine::SceneObject;
using engine::Vector3;

namespace {

class LookViewsTest : public engine::InterfaceTest {
 protected:
  // Each rig is a named root with its model's parts and a Camera child that holds the background
  // panel. Find() relies on this shape, because it goes from the camera to its parent.
  LookViewsTest() {
    auto rigs = engine::AssetSource::OpenFolder("nowhere");
    auto add = [&](const std::string& name, const std::string& parts) {
      rigs->Put(name, engine::Template::Read(
                          "<object name=\"" + name + "\">" + parts +
                          "<object name=\"Camera\"><Camera/><object name=\"BackGroundPannel\"/></object></object>"));
    };
    const char* equip = "<object name=\"Equip\"><EquipParts/><SetupAnimation/><SpringManager/></object>";
    for (auto* name : {"Social Avatar Camera", "Master Camera", "Ranker Camera", "Megaphone Camera"}) add(name, equip);
    add("Profile Camera", "<object name=\"Character\"><EquipParts/></object>");
    add("PropStore Camera", "<object name=\"Prop\"><PropDisplay/></object>");
    add("Pet Camera", "<object name=\"Pet\"><PetDisplay/></object>");
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::UtilityObject, -1, rigs);
  }
  // The archive is registered globally, so it has to be taken back. The members are destroyed only
  // after this body, when the archive is already gone.
  ~LookViewsTest() override { ResourceHelper::SetArchive(E_BUNDLE_TYPE::UtilityObject, -1, nullptr); }

  // Returns the places of all cameras whose parents' names begin with `name`.
  static std::vector<Vector3> Find(std::string_view name) {
    // Lets the scene do its pending work without time passing, before the cameras are counted.
    engine::Scenes::Run(0);
    std::vector<Vector3> places;
    for (engine::Camera* camera : engine::Camera::All()) {
      SceneObject* rig = camera->object->Parent();
      // Compares only the beginning of the name, so an instance whose name has something added
      // still counts.
      if (rig && rig->Name().starts_with(name)) places.push_back(rig->Position());
    }
    return places;
  }
  using Places = std::vector<Vector3>;

  LookViews views;
  AvatarAppearenceData anna;
};

TEST_F(LookViewsTest, PortraitsKeepNoCamera) {
  LookViews::Picture picture;
  views.TakeAvatarPicture(anna, picture);
  ASSERT_TRUE(picture);
  EXPECT_EQ(picture->Width, 128);
  EXPECT_TRUE(Find("Profile Camera").empty());
  auto before = picture;
  // The picture goes in as well as out: on the second call it is already there and has to be kept,
  // not replaced by a new one.
  views.TakeAvatarPicture(anna, picture);
  EXPECT_EQ(picture, before);
}

TEST_F(LookViewsTest, OneModelTakesTheStageOfTheOther) {
  views.StartPetLookView(Kivra::Blueprint::Pet());
  EXPECT_EQ(Find("Pet Camera"), Places({{0, 200, 0}}));
  // Pet, ranker and avatar views share one stage, so starting one has to remove the rig of the one
  // before without a call to stop it.
  views.StartRankerLookView(anna);
  EXPECT_TRUE(Find("Pet Camera").empty());
  views.StartAvatarLookView(anna, 0.5f);
  EXPECT_TRUE(Find("Ranker Camera").empty());
  EXPECT_EQ(Find("Social Avatar Camera"), Places({{0, 5000, 0}}));
  EXPECT_EQ(views.characterViewRT->Width, 512);
  views.ClearCams();
  EXPECT_TRUE(Find("Social Avatar Camera").empty());

  // An empty Artifact has no model, which is reported once, but the rig must be set up all the
  // same, with its background panel switched off.
  views.StartPropStoreLookView(Kivra::Blueprint::Artifact(), true);
  EXPECT_EQ(TakeComplaints().size(), 1u) << "it has no model";
  EXPECT_FALSE(engine::Camera::All().back()->object->Find("BackGroundPannel")->IsActive());
  views.StopPropStoreLookView();
  // The second stop finds no rig and must change nothing.
  views.StopPropStoreLookView();
  EXPECT_TRUE(Find("PropStore Camera").empty());
}

TEST_F(LookViewsTest, WorkersStandInARow) {
  auto *first = Make<engine::TextureWidget>("1"), *second = Make<engine::TextureWidget>("2");
  views.StartMasterLookView(first, anna, false);
  views.StartMasterLookView(second, anna, true);
  // The first widget already has a place in the row. Starting it again must reuse that place at
  // height 2 and not open a third beside heights 2 and 7.
  views.StartMasterLookView(first, anna, true);
  EXPECT_EQ(Find("Master Camera"), Places({{500, 2, 0}, {500, 7, 0}}));
  EXPECT_TRUE(first->texture);
  EXPECT_NE(first->texture, second->texture);
  auto picture = first->texture.Value();
  views.StopMasterLookView(first);
  EXPECT_FALSE(first->texture);
  EXPECT_EQ(Find("Master Camera"), Places({{500, 7, 0}}));
  // A screen that was destroyed leaves no camera behind, and its picture is used again.
  second->object->DestroyNow();
  views.StartMasterLookView(first, anna, false);
  EXPECT_EQ(Find("Master Camera").size(), 1u);
}

TEST_F(LookViewsTest, TheFamousStandFarFromEachOther) {
  // Index 0 is started twice but must end up with one rig and one texture, so three calls leave
  // two of each, 5000 apart in height.
  for (int index : {0, 1, 0}) views.StartFameHallLookView(anna, index);
  EXPECT_EQ(Find("Ranker Camera"), Places({{0, 10000, 0}, {0, 5000, 0}}));
  EXPECT_EQ(views.fameHallRenderTexDic.size(), 2u);
  views.StopFameHallLookView(1);
  views.StopFameHallLookView(1);
  EXPECT_EQ(views.fameHallRenderTexDic.size(), 1u);
  views.ClearAllFameHallLookView();
  EXPECT_TRUE(Find("Ranker Camera").empty());
}

}  // namespace
