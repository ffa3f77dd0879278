#pragma once

#include "engine/scene/SceneObject.h"

namespace engine {
class Animation;
}

// A breath of wind that is seen to pass: an animation that starts with it. There are three kinds, each with a clip of
// its name.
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
