#pragma once

#include "engine/scene/Component.h"

#include <vector>

// An icon that nobody sees neither turns to the camera nor bobs.
class UIPropSleepOnInvisible final : public engine::Component {
 public:
  void OnBecameVisible() { SetAwake(true); }
  void OnBecameInvisible() { SetAwake(false); }

  void Start() override;

 private:
  void SetAwake(bool isAwake);

  std::vector<engine::Ref<engine::Component>> movers_;
};
