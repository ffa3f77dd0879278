#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Subscription.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// What other players have sent.
class SocialMailBoxData final : public LockableBase {
 public:
  explicit SocialMailBoxData(const std::shared_ptr<Kivra::AvatarSocialMail>& mail) { Set(mail); }

  // Without mail the box is empty, and is soon asked for again.
  void Set(const std::shared_ptr<Kivra::AvatarSocialMail>& mail);

  std::vector<std::shared_ptr<Kivra::SocialMail>> Items;
  engine::ReactiveValue<engine::DateTime> WillExpireAt;
  engine::Stamp UpdatedAt;  // the mailbox
  engine::Subscription NextRequest;
};
