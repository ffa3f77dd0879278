#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>

// An avatar's experience. The Fx values are those on display: they rise when the effect of a reward has ended.
class AvatarStatData {
 public:
  std::int32_t Exp() const { return exp; }
  void SetExp(std::int32_t value);
  // Sets the displayed values to the real ones.
  void ResetFX();

  std::int32_t MaxExp = 0;  // needed to complete the level
  std::int32_t FxExp = 0, FxMaxExp = 0;
  engine::DateTime ExpChangedAt;

 private:
  std::int32_t exp = 0;
};
