#pragma once

#include "sandbox/Answers.h"

#include <cstdint>
#include <string>

namespace sandbox {

class GameConnection;
class Operators;
class World;

// Who asks one of the servers, as the answers see them.
class Caller {
 public:
  explicit Caller(Operators& operators, GameConnection* connection = nullptr);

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

  Operators& Servers;
  sandbox::World& World;
  // Not there on the web.
  GameConnection* const Connection;
  // The name of the request in hand.
  std::string_view Request;
  Stage Progress = Stage::Stranger;
};

}  // namespace sandbox
