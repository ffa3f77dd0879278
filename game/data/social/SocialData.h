#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>

class HouseData;
class ResidentData;

// What was last learnt of a player. It is good for some minutes.
class SocialData {
 public:
  // From the town that the player is in, whose owner it is about. A town does not tell the owner's guild, so this does
  // not make what is known good for longer.
  void SetAvatarPreview(const std::shared_ptr<ResidentData>& residentData, const std::shared_ptr<HouseData>& houseData,
                        std::int32_t favorRef, std::int32_t favorPoint);
  // Whether they are a friend now.
  void ChangeSocialRelation(bool addAction, std::int32_t favorRef, std::int32_t favorPoint,
                            Kivra::AvatarRelation relation);
  // How long something that was learnt now is good.
  static engine::DateTime NextExpiry();

  std::int64_t AvatarId = 0;
  std::shared_ptr<Kivra::AvatarPreview> AvatarInfo;  // none for somebody unknown
  engine::DateTime CacheExpireAt;
  std::int32_t associationId = 0;
  std::string associationName, associationIcon, associationSign;
};
