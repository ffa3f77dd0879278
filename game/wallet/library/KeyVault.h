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

// Holds the fragments of the signed-in player's key, which only the passcode can open. The whole key is only in the
// account that create() and unlock() return. Each sign-in has a vault of its own.
class KeyVault {
 public:
  using Account = std::shared_ptr<GameWallet::WalletAccount>;

  // Loads the fragments. Throws if it is not certain which ones exist. If the game ended on this device in the middle
  // of a sign-up, this finishes storing the key.
  static engine::Task<std::shared_ptr<KeyVault>> Open(KeyFragmentStorage storage);

  // Returns whether the player has to unlock an existing key. Even a single stored fragment counts, because it must not
  // be overwritten. Fragments of `madeFragments_` count only when all of them are stored.
  bool doesKeyExist() const;

  // Makes a key and stores it. Returns nullptr if the player has another key by now, or if storing fails. Further tries
  // send the same fragments, also after another sign-in, because late uploads could otherwise mix two keys. So they
  // need the same passcode.
  engine::Task<Account> create(Password password);
  engine::Task<Account> unlock(Password password);

 private:
  explicit KeyVault(KeyFragmentStorage storage);
  engine::Task<> FinishSignUp();
  // Stores the fragments that are missing. Throws KeybackUpFailedException if the storage does not contain exactly the
  // fragments of `whole` afterwards.
  engine::Task<> Store(std::vector<std::string> whole);
  // Returns whether the storage has no other fragments than `madeFragments_`.
  bool IsFree() const;
  bool IsComplete() const;
  static Account OpenFragments(const std::vector<std::string>& fragments, const Password& password);

  KeyFragmentStorage storage_;
  std::vector<std::string> retrievedKeyFragments_;
  // Fragments of the key that was made for this player, until a sign-in finds all of them stored. They outlive the
  // vault, but only in memory.
  std::vector<std::string>& madeFragments_;
};

}  // namespace VembrikSDK
