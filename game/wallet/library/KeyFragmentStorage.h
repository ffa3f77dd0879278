#pragma once

#include "engine/routine/Task.h"
#include "game/wallet/library/UserAuth.h"

#include <string>
#include <vector>

namespace VembrikSDK {

// A player's locked fragments, each in a place of its own. A list of them has one for each key info, in that order.
struct KeyFragmentStorage {
  // A fragment that is not there is empty. Throws LoginFailedException when the storage does not say clearly whether it
  // is there: a new key must never take the place of one that only could not be read.
  engine::Task<std::vector<std::string>> retrieveKeys() const;
  // One after the other, the first one first. Where it is given an empty one, all stays as it is. Throws
  // LoginFailedException at the first that is not stored.
  engine::Task<> storeKeys(std::vector<std::string> fragments) const;

  std::string subId;
  IdentityPool credentials;
  std::vector<KeyInfo> keyInfos;
  // Where the buckets are, when they are not in the cloud.
  std::string storageUrl;
};

}  // namespace VembrikSDK
