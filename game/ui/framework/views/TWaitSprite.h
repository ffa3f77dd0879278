#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}
class TButtonEnabler;

// A turning sign on a button or a dialog that waits for an answer. The button cannot be pressed meanwhile.
class TWaitSprite final : public engine::Component {
 public:
  int depth = 0;
  engine::Ref<TButtonEnabler> buttonEnabler;

  void Play();
  void Stop();

  void Update() override;

 private:
  engine::SceneObject* Target();

  engine::Ref<engine::Sprite> targetWidget;  // created at the first use
  bool playing = false;
  int tweenID = 0;
};
