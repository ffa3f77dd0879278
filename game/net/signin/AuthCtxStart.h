#pragma once

#include "game/net/signin/AuthContext.h"
#include "schema/wire/Forward.h"

// The sign-in after the game's start, into the player's own town. A player who has no town yet makes an avatar first.
class AuthCtxStart final : public AuthContext {
 public:
  std::int64_t TownID() const override { return townID_; }

  void OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) override;
  void OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) override;
  void OnTSAccountAuthAck(std::shared_ptr<Kivra::TSAccountAuthAck> ack) override;
  void OnAvatarRegisterAck(std::shared_ptr<Kivra::AvatarRegisterAck> ack) override;
  engine::Routine OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack) override;

  // Returns whether the server has sent all data of the town.
  bool IsTownReady() const { return isTownReady_; }
  // Loads the player's own town. HomeArrival chooses the place where the player appears.
  engine::Routine LoadTown();

 private:
  static engine::Routine Load(std::shared_ptr<AuthCtxStart> self);

  std::int64_t townID_ = 0;  // 0 if the account has no town yet
  std::int32_t tutorialVersion_ = 0;
  bool isTownReady_ = false;
  std::shared_ptr<Kivra::AvatarBag> avatarBag_;
  std::shared_ptr<Kivra::TownBag> townBag_;
  std::shared_ptr<Kivra::AssociationBag> associationBag_;
};
