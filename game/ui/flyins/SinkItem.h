#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/flyins/FlyInEffect.h"

// Something that the player has spent. It pops up where it was used, and fades while it sinks.
class SinkItem final : public FlyInEffect {
 public:
  void SetItemTexture(std::shared_ptr<engine::Texture> texture) { SetChildTexture("Child/Icon", std::move(texture)); }

  void Start() override;

  std::string value;   // the amount
  bool isDown = true;  // false if it rises instead

 private:
  engine::Routine Play();
  void Sink(float progress);
};
