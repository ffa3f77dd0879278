#pragma once

#include "game/data/chat/ChatRing.h"
#include "game/foundation/LockableBase.h"

// The chat of the player's guild. It is locked while the player has scrolled back to older messages.
class AssociationChatData final : public ChatRing, public LockableBase {
 public:
  AssociationChatData() : ChatRing(GameConfig::UI::TownChatMaxCount) {}

  using ChatRing::Add;
};
