#pragma once

#include "engine/platform/DateTime.h"

// Players invite others with a code. (The beginning of it.)
class InvitationCodeLogic {
 public:
  // The time for entering a code begins with level 3.
  static void CheckLevelAndRecordStartTime(std::int32_t level);

  // The player has finished the tutorial; soon afterwards codes are no longer taken.
  static inline engine::DateTime ActivityStartTime;
};
