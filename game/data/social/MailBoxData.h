#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Subscription.h"
#include "game/foundation/LockableBase.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The player's mail from the game itself.
class MailBoxData final : public LockableBase {
 public:
  explicit MailBoxData(const std::shared_ptr<Kivra::AvatarMail>& mail) { Set(mail); }

  // If `mail` is nullptr, the mailbox is empty and is requested again after ten minutes.
  void Set(const std::shared_ptr<Kivra::AvatarMail>& mail);

  std::vector<std::shared_ptr<Kivra::Mail>> Items;
  engine::ReactiveValue<engine::DateTime> WillExpireAt;
  engine::Stamp UpdatedAt;  // when the mailbox changed
  engine::Subscription NextRequest;
};
