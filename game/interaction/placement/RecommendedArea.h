#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/wire/Forward.h"

class RecommendGrid;
namespace engine {
class SceneObject;
}

// Where a tutorial wants something put: cells that pulse, under an arrow.
class RecommendedArea {
 public:
  // Once, until it is destroyed.
  void Show(GridPos cell, const Kivra::GrSize& areaSize, engine::Vector2 pivotOffset);
  bool IsShown() const;
  void Destroy();

  // The arrow makes room while what the player holds is over the cells.
  void Watch(engine::Vector2 placePos);

 private:
  void SetArrowBobbing(bool bobs);

  engine::Ref<RecommendGrid> recommedGrid;
  engine::Ref<engine::SceneObject> recommedArrow;
  int tweenID = 0, tweenArrowID = 0;
  bool isHideArrow = false;
};
