#pragma once

#include "game/net/transport/INetClient.h"

#include <memory>

namespace Kivra {
class AvatarRegisterAck;
class AvatarTownLoginPrepareAck;
class AvatarTownLoginVisitAck;
class DSAccountAuthAck;
class DSTownBookingAck;
class TSAccountAuthAck;
}  // namespace Kivra
namespace engine::thrift {
class Record;
}

// Handles errors, and messages that the servers send unasked: news of the town and of guilds, and what the other
// players do. Also tells the player why a server refused the sign-in.
namespace PayloadJobDispatcher {

// Registers all handlers with the network manager. Called once, when the managers exist.
void Initialize();

// Called when a server could not handle a request. Tells the player.
void OnError(const std::shared_ptr<engine::thrift::Record>& record, const std::shared_ptr<IDisposable>& userData);

// Called when a server refuses a step of the sign-in. Tells the player why. With `whileVisitAnotherTown`, the player
// then stays in the town that is shown or, if they have left it already, returns to their own.
void OnDSAccountAuthAck(const Kivra::DSAccountAuthAck& ack, bool whileVisitAnotherTown);
void OnDSTownBooking(const Kivra::DSTownBookingAck& ack, bool whileVisitAnotherTown);
void OnTSAccountAuth(const Kivra::TSAccountAuthAck& ack, bool whileVisitAnotherTown);
void OnAvatarTownLoginPrepare(const Kivra::AvatarTownLoginPrepareAck& ack, bool whileVisitAnotherTown);
void OnAvatarTownLoginVisit(const Kivra::AvatarTownLoginVisitAck& ack, bool whileVisitAnotherTown);
void OnAvatarRegister(const Kivra::AvatarRegisterAck& ack);

}  // namespace PayloadJobDispatcher
