#pragma once

#include "engine/platform/Log.h"

// The one part of the interface that a tutorial lets the player touch. (The beginning of it.)
class CutsceneUITrigger {
 public:
  static void ClearTrigger(bool /*hideArrow*/) { engine::Pending("CutsceneUITrigger.ClearTrigger"); }
  // Nothing at all can be touched.
  static void SetDummyExclusiveTouchTarget() { engine::Pending("CutsceneUITrigger.SetDummyExclusiveTouchTarget"); }
};
