#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/SceneObject.h"

class CharacterBase;

// Keeps an effect or a sign beside a character or an object, as if it were its child, for a while or for good.
class AttachAsChild final : public engine::Component {
 public:
  const engine::Ref<engine::SceneObject>& Target() const { return target_; }
  void SetTarget(engine::SceneObject* target);

  void Start() override;
  void Update() override;

  engine::Vector3 targetOffset;
  float time = 0;  // seconds until this object is destroyed; 0 means never

 private:
  double startTime_ = 0;
  engine::Ref<engine::SceneObject> target_;
  engine::Ref<CharacterBase> character_;
};
