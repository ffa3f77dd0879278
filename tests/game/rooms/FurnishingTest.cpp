/*
 * Plays the furnishing of a house, from the catalogue and in the edit modes: furniture, pictures,
 * floors, wallpapers and partitions are laid, moved, turned and stored. DragFromCatalogue leaves a
 * piece held over a cell, and a button such as 00_Place, Cancel or Store then decides what becomes
 * of it. The results are read from the lists of the house's InteriorData, from the placement grid
 * and from the controllers in FurnitureManager, which have to agree with each other. Furniture is
 * known by item number and position, coverings and partitions by slot number. Some tests sign in
 * again to compare what was saved.
 */
#include "engine/platform/device/Input.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoor.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/wire/Common.h"
#include "schema/wire/Interior.h"
#include "tests/game/interaction/RefuseEverything.h"
#include "tests/game/rooms/PlayedRooms.h"

namespace {

constexpr int kTeapot = 40007, kFloor = 40105, kWallpaper = 40103, kPartition = 40106, kPicture = 40201;
// These are item numbers within the house, not furniture references: item 3 turns up in the
// storage as 40003 once it is put away.
constexpr InstanceID kTable{IdentifierType::Furniture, 2}, kChair{IdentifierType::Furniture, 3};

class Furnishing : public PlayedRooms {
 protected:
  // Fills the storage before entering. There are two teapots and two pictures because some tests
  // lay the same piece twice. One floor is enough for several slots, as the test that lays a row
  // of three shows.
  void GoHome() {
    Arrive(
        R"({"Player": {"Furniture": {"FurnitureItemList": [{"FurnitureRef": 40007, "ItemCount": 2}, {"FurnitureRef": 40105, "ItemCount": 1},
        {"FurnitureRef": 40103, "ItemCount": 1}, {"FurnitureRef": 40106, "ItemCount": 1},
        {"FurnitureRef": 40201, "ItemCount": 2}]}}})");
    GoInto(IdentifierType::House);
  }

  // Opens the catalogue only from the Normal state, so it can be called again while the catalogue
  // is still open, as when two teapots are set one after the other. It ends with the piece held
  // over the cell. Nothing is laid until a button confirms it.
  void DragFromCatalogue(int tab, int refID, GridPos to) {
    if (State() == UIState::Normal) Touch("HomeDeco");
    Pass(1);
    Touch("Tabs/" + std::to_string(tab));
    Pass(0.5);
    Picture("catalogue" + std::to_string(tab));
    Drag(WidgetManager::Instance().Get<PlaceIndoorWidget>("Place Indoor Widget")->FindSlot(refID), to);
    Pass(0.5);
  }

  // The second that passes lets the client act on the touch, so presses can follow one another
  // without waiting for a named answer.
  void Press(const std::string& button) {
    Touch(button);
    Pass(1);
  }

  // Lays a piece from the catalogue, then enters the mode in which coverings and partitions are moved.
  void LayAndEdit(int tab, int refID, GridPos at) {
    DragFromCatalogue(tab, refID, at);
    Press("00_Place");
    // After a covering or partition is laid, the next one is already held, which is how rows are
    // laid by pressing 00_Place repeatedly. Cancel drops it, so that the catalogue can be closed.
    Press("Cancel");
    Press("Place Indoor Widget/Close");
    Press("Edit");
    Press("Furniture Mode Button/Button");
  }

  // Serves the floor, wallpaper and partition lists alike, since their pieces all have
  // FurnitureRef and SlotNo. The slots come in the order of the list, so back() is the piece
  // listed last, and the result is empty when none is laid.
  template <class List>
  static std::vector<int> SlotsOf(const List& laid, int refID) {
    std::vector<int> slots;
    for (const auto& piece : laid) {
      if (piece->FurnitureRef() == refID) slots.push_back(piece->SlotNo());
    }
    return slots;
  }

  // Can be called only while the current UI state is a UIStatePlaceBase, because the result of the
  // cast is used at once. Returns null when that state holds nothing.
  static engine::SceneObject* HeldModel() {
    return std::dynamic_pointer_cast<UIStatePlaceBase>(UIManager::Instance().GetUIStateBase())->targetObj.Get();
  }

  // Looked up on each call, so that tests can use it before and after SignInAgain.
  static HouseInteriorData& Room() { return *DataManager::Instance().GetHouse()->InteriorData; }
  // The piece must be in the room, since the result of Find is dereferenced. Tests that ask
  // whether a piece exists call Find themselves.
  static FurnitureController& Piece(InstanceID id) { return *FurnitureManager::Instance().Ctrls.Find(id); }
};

}  // namespace

