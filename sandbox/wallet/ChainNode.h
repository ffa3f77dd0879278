#pragma once

#include "sandbox/Json.h"
#include "sandbox/WebConnection.h"

#include <string>

namespace sandbox {

class Servers;

// A node of the chain on which players have tokens. It takes burns, each signed by a wallet for this chain and in its
// turn, and burns a token once. `Misbehave` and `CountOf` know its questions by their methods: "eth_chainId".
class ChainNode {
 public:
  explicit ChainNode(Servers& servers) : servers_(servers) {}

  WebAnswer Answer(const WebRequest& request);

 private:
  // Throws ChainRefusal.
  Json Ask(const std::string& method, const Json& parameters);
  Json Take(const std::string& digits);
  // What is known of this transaction, or null.
  Json Find(const Json& hash);

  Servers& servers_;
};

}  // namespace sandbox
