#pragma once

namespace engine {

// Whether this user's sound server has no loudspeaker at all, not even a pretended one. SDL crashes when it begins with
// such a server.
bool IsSoundServerBare();

}  // namespace engine
