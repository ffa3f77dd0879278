#pragma once

#include "engine/routine/Routine.h"
#include "game/net/signin/IAuthContext.h"

#include <cstdint>
#include <memory>
#include <string>

class IJob;

// Base class of all sign-ins. Knows who signs in, tries again if the player's last session is still open, and ends the
// sign-in if the connection is lost meanwhile.
class AuthContext : public IAuthContext, public std::enable_shared_from_this<AuthContext> {
 public:
  std::int64_t UserID() const override;
  std::int64_t AvatarID() const override;
  std::int32_t AllianceID() const override { return 0; }

  void OnDSDisconnected() override;
  void OnTSDisconnected() override;
  void OnAvatarTownLoginPrepare(std::shared_ptr<Kivra::AvatarTownLoginPrepareAck>) override {}
  void OnAvatarRegisterAck(std::shared_ptr<Kivra::AvatarRegisterAck>) override {}
  void OnAvatarUnregisterAck(std::shared_ptr<Kivra::AvatarUnregisterAck>) override {}

  // Runs a job that brings the player into the town. If the job throws, ends the sign-in and tells the player.
  static engine::Routine Arrive(engine::Routine job);
  static engine::Routine Arrive(std::shared_ptr<IJob> job);

 protected:
  // Called when the dispatch server has booked a place in the town. Keeps the address of the town server.
  void SetBooked(const Kivra::DSTownBookingAck& ack);
  void BeginTownSession();
  // Starts the sign-in again after a short wait. Returns false if that has been tried already.
  bool RetryAfterDuplicatedSession();

 private:
  std::int32_t authRetry_ = 0;
  std::string townServerIp_;
  std::int32_t townServerPort_ = 0;
};
