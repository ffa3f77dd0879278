/*
 * Finds the caller's session through its player, and passes complaints to the journal with the
 * request's name in front if there is one.
 */
#include "sandbox/Caller.h"

#include "sandbox/Servers.h"

namespace sandbox {

Caller::Caller(sandbox::Servers& servers, GameConnection* connection)
    : Servers(servers), World(servers.World), Connection(connection) {}

Sessions::Session& Caller::Session() const { return Servers.Sessions.Of(*Player); }

void Caller::Complain(const std::string& reason) {
  Servers.Journal.Complain(Request.empty() ? reason : std::string(Request) + ": " + reason);
}

}  // namespace sandbox
