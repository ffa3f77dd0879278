#include "game/wallet/library/KeyVault.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/SecretStore.h"
#include "game/wallet/WalletAccount.h"
#include "game/wallet/library/Exceptions.h"
#include "game/wallet/library/KeyDerivation.h"
#include "game/wallet/library/ShamirSecretSharing.h"
#include "game/wallet/library/Util.h"

#include <algorithm>
#include <map>
#include <sstream>
#include <stdexcept>

using engine::SecretStore;
using engine::Task;

namespace VembrikSDK {
namespace {

using Fragments = std::vector<std::string>;

// Returns the fragments that were made for the player with this id.
Fragments& MadeFor(const std::string& subId) {
  static std::map<std::string, Fragments> made;
  return made[subId];
}

// While a new key is being stored, the device keeps its fragments, too, so that the sign-up can be finished if the game
// ends. Of the first fragment it keeps only the hash: six digits would not protect the complete key, and without the
// first fragment the others are useless.
std::string PlaceOf(const std::string& subId) { return "unfinished_key/" + subId; }
std::string MarkOf(const std::string& fragment) { return engine::Hash::ToHex(engine::Hash::Sha256(fragment)); }

void KeepUnfinished(const std::string& subId, const Fragments& fragments) {
  std::string lines = MarkOf(fragments[0]);
  for (std::size_t i = 1; i < fragments.size(); i++) lines += '\n' + fragments[i];
  try {
    SecretStore::Instance().Set(PlaceOf(subId), lines);
  } catch (const std::runtime_error& error) {
    printlog(std::string("the sign-up cannot be finished later: ") + error.what());
  }
}

// Returns an empty list if the player has no unfinished sign-up.
Fragments FindUnfinished(const std::string& subId) {
  std::istringstream lines(SecretStore::Instance().Get(PlaceOf(subId)).value_or(""));
  Fragments kept;
  for (std::string line; std::getline(lines, line);) kept.push_back(line);
  return kept;
}

void ForgetUnfinished(const std::string& subId) {
  try {
    SecretStore::Instance().Remove(PlaceOf(subId));
  } catch (const std::runtime_error& error) {
    printlog(error.what());  // harmless: the kept fragments can only fill gaps in their own key
  }
}

// Returns the fragments that are not stored yet. The others are empty strings.
Fragments MissingIn(const Fragments& found, Fragments whole) {
  for (std::size_t i = 0; i < found.size(); i++) {
    if (!found[i].empty()) whole[i].clear();
  }
  return whole;
}

}  // namespace

KeyVault::KeyVault(KeyFragmentStorage storage)
    : storage_(std::move(storage)), madeFragments_(MadeFor(storage_.subId)) {}

Task<std::shared_ptr<KeyVault>> KeyVault::Open(KeyFragmentStorage storage) {
  std::shared_ptr<KeyVault> vault(new KeyVault(storage));
  vault->retrievedKeyFragments_ = co_await storage.retrieveKeys();
  if (!vault->IsComplete()) co_await vault->FinishSignUp();
  if (vault->IsComplete()) {
    vault->madeFragments_.clear();
    ForgetUnfinished(storage.subId);
  }
  co_return vault;
}

Task<> KeyVault::FinishSignUp() {
  Fragments whole = FindUnfinished(storage_.subId);
  const Fragments& found = retrievedKeyFragments_;
  if (whole.size() != found.size() || MarkOf(found[0]) != whole[0]) co_return;
  whole[0] = found[0];
  for (std::size_t i = 0; i < found.size(); i++) {
    if (!found[i].empty() && found[i] != whole[i]) co_return;
  }
  co_await Store(whole);
}

// Reads the fragments again afterwards, because another device may have stored a different key at the same moment. A
// player who went on with this key would lose it, and everything it owns, together with this device.
Task<> KeyVault::Store(Fragments whole) {
  co_await storage_.storeKeys(MissingIn(retrievedKeyFragments_, whole));
  retrievedKeyFragments_ = co_await storage_.retrieveKeys();
  if (retrievedKeyFragments_ != whole) throw KeybackUpFailedException("key backup failed");
}

bool KeyVault::IsFree() const {
  for (std::size_t i = 0; i < retrievedKeyFragments_.size(); i++) {
    const std::string& fragment = retrievedKeyFragments_[i];
    if (!fragment.empty() && (madeFragments_.empty() || fragment != madeFragments_[i])) return false;
  }
  return true;
}

bool KeyVault::IsComplete() const { return std::ranges::count(retrievedKeyFragments_, "") == 0; }
bool KeyVault::doesKeyExist() const { return !IsFree() || IsComplete(); }

KeyVault::Account KeyVault::OpenFragments(const std::vector<std::string>& fragments, const Password& password) {
  std::string entropy = ShamirSecretSharing::recoverSecretFromFragments(fragments, password);
  auto root = KeyDerivation::GetEcdsaBip32FromEntropy(entropy);
  return KeyDerivation::makeSignerFromKey(KeyDerivation::deriveEvmPrivateKey(root));
}

Task<KeyVault::Account> KeyVault::create(Password password) {
  // Another device may have made a key while the player was choosing a passcode.
  retrievedKeyFragments_ = co_await storage_.retrieveKeys();
  if (!IsFree()) co_return nullptr;
  if (madeFragments_.empty()) {
    madeFragments_ = ShamirSecretSharing::generateKeyAndSplit(storage_.keyInfos.size(), password);
  }
  Fragments fragments = madeFragments_;
  // The account is made from the fragments, which proves that they can be opened again.
  Account account = OpenFragments(fragments, password);
  KeepUnfinished(storage_.subId, fragments);
  try {
    co_await Store(fragments);
  } catch (const std::exception& error) {
    printlog(error.what());
    co_return nullptr;
  }
  ForgetUnfinished(storage_.subId);
  co_return account;
}

Task<KeyVault::Account> KeyVault::unlock(Password password) {
  if (!doesKeyExist()) retrievedKeyFragments_ = co_await storage_.retrieveKeys();
  if (!doesKeyExist()) throw KeyRecoverFailedException("key not found");
  co_return OpenFragments(retrievedKeyFragments_, password);
}

}  // namespace VembrikSDK
