#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {
class Animation;
}

// A visible gust of wind. Each of the three classes below plays the animation clip with the name of the class.
class WindTrailRenderer : public engine::Component {
 public:
  void Start() override;
  void AniPlaymm();

  engine::Ref<engine::Animation> anim;
};

class WindTrailRendererA01 final : public WindTrailRenderer {
 public:
  engine::Ref<engine::SceneObject> gameObject1;
};
class WindTrailRendererB01 final : public WindTrailRenderer {};
class WindTrailRendererC01 final : public WindTrailRenderer {};
