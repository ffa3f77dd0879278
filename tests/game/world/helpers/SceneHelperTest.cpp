/*
 * Checks how the scene helpers find places, spawn points and slots, and how they show what is
 * selected or touched. A fixture builds the groups the helpers search, level ground, and the one
 * effect they load. Tests then add objects whose Identity leads to a controller or data entry in
 * the global managers. Destroyed frames disappear while the scene runs, so tests let a little time
 * pass before they count them. The fixture empties the managers it fills after each test.
 */
#include "game/world/helpers/SceneHelper.h"

#include "engine/animation/Animation.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/WarpContext.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/FieldSlot.h"
#include "game/data/town/SiteData.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/RanchData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/effects/SelectVFX.h"
#include "game/world/effects/VFXSelect.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/markers/Warp.h"
#include "game/world/play/TraitPropActionPoint.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "game/world/traits/TraitIgnoreSelectVFX.h"
#include "game/world/workshops/FactoryController.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Common.h"
#include "tests/support/Assets.h"
#include "tests/support/EngineTest.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using engine::SceneObject;
using engine::Vector2;
using engine::Vector3;
using PointType = OutdoorSpawnPoint::PointType;

// A scene with the town's groups and level ground.
class Town : public engine::EngineTest {
 protected:
  // The helpers reach the groups through the global scene object, so these have to be in place
  // before a test calls them.
  Town() {
    auto& scene = *GameManager::Scene;
    scene.World = New("World");
    scene.FXGroup = New("FX");
    scene.BuildingGroup = New("Building");
    scene.FieldSlot = New("Field Slot");
    scene.SetMainCamera(New("Camera")->AddComponent<engine::Camera>());
    // The box is 1 high around 0.5, so the ground's surface is at height 1. Many expected heights
    // below come from this.
    SceneObject* ground = New("Ground", scene.World.Get(), {0, 0.5f, 0});
    ground->SetLayer(LayerDef::ground);
    ground->SetLocalScale({200, 1, 200});
    ground->AddComponent<engine::BoxCollider>();
    archive_ = EmptyAssets();
    // An empty object is enough as the selection frame, since the tests look at its number and
    // place and not at its picture.
    archive_->Put("FX_FocusGrid", engine::Template::Read("<object name='FX_FocusGrid'/>"));
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::FX, -1, archive_);
  }
  ~Town() override {
    // The managers are global and outlive the test. Whatever stays in them would be found by the
    // next test, which uses similar numbers again.
    SceneHelper::SelectVFX::Reset();
    FarmManager::Instance().Ctrls.Clear();
    RanchManager::Instance().Ctrls.Clear();
    SiteManager::Instance().Ctrls.Clear();
    DataManager::Instance().MyAvatar = nullptr;
    DataManager::Instance().FieldDecos.clear();
    ResourceHelper::SetArchive(E_BUNDLE_TYPE::FX, -1, nullptr);
  }

  // The position is in world space, even when there is a parent.
  static SceneObject* New(const char* name, SceneObject* parent = nullptr, const Vector3& position = {}) {
    SceneObject* object = SceneObject::New(name, parent);
    object->SetPosition(position);
    return object;
  }
  static SceneObject* Identified(const char* name, SceneObject* parent, const InstanceID& id, int refID = 0) {
    SceneObject* object = New(name, parent);
    object->AddComponent<Identity>()->Set(id, refID);
    return object;
  }
  static SceneObject* SpawnPoint(PointType type, SceneObject* parent, const Vector3& position) {
    SceneObject* object = New("Spawn", parent, position);
    object->AddComponent<OutdoorSpawnPoint>()->spotType = type;
    return object;
  }
  static std::shared_ptr<Kivra::GrSize> Size(std::int16_t width, std::int16_t height) {
    auto size = std::make_shared<Kivra::GrSize>();
    size->SetWidth(width);
    size->SetHeight(height);
    return size;
  }
  // Adds a child whose animation "Hop" plays when the object is touched.
  static void AddHop(SceneObject* object) {
    // The clip is called Hop, but it is registered and later looked up under the second name.
    auto* animation = New("DRT", object)->AddComponent<engine::Animation>();
    animation->AddClip(std::make_shared<engine::AnimationClip>("Hop", 1.0f), "SelectTarget_Focus");
  }
  // Counts frames still waiting to be destroyed too, so let the scene run before counting after a
  // replacement or a stop.
  static int Frames() { return GameManager::Scene->FXGroup->ChildCount(); }

  // The number appears twice, in the object's Identity and as the key in the manager. Both have to
  // match, because selection goes from the object through its Identity to the controller.
  std::shared_ptr<FarmController> AddFarm(std::int64_t number) {
    auto farm = std::make_shared<FarmController>(std::make_shared<FarmData>());
    farm->Data->FarmRef = std::make_shared<Kivra::Blueprint::Farm>();
    farm->Data->FarmRef->SetArea(Size(3, 2));
    farm->Object = Identified("Farm", nullptr, {IdentifierType::Farm, number})->AddComponent<FarmObject>();
    farm->Object->SetEnabled(false);  // the plot has no model to load
    FarmManager::Instance().Ctrls.Add(number, farm);
    return farm;
  }

 private:
  std::shared_ptr<engine::AssetSource> archive_;
};

