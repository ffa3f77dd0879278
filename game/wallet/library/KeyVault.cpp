#include "game/wallet/library/KeyVault.h"

#include "game/wallet/WalletAccount.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/KeyDerivation.h"
#include "game/wallet/library/ShamirSecretSharing.h"
#include "game/wallet/library/Util.h"

#include <algorithm>
#include <map>

using engine::Task;

namespace VembrikSDK {

// By the players' ids.
static std::vector<std::string>& MadeFor(const std::string& subId) {
  static std::map<std::string, std::vector<std::string>> made;
  return made[subId];
}

KeyVault::KeyVault(KeyFragmentStorage storage)
    : storage_(std::move(storage)), madeFragments_(MadeFor(storage_.subId)) {}

Task<std::shared_ptr<KeyVault>> KeyVault::Open(KeyFragmentStorage storage) {
  std::shared_ptr<KeyVault> vault(new KeyVault(storage));
  vault->retrievedKeyFragments_ = co_await storage.retrieveKeys();
  if (std::ranges::count(vault->retrievedKeyFragments_, "") == 0) vault->madeFragments_.clear();  // that is done
  co_return vault;
}

bool KeyVault::IsFree() const {
  for (std::size_t i = 0; i < retrievedKeyFragments_.size(); i++) {
    const std::string& fragment = retrievedKeyFragments_[i];
    if (!fragment.empty() && (madeFragments_.empty() || fragment != madeFragments_[i])) return false;
  }
  return true;
}

bool KeyVault::doesKeyExist() const { return !IsFree() || std::ranges::count(retrievedKeyFragments_, "") == 0; }

KeyVault::Account KeyVault::OpenFragments(const std::vector<std::string>& fragments, const Password& password) {
  std::string entropy = ShamirSecretSharing::recoverSecretFromFragments(fragments, password);
  auto root = KeyDerivation::GetEcdsaBip32FromEntropy(entropy);
  return KeyDerivation::makeSignerFromKey(KeyDerivation::deriveEvmPrivateKey(root));
}

Task<KeyVault::Account> KeyVault::create(Password password) {
  // Another device may have made one while the player was thinking of a passcode.
  retrievedKeyFragments_ = co_await storage_.retrieveKeys();
  if (!IsFree()) co_return nullptr;
  if (madeFragments_.empty()) {
    madeFragments_ = ShamirSecretSharing::generateKeyAndSplit(storage_.keyInfos.size(), password);
  }
  std::vector<std::string> fragments = madeFragments_;
  // From the fragments themselves: what is stored can be opened.
  Account account = OpenFragments(fragments, password);
  try {
    co_await storage_.storeKeys(fragments);
  } catch (const std::exception& error) {
    printlog(std::string("key backup failed: ") + error.what());
    co_return nullptr;
  }
  retrievedKeyFragments_ = fragments;
  co_return account;
}

Task<KeyVault::Account> KeyVault::unlock(Password password) {
  if (!doesKeyExist()) retrievedKeyFragments_ = co_await storage_.retrieveKeys();
  if (!doesKeyExist()) throw KeyRecoverFailedException("key not found");
  co_return OpenFragments(retrievedKeyFragments_, password);
}

}  // namespace VembrikSDK
