/*
 * Lets the player drag, turn and hang a piece of furniture along with the pieces standing on it,
 * and shows whether it fits. Hold takes them off the room's grid, and from then on posData is the
 * working position. UpdatePos checks that position, and Draw carries it over to the controllers.
 * Dragging draws the piece floating, while Settle, UpdateDir and Hang use Snap to put it on whole
 * cells and then refresh the buttons. LetGo does not enter the pieces in the grid again; that is
 * left to the caller.
 */
#include "game/interaction/placement/indoor/UIStateHoldFurniture.h"

#include "game/characters/input/InputManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/VectorExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/placing/TooltipHouse.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/meshes/PlacementGrids.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/rooms/FurnitureController.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Common.h"

#include <algorithm>
#include <cmath>

void UIStateHoldFurniture::Enter() {
  UIStateEditRoom::Enter();
  if (auto* plane = SpawnHidden("FX_PlacementGrid")) placementGrid = plane->GetComponent<PlacementGrid>();
  regionGridObj = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_IndoorRegionGrid", nullptr);
}

// The base class comes last, as it destroys the box and closes the occupant texture.
void UIStateHoldFurniture::Leave() {
  if (placementGrid) placementGrid->object->Destroy();
  if (regionGridObj) regionGridObj->Destroy();
  UIStateEditRoom::Leave();
}

void UIStateHoldFurniture::ShowGrids(bool shown) const {
  if (placementGrid) placementGrid->object->SetActive(shown);
  if (placementCubeGrid) placementCubeGrid->object->SetActive(shown);
}

void UIStateHoldFurniture::Hold(Piece piece, float heightOnWall) {
  using enum Kivra::Blueprint::FurnitureFillterType;
  targetCtrl = std::move(piece);
  targetCtrl->EnsureModelLoaded();
  targetObj = targetCtrl->GetSceneObject();
  touchExcludes = {targetObj};
  if (placementGrid) touchExcludes.push_back(placementGrid->object);
  if (placementCubeGrid) touchExcludes.push_back(placementCubeGrid->object);
  ShowGrids(true);

  // Done before the first Snap, because otherwise the piece would be in its own way when its cells
  // are checked. The same goes for the carried pieces below.
  targetCtrl->RemoveIndoorPlaceGrid();
  loadedTotalHeight = targetCtrl->Data->ObjHeight();
  // Only a piece that already has a number can carry others. For a new one the list is emptied, so
  // nothing is left from the piece held before.
  loadableCtrls = targetInstance.No() != 0 ? targetCtrl->FindLoadedCtrls() : std::vector<Piece>();
  for (const Piece& carried : loadableCtrls) {
    touchExcludes.push_back(carried->GetSceneObject());
    // The top of the carried piece, measured from the foot of the held one. With a table at height
    // 0 that is 0.8 high and a vase at 0.8 that is 0.5 high, top is 0.8 - 0 + 0.5 = 1.3. The
    // highest top becomes the height that has to fit.
    float top = carried->Data->PlaceHeight - targetCtrl->Data->PlaceHeight + carried->Data->ObjHeight();
    loadedTotalHeight = std::max(loadedTotalHeight, top);
    carried->RemoveIndoorPlaceGrid();
  }

  auto filter = targetCtrl->Data->FurnitureRef->Fillter();
  isWallType = filter == WallFurniture || filter == Window;
  hangingHeight = isWallType ? heightOnWall : 0;
  checkHeight = 0;
  // Snap works from posData, so the placement of the new piece has to be copied first.
  posData = targetCtrl->Placement;
  Snap();
  targetCtrl->SetOverlayRenderMode(true);
  for (const Piece& carried : loadableCtrls) carried->SetOverlayRenderMode(true);
  ApplyTouchParams();
}

// targetCtrl and loadableCtrls keep their pieces. The empty targetObj is what makes UpdateDir and
// Hang do nothing from here on.
void UIStateHoldFurniture::LetGo() {
  if (targetCtrl) targetCtrl->SetOverlayRenderMode(false);
  for (const Piece& carried : loadableCtrls) carried->SetOverlayRenderMode(false);
  touchExcludes.clear();
  targetObj = nullptr;
  ApplyTouchParams();
}

// Checks the current cells by the rule for wall pieces, carpets or other furniture. checkHeight
// goes into the checks and is then used as the height to stand at. The carpet check does not take
// it, so a carpet keeps the 0 from Hold.
void UIStateHoldFurniture::UpdatePos() {
  if (isWallType) SnapToWall();
  GridSystem& grid = GridSystem::Instance();
  GridRect cells = posData.GetGridRect();
  if (isWallType) {
    isPlaceable = grid.IsPlaceableIndoorHangable(cells, loadedTotalHeight, hangingHeight, checkHeight);
  } else if (targetCtrl->PlacementType() == FurniturePlacement::Carpet) {
    isPlaceable = grid.IsPlaceableIndoorCarpet(cells);
  } else {
    isPlaceable = grid.IsPlaceableIndoor(cells, loadedTotalHeight, checkHeight);
  }
  // A new piece has its flat grid at the height it would stand at, one that is already placed has
  // it at 0.
  if (placementGrid) placementGrid->SetArea(cells, targetInstance.No() == 0 ? checkHeight : 0, isPlaceable, true);
  if (placementCubeGrid) placementCubeGrid->SetArea(cells, loadedTotalHeight, checkHeight, isPlaceable, true);
}

