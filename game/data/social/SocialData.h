#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

class HouseData;
class ResidentData;

// The latest data about another player. It expires after some minutes.
class SocialData {
 public:
  // Takes over the data of the owner of the shown town. That lacks the four Association fields of AvatarInfo, so the
  // expiry time stays the same.
  void SetAvatarPreview(const std::shared_ptr<ResidentData>& residentData, const std::shared_ptr<HouseData>& houseData,
                        std::int32_t favorRef, std::int32_t favorPoint);
  // Updates whether the other player is the player's friend.
  void ChangeSocialRelation(bool addAction, std::int32_t favorRef, std::int32_t favorPoint,
                            Kivra::AvatarRelation relation);
  // Returns the time at which data that arrives now expires.
  static engine::DateTime NextExpiry();

  std::int64_t AvatarId = 0;
  std::shared_ptr<Kivra::AvatarPreview> AvatarInfo;  // nullptr if the player is unknown
  engine::DateTime CacheExpireAt;
  std::int32_t associationId = 0;
  std::string associationName, associationIcon, associationSign;
};
