/*
 * Plays a house interior through the real widgets and checks two things about its walls: how they
 * fade when the camera turns, and which wallpapers are left once the meshes of a wall are
 * combined. The tests enter the house, drag slots out of the catalogue onto the grid, and then
 * compare two sides of the same placement, the scene objects that draw the room and the records
 * kept for the house. The catalogue stays open from one placement to the next, so a test closes it
 * after its last one.
 */
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/HouseController.h"
#include "game/world/effects/VFXTransparentWall.h"
#include "game/world/markers/Door.h"
#include "game/world/rooms/HouseInterior.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "game/world/rooms/InteriorManager.h"
#include "game/world/rooms/MeshCombiner.h"
#include "schema/wire/Common.h"
#include "schema/wire/Interior.h"
#include "tests/game/rooms/PlayedRooms.h"

#include <set>

namespace {

class Walls : public PlayedRooms {
 protected:
  // The interior is looked up anew on each call and dereferenced without a check, so this may be
  // called only while the player is indoors.
  static HouseInterior& Model() {
    auto* room = InteriorManager::Instance().Find<HouseInteriorController>()->GetSceneObject();
    return *room->GetComponentInChildren<HouseInterior>();
  }
  static HouseInteriorData& Records() { return *DataManager::Instance().GetHouse()->InteriorData; }

  // Opens the catalogue only from the Normal state, so several calls in a row share one open
  // catalogue. The drag merely proposes a cell; the touch on 00_Place confirms it.
  void PutUp(int tab, int refID, GridPos at) {
    if (State() == UIState::Normal) Touch("HomeDeco");
    Pass(1);
    Touch("Tabs/" + std::to_string(tab));
    Pass(0.5);
    Drag(WidgetManager::Instance().Get<PlaceIndoorWidget>("Place Indoor Widget")->FindSlot(refID), at);
    Pass(0.5);
    Touch("00_Place");
    Pass(1);
    // After a covering is placed, the next slot is offered at once.
    if (Find("Cancel")) Touch("Cancel");
  }
  void CloseCatalogue() {
    Touch("Place Indoor Widget/Close");
    Pass(1);
  }
};

TEST_F(Walls, BehindASwingingDoorFadeForTheCameraAndTakeAPicture) {
  Arrive();
  TouchBuilding(IdentifierType::House);
  engine::Ref<Door> door = BuildingManager::Instance().FindHouse()->GetSceneObject()->GetComponentInChildren<Door>();
  Touch("BuildingEnter");
  // A rotation other than the identity proves that the door has begun to swing. The reference is
  // tested first because the door may be gone when the scene changes.
  WaitUntil([&] { return door && door->object->LocalRotation() != engine::Quaternion(); });
  WaitUntil([] { return !DataManager::Instance().IsOutdoor() && State() == UIState::Normal; });
  Pass(2);

  // Asks for the walls at every call, so the same lambda serves before and after the camera turns.
  auto fadedWalls = [] {
    return std::ranges::count_if(Model().walls, [](const engine::Ref<MeshCombiner>& wall) {
      return wall->GetComponent<VFXTransparentWall>()->IsHidden();
    });
  };
  // This is the baseline: at the yaw the room begins with, no wall is hidden, so the one counted
  // later is due to the turn.
  EXPECT_EQ(fadedWalls(), 0);

  PutUp(0, 40201, GridPos(-2, -3));
  CloseCatalogue();
  EXPECT_EQ(Records().DecoList.back()->ItemRef(), 40201);
  // PutUp was given just two coordinates, so a Z above 0 must come from the placement itself.
  EXPECT_GT(Records().DecoList.back()->Pos()->Z(), 0);
  Picture("picture hung");

  CameraController& camera = *GameManager::Scene->CameraController;
  // The turn is relative to the yaw of this room, so the test does not depend on its value. The
  // four seconds leave time for the turn and the fade.
  camera.SetYaw(camera.currentIndoorYaw + 60);
  Pass(4);
  Picture("from the side");
  EXPECT_EQ(fadedWalls(), 1);
}

TEST_F(Walls, KeepEachOfTheirPapersWhenTheyAreMerged) {
  // The house begins without any wallpaper record, and the player owns exactly one of each item
  // that is placed below.
  Arrive(R"({"Town": {"House": {"0": {"WallPaperList": []}}}, "Player": {"Furniture": {"FurnitureItemList": [
      {"FurnitureRef": 40103, "ItemCount": 1}, {"FurnitureRef": 40104, "ItemCount": 1},
      {"FurnitureRef": 40106, "ItemCount": 1}]}, "AvatarLevel": {"Level": 12, "RewardLevel": 12}}})");
  GoInto(IdentifierType::House);
  std::int32_t before = Me().Prosperity;
  PutUp(1, 40103, GridPos(-2, -3));
  PutUp(1, 40104, GridPos(1, -3));
  PutUp(3, 40106, GridPos(2, 1));
  CloseCatalogue();
  // Three placements add 3 each, so a prosperity of 100 would become 109.
  EXPECT_EQ(Me().Prosperity, before + 3 * 3) << "as the catalogue says";
  Picture("two papers");

  // Pointers are compared by identity, so a texture shared by several walls counts once.
  std::set<std::shared_ptr<engine::Texture>> papers;
  for (const auto& wall : Model().walls) {
    auto* merged = wall->GetComponent<engine::MeshRenderer>();
    // A disabled renderer would still list its materials although nothing of them is drawn.
    ASSERT_TRUE(merged && merged->IsEnabled());
    for (const auto& material : merged->sharedMaterials) papers.insert(material->GetTexture("_MainTex"));
  }
  EXPECT_EQ(papers.size(), 3u) << "the two, and the house's own";
  ASSERT_EQ(Records().PartitionList.size(), 1u);
  // The record and the model are tied by the slot number: the partition that was saved must be the
  // one switched on in the room.
  EXPECT_TRUE(Model().FindPartitionBySlot(Records().PartitionList[0]->SlotNo())->IsActive());
}

}  // namespace
