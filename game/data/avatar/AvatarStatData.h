#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>

// An avatar's experience: the real one, and the one that is shown until the effect that brings the rest has landed.
class AvatarStatData {
 public:
  std::int32_t Exp() const { return exp; }
  void SetExp(std::int32_t value);
  // Lets everything that is shown be what it really is.
  void ResetFX();

  std::int32_t MaxExp = 0;  // completes the level
  std::int32_t FxExp = 0, FxMaxExp = 0;
  engine::DateTime ExpChangedAt;

 private:
  std::int32_t exp = 0;
};
