#pragma once

#include "game/net/signin/AuthContext.h"

#include <memory>

struct WarpContext;

// Brings the player from the town that is shown to another one: another player's, the guild's or their own.
class AuthCtxVisitTown final : public AuthContext {
 public:
  // `allianceID` is the guild whose town is visited, or 0 for a player's town. `warpCtx` may be nullptr; otherwise it
  // becomes the player's WarpCtx when the server lets them in.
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
