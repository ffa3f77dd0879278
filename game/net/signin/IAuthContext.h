#pragma once

#include "engine/routine/Routine.h"

#include <cstdint>
#include <memory>

namespace Kivra {
class AvatarRegisterAck;
class AvatarTownLoginPrepareAck;
class AvatarTownLoginVisitAck;
class AvatarUnregisterAck;
class DSAccountAuthAck;
class DSTownBookingAck;
class TSAccountAuthAck;
}  // namespace Kivra

// Drives the requests that bring the player into a town: the account signs in at the dispatch server, a place in the
// town is booked, and the avatar signs in at the town server and enters. Every answer is handed to the context, which
// decides on the next step.
class IAuthContext {
 public:
  virtual ~IAuthContext() = default;

  virtual std::int64_t UserID() const = 0;
  virtual std::int64_t AvatarID() const = 0;
  virtual std::int64_t TownID() const = 0;
  // Returns the guild whose town is entered, or 0 for a player's town.
  virtual std::int32_t AllianceID() const = 0;

  virtual void OnDSDisconnected() = 0;
  virtual void OnDSAccountAuthAck(std::shared_ptr<Kivra::DSAccountAuthAck> ack) = 0;
  virtual void OnDSTownBookingAck(std::shared_ptr<Kivra::DSTownBookingAck> ack) = 0;
  virtual void OnAvatarTownLoginPrepare(std::shared_ptr<Kivra::AvatarTownLoginPrepareAck> ack) = 0;
  virtual void OnTSDisconnected() = 0;
  virtual void OnTSAccountAuthAck(std::shared_ptr<Kivra::TSAccountAuthAck> ack) = 0;
  virtual void OnAvatarRegisterAck(std::shared_ptr<Kivra::AvatarRegisterAck> ack) = 0;
  virtual void OnAvatarUnregisterAck(std::shared_ptr<Kivra::AvatarUnregisterAck> ack) = 0;
  // Returns a job that loads the town.
  virtual engine::Routine OnAvatarTownLoginVisitAck(std::shared_ptr<Kivra::AvatarTownLoginVisitAck> ack) = 0;
};
