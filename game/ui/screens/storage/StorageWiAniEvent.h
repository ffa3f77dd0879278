#pragma once

#include "engine/scene/Component.h"

// Plays the two clips that celebrate a larger store.
class StorageWiAniEvent final : public engine::Component {
 public:
  void PlayFirstAni();
  // Called by the first clip at its end: plays the second one.
  void OnFirstAniCompateEvent();
};
