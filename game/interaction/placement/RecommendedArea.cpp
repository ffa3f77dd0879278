/*
 * Marks the cells where the player should place something, with a pulsing grid and an arrow above
 * it. Show creates both, Watch sinks the arrow while the held object is inside the area and raises
 * it when the object leaves, and Destroy removes everything. The tween ids are kept so that
 * running animations can be cancelled before their objects go.
 */
#include "game/interaction/placement/RecommendedArea.h"

#include "engine/tween/PositionTween.h"
#include "engine/tween/Tweens.h"
#include "game/foundation/LayerDef.h"
#include "game/world/construction/Construction.h"
#include "game/world/grid/meshes/PlacementGrids.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Building.h"

#include <algorithm>

bool RecommendedArea::IsShown() const { return static_cast<bool>(recommedGrid); }

void RecommendedArea::Show(GridPos cell, const Kivra::GrSize& areaSize, engine::Vector2 pivotOffset) {
  // A complete area stays as it is, even for another cell. If just one part exists, both are built
  // again.
  if (recommedGrid && recommedArrow) return;
  Destroy();
  engine::SceneObject* plane = Construction::SpawnEffect("FX_PlacementGrid2", {});
  if (!plane) return;

  // Ground lower than -1 counts as -1, so a height of -3 gives -1.
  float height = std::max(MathFunctions::GetRaycastHeightByGridPos(cell, LayerDef::maskForGround), -1.0f);
  recommedGrid = plane->GetComponent<RecommendGrid>();
  recommedGrid->SetRecommendArea(
      MathFunctions::GetGridRectBySize(cell, Kivra::Blueprint::Direction::South, areaSize, pivotOffset), height);
  auto pulse = [grid = recommedGrid](float alpha) {
    engine::Color color = grid->recommendColor;
    color.a = alpha;
    grid->SetColor(color);
  };
  tweenID = engine::Tweens::Value(plane, 0.25f, 0.75f, 0.6f, pulse).Ease(engine::EaseType::easeOutQuad).PingPong().Id();

  engine::Vector2 middle = MathFunctions::GetLogicPosByGridPos(cell) - pivotOffset;
  recommedArrow = Construction::SpawnEffect("ICON_3D_TargetPosA01", {middle.x, height, middle.y});
  if (recommedArrow) GOHelper::SetLayerRecursively(recommedArrow.Get(), LayerDef::overlay);
}

void RecommendedArea::Destroy() {
  engine::Tweens::Cancel(std::exchange(tweenID, 0));
  engine::Tweens::Cancel(std::exchange(tweenArrowID, 0));
  if (recommedGrid) std::exchange(recommedGrid, nullptr)->object->Destroy();
  if (recommedArrow) std::exchange(recommedArrow, nullptr)->Destroy();
  isHideArrow = false;
}

void RecommendedArea::Watch(engine::Vector2 placePos) {
  constexpr float kDepth = 5;
  // isHideArrow records on which side of the border the place was last, so repeated calls go on
  // only when it has changed.
  if (!recommedGrid || !recommedArrow || recommedGrid->IsInRectByPos(placePos.x, placePos.y) == isHideArrow) return;
  isHideArrow = !isHideArrow;
  engine::Tweens::Cancel(tweenArrowID);
  if (isHideArrow) SetArrowBobbing(false);

  // Leaving the area raises the arrow to the grid's height, and it bobs again only once it has
  // arrived.
  float height = isHideArrow ? recommedArrow->LocalPosition().y - kDepth : recommedGrid->GetOriginHeight();
  auto tween = engine::Tweens::MoveLocalY(recommedArrow.Get(), height, 0.5f).Ease(engine::EaseType::easeInCubic);
  if (!isHideArrow) tween.OnComplete([this] { SetArrowBobbing(true); });
  tweenArrowID = tween.Id();
}

// Switches the arrow's up and down movement. An arrow that does not move leaves the overlay layer, so that the ground
// hides it.
void RecommendedArea::SetArrowBobbing(bool bobs) {
  GOHelper::SetLayerRecursively(recommedArrow.Get(), bobs ? LayerDef::overlay : 0);
  engine::SceneObject* body = recommedArrow->Find("m");
  if (auto* bobbing = body ? body->GetComponent<engine::PositionTween>() : nullptr) bobbing->SetEnabled(bobs);
}