TEST_F(Furnishing, ATeapotStandsOnTheTableAndTravelsWithIt) {
  GoHome();
  DragFromCatalogue(0, kTeapot, Piece(kTable).Placement.GridPos);
  Picture("teapot");
  Touch("00_Place");
  WaitFor("Tooltip House");
  // The tooltip starts at the old score and counts up, so 94 has to be read as soon as it appears.
  // The teapot adds 3, which makes 97.
  EXPECT_EQ(TextOf("Tooltip House/Point"), "94");
  WaitUntil([this] { return TextOf("Tooltip House/Point") == "97"; });
  Picture("points");
  Pass(1);
  EXPECT_FALSE(Find("Tooltip House"));
  ASSERT_EQ(Room().DecoList.size(), 5u);
  // Z is the height of a piece. Furniture on the floor has 0, and 6 is the top of the table.
  EXPECT_EQ(Room().DecoList.back()->Pos()->Z(), 6);
  EXPECT_EQ(Me().Furniture->FindItemByRefID(kTeapot), 1);
  EXPECT_EQ(FurnitureManager::Instance().Ctrls.Count(), 5);
  Press("Place Indoor Widget/Close");

  Hold(kTable);
  GridPos before = Piece(kTable).Placement.GridPos;
  Drag(before, GridPos(1, 1));
  Picture("table held");
  Press("00_Place");
  EXPECT_EQ(State(), UIState::Normal);
  GridPos after = Piece(kTable).Placement.GridPos;
  EXPECT_NE(after, before);
  // The cell that the table has left must be free again, or nothing else could be put there.
  EXPECT_TRUE(GridSystem::Instance().GetPlaceGridByGridPos(before.gridX, before.gridY).gridObjAttibute.empty());

  SignInAgain();
  // The table is second in the list and the teapot last. The teapot was dropped on the table's own
  // cell, so both must have the same X after the move, also in the data loaded anew.
  EXPECT_EQ(Room().DecoList[1]->Pos()->X(), after.gridX);
  EXPECT_EQ(Room().DecoList.back()->Pos()->X(), after.gridX);
  EXPECT_EQ(Room().DecoList.back()->Pos()->Z(), 6);
}

TEST_F(Furnishing, ASetTableStaysAsItWasSetWhenItIsMovedAndTurned) {
  GoHome();
  // Gives a piece's cell relative to the table, so the expectations do not depend on where the
  // table ends up.
  auto placeOnTable = [](const std::shared_ptr<Kivra::DecoItem>& piece) {
    GridPos table = Piece(kTable).Placement.GridPos;
    return GridPos(piece->Pos()->X() - table.gridX, piece->Pos()->Y() - table.gridY);
  };
  for (GridPos cell : {GridPos(-2, -1), GridPos(-1, 0)}) {
    DragFromCatalogue(0, kTeapot, cell);
    Press("00_Place");
  }
  Press("Place Indoor Widget/Close");
  Hold(kTable);
  Drag(Piece(kTable).Placement.GridPos, GridPos(1, 1));
  Press("01_Rotate");
  Press("00_Place");
  Picture("set table moved");
  ASSERT_EQ(Room().DecoList.size(), 6u);
  // Before the move, the second teapot stood at (1, 1) from the first. Now it stands at (1, -1)
  // from it, which is the same layout after a quarter turn.
  EXPECT_EQ(placeOnTable(Room().DecoList[4]), GridPos(0, 0));
  EXPECT_EQ(placeOnTable(Room().DecoList[5]), GridPos(1, -1));
  for (int i : {4, 5}) EXPECT_EQ(Room().DecoList[i]->Pos()->Z(), 6);
  ExpectSameAfterSignIn();
}