TEST_F(Town, StopsBeforeTheSurfaceOfThings) {
  SceneObject* shop = New("Shop", nullptr, {10, 2, 0});
  SceneObject* wall = New("Wall", shop, {10, 2, 0});
  // Without a collider the distance counts from the object's middle: 2 before 10 is 8. The height
  // is the target's, not that of the starting point.
  EXPECT_LT(Distance(SceneHelper::GetApproachPos({0, 1, 0}, shop, 2), {8, 2, 0}), 1e-4f) << "nothing solid yet";

  // The wall now reaches from 9 to 11, so stopping 2 before its surface means 7.
  wall->SetLocalScale({2, 2, 2});
  wall->AddComponent<engine::BoxCollider>();
  wall->SetLayer(LayerDef::collision);
  EXPECT_LT(Distance(SceneHelper::GetApproachPos({0, 1, 0}, shop, 2), {7, 2, 0}), 1e-3f);
  SceneObject* actor = New("Actor", nullptr, {0, 1, 0});
  EXPECT_LT(Distance(SceneHelper::GetApproachPos(actor, shop, 1), {8, 2, 0}), 1e-3f);
  EXPECT_LT(Distance(SceneHelper::GetApproachPos({10, 1, 0}, shop, 2), {10, 2, 0}), 1e-3f) << "it stands within";
  // Characters do not collide with this layer, so the place is as far from the thing's middle as the corners of its
  // bounds.
  wall->SetLayer(LayerDef::overlay);
  // Half the cube's diagonal is the root of 3, about 1.73, which puts the place at about 8.27. The
  // requested distance of 2 is not added to it.
  EXPECT_NEAR(SceneHelper::GetApproachPos({0, 1, 0}, shop, 2).x, 10 - std::sqrt(3.0f), 1e-3f);

  bool isOutdoor = true;
  // After a quarter turn the shop faces positive x. GetForwardPos keeps the shop's height of 2,
  // while GetPosInFrontOf goes down to the ground at 1.
  shop->SetAngles({0, 90, 0});
  EXPECT_LT(Distance(SceneHelper::GetForwardPos(shop, 3), {13, 2, 0}), 1e-4f);
  EXPECT_LT(Distance(SceneHelper::GetPosInFrontOf(shop, 3, isOutdoor), {13, 1, 0}), 1e-3f);
  EXPECT_FALSE(isOutdoor);
}

