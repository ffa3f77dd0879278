#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/wire/Common.h"
#include "schema/wire/Interior.h"
#include "tests/game/rooms/PlayedRooms.h"

namespace {

constexpr int kTeapot = 40007, kFloor = 40105, kWallpaper = 40103, kPartition = 40106;
constexpr InstanceID kTable{IdentifierType::Furniture, 2}, kChair{IdentifierType::Furniture, 3};

class Furnishing : public PlayedRooms {
 protected:
  void GoHome() {
    Arrive(
        R"({"Player": {"Furniture": {"FurnitureItemList": [{"FurnitureRef": 40007, "ItemCount": 2}, {"FurnitureRef": 40105, "ItemCount": 1},
        {"FurnitureRef": 40103, "ItemCount": 1}, {"FurnitureRef": 40106, "ItemCount": 1}]}}})");
    GoInto(IdentifierType::House);
  }

  void DragFromCatalogue(int tab, int refID, GridPos to) {
    if (State() == UIState::Normal) Touch("HomeDeco");
    Pass(1);
    Touch("Tabs/" + std::to_string(tab));
    Pass(0.5);
    Picture("catalogue" + std::to_string(tab));
    Drag(WidgetManager::Instance().Get<PlaceIndoorWidget>("Place Indoor Widget")->FindSlot(refID), to);
    Pass(0.5);
  }

  void Press(const std::string& button) {
    Touch(button);
    Pass(1);
  }

  static HouseInteriorData& Room() { return *DataManager::Instance().GetHouse()->InteriorData; }
  static FurnitureController& Piece(InstanceID id) { return *FurnitureManager::Instance().Ctrls.Find(id); }
};

}  // namespace

TEST_F(Furnishing, ATeapotStandsOnTheTableAndTravelsWithIt) {
  GoHome();
  DragFromCatalogue(0, kTeapot, Piece(kTable).Placement.GridPos);
  Picture("teapot");
  Press("00_Place");
  ASSERT_EQ(Room().DecoList.size(), 5u);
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
  EXPECT_TRUE(GridSystem::Instance().GetPlaceGridByGridPos(before.gridX, before.gridY).gridObjAttibute.empty());

  SignInAgain();
  EXPECT_EQ(Room().DecoList[1]->Pos()->X(), after.gridX);
  EXPECT_EQ(Room().DecoList.back()->Pos()->X(), after.gridX);
  EXPECT_EQ(Room().DecoList.back()->Pos()->Z(), 6);
}

TEST_F(Furnishing, WhatIsHeldGoesBackWhenTheModeEndsAndCanBePutAway) {
  GoHome();
  GridPos before = Piece(kChair).Placement.GridPos;
  Hold(kChair);
  Drag(kChair, GridPos(1, 1));
  Press("01_Rotate");
  UIManager::Instance().ChangeToBasicState();
  Pass(1);
  EXPECT_EQ(Piece(kChair).Placement.GridPos, before);
  EXPECT_FALSE(GridSystem::Instance().GetPlaceGridByGridPos(before.gridX, before.gridY).gridObjAttibute.empty());

  Hold(kChair);
  Press("Store");
  EXPECT_EQ(Room().DecoList.size(), 3u);
  EXPECT_EQ(Me().Furniture->FindItemByRefID(40003), 1);
}

TEST_F(Furnishing, RowsAreLaidAndAPartitionIsMoved) {
  GoHome();
  DragFromCatalogue(2, kFloor, GridPos(-1, 1));
  for (int i = 0; i < 3; ++i) Press("00_Place");
  Picture("floor");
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

  // Leaving the mode with it in the hand loses nothing.
  Press("Edit");
  Press("Furniture Mode Button/Button");
  Tap(room->FindPartitionBySlot(slotNo));
  Pass(1);
  Picture("partition held");
  EXPECT_FALSE(room->FindPartitionBySlot(slotNo));
  Press("Furniture Mode Button/Button");
  ASSERT_TRUE(room->FindPartitionBySlot(slotNo));

  Press("Furniture Mode Button/Button");
  Tap(room->FindPartitionBySlot(slotNo));
  Press("01_Rotate");
  Press("00_Place");
  ASSERT_EQ(Room().PartitionList.size(), 1u);
  EXPECT_NE(Room().PartitionList[0]->SlotNo(), slotNo);
  Press("Exit Place Button/Close");
  EXPECT_EQ(State(), UIState::Normal);
  Picture("furnished");
}
