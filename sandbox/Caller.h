#pragma once

#include "sandbox/Answers.h"
#include "sandbox/Sessions.h"

#include <cstdint>
#include <string>

namespace sandbox {

class GameConnection;
class Servers;

// Who asks one of the servers, as the answers see them.
class Caller {
 public:
  explicit Caller(Servers& servers, GameConnection* connection = nullptr);

  // Notes that the request in hand is wrong, and why. Nothing secret may stand in the reason.
  void Complain(const std::string& reason);
  // The same, and refuses it.
  template <class Ack, class Result>
  Ack Refuse(Result result, const std::string& reason) {
    Complain(reason);
    Ack ack;
    ack.SetResult(result);
    return ack;
  }

  // Only once the player is known.
  Sessions::Session& Session() const;

  sandbox::Servers& Servers;
  sandbox::World& World;
  // Not there on the web.
  GameConnection* const Connection;
  // Whom the client has signed in as.
  sandbox::Player* Player = nullptr;
  // The name of the request in hand.
  std::string_view Request;
  Stage Progress = Stage::Stranger;
};

}  // namespace sandbox
