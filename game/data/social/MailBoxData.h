#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Subscription.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The game's mail to the player.
class MailBoxData final : public LockableBase {
 public:
  explicit MailBoxData(const std::shared_ptr<Kivra::AvatarMail>& mail) { Set(mail); }

  // Without mail the box is empty, and is soon asked for again.
  void Set(const std::shared_ptr<Kivra::AvatarMail>& mail);

  std::vector<std::shared_ptr<Kivra::Mail>> Items;
  engine::ReactiveValue<engine::DateTime> WillExpireAt;
  engine::Stamp UpdatedAt;  // the mailbox
  engine::Subscription NextRequest;
};
