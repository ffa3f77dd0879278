#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Subscription.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The mail from other players.
class SocialMailBoxData final : public LockableBase {
 public:
  explicit SocialMailBoxData(const std::shared_ptr<Kivra::AvatarSocialMail>& mail) { Set(mail); }

  // If `mail` is nullptr, the mailbox is empty and is soon requested again.
  void Set(const std::shared_ptr<Kivra::AvatarSocialMail>& mail);

  std::vector<std::shared_ptr<Kivra::SocialMail>> Items;
  engine::ReactiveValue<engine::DateTime> WillExpireAt;
  engine::Stamp UpdatedAt;  // when the mailbox changed
  engine::Subscription NextRequest;
};
