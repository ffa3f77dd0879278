#include "game/interaction/placement/indoor/UIStatePlaceIndoor.h"

#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "engine/tween/PositionTween.h"
#include "engine/tween/Tweens.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/foundation/LayerDef.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorReady.h"
#include "game/net/requests/HouseRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/grid/meshes/PlacementGrids.h"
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
  WidgetManager::Instance().Hide("Place Indoor Widget");
  auto data = std::make_shared<FurnitureData>();
  data->Set({targetIdType}, targetRefId);
  data->SetPos(CalcStartPos(), Direction::South);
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
  if (!isWaiting) ShowBar();
  EndTouch();
  return InputResult::Override;
}

void UIStatePlaceIndoor::OkPlace() {
  if (!isPlaceable || std::exchange(isWaiting, true)) return;
  PlayPlaceFx(posData.AreaSize->Width());
  auto onAnswer = [this, prosperity = DataManager::Instance().MyAvatar->Prosperity] {
    ShowHouseTooltip(prosperity);
    CancelPlace();
  };
  NetworkHelper::SendDecoItemAdd(targetRefId, PositionAt(checkHeight), posData.Direction, WhileCurrent(onAnswer));
  LetGo();
}

void UIStatePlaceIndoor::CancelPlace() {
  UIManager::Instance().ChangeState(std::make_shared<UIStatePlaceIndoorReady>());
}

void UIStatePlaceIndoor::SetRecommendPos(GridPos gridPos, const Kivra::GrSize& size, engine::Vector2 pivotOffset) {
  if (recommedGrid && recommedArrow) return;
  DestroyRecommend();
  float height = std::max(MathFunctions::GetRaycastHeightByGridPos(gridPos, LayerDef::maskForGround), -1.f);
  if (auto* area = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "FX_PlacementGrid2", nullptr)) {
    recommedGrid = area->GetComponent<RecommendGrid>();
    recommedGrid->SetRecommendArea(MathFunctions::GetGridRectBySize(gridPos, Direction::South, size, pivotOffset),
                                   height);
    auto pulse = [material = area->GetComponentInChildren<engine::Renderer>()->Material()](float alpha) {
      engine::Color color = material->GetColor("_Color");
      color.a = alpha;
      material->Set("_Color", color);
    };
    engine::Tweens::Value(area, 0.25f, 0.75f, 0.6f, pulse).Ease(engine::EaseType::easeOutQuad).PingPong();
  }
  recommedArrow = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, "ICON_3D_TargetPosA01", nullptr);
  if (!recommedArrow) return;
  recommedArrow->SetPosition(
      MathFunctions::GetWorldPhysicPosByLogicPos(MathFunctions::GetLogicPosByGridPos(gridPos) - pivotOffset, height));
  GOHelper::SetLayerRecursively(recommedArrow.Get(), LayerDef::overlay);
}

// Their tweens end with them.
void UIStatePlaceIndoor::DestroyRecommend() {
  if (auto area = std::exchange(recommedGrid, nullptr)) area->object->Destroy();
  if (auto arrow = std::exchange(recommedArrow, nullptr)) arrow->Destroy();
  isHideArrow = false;
}

void UIStatePlaceIndoor::OnDragged() {
  engine::Vector2 cell = MathFunctions::GetLogicPosByGridPos(posData.GridPos);
  if (recommedGrid && recommedArrow) SetArrowLowered(recommedGrid->IsInRectByPos(cell.x, cell.y));
}

// It sinks into the floor while the piece is where it should be.
void UIStatePlaceIndoor::SetArrowLowered(bool lowered) {
  if (std::exchange(isHideArrow, lowered) == lowered) return;
  engine::SceneObject* arrow = recommedArrow.Get();
  auto setBobbing = [arrow](bool on) {
    GOHelper::SetLayerRecursively(arrow, on ? LayerDef::overlay : 0);
    engine::SceneObject* model = GOHelper::FindChild(arrow, "m");
    if (auto* bobbing = model ? model->GetComponent<engine::PositionTween>() : nullptr) bobbing->SetEnabled(on);
  };
  engine::Tweens::Cancel(tweenArrowID);
  if (lowered) setBobbing(false);
  auto move =
      engine::Tweens::MoveLocalY(arrow, lowered ? arrow->Position().y - 5 : recommedGrid->GetOriginHeight(), 0.5f);
  if (!lowered) move.OnComplete([setBobbing] { setBobbing(true); });
  tweenArrowID = move.Ease(engine::EaseType::easeInCubic).Id();
}
