#pragma once

#include "game/net/NetworkManager.h"

// What the servers tell unasked. Each file of this folder registers the handlers of its own kind of news.
namespace PayloadJobDispatcher {

// From now on this deals with records of that type: it takes the record, on the main thread, and queues jobs.
template <class Notice, class Handler>
void On(Handler handler) {
  NetworkManager::Instance().MessageHandlers[&Notice::kRecordType] =
      [handler](const std::shared_ptr<engine::thrift::Record>& record, const std::shared_ptr<IDisposable>&) {
        handler(static_cast<Notice&>(*record));
      };
}

// Lists of changes for the town that is loaded.
void RegisterChangeNotices();
// News of the player, of visitors and of the service.
void RegisterPlayerNotices();
// What the masters do.
void RegisterMasterNotices();
// What guilds tell, and what requests about them bring.
void RegisAssociaNoti();
// What the other players in the town do.
void RegisterPeerRoutes();
// What ends or limits the player's session.
void RegisterSessionNotices();

}  // namespace PayloadJobDispatcher