// Writes posData to the held piece and derives the places of the carried ones from it. Only the
// held piece gets its direction here; UpdateDir turns the others.
void UIStateHoldFurniture::Draw(bool floating) {
  targetCtrl->Placement.SetDirection(posData.Direction);
  // A piece on a wall stays at its height even if something is in its way there.
  float height = isWallType ? hangingHeight : checkHeight;
  auto put = [&](FurnitureController& piece, GridPos onIt, float above) {
    piece.Placement.SetGridPos({posData.GridPos.gridX + onIt.gridX, posData.GridPos.gridY + onIt.gridY});
    piece.Placement.SetPlacePos(posData.PlacePos + MathFunctions::GetLogicPosByGridPos(onIt));
    piece.UpdatePlacePhysics(floating, height + above);
  };
  put(*targetCtrl, {}, 0);
  // The carried pieces keep their places on the held one. The data still has all positions from before they were picked
  // up.
  const FurnitureData& before = *targetCtrl->Data;
  // Compares the direction in the data with the present one. As it starts from the data each time,
  // several turns in a row do not add up errors.
  float turned =
      MathFunctions::GetAngleFromDirection(before.Direction) - MathFunctions::GetAngleFromDirection(posData.Direction);
  for (const Piece& carried : loadableCtrls) {
    const FurnitureData& own = *carried->Data;
    // With the held piece at (4, 6) and a carried one at (5, 6) in the data, the offset is (1, 0).
    // It is then rotated by the turn so far and added to the new cell.
    GridPos onIt(own.GridPos.gridX - before.GridPos.gridX, own.GridPos.gridY - before.GridPos.gridY);
    onIt.Rotate(turned / engine::kDegrees);
    put(*carried, onIt, own.PlaceHeight - before.PlaceHeight);
  }
}

// UpdatePos comes first because it may move a wall piece to another cell, and that cell is the one
// to copy to the place position. Draw needs the results of both.
void UIStateHoldFurniture::Snap() {
  UpdatePos();
  posData.SetGridPosToPlacePos();
  Draw(false);
}

void UIStateHoldFurniture::ShowBar() const {
  ShowMoveIndoor(!isWallType, isWallType, isPlaceable, !loadableCtrls.empty(), targetInstance.No() != 0, false, false,
                 false);
}

void UIStateHoldFurniture::Settle() {
  Snap();
  ShowBar();
}

InputResult UIStateHoldFurniture::OnTouchMove(const Ray& ray, const Vector3& screenPos) {
  // If the touch is not followed or hits nothing to aim at, the piece stays where it was last
  // drawn.
  if (!FollowTouch(screenPos) || !Aim(posData, ray, LayerDef::maskForPlaceHang)) return InputResult::Override;
  UpdatePos();
  if (isWallType) {
    // The piece floats freely, but not beyond its wall.
    auto inner = [](float a, float b) { return std::abs(a) < std::abs(b) ? a : b; };
    // On each axis the coordinate nearer to 0 is taken. If the wall position is (5, 2) and the
    // finger is at (6.3, 1.4), the piece is drawn at (5, 1.4).
    engine::Vector2 onWall = posData.GetLogicPos();
    posData.SetPlacePos({inner(posData.PlacePos.x, onWall.x), inner(posData.PlacePos.y, onWall.y)});
  } else {
    OnDragged();
  }
  Draw(true);
  return InputResult::Override;
}

// The carried pieces are turned one by one, because Draw moves them but leaves their direction
// alone.
void UIStateHoldFurniture::UpdateDir() {
  if (!targetObj) return;
  TurnAboutPivot(PlaceHelper::Turn(posData.Direction));
  for (const Piece& carried : loadableCtrls)
    carried->Placement.SetDirection(PlaceHelper::Turn(carried->Placement.Direction));
  Snap();
  ShowBar();
}

// Moves a hanging piece up or down within the room. If kRoomHeight were 3 and the piece 1.2 high,
// a step from 1.7 to 1.9 would end at 1.8. The lower limit is applied last, so a piece higher than
// the room ends at 0 and not below it.
void UIStateHoldFurniture::Hang(float step) {
  if (!targetObj) return;
  hangingHeight = std::max(std::min(hangingHeight + step, kRoomHeight - targetCtrl->Data->ObjHeight()), 0.f);
  Snap();
  ShowBar();
}

// Packs a cell and a height for the server, with the cell narrowed to 16 bits. A height that adds
// up to 1.4999 becomes 1.5009 before the conversion and so still counts as 1.5.
std::shared_ptr<Kivra::GrPos3> UIStateHoldFurniture::PositionOf(GridPos cell, float height) {
  auto pos = std::make_shared<Kivra::GrPos3>();
  pos->SetX(static_cast<std::int16_t>(cell.gridX));
  pos->SetY(static_cast<std::int16_t>(cell.gridY));
  // The heights of stacked pieces may add up to a little less than the tenth that is meant.
  pos->SetZ(ToHeightShort(height + 0.001f));
  return pos;
}

void UIStateHoldFurniture::ShowHouseTooltip(std::int32_t prosperityBefore) {
  if (auto* tooltip = WidgetManager::Instance().Show<TooltipHouse>()) tooltip->UpdateView(prosperityBefore);
}
