#pragma once

#include "engine/routine/Task.h"
#include "game/wallet/library/KeyFragmentStorage.h"

#include <memory>
#include <string>
#include <vector>

namespace GameWallet {
struct WalletAccount;
}

namespace VembrikSDK {

class Password;

// The key of the player who has signed in. It is whole only in the account that comes out: here lie its fragments, which
// only the passcode opens. The next sign-in has a vault of its own.
class KeyVault {
 public:
  using Account = std::shared_ptr<GameWallet::WalletAccount>;

  // Looks whether there is a key, and throws when that is not certain.
  static engine::Task<std::shared_ptr<KeyVault>> Open(KeyFragmentStorage storage);

  // Whether even one fragment is stored.
  bool doesKeyExist() const;

  // Makes a key and stores it. No account when there is one already, or when it could not be stored. The next try sends
  // the same fragments, lest late uploads mix two keys; so it needs the same passcode.
  engine::Task<Account> create(Password password);
  engine::Task<Account> unlock(Password password);

 private:
  explicit KeyVault(KeyFragmentStorage storage) : storage_(std::move(storage)) {}
  static Account OpenFragments(const std::vector<std::string>& fragments, const Password& password);

  KeyFragmentStorage storage_;
  // As they are stored, and as they were made here.
  std::vector<std::string> retrievedKeyFragments_, madeFragments_;
};

}  // namespace VembrikSDK