TEST_F(Furnishing, NothingCanBePutInTheDoor) {
  GoHome();
  DragFromCatalogue(0, kTeapot, GridPos(-1, 1));
  // The name of the button tells whether the cell is allowed: 00_PlaceOff in the doorway, 00_Place
  // on free floor. Going back to the first cell shows that the refusal is lifted again.
  for (auto [cell, button] : {std::pair(GridPos(0, 3), "00_PlaceOff"), {GridPos(-1, 1), "00_Place"}}) {
    Drag(HeldModel(), cell);
    Pass(0.5);
    EXPECT_TRUE(Find(button));
  }
}

TEST_F(Furnishing, BesideTheCatalogueTheDoorIsNoWayOut) {
  GoHome();
  Press("HomeDeco");
  Tap(SceneHelper::FindExitWarp());
  // Long enough for the player to walk to the door, if the touch had sent them there.
  Pass(5);
  EXPECT_EQ(State(), UIState::Normal);
  EXPECT_FALSE(DataManager::Instance().IsOutdoor());
}

TEST_F(Furnishing, WhatIsHeldGoesBackWhenTheModeEndsAndCanBePutAway) {
  GoHome();
  GridPos before = Piece(kChair).Placement.GridPos;
  Hold(kChair);
  Drag(kChair, GridPos(1, 1));
  Press("01_Rotate");
  // Ends the mode from outside, without any of its buttons, while the chair is held moved and
  // turned.
  UIManager::Instance().ChangeToBasicState();
  Pass(1);
  EXPECT_EQ(Piece(kChair).Placement.GridPos, before);
  // The grid is checked besides the controller: a chair that stands in its old place but no longer
  // occupies the cell would let other pieces be put into it.
  EXPECT_FALSE(GridSystem::Instance().GetPlaceGridByGridPos(before.gridX, before.gridY).gridObjAttibute.empty());

  Hold(kChair);
  Press("Store");
  EXPECT_EQ(Room().DecoList.size(), 3u);
  EXPECT_EQ(Me().Furniture->FindItemByRefID(40003), 1);
}

TEST_F(Furnishing, ACardIsTakenAlsoWhenASlowFrameHoldsTheWholeWay) {
  GoHome();
  Touch("HomeDeco");
  Pass(1);
  Touch("Tabs/0");
  Pass(0.5);
  finger.Press(PointOf(WidgetManager::Instance().Get<PlaceIndoorWidget>("Place Indoor Widget")->FindSlot(kTeapot)));
  // The move goes straight to Input, and no time passes between press and release, so the client
  // gets the whole way from the card to the cell at once.
  engine::Input::TouchMove(0, PointOf(GridPos(0, 1)));
  finger.Release();
  EXPECT_EQ(State(), UIState::PlaceIndoor);
  Pass(0.5);
  Picture("quickly taken");
}

