#pragma once

#include "game/wallet/library/LoginProvider.h"

#include <string>
#include <string_view>

namespace GameWallet {

using VembrikSDK::LoginProvider;

// The bytes of a key or an address that is written in hexadecimal digits, with or without "0x"; nothing for any other
// text.
std::string BytesFromDigits(std::string_view digits);

// The wallet that signed in on this device last. All is empty when there is none.
struct UserWallet {
  // Of the account that the key belongs to; empty when it is no key.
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

// Keeps it among the device's secrets.
class DefaultUserWalletRepository final : public IUserWalletRepository {
 public:
  static constexpr std::string_view UserWalletKey = "user_wallet";

  // An older version has left it in the preferences, in the clear: from there it is moved.
  UserWallet ReadUserWallet() override;
  // Both throw std::runtime_error when the device refuses.
  void WriteUserWallet(const UserWallet& wallet) override;
  void RemoveUserWallet() override;
};

}  // namespace GameWallet
