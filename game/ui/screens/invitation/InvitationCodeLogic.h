#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>
#include <string>

// A player who was invited can enter the code of the friend who invited them, once, in the days after reaching level 3,
// and gets a reward for it.
class InvitationCodeLogic {
 public:
  // Call this with each new level. At level 3 it asks for the servers' time, when the days for entering a code begin.
  static void CheckLevelAndRecordStartTime(std::int32_t level);
  static void SendInvitationBindReq(std::string code, std::int32_t rewardId);
  static void ShowInvitationTips(bool success);

  static inline engine::DateTime ActivityStartTime;
};