TEST_F(Furnishing, RowsAreLaidAndAPartitionIsMoved) {
  GoHome();
  DragFromCatalogue(2, kFloor, GridPos(-1, 1));
  for (int i = 0; i < 3; ++i) Press("00_Place");
  Picture("floor");
  // The house's own floor is one entry, and each of the three presses adds another.
  EXPECT_EQ(Room().LinoleumList.size(), 4u);
  Press("Cancel");

  DragFromCatalogue(1, kWallpaper, GridPos(-1, -3));
  Press("FillWalls");
  DragFromCatalogue(3, kPartition, GridPos(2, 1));
  Press("00_Place");
  Press("Cancel");
  Press("Place Indoor Widget/Close");
  ASSERT_EQ(Room().PartitionList.size(), 1u);
  int slotNo = Room().PartitionList[0]->SlotNo();
  auto room = InteriorManager::Instance().Find<HouseInteriorController>();

  // A partition that is held when the player leaves the mode goes back to its place.
  Press("Edit");
  Press("Furniture Mode Button/Button");
  Tap(room->FindPartitionBySlot(slotNo));
  Pass(1);
  Picture("partition held");
  // While it is held, a partition is not to be found in its slot. Switching the mode has to put it
  // back there.
  EXPECT_FALSE(room->FindPartitionBySlot(slotNo));
  Press("Furniture Mode Button/Button");
  ASSERT_TRUE(room->FindPartitionBySlot(slotNo));

  Press("Furniture Mode Button/Button");
  Tap(room->FindPartitionBySlot(slotNo));
  Press("01_Rotate");
  Press("00_Place");
  ASSERT_EQ(Room().PartitionList.size(), 1u);
  // A partition's slot also depends on its direction, so turning it without dragging is enough to
  // give it another number.
  EXPECT_NE(Room().PartitionList[0]->SlotNo(), slotNo);
  Press("Exit Place Button/Close");
  EXPECT_EQ(State(), UIState::Normal);
  Picture("furnished");
}

TEST_F(Furnishing, APictureIsLoweredPastAnotherAndMovedAlongTheWall) {
  GoHome();
  DragFromCatalogue(0, kPicture, GridPos(-2, -3));
  // A picture hangs on the wall and cannot be turned, so it has no such button.
  EXPECT_FALSE(Find("01_Rotate"));
  Press("Up");
  Press("00_Place");
  EXPECT_EQ(Room().DecoList.back()->Pos()->Z(), 20) << "no higher than the ceiling";

  DragFromCatalogue(0, kPicture, GridPos(-2, -3));
  Press("Down");
  // The second picture starts in the cell of the first. One step down still overlaps it, so it
  // cannot be laid yet, but the model must move all the same. The second step clears the first
  // picture.
  EXPECT_TRUE(Find("00_PlaceOff"));
  EXPECT_NEAR(HeldModel()->Position().y, 1.5f, 0.3f) << "also with the first in its way";
  Press("Down");
  Picture("two pictures");
  Press("00_Place");
  ASSERT_EQ(Room().DecoList.size(), 6u);
  Press("Place Indoor Widget/Close");

  // The item number is taken from the list, since it is given when the piece is laid.
  InstanceID lower{IdentifierType::Furniture, Room().DecoList.back()->ItemNo()};
  finger.Press(PointOf(lower));
  // The finger stays down until the long press has selected the picture, and then drags it without
  // being lifted.
  WaitUntil([] { return State() == UIState::PlaceIndoorSelect; });
  finger.Move(PointOf(GridPos(-3, -3)));
  finger.Release();
  Press("Down");
  Press("00_Place");
  SignInAgain();
  EXPECT_EQ(Room().DecoList.back()->Pos()->X(), -3);
  EXPECT_EQ(Room().DecoList.back()->Pos()->Z(), 5);
}

