#pragma once

#include "sandbox/Answers.h"
#include "sandbox/Sessions.h"

#include <cstdint>
#include <string>

namespace sandbox {

class GameConnection;
class Servers;

// The client that sends a request to one of the servers, as the answers see it.
class Caller {
 public:
  explicit Caller(Servers& servers, GameConnection* connection = nullptr);

  // Notes that the current request is wrong, and why. `reason` must not hold secrets, because it is logged.
  void Complain(const std::string& reason);
  // Like Complain, and returns an answer with this result.
  template <class Ack, class Result>
  Ack Refuse(Result result, const std::string& reason) {
    Complain(reason);
    Ack ack;
    ack.SetResult(result);
    return ack;
  }

  // Call this only when Player is set.
  Sessions::Session& Session() const;

  sandbox::Servers& Servers;
  sandbox::World& World;
  // nullptr for clients of the web server.
  GameConnection* const Connection;
  // The player as whom the client has signed in, or nullptr.
  sandbox::Player* Player = nullptr;
  // The name of the current request.
  std::string_view Request;
  Stage Progress = Stage::Stranger;
};

}  // namespace sandbox
