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

// The key of the player who has signed in. It is whole only in the account that comes out: here lie its fragments,
// which only the passcode opens. The next sign-in has a vault of its own.
class KeyVault {
 public:
  using Account = std::shared_ptr<GameWallet::WalletAccount>;

  // Looks whether there is a key, and throws when that is not certain. Finishes a sign-up in whose middle the game has
  // ended on this device.
  static engine::Task<std::shared_ptr<KeyVault>> Open(KeyFragmentStorage storage);

  // Whether a player has to unlock a key. Even a single fragment may be all that is left of one, and nothing may take
  // its place; but one that a broken sign-up has left from here is no key yet.
  bool doesKeyExist() const;

  // Makes a key and stores it. No account when there is one by now, or when it could not be stored. The next try sends
  // the same fragments, also after another sign-in, lest late uploads mix two keys; so it needs the same passcode.
  engine::Task<Account> create(Password password);
  engine::Task<Account> unlock(Password password);

 private:
  explicit KeyVault(KeyFragmentStorage storage);
  engine::Task<> FinishSignUp();
  // What is not there yet. Throws KeybackUpFailedException when not all of it can be read again afterwards.
  engine::Task<> Store(std::vector<std::string> whole);
  // Whether nothing is stored but what was made here.
  bool IsFree() const;
  bool IsComplete() const;
  static Account OpenFragments(const std::vector<std::string>& fragments, const Password& password);

  KeyFragmentStorage storage_;
  std::vector<std::string> retrievedKeyFragments_;
  // Of the key that was made for this player, until a sign-in finds it stored. They outlive the vault, in memory only.
  std::vector<std::string>& madeFragments_;
};

}  // namespace VembrikSDK
