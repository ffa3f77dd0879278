#pragma once

#include "engine/routine/Task.h"
#include "game/wallet/library/UserAuth.h"

#include <string>
#include <vector>

namespace VembrikSDK {

// Stores the encrypted fragments of a player's key, each in a place of its own. A list of fragments has one for each
// entry of `keyInfos`, in the same order.
struct KeyFragmentStorage {
  // Returns the fragments. A missing one is an empty string. Throws LoginFailedException if it is not certain whether a
  // fragment exists, because a new key must never overwrite an existing fragment.
  engine::Task<std::vector<std::string>> retrieveKeys() const;
  // Stores the fragments one after the other, in their order. Skips empty ones. Throws LoginFailedException at the
  // first one that cannot be stored.
  engine::Task<> storeKeys(std::vector<std::string> fragments) const;

  std::string subId;
  IdentityPool credentials;
  std::vector<KeyInfo> keyInfos;
  // Address of the buckets. Empty if they are in the cloud.
  std::string storageUrl;
};

}  // namespace VembrikSDK