TEST_F(Furnishing, AFloorPieceIsMovedPutBackAndStored) {
  GoHome();
  LayAndEdit(2, kFloor, GridPos(-1, 1));
  std::vector<int> laid = SlotsOf(Room().LinoleumList, kFloor);
  Tap(GridPos(2, 1));
  EXPECT_FALSE(HeldModel()) << "the house's own floor stays";

  // Takes up the floor piece at one cell, drags it to another and ends with the given button. The
  // same way is tried with Cancel first, which must change nothing, and then with 00_Place.
  auto move = [this](GridPos from, GridPos to, const char* button) {
    Tap(from);
    Pass(0.5);
    Drag(from, to);
    Pass(0.5);
    Picture("floor held");
    Press(button);
  };
  move({-1, 1}, {2, 1}, "Cancel");
  EXPECT_EQ(SlotsOf(Room().LinoleumList, kFloor), laid);
  move({-1, 1}, {2, 1}, "00_Place");
  // One slot and not two: the piece was moved, not copied.
  ASSERT_EQ(SlotsOf(Room().LinoleumList, kFloor).size(), 1u);
  EXPECT_NE(SlotsOf(Room().LinoleumList, kFloor), laid);

  // This is the cell where the first tap found nothing to take. Now the moved piece lies there.
  Tap(GridPos(2, 1));
  Press("Store");
  EXPECT_TRUE(SlotsOf(Room().LinoleumList, kFloor).empty());
  Press("Exit Place Button/Close");

  DragFromCatalogue(2, kFloor, GridPos(-1, 1));
  Press("FillFloor");
  Press("Place Indoor Widget/Close");
  Press("Edit");
  Press("Furniture Mode Button/Button");
  Tap(GridPos(2, 1));
  // No comes first. The count at the start of the second round then proves that it has stored
  // nothing, before Yes clears the floor.
  for (const char* answer : {"Message Widget/No", "Message Widget/Yes"}) {
    EXPECT_GT(SlotsOf(Room().LinoleumList, kFloor).size(), 20u);
    Press("StoreAll");
    Press(answer);
  }
  EXPECT_TRUE(SlotsOf(Room().LinoleumList, kFloor).empty());
  Press("Exit Place Button/Close");
  ExpectSameAfterSignIn();
}

TEST_F(Furnishing, ThePaperWithWhichTheHouseCameCanBePutUpAgain) {
  Arrive();
  // GoHome is not used, because it would put another 40103 into the storage and hide whether Store
  // has given the paper back.
  GoInto(IdentifierType::House);
  ASSERT_EQ(SlotsOf(Room().WallpaperList, kWallpaper), std::vector{1});
  Press("Edit");
  Press("Furniture Mode Button/Button");
  // Slots are numbered from 1 and begin on the left wall, so its child 0 is slot 1.
  Tap(Find("left_wall")->Child(0));
  Press("Store");
  EXPECT_TRUE(SlotsOf(Room().WallpaperList, kWallpaper).empty());
  Press("Exit Place Button/Close");
  DragFromCatalogue(1, kWallpaper, GridPos(-1, -3));
  Press("00_Place");
  EXPECT_EQ(SlotsOf(Room().WallpaperList, kWallpaper).size(), 1u);
}

TEST_F(Furnishing, WallpaperIsMovedToAnotherWall) {
  // The left wall takes slots 1 to 6. Slot 8, for example, is child 1 of the front wall.
  constexpr int kFirstOfFrontWall = 7;
  GoHome();
  LayAndEdit(1, kWallpaper, GridPos(-1, -3));
  // The house already has this paper in slot 1, so the piece just laid is the last one found.
  int slotNo = SlotsOf(Room().WallpaperList, kWallpaper).back();
  engine::SceneObject* piece = Find("front_wall")->Child(slotNo - kFirstOfFrontWall);
  Tap(piece);
  Pass(0.5);
  ASSERT_TRUE(HeldModel());
  Drag(Find("FX_PlacementCubeGrid"), GridPos(-3, 1));
  Pass(0.5);
  Picture("wallpaper held");
  Press("00_Place");
  Picture("wallpaper moved");
  std::vector<int> slots = SlotsOf(Room().WallpaperList, kWallpaper);
  // The house's own piece and the moved one. The slot it came from must no longer be among them.
  EXPECT_EQ(slots.size(), 2u);
  EXPECT_EQ(std::ranges::count(slots, slotNo), 0);
}

