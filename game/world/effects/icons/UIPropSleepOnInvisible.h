#pragma once

#include "engine/scene/Component.h"

#include <vector>

// Stops an icon's turning and bobbing while no camera sees it.
class UIPropSleepOnInvisible final : public engine::Component {
 public:
  void OnBecameVisible() { SetAwake(true); }
  void OnBecameInvisible() { SetAwake(false); }

  void Start() override;

 private:
  void SetAwake(bool isAwake);

  std::vector<engine::Ref<engine::Component>> movers_;
};
