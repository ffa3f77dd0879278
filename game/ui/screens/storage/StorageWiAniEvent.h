#pragma once

#include "engine/scene/Component.h"

// The larger store lands with a bang, and then sways.
class StorageWiAniEvent final : public engine::Component {
 public:
  void PlayFirstAni();
  // The first clip calls this at its end.
  void OnFirstAniCompateEvent();
};
