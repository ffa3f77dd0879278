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

// Makes work for the game out of what the servers send without having been asked: errors, news of the town and of
// guilds, and what the other players do. It also tells the player why a server refused the sign-in.
namespace PayloadJobDispatcher {

// Once, when the managers are there: from here on the network manager knows who deals with what.
void Initialize();

// A server could not deal with a request.
void OnError(const std::shared_ptr<engine::thrift::Record>& record, const std::shared_ptr<IDisposable>& userData);

// The refusals of the sign-in, step by step. A failed visit leaves the player in a town, the one that is shown or, once
// that has been left, their own.
void OnDSAccountAuthAck(const Kivra::DSAccountAuthAck& ack, bool whileVisitAnotherTown);
void OnDSTownBooking(const Kivra::DSTownBookingAck& ack, bool whileVisitAnotherTown);
void OnTSAccountAuth(const Kivra::TSAccountAuthAck& ack, bool whileVisitAnotherTown);
void OnAvatarTownLoginPrepare(const Kivra::AvatarTownLoginPrepareAck& ack, bool whileVisitAnotherTown);
void OnAvatarTownLoginVisit(const Kivra::AvatarTownLoginVisitAck& ack, bool whileVisitAnotherTown);
void OnAvatarRegister(const Kivra::AvatarRegisterAck& ack);

}  // namespace PayloadJobDispatcher
