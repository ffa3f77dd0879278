/*
 * Lays floor coverings, wallpaper and partitions in rows. OkPlace() sends the held piece with its
 * slot, and the answer calls SetAutoNextPlace(), which holds the next piece one cell further along
 * autoPlaceDir. The player steers the row by setting a piece down elsewhere, which
 * LearnDirection() compares with lastGridPos, or by turning it with UpdateDir(). isWaiting_ is
 * true between request and answer, and meanwhile neither a second request nor a new direction is
 * accepted from a touch.
 */
#include "game/interaction/placement/indoor/UIStatePlaceIndoorEtc.h"

#include "game/design/BlueprintStorage.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorReady.h"
#include "game/net/requests/HouseRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Building.h"
#include "schema/design/Furniture.h"

namespace {

using Heading = Kivra::Blueprint::Direction;

// For each direction in which a row of pieces can run: the step to the next cell, and how a row of wallpaper goes on
// round the corner at the end of its wall.
constexpr struct RowHeading {
  Heading heading;
  int x, y;
  Heading facingRoundCorner, headingRoundCorner;
} kRowHeadings[] = {{Heading::South, 0, 1, Heading::North, Heading::North},
                    {Heading::East, -1, 0, Heading::West, Heading::South},
                    {Heading::North, 0, -1, Heading::North, Heading::West},
                    {Heading::West, 1, 0, Heading::East, Heading::South}};

// The result of the search is used unchecked, so `heading` must be one of the four in the table.
const RowHeading& RowOf(Heading heading) { return *std::ranges::find(kRowHeadings, heading, &RowHeading::heading); }

}  // namespace

UIStatePlaceIndoorEtc::UIStatePlaceIndoorEtc(std::int32_t refId, const Vector3& touchScreenPos)
    : UIStateHoldCovering(UIState::PlaceIndoor), autoPlaceDir(Direction::East) {
  using enum Kivra::Blueprint::FurnitureType;
  targetRefId = refId;
  lastTargetDragPos = touchScreenPos;
  auto design = Designs().Furniture->Item(refId);
  auto type = design ? design->Type() : None;
  // A missing design, like any type other than the two named here, counts as a partition.
  kind = type == Linoleum    ? IdentifierType::Linoleum
         : type == Wallpaper ? IdentifierType::WallPaper
                             : IdentifierType::Partition;
}

void UIStatePlaceIndoorEtc::Enter() {
  UIStateHoldCovering::Enter();
  ClearScreen();
  WidgetManager::Instance().Hide(PlaceIndoorWidget::kID);
  Hold(CalcStartPos(), Direction::South);
}

InputResult UIStatePlaceIndoorEtc::OnTouchEnd(const Ray&, const Vector3&) {
  targetObj ? Settle() : ShowBar();
  EndTouch();
  return InputResult::Override;
}

void UIStatePlaceIndoorEtc::Settle() {
  // While an answer is awaited the row keeps its direction, because SetAutoNextPlace() is about to
  // use it.
  if (!isWaiting_) LearnDirection();
  UIStateHoldCovering::Settle();
}

// Sets the direction of the row from the cells of the previous and the held piece.
void UIStatePlaceIndoorEtc::LearnDirection() {
  using enum Kivra::Blueprint::Direction;
  // A step from cell (5, 3) to (4, 3) gives dx = -1 and so East, and the row goes on at (3, 3).
  int dx = posData.GridPos.gridX - lastGridPos.gridX, dy = posData.GridPos.gridY - lastGridPos.gridY;
  if (IsPartition()) {
    // A partition that faces South continues along x, any other along y. An unmoved one gets a
    // direction too: dx = 0 gives East, dy = 0 gives South.
    autoPlaceDir = posData.Direction == South ? (dx <= 0 ? East : West) : (dy >= 0 ? South : North);
  } else if (dx != 0 || dy != 0) {
    // An unmoved covering keeps its direction. On a diagonal step dx < 0 is asked first and dx > 0
    // last: (-1, 1) gives East, but (1, 1) gives South.
    autoPlaceDir = dx < 0 ? East : dy > 0 ? South : dy < 0 ? North : West;
  }
}

void UIStatePlaceIndoorEtc::UpdateDir() {
  UIStateHoldCovering::UpdateDir();
  // Read after the base class has handled the turn, so the row follows the new direction of the
  // piece.
  autoPlaceDir = posData.Direction == Direction::East ? Direction::South : Direction::East;
}

void UIStatePlaceIndoorEtc::OkPlace() {
  if (isWaiting_) return;
  int slotNo = isPlaceable ? FindSlot() : 0;
  // Slot 0 stands for "no slot": nothing is sent, and the player gets the bar again.
  if (slotNo == 0) return ShowBar();
  lastGridPos = posData.GridPos;
  isWaiting_ = true;
  SendReplace({{slotNo, targetRefId}}, WhileCurrent([this] { SetAutoNextPlace(); }));
}

GridPos UIStatePlaceIndoorEtc::NextCell() const {
  return {posData.GridPos.gridX + RowOf(autoPlaceDir).x, posData.GridPos.gridY + RowOf(autoPlaceDir).y};
}

void UIStatePlaceIndoorEtc::SetAutoNextPlace() {
  isWaiting_ = false;
  GridSystem& grid = GridSystem::Instance();
  GridPos next = NextCell();
  Direction facing = posData.Direction;
  if (IsPartition()) {
    if (!grid.IsIndoorPartitionGrid(next.gridX, next.gridY, facing)) {
      // Two turns reverse the row, so at the end of a line the next partition is offered on the
      // other side of the current one.
      autoPlaceDir = MathFunctions::GetNextDirection(MathFunctions::GetNextDirection(autoPlaceDir));
    }
    next = NextCell();
  } else if (kind == IdentifierType::Linoleum) {
    // The limit ends the search if IsMovable() refuses every neighbour. The last cell tried is
    // then held all the same.
    for (int tries = 0; tries < 4 && !grid.IsMovable(false, next.gridX, next.gridY); ++tries) {
      autoPlaceDir = MathFunctions::GetNextDirection(autoPlaceDir);
      next = NextCell();
    }
  } else if (!grid.isEdgeGird(next.gridX, next.gridY)) {
    // At the end of a wall the piece stays in its cell and only turns: a row that ran East now
    // faces West and runs South. `facing` must be looked up before autoPlaceDir changes, because
    // both come from the old row.
    next = posData.GridPos;
    facing = RowOf(autoPlaceDir).facingRoundCorner;
    autoPlaceDir = RowOf(autoPlaceDir).headingRoundCorner;
  }
  Hold(next, facing);
  ShowBar();
}

void UIStatePlaceIndoorEtc::CancelPlace() {
  UIManager::Instance().ChangeState(std::make_shared<UIStatePlaceIndoorReady>());
}

void UIStatePlaceIndoorEtc::FillLinoleum() {
  NetworkHelper::SendLinoleumAddAll(targetRefId, {});
  // The state ends at once, without waiting for the answer.
  CancelPlace();
}

void UIStatePlaceIndoorEtc::FillWallPaper() {
  NetworkHelper::SendWallPaperAddAll(targetRefId, {});
  CancelPlace();
}
