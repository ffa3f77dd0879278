#pragma once

#include "game/net/signin/AuthContext.h"

// The way to the server that takes the player's avatar back. Nothing in the game offers it.
class AuthCtxUnregister final : public AuthContext {
 public:
  std::int64_t TownID() const override { return 0; }

  void OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) override;
  void OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) override;
  void OnTSAccountAuthAck(std::shared_ptr<Kivra::TSAccountAuthAck>) override {}
  void OnAvatarUnregisterAck(std::shared_ptr<Kivra::AvatarUnregisterAck> ack) override;
  engine::Routine OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack) override;
};
