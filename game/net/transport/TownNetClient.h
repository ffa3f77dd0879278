#pragma once

#include "game/net/transport/NetweorkClient.h"

#include <utility>

// The session with the town server.
class TownNetClient final : public NetweorkClient {
 public:
  TownNetClient(const MessageMap& messageMap, MessageHandler messageHandler, ExceptionHandler exceptionHandler)
      : NetweorkClient(TSocketType::TS, messageMap, std::move(messageHandler), std::move(exceptionHandler)) {}
};