TEST_F(Town, FindsPlacesByTheirMarkers) {
  Vector3 position, angles;
  // In an empty scene each search has to report failure instead of relying on a marker.
  EXPECT_FALSE(SceneHelper::FindSpawnPoint("Pier", position, angles));
  EXPECT_FALSE(SceneHelper::GetIndoorSpawnPoint(position, angles, {}));
  EXPECT_EQ(SceneHelper::FindExitWarp(), nullptr);
  SceneObject* pier = New("Pier", nullptr, {1, 2, 3});
  pier->SetTag("EditorObject");
  EXPECT_TRUE(SceneHelper::FindSpawnPoint("Pier", position, angles));
  EXPECT_EQ(position, Vector3(1, 2, 3));

  // The tag alone does not make an exit. This object has no Warp component and has to be passed
  // over.
  New("Sign")->SetTag("Warp");
  // Each staircase stands at the x of its floor, so a position tells which one was chosen. The
  // exit is the one with floor 0, although it is created last.
  for (int floor : {2, 0}) {
    SceneObject* stairs = New("Stairs", nullptr, {static_cast<float>(floor), 0, 0});
    stairs->SetTag("Warp");
    stairs->AddComponent<Warp>()->floor = floor;
  }
  EXPECT_EQ(SceneHelper::FindExitWarp()->object->Position().x, 0);
  EXPECT_TRUE(SceneHelper::GetIndoorSpawnPoint(position, angles, {}));
  // The place is one step along z from the stairs of floor 2, so that nobody appears right on the
  // marker.
  EXPECT_EQ(position, Vector3(2, 0, 1));
}

TEST_F(Town, LetsPeopleAppearBeforeBuildings) {
  auto* group = GameManager::Scene->BuildingGroup.Get();
  // House is in the building group and Statue is elsewhere in the world. The first is found by its
  // instance number 5, the second by its reference number 5000. Its instance number 9 finds
  // nothing.
  SceneObject* house = Identified("House", group, {IdentifierType::House, 5}, 70);
  SceneObject* statue =
      Identified("Statue", New("Plaza", GameManager::Scene->World.Get()), {IdentifierType::House, 9}, 5000);
  EXPECT_EQ(SceneHelper::FindBuildingObject(IdentifierType::House, 5), house);
  EXPECT_EQ(SceneHelper::FindBuildingObject(IdentifierType::House, 5000), statue);
  EXPECT_EQ(SceneHelper::FindBuildingObject(IdentifierType::House, 9), nullptr);
  EXPECT_EQ(SceneHelper::GetBuildingSpawnPoint(house), nullptr);

  Vector3 position, angles;
  SpawnPoint(PointType::TownEntry, nullptr, {1, 1, 1})->SetTag("EditorObject");
  SpawnPoint(PointType::BuildingEntry, nullptr, {2, 2, 2})->SetTag("EditorObject");
  EXPECT_TRUE(SceneHelper::GetOutdoorSpawnPoint(PointType::TownEntry, {}, position, angles));
  EXPECT_EQ(position, Vector3(1, 1, 1));
  // The house has no entry of its own yet. The call fails and does not fall back to the loose
  // entry at (2, 2, 2), but it still fills in a usable place.
  EXPECT_FALSE(
      SceneHelper::GetOutdoorSpawnPoint(PointType::BuildingEntry, {IdentifierType::House, 5}, position, angles));
  EXPECT_LT(Distance(position, {0, 1, 0}), 1e-3f) << "on the ground in the middle";

  SceneObject* back = SpawnPoint(PointType::BuildingEntry, house, {9, 0, 0});
  SceneObject* front = SpawnPoint(PointType::BuildingEntry, house, {3, 0, 0});
  EXPECT_TRUE(
      SceneHelper::GetOutdoorSpawnPoint(PointType::BuildingEntry, {IdentifierType::House, 5}, position, angles));
  EXPECT_EQ(position, Vector3(9, 0, 0));
  // The two functions choose differently. GetOutdoorSpawnPoint takes the first entry, while this
  // one takes the entry nearest to the camera: the one at 3 as seen from 0, and the one at 9 as
  // seen from 20.
  EXPECT_EQ(SceneHelper::GetBuildingSpawnPoint(house), front);
  GameManager::Scene->MainCamera()->object->SetPosition({20, 0, 0});
  EXPECT_EQ(SceneHelper::GetBuildingSpawnPoint(house), back);
}

