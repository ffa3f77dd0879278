#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Ref.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/wire/Forward.h"

class RecommendGrid;
namespace engine {
class SceneObject;
}

// Marks where a tutorial wants the player to place something: the cells pulse, and an arrow points at them.
class RecommendedArea {
 public:
  // Does nothing if the area is already shown.
  void Show(GridPos cell, const Kivra::GrSize& areaSize, engine::Vector2 pivotOffset);
  bool IsShown() const;
  void Destroy();

  // Call this with the position of the held object: the arrow disappears while the object is over the cells.
  void Watch(engine::Vector2 placePos);

 private:
  void SetArrowBobbing(bool bobs);

  engine::Ref<RecommendGrid> recommedGrid;
  engine::Ref<engine::SceneObject> recommedArrow;
  int tweenID = 0, tweenArrowID = 0;
  bool isHideArrow = false;
};
