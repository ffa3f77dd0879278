#pragma once

#include "game/net/signin/AuthContext.h"

// Brings the player back to their own town after a visit has failed.
class AuthCtxRecoverToMyTown final : public AuthContext {
 public:
  std::int64_t TownID() const override { return AvatarID(); }

  void OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) override;
  void OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) override;
  void OnTSAccountAuthAck(std::shared_ptr<Kivra::TSAccountAuthAck> ack) override;
  engine::Routine OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack) override;
};