TEST_F(Town, PutsAFollowerBesideItsLeader) {
  Vector2 position;
  float height, angle;
  SceneHelper::ExtractPositionFromSpawnPoint(true, 1, false, {4, 1, 5}, {0, 90, 0}, position, height, angle);
  EXPECT_EQ(position, Vector2(4, 5));
  EXPECT_NEAR(height, 1, 1e-3f);
  EXPECT_EQ(angle, 90);
  // The leader faces positive x, so the follower's shift from 5 to 6 along z puts it beside the
  // leader and not in front.
  SceneHelper::ExtractPositionFromSpawnPoint(true, 1, true, {4, 1, 5}, {0, 90, 0}, position, height, angle);
  EXPECT_NEAR(position.x, 4, 1e-4f);
  EXPECT_NEAR(position.y, 6, 1e-4f);
}

TEST_F(Town, FindsCellsAndSlots) {
  // The 9s show that the results are overwritten even when there is no actor.
  GridPos cell{9, 9};
  float height = 9, angle = 9;
  SceneHelper::FindEmptyPositionAroundActor(nullptr, 2, 3, cell, height, angle);
  EXPECT_EQ(cell, GridPos());
  EXPECT_EQ(height, 0);
  auto* actor = New("Actor")->AddComponent<PhysicalObject>();
  actor->currentPosition = {4.4f, 5.6f};
  SceneHelper::FindEmptyPositionAroundActor2(actor, 2, 3, cell, height, angle);
  EXPECT_EQ(cell, GridPos(4, 6)) << "where it is, when there is no better place";
  EXPECT_NEAR(height, 1, 1e-3f);

  EXPECT_EQ(SceneHelper::FindFieldSlot(IdentifierType::Shellfish, 7), nullptr);
  // The slot's group is named after the type, and the slot after its number padded to three
  // digits. Slots of sites use the plain number instead.
  auto* group = New("Shellfish", GameManager::Scene->FieldSlot.Get());
  auto* slot = New("007", group)->AddComponent<FieldSlot>();
  EXPECT_EQ(SceneHelper::FindFieldSlot(IdentifierType::Shellfish, 7), slot);
  EXPECT_EQ(SceneHelper::FindFieldSlot(IdentifierType::Shellfish, 8), nullptr);
}

TEST_F(Town, FramesOneTutorialTargetAtATime) {
  auto farm = AddFarm(1);
  FactoryController factory(std::make_shared<FactoryData>());
  // This factory has no object in the scene, so there is no place for a frame.
  SceneHelper::ShowFactoryTutorialTarget(factory);
  EXPECT_EQ(Frames(), 0);
  farm->Object->object->SetPosition({3, 0, 4});
  SceneHelper::ShowFarmTutorialTarget(*farm);
  EXPECT_EQ(GameManager::Scene->FXGroup->FirstChild()->Position(), Vector3(3, 0, 4));
  // Showing the target again must not leave two frames behind.
  SceneHelper::ShowFarmTutorialTarget(*farm);
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Frames(), 1);
  // Farms and factories share the one tutorial frame, so hiding the factory's target also removes
  // the farm's.
  SceneHelper::HideFactoryTutorialTarget();
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Frames(), 0);
  TakeComplaints();  // the arrow cannot be shown, because this test has no interface
}

TEST_F(Town, TakesThePlayersPlaceAlongToTheNextScene) {
  struct ToTheBeach : WarpContext {};
  auto& data = DataManager::Instance();
  data.GetWorldScene().InteriorID = {IdentifierType::HouseInterior, 3};
  // There is no avatar yet, and the scene is recorded all the same.
  EXPECT_EQ(SceneHelper::GetCurrentWarpContext()->preScene.InteriorID.id, 3);
  data.MyAvatar = std::make_shared<MyAvatarData>(1);
  auto* character = New("Me")->AddComponent<CharacterBase>();
  character->currentPosition = {5, 6};
  character->currentAngle = 45;
  data.MyAvatar->Character = character;
  auto context = SceneHelper::GetCurrentWarpContext<ToTheBeach>();
  // Moving on afterwards must not change the context, which holds the place at the time of the
  // call.
  character->currentPosition = {7, 7};
  EXPECT_EQ(context->prePos.x, 5);
  EXPECT_EQ(context->prePos.angle, 45);
  EXPECT_EQ(context->prePos.interiorID.id, 3);
  // The fixture does not reset the world scene, so this test has to do it.
  data.GetWorldScene() = {};
}

