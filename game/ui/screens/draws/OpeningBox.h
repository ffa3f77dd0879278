#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace engine {
class Animation;
}

// A box that opens whenever it becomes active. Its art is a UI/DrawParts/Box.
class OpeningBox : public engine::Component {
 public:
  void OnEnable() override;

  engine::Ref<engine::Animation> animation;

 protected:
  // What follows the opening.
  virtual engine::Routine Play() = 0;
};

// What comes out of a box, and when: its clip says so.
class GachaBoxEffect final : public engine::Component {
 public:
  void SetItemActiveAmt();
  void SetBoxDestory();

  engine::Event OnItemActiveAmt;
};
