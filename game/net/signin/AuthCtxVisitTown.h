#pragma once

#include "game/net/signin/AuthContext.h"

#include <memory>

struct WarpContext;

// The way from the town that is shown to another one: another player's, the guild's, or back home.
class AuthCtxVisitTown final : public AuthContext {
 public:
  // A guild's town has the guild's number in allianceID; 0 is a player's.
  // The context, if any, is the player's once they are let in.
  AuthCtxVisitTown(std::int64_t townID, std::int32_t townRefID, bool tryVisitHouse, std::int32_t allianceID,
                   std::shared_ptr<WarpContext> warpCtx = nullptr);

  std::int64_t TownID() const override { return townID_; }
  std::int32_t AllianceID() const override { return allianceID_; }

  void OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) override;
  void OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) override;
  void OnAvatarTownLoginPrepare(std::shared_ptr<Kivra::AvatarTownLoginPrepareAck> ack) override;
  void OnTSAccountAuthAck(std::shared_ptr<Kivra::TSAccountAuthAck> ack) override;
  engine::Routine OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack) override;

 private:
  const std::int64_t townID_;
  std::int32_t townRefID_;
  const bool tryVisitHouse_;
  const std::int32_t allianceID_;
  const std::int64_t homeTownID_;
  const std::shared_ptr<WarpContext> warpCtx_;
};