TEST_F(Town, ShowsWhatIsSelected) {
  namespace SelectVFX = SceneHelper::SelectVFX;
  auto farm = AddFarm(4);
  SceneObject* plot = farm->Object->object;
  SelectVFX::Play(plot);
  SelectVFX::Play(plot);
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Frames(), 1) << "the second frame takes the first one's place";
  // For a farm the flag means that no frame is shown and the present one goes away. A site does
  // get a frame with the same flag.
  SelectVFX::Play(plot, true);
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Frames(), 0);

  auto ranch = std::make_shared<RanchController>(std::make_shared<RanchData>());
  ranch->Data->RanchRef = std::make_shared<Kivra::Blueprint::Ranch>();
  ranch->Data->RanchRef->SetArea(Size(4, 4));
  RanchManager::Instance().Ctrls.Add(2, ranch);
  SceneObject* pen = Identified("Ranch", nullptr, {IdentifierType::Ranch, 2});
  SelectVFX::Play(pen);
  SceneObject* frame = GameManager::Scene->FXGroup->FirstChild();
  // Unlike a farm, a ranch that is selected again keeps its frame, so the pointer has to stay the
  // same.
  SelectVFX::Play(pen);
  engine::Scenes::Run(0.1);
  EXPECT_EQ(GameManager::Scene->FXGroup->FirstChild(), frame);
  EXPECT_EQ(Frames(), 1);
  SelectVFX::Stop(pen);
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Frames(), 0);

  // The first has a type that gets no frame, the second is a farm without a controller. Both have
  // to be ignored.
  for (auto& id : {InstanceID{IdentifierType::AquariumTank, 1}, InstanceID{IdentifierType::Farm, 99}}) {
    SelectVFX::Play(Identified("Other", nullptr, id));
    EXPECT_EQ(Frames(), 0);
  }
  // A missing target merely has to be tolerated.
  SelectVFX::Play(nullptr);
  SelectVFX::Play(pen);
  SelectVFX::Reset();
  engine::Scenes::Run(0.1);
  EXPECT_EQ(Frames(), 0);
}

TEST_F(Town, FramesASiteAroundItsSlot) {
  auto data = std::make_shared<SiteData>();
  data->Direction = Kivra::Blueprint::Direction::South;
  data->SiteRef = std::make_shared<Kivra::Blueprint::Site>();
  // The slot is found by this reference number, the controller by the instance number 8.
  data->SiteRef->SetID(31);
  data->SiteRef->SetArea(Size(3, 4));
  auto site = std::make_shared<SiteController>(data);
  InstanceID id{IdentifierType::Site, 8};
  SceneObject* object = Identified("Site", nullptr, id);
  site->Object = object->AddComponent<SiteObject>();
  site->Object->currentHeight = 1.5f;
  SiteManager::Instance().Ctrls.Add(id, site);
  New("31", New("Site", GameManager::Scene->FieldSlot.Get()), {10, 0, 20})->AddComponent<FieldSlot>();
  SceneHelper::SelectVFX::Play(object, true);
  ASSERT_EQ(Frames(), 1);
  // The height comes from the site and not from its slot, which is at 0. The odd side of 3 is
  // centred on 10, and the even side of 4 is shifted by half a cell to 20.5.
  EXPECT_LT(Distance(GameManager::Scene->FXGroup->FirstChild()->Position(), {10, 1.5f, 20.5f}), 1e-4f);
}

// Lets a test set the number of occupants directly, without characters that sit down.
class Bench final : public TraitPropActionPoint {
 public:
  int GetOccupantCount() const override { return sitting; }
  int sitting = 0;
};

