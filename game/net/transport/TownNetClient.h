#pragma once

#include "game/net/transport/NetweorkClient.h"

// The session with the town server.
class TownNetClient final : public NetweorkClient {
 public:
  using NetweorkClient::NetweorkClient;
};
