#pragma once

#include "engine/platform/time/DateTime.h"

#include <cstdint>
#include <string>

// Whoever was invited can say so with a code, once, in the days after reaching level 3, and is rewarded for it.
class InvitationCodeLogic {
 public:
  // The time for it begins with that level.
  static void CheckLevelAndRecordStartTime(std::int32_t level);
  static void SendInvitationBindReq(std::string code, std::int32_t rewardId);
  static void ShowInvitationTips(bool success);

  static inline engine::DateTime ActivityStartTime;
};