TEST_F(Town, WhatIsTouchedHops) {
  namespace SelectVFX = SceneHelper::SelectVFX;
  // The animation may belong to another object than the one touched. It is stopped first, so that
  // a hop left over from an earlier touch does not count.
  auto touch = [](SceneObject* target, SceneObject* moving, bool noAnimation = false) {
    auto* animation = moving->Find("DRT")->GetComponent<engine::Animation>();
    animation->Stop();
    SelectVFX::PlayOnce(target, noAnimation);
    return animation->IsPlaying("SelectTarget_Focus");
  };
  SceneObject* tree = Identified("Tree", nullptr, {IdentifierType::Tree, 1});
  AddHop(tree);
  EXPECT_TRUE(touch(tree, tree));
  EXPECT_FALSE(touch(tree, tree, true));
  auto* bench = tree->AddComponent<Bench>();
  EXPECT_TRUE(touch(tree, tree));
  // A thing that somebody sits on must not hop; an empty bench does not hold it back.
  bench->sitting = 1;
  EXPECT_FALSE(touch(tree, tree));

  auto farm = AddFarm(3);
  SceneObject* plot = farm->Object->object;
  AddHop(plot);
  // The plot does not move by itself. Once something grows there, touching the plot makes the crop
  // hop.
  EXPECT_FALSE(touch(plot, plot));
  farm->Crop = New("Wheat")->AddComponent<CropObject>();
  farm->Crop->SetEnabled(false);
  AddHop(farm->Crop->object);
  EXPECT_TRUE(touch(plot, farm->Crop->object));

  using Kivra::Blueprint::ArtifactType;
  SceneObject* deco = Identified("Deco", nullptr, {IdentifierType::FieldDeco, 6});
  AddHop(deco);
  // The data for this number is still missing, so the kind of decoration is unknown and nothing
  // moves.
  EXPECT_FALSE(touch(deco, deco));
  // The variable and the map share one entry, so the types set in the loop reach the helper.
  auto data = DataManager::Instance().FieldDecos[6] = std::make_shared<ArtifactData>();
  data->ArtifactRef = std::make_shared<Kivra::Blueprint::Artifact>();
  for (auto [type, hops] :
       {std::pair{ArtifactType::Deco, true}, {ArtifactType::FloorTile, false}, {ArtifactType::Waterway, false}}) {
    data->ArtifactRef->SetType(type);
    EXPECT_EQ(touch(deco, deco), hops);
  }
  // Takes the complaints out, so they do not count against the test, and makes sure that no other
  // kind is among them.
  EXPECT_THAT(TakeComplaints(), testing::Each("Cannot find player character"));
}

TEST_F(Town, OnlySolidPartsGlow) {
  SceneObject* cow = New("Cow");
  std::vector<SceneObject*> parts;
  for (auto* name : {"Body", "Rider", "Shadow", "Bare"}) {
    // Each call makes another DRT, so the parts start under four different ones. The loop below
    // gathers them under the first.
    parts.push_back(New(name, New("DRT", cow)));
    auto* renderer = parts.back()->AddComponent<engine::SkinnedMeshRenderer>();
    // The fourth part, Bare, gets no material, which is one of the three reasons not to glow. The
    // other two are the character layer and the ignoring trait.
    if (parts.size() < 4) renderer->SetSharedMaterial(std::make_shared<engine::Material>("Custom/Prop"));
  }
  for (auto* part : parts) part->SetParent(cow->FirstChild());
  parts[1]->SetLayer(LayerDef::character);
  parts[2]->AddComponent<TraitIgnoreSelectVFX>();
  SceneHelper::SelectVFX::PlayGlowFX(cow, false);
  std::string glowing;
  for (auto* part : parts) glowing += part->GetComponent<VFXSelect>() ? '1' : '0';
  // One digit stands for each part in the order of the names, so Body alone glows.
  EXPECT_EQ(glowing, "1000");
}

}  // namespace
