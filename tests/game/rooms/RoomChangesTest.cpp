/*
 * Checks how a room follows changes that do not come from the player's own touches. Some are
 * applied directly as jobs by PaperSlot and MoveChairToMiddle, others are requests that a
 * neighbour sends to the test servers. A change names its land by TownRef, and one for another
 * land than that of the room shown must leave the room alone.
 */
#include "engine/render/renderers/Renderer.h"
#include "game/core/SceneTransitions.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/jobs/buildings/DecoItemJobs.h"
#include "game/jobs/buildings/HouseJobs.h"
#include "game/world/helpers/Identity.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"
#include "schema/wire/Interior.h"
#include "tests/game/rooms/PlayedRooms.h"

namespace {

using RoomChanges = PlayedRooms;
using Kivra::Blueprint::Direction;

// Replaces the paper of a single slot by running the job that applies such a change, without a
// request to the servers.
void PaperSlot(int townRef, std::int16_t slotNo, int wallpaper) {
  auto slot = std::make_shared<Kivra::WallPaper>();
  slot->SetTownRef(townRef);
  slot->SetSlotNo(slotNo);
  slot->SetFurnitureRef(wallpaper);
  auto change = std::make_shared<Kivra::WallPaperChangeBase>();
  change->SetWallPaperChangeReplace(std::make_shared<Kivra::WallPaperChangeReplace>());
  change->WallPaperChangeReplace()->SetWallPaperList({slot});
  JobHelper::Run(Jobs::ApplyWallpaperChange({change}));
}

// Moves item 3. The position is left as constructed, which is cell (0, 0) on the floor. North
// differs from the direction a piece usually has in these tests, so the turn can be checked too.
void MoveChairToMiddle(int townRef) {
  auto move = std::make_shared<Kivra::DecoItemChangeMove>();
  move->SetTownRef(townRef);
  move->SetDecoItemNo(3);
  move->SetPos(std::make_shared<Kivra::GrPos3>());
  move->SetDirection(Direction::North);
  auto change = std::make_shared<Kivra::DecoItemChangeBase>();
  change->SetDecoItemChangeMove(move);
  JobHelper::Run(Jobs::ApplyDecoItemChange({change}, true));
}

}  // namespace

TEST_F(RoomChanges, OnlyThoseOfThePageThatIsShownAreSeen) {
  Arrive();
  GoInto(IdentifierType::House);
  engine::SceneObject* wall = Find("front_wall");
  // A reference, so the checks below see each later change of the placement. A copy would keep the
  // first position.
  const PlacementData& chair = FurnitureManager::Instance().Ctrls.Find({IdentifierType::Furniture, 3})->Placement;

  // The room shown belongs to land 1. The same two changes for land 2 must leave the wall with one
  // material and the chair at (-3, 0).
  PaperSlot(2, 8, 40104);
  MoveChairToMiddle(2);
  EXPECT_EQ(wall->GetComponent<engine::MeshRenderer>()->sharedMaterials.size(), 1u);
  EXPECT_EQ(chair.GridPos, GridPos(-3, 0));

  // The left wall has six slots. Only slots with the same design are drawn together.
  PaperSlot(1, 8, 40104);
  PaperSlot(1, 9, 40104);
  PaperSlot(1, 10, 40103);
  MoveChairToMiddle(1);
  // The front wall therefore begins with slot 7, and slot 8 is its piece "002".
  EXPECT_EQ(wall->At<Identity>("002")->refID, 40104);
  // One material for the rest of the wall, one shared by slots 8 and 9, and one for slot 10.
  // Without the sharing there would be more.
  EXPECT_EQ(wall->GetComponent<engine::MeshRenderer>()->sharedMaterials.size(), 3u);
  EXPECT_EQ(chair.GridPos, GridPos(0, 0));
  EXPECT_EQ(chair.Direction, Direction::North);
}

