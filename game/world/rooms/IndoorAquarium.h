#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <array>

namespace engine {
class Animation;
class BoxCollider;
}  // namespace engine

// The room of the aquarium. For each grade it has a river tank and a sea tank, and for each tank a camera that shows it
// from nearby.
class IndoorAquarium final : public engine::Component {
 public:
  using Habitat = Kivra::Blueprint::FishHabitat;

  // Shows the tanks of this grade. Does nothing if there is no such grade.
  void SetCurrentGrade(int grade);

  // These return parts of the tank that is shown: the box in which its fish swim, the animation of its sinking food,
  // and its tin of food.
  engine::BoxCollider* GetCurrentCollider(Habitat habitat) const;
  engine::Animation* GetCurrentAnim(Habitat habitat) const;
  engine::SceneObject* GetCurrentFeed(Habitat habitat) const;

  void ActiveCamera(Habitat habitat, int grade);
  void DeactiveCamera();

  using Part = engine::Ref<engine::SceneObject>;
  Part seaTank_1, riverTank_1, seaTank_2, riverTank_2, seaTank_3, riverTank_3;
  Part seaCamera_1, riverCamera_1, seaCamera_2, riverCamera_2, seaCamera_3, riverCamera_3;  // all have the same parent
  Part currentSea, currentRiver;

 private:
  template <class T>
  T* OfCurrentTank(Habitat habitat) const;
};
