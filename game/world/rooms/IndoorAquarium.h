#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <array>

namespace engine {
class Animation;
class BoxCollider;
}  // namespace engine

// The aquarium's room. It has a river tank and a sea tank for each grade, and a camera that looks closely at each.
class IndoorAquarium final : public engine::Component {
 public:
  using Habitat = Kivra::Blueprint::FishHabitat;

  // A grade that it does not have changes nothing.
  void SetCurrentGrade(int grade);

  // Of the tank that is shown: where its fish swim, the food that sinks in it, and the tin that it comes from.
  engine::BoxCollider* GetCurrentCollider(Habitat habitat) const;
  engine::Animation* GetCurrentAnim(Habitat habitat) const;
  engine::SceneObject* GetCurrentFeed(Habitat habitat) const;

  void ActiveCamera(Habitat habitat, int grade);
  void DeactiveCamera();

  using Part = engine::Ref<engine::SceneObject>;
  Part seaTank_1, riverTank_1, seaTank_2, riverTank_2, seaTank_3, riverTank_3;
  Part seaCamera_1, riverCamera_1, seaCamera_2, riverCamera_2, seaCamera_3, riverCamera_3;  // below one parent
  Part currentSea, currentRiver;

 private:
  template <class T>
  T* OfCurrentTank(Habitat habitat) const;
};
