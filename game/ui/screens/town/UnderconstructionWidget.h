#pragma once

#include "engine/platform/DateTime.h"
#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

class Identity;

// How long a building still takes. (The beginning of it.)
class UnderconstructionWidget final : public PopupBaseType0 {
 public:
  void SetBuildTimeData(Identity*, engine::DateTime) { engine::Pending("UnderconstructionWidget.SetBuildTimeData"); }
};