TEST_F(Furnishing, WithEverythingRefusedTheRoomStaysAsItWas) {
  GoHome();
  LayAndEdit(3, kPartition, GridPos(2, 1));
  // Set only now, because the partition has to be laid successfully first.
  servers->Misbehave(RefuseEverything);
  auto room = InteriorManager::Instance().Find<HouseInteriorController>();
  int slotNo = Room().PartitionList[0]->SlotNo();
  // The first two buttons are refused by the servers and Cancel gives up by itself. After each of
  // them, the turned partition must be back in its old slot, where the next round takes it up
  // again.
  for (const char* button : {"00_Place", "Store", "Cancel"}) {
    Tap(room->FindPartitionBySlot(slotNo));
    Press("01_Rotate");
    Press(button);
    ASSERT_TRUE(room->FindPartitionBySlot(slotNo)) << button;
    EXPECT_EQ(SlotsOf(Room().PartitionList, kPartition), std::vector{slotNo}) << button;
  }
  Press("Exit Place Button/Close");

  DragFromCatalogue(0, kTeapot, GridPos(0, 1));
  Press("00_Place");
  EXPECT_EQ(State(), UIState::PlaceIndoorReadey);
  // The refused teapot leaves no model behind beside the four pieces of the house.
  EXPECT_EQ(FurnitureManager::Instance().Ctrls.Count(), 4);
  DragFromCatalogue(2, kFloor, GridPos(-1, 1));
  Press("00_Place");
  Press("Cancel");
  Press("Place Indoor Widget/Close");
  EXPECT_TRUE(SlotsOf(Room().LinoleumList, kFloor).empty());

  // Looks up the cell where the controller says the chair is, so it fails when the controller and
  // the grid disagree.
  auto chairHasItsCell = [] {
    GridPos cell = Piece(kChair).Placement.GridPos;
    return !GridSystem::Instance().GetPlaceGridByGridPos(cell.gridX, cell.gridY).gridObjAttibute.empty();
  };
  Hold(kChair);
  Press("Store");
  ASSERT_TRUE(FurnitureManager::Instance().Ctrls.Find(kChair));
  EXPECT_TRUE(chairHasItsCell());

  Hold(kChair);
  Drag(kChair, GridPos(0, 1));
  Press("00_Place");
  EXPECT_EQ(State(), UIState::Normal);
  EXPECT_FALSE(Find("FX_PlacementCubeGrid"));
  EXPECT_TRUE(chairHasItsCell());
  TakeComplaints();
}

TEST_F(Furnishing, TheModesBehindALongPressCanBeLeft) {
  GoHome();
  // One switch leaves from the mode for coverings, two leave after returning to the mode for
  // furniture.
  for (int switches : {1, 2}) {
    Hold(kChair);
    for (int done = 0; done < switches; done++) Press("Furniture Mode Button/Button");
    Press("Exit Place Button/Close");
    ASSERT_EQ(State(), UIState::Normal) << switches;
  }
}

TEST_F(Furnishing, ALessonsArrowMakesRoomForThePiece) {
  GoHome();
  DragFromCatalogue(0, kTeapot, GridPos(-1, 1));
  Kivra::GrSize size;
  size.SetWidth(1);
  size.SetHeight(1);
  std::dynamic_pointer_cast<UIStatePlaceIndoor>(UIManager::Instance().GetUIStateBase())
      ->SetRecommendPos({2, 1}, size, {});
  engine::SceneObject* arrow = WaitFor("ICON_3D_TargetPosA01");
  Picture("recommended");
  // On the recommended cell the arrow sinks to -5, out of the way of the piece. On another cell it
  // comes back up to 0.
  for (auto [cell, height] : {std::pair(GridPos(2, 1), -5.f), {GridPos(-1, 1), 0.f}}) {
    Drag(HeldModel(), cell);
    Pass(1);
    EXPECT_NEAR(arrow->Position().y, height, 0.1f);
  }
  Press("Cancel");
  EXPECT_FALSE(Find("ICON_3D_TargetPosA01") || Find("FX_PlacementGrid2"));
}
