#pragma once

#include "engine/routine/Routine.h"
#include "game/net/signin/IAuthContext.h"

#include <cstdint>
#include <memory>
#include <string>

class IJob;

// What all ways into a town have in common: who signs in, what to do when the last session is still there, and that a
// connection which is lost on the way ends it.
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

  // A job that brings the player into the town. When it fails there is no way on: the sign-in ends, and the player is
  // told.
  static engine::Routine Arrive(engine::Routine job);
  static engine::Routine Arrive(std::shared_ptr<IJob> job);

 protected:
  // The player is in a town and visits another one.
  explicit AuthContext(bool whileVisitAnotherTown = false) : whileVisitAnotherTown_(whileVisitAnotherTown) {}

  // The dispatch server has done its part, and named the town server.
  void SetBooked(const Kivra::DSTownBookingAck& ack);
  void BeginTownSession();
  // Once, a little later, everything again. False when that has been tried.
  bool RetryAfterDuplicatedSession();

  // Until the server of that town is left: a second try has nothing to go back to.
  bool whileVisitAnotherTown_;

 private:
  std::int32_t authRetry_ = 0;
  bool isBooked_ = false;
  std::string townServerIp_;
  std::int32_t townServerPort_ = 0;
};
