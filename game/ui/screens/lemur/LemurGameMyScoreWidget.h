#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// The player's score in the lemur game, with a counter for each kind of gem. (The beginning of it.)
class LemurGameMyScoreWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LemurGame MyScore Widget";

  // The panel's own for a kind that has no counter.
  engine::Vector3 GetEffectTargetPosition(std::int32_t gemRefID) const {
    engine::SceneObject* view = viewTransform ? viewTransform.Get() : object;
    engine::SceneObject* counter = view->Find("gems/grid/" + std::to_string(gemRefID) + "/fx");
    return (counter ? counter : object)->Position();
  }
};