TEST_F(RoomChanges, WhoSitsOnAChairThatItsOwnerMovesStandsUp) {
  Arrive();
  GoInto(IdentifierType::House);
  Tap(FurnitureManager::Instance().Ctrls.Find({IdentifierType::Furniture, 3})->Object->object);
  WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::SIT_IDLE; });
  Pass(1);
  MoveChairToMiddle(1);
  WaitUntil([] { return Player().GetCurrentCharacterState() == E_CHARACTER_STATE::IDLE; });
  // The chair must also be given up, not just the sitting posture, or the player would still count
  // as using it.
  EXPECT_FALSE(Player().IsOccupyingProp());
}

TEST_F(RoomChanges, OfTheHouseOnAnotherLandLeaveAVisitorsAlone) {
  // Gives the neighbour a second house, which stands on land 2.
  Arrive(R"({"Operators": {"Visitors": 0, "Guests": []}, "NeighbourTown": {"House": {"+": [
      {"HouseRef": 1, "TownRef": 2, "Pos": {"X": 0, "Y": -8}, "Direction": "South"}]}}})");
  SceneHelper::LeaveTown(Sandbox::kNeighbour, true);
  WaitForAnswer("TownLoadFinishedReq", 2);
  WaitUntil([] { return State() == UIState::Normal; });
  // Land 2 has to come first: its partition must not arrive, so the list is still empty. After
  // land 1 the list holds one and could no longer show this.
  for (int land : {2, 1}) {
    auto wall = R"({"PartitionList": [{"SlotNo": 1, "FurnitureRef": 40106}], "TownRef": )" + std::to_string(land) + "}";
    EXPECT_EQ(servers->AskAsNeighbour("PartitionReplaceReq", wall), "Success");
    Pass(0.5);
    EXPECT_EQ(DataManager::Instance().GetHouse()->InteriorData->PartitionList.size(), land == 1 ? 1u : 0u);
  }
}

TEST_F(RoomChanges, OfAHouseThatGrowsAreSeenWhenOneComesInAgain) {
  Arrive(R"({"Operators": {"Visitors": 0, "Guests": []},
      "Neighbour": {"Barn": {"BarnItemList": [{"BarnItemRef": 55001, "BarnItemCount": 4},
          {"BarnItemRef": 55002, "BarnItemCount": 5}, {"BarnItemRef": 55003, "BarnItemCount": 3}]}},
      "NeighbourTown": {"House": {"0": {"HouseRef": 1, "DecoItemList": [
          {"ItemNo": 1, "ItemRef": 40201, "Pos": {"X": -1, "Y": -2, "Z": 12}, "Direction": "South", "TownRef": 1},
          {"ItemNo": 3, "ItemRef": 40003, "Pos": {"X": 1, "Y": 1, "Z": 0}, "Direction": "South", "TownRef": 1}]}}}})");
  // The player arrives inside the neighbour's house, which is why the pieces are found at once and
  // GoOut comes before GoInto.
  SceneHelper::LeaveTown(Sandbox::kNeighbour, true);
  WaitForAnswer("TownLoadFinishedReq", 2);
  WaitUntil([] { return State() == UIState::Normal; });
  auto placeOf = [](int piece) {
    return FurnitureManager::Instance().Ctrls.Find({IdentifierType::Furniture, piece})->Placement.GridPos;
  };
  EXPECT_EQ(servers->AskAsNeighbour("HouseUpgradeReq", R"({"HouseRef": 2, "TownRef": 1})"), "Success");
  Pass(1);
  EXPECT_EQ(placeOf(1), GridPos(-1, -2)) << "on the wall, which has not moved yet";
  GoOut();
  GoInto(IdentifierType::House);
  // The back wall of the larger house lies one cell further away, so the picture goes from Y -2 to
  // -3, but only when the room is entered anew.
  EXPECT_EQ(placeOf(1), GridPos(-1, -3));
  MoveChairToMiddle(1);
  // Changes must still reach the room after it was built a second time.
  EXPECT_EQ(placeOf(3), GridPos(0, 0));
}
