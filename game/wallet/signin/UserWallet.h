#pragma once

#include "game/wallet/library/LoginProvider.h"

#include <string>
#include <string_view>

namespace GameWallet {

using VembrikSDK::LoginProvider;

// Returns the bytes of a key or an address in hexadecimal digits, with or without "0x". Returns an empty string for any
// other text.
std::string BytesFromDigits(std::string_view digits);

// The wallet that signed in last on this device. All fields are empty if there is none.
struct UserWallet {
  // Returns the address of the key's account, or an empty string if the key is invalid.
  std::string Address() const;
  bool ExistsAddress() const { return !Address().empty(); }
  bool ExistsPasscode() const { return !Passcode.empty(); }

  std::string PrivateKey, Passcode;
  LoginProvider Provider = LoginProvider::Unknown;
  std::string UserEmail;
};

class IUserWalletRepository {
 public:
  virtual ~IUserWalletRepository() = default;
  virtual UserWallet ReadUserWallet() = 0;
  virtual void WriteUserWallet(const UserWallet& wallet) = 0;
  virtual void RemoveUserWallet() = 0;
};

// Stores the wallet among the device's secrets.
class DefaultUserWalletRepository final : public IUserWalletRepository {
 public:
  static constexpr std::string_view UserWalletKey = "user_wallet";

  // A wallet that an older version stored unencrypted in the preferences is moved to the secrets.
  UserWallet ReadUserWallet() override;
  // Both functions throw std::runtime_error if the device cannot store or remove the wallet.
  void WriteUserWallet(const UserWallet& wallet) override;
  void RemoveUserWallet() override;
};

}  // namespace GameWallet
