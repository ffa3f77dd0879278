#pragma once

#include "game/net/signin/AuthContext.h"

// Signs in to have the player's avatar deleted. Nothing in the game uses this.
class AuthCtxUnregister final : public AuthContext {
 public:
  std::int64_t TownID() const override { return 0; }

  void OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) override;
  void OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) override;
  void OnTSAccountAuthAck(std::shared_ptr<Kivra::TSAccountAuthAck>) override {}
  void OnAvatarUnregisterAck(std::shared_ptr<Kivra::AvatarUnregisterAck> ack) override;
  engine::Routine OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack) override;
};
