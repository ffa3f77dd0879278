#pragma once

#include "engine/platform/DateTime.h"

// Players invite others with a code. (The beginning of it.)
class InvitationCodeLogic {
 public:
  // The player has finished the tutorial; soon afterwards codes are no longer taken.
  static inline engine::DateTime ActivityStartTime;
};
