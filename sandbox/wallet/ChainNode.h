#pragma once

#include "sandbox/Json.h"
#include "sandbox/WebConnection.h"

#include <string>

namespace sandbox {

class Servers;

// A node of the chain on which players have tokens. It accepts transactions that burn a token, if a wallet has signed
// them for this chain and with its next count, and burns each token once. Sandbox::Misbehave() and CountOf() know its
// requests by their methods, such as "eth_chainId".
class ChainNode {
 public:
  explicit ChainNode(Servers& servers) : servers_(servers) {}

  WebAnswer Answer(const WebRequest& request);

 private:
  // Throws ChainRefusal for errors that a correct client can run into.
  Json Ask(const std::string& method, const Json& parameters);
  Json Take(const std::string& digits);
  // Returns the transaction, or null if it is not known.
  Json Find(const Json& hash);

  Servers& servers_;
};

}  // namespace sandbox
