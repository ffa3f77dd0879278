#pragma once

#include "game/net/NetworkManager.h"

// Handlers for messages that the servers send unasked. Each file of this folder registers those of its own subject.
namespace PayloadJobDispatcher {

// Calls the handler with every record of the type `Notice` from now on, on the main thread.
template <class Notice, class Handler>
void On(Handler handler) {
  NetworkManager::Instance().MessageHandlers[&Notice::kRecordType] =
      [handler](const std::shared_ptr<engine::thrift::Record>& record, const std::shared_ptr<IDisposable>&) {
        handler(static_cast<Notice&>(*record));
      };
}

// Registers the handlers for changes in the loaded town.
void RegisterChangeNotices();
// Registers the handlers for news about the player, visitors and the service.
void RegisterPlayerNotices();
// Registers the handlers for the work of hired masters.
void RegisterMasterNotices();
// Registers the handlers for news about guilds, which also bring the results of requests about guilds.
void RegisAssociaNoti();
// Registers the handlers for routes, which tell what the other players in the town do.
void RegisterPeerRoutes();
// Registers the handlers for messages that end or limit the player's session.
void RegisterSessionNotices();

}  // namespace PayloadJobDispatcher
