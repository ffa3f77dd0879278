#include "game/ui/screens/invitation/InvitationCodeLogic.h"

#include "game/net/requests/RequestFrame.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Town.h"

void InvitationCodeLogic::CheckLevelAndRecordStartTime(std::int32_t level) {
  constexpr std::int32_t kFirstLevel = 3;
  if (level != kFirstLevel) return;
  NetworkHelper::SendToTS(std::make_shared<Kivra::AvatarCompleteTutorialReq>());
  NetworkHelper::WithResult<Kivra::AvatarQueryTimeAck>(
      NetworkHelper::SendToTS(std::make_shared<Kivra::AvatarQueryTimeReq>()),
      [](auto& ack) { ActivityStartTime = ack->Date(); });
}
