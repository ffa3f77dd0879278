#include "sandbox/Caller.h"

#include "sandbox/Operators.h"

namespace sandbox {

Caller::Caller(Operators& operators, GameConnection* connection)
    : Servers(operators), World(operators.World), Connection(connection) {}

Sessions::Session& Caller::Session() const { return Servers.Sessions.Of(*Player); }

void Caller::Complain(const std::string& reason) {
  Servers.Journal.Complain(Request.empty() ? reason : std::string(Request) + ": " + reason);
}

}  // namespace sandbox
