/*
 * Holds one new piece of furniture over the room and asks the server to add it where the player
 * confirms. Enter() spawns a model under an ID that has only a type, and hands it to Hold(). From
 * then on posData, checkHeight and isPlaceable describe its place, and OkPlace() sends the first
 * two. The answer leads back to the catalogue through CancelPlace(), and Leave() removes the model
 * in either case.
 */
#include "game/interaction/placement/indoor/UIStatePlaceIndoor.h"

#include "engine/scene/Guarded.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorReady.h"
#include "game/net/requests/HouseRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/rooms/PlaceIndoorWidget.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"

UIStatePlaceIndoor::UIStatePlaceIndoor(IdentifierType targetIdType, std::int32_t targetRefId,
                                       const Vector3& touchScreenPos)
    : UIStateHoldFurniture(UIState::PlaceIndoor), targetIdType(targetIdType), targetRefId(targetRefId) {
  lastTargetDragPos = touchScreenPos;
}

void UIStatePlaceIndoor::Enter() {
  UIStateHoldFurniture::Enter();
  WidgetManager::Instance().Hide(PlaceIndoorWidget::kID);
  auto data = std::make_shared<FurnitureData>();
  data->Set({targetIdType}, targetRefId);
  data->SetPos(CalcStartPos(), Direction::South);
  // The height matters only for a piece that hangs on a wall: one that is 1 high starts at 3 - 1 =
  // 2, so its top is at the room height. If Spawn() returns nothing, nothing is held.
  if (auto piece = FurnitureManager::Instance().Spawn(data)) Hold(piece, kRoomHeight - data->ObjHeight());
}

void UIStatePlaceIndoor::Leave() {
  DestroyRecommend();
  LetGo();
  FurnitureManager::Instance().Despawn({IdentifierType::Furniture});
  FurnitureManager::Instance().Despawn({IdentifierType::Mannequin});
  UIStateHoldFurniture::Leave();
}

InputResult UIStatePlaceIndoor::OnTouchEnd(const Ray&, const Vector3&) {
  if (targetObj) Snap();
  if (!isWaiting_) ShowBar();
  EndTouch();
  return InputResult::Override;
}

void UIStatePlaceIndoor::OkPlace() {
  // isWaiting_ is set only if the piece fits, so a refused attempt does not block a later one,
  // while a second tap during the request ends here.
  if (!isPlaceable || std::exchange(isWaiting_, true)) return;
  PlayPlaceFx(posData.AreaSize->Width());
  // The prosperity is copied before the request, because the tooltip shows the change from the old
  // value. CancelPlace() comes last, since it replaces this state.
  auto onAnswer = [this, prosperity = Me().Prosperity] {
    ShowHouseTooltip(prosperity);
    CancelPlace();
  };
  NetworkHelper::SendDecoItemAdd(targetRefId, PositionOf(posData.GridPos, checkHeight), posData.Direction, {})
      ->Releasing(NetworkHelper::Guard(engine::Guarded(this, onAnswer)));
  LetGo();
}

void UIStatePlaceIndoor::CancelPlace() {
  UIManager::Instance().ChangeState(std::make_shared<UIStatePlaceIndoorReady>());
}

void UIStatePlaceIndoor::SetRecommendPos(GridPos gridPos, const Kivra::GrSize& size, engine::Vector2 pivotOffset) {
  recommended_.Show(gridPos, size, pivotOffset);
}

void UIStatePlaceIndoor::OnDragged() { recommended_.Watch(MathFunctions::GetLogicPosByGridPos(posData.GridPos)); }
