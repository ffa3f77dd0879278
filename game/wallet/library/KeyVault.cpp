#include "game/wallet/library/KeyVault.h"

#include "game/wallet/WalletAccount.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/KeyDerivation.h"
#include "game/wallet/library/ShamirSecretSharing.h"
#include "game/wallet/library/Util.h"

#include <algorithm>

using engine::Task;

namespace VembrikSDK {

Task<std::shared_ptr<KeyVault>> KeyVault::Open(KeyFragmentStorage storage) {
  std::shared_ptr<KeyVault> vault(new KeyVault(storage));
  vault->retrievedKeyFragments_ = co_await storage.retrieveKeys();
  co_return vault;
}

bool KeyVault::doesKeyExist() const {
  return std::ranges::any_of(retrievedKeyFragments_, [](auto& fragment) { return !fragment.empty(); });
}

KeyVault::Account KeyVault::OpenFragments(const std::vector<std::string>& fragments, const Password& password) {
  std::string entropy = ShamirSecretSharing::recoverSecretFromFragments(fragments, password);
  return KeyDerivation::makeSignerFromKey(KeyDerivation::deriveEvmPrivateKey(entropy));
}

Task<KeyVault::Account> KeyVault::create(Password password) {
  if (madeFragments_.empty()) {
    if (doesKeyExist()) co_return nullptr;
    madeFragments_ = ShamirSecretSharing::generateKeyAndSplit(storage_.keyInfos.size(), password);
  }
  // From the fragments themselves: what is stored can be opened.
  Account account = OpenFragments(madeFragments_, password);
  try {
    co_await storage_.storeKeys(madeFragments_);
  } catch (const std::exception& error) {
    printlog(std::string("key backup failed: ") + error.what());
    co_return nullptr;
  }
  retrievedKeyFragments_ = madeFragments_;
  co_return account;
}

Task<KeyVault::Account> KeyVault::unlock(Password password) {
  if (!doesKeyExist()) retrievedKeyFragments_ = co_await storage_.retrieveKeys();
  if (!doesKeyExist()) throw KeyRecoverFailedException("key not found");
  co_return OpenFragments(retrievedKeyFragments_, password);
}

}  // namespace VembrikSDK
