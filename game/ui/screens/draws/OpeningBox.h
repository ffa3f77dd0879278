#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {
class Animation;
}

// A box that opens whenever it becomes active. Its template is UI/DrawParts/Box.
class OpeningBox : public engine::Component {
 public:
  void OnEnable() override;

  engine::Ref<engine::Animation> animation;

 protected:
  // Starts together with the opening, and does what follows it.
  virtual engine::Routine Play() = 0;
};

// Receives the events of the box's animation: the prizes come out, and the box disappears.
class GachaBoxEffect final : public engine::Component {
 public:
  void SetItemActiveAmt();
  void SetBoxDestory();

  engine::Event OnItemActiveAmt;
};
