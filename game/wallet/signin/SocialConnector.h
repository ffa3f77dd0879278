#pragma once

#include "engine/routine/Task.h"

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

namespace GameWallet {

enum class SettingEnvironment : std::int32_t { Production = 0, Dev = 1 };
enum class LoginProvider : std::int32_t { Twitter = 0, Google = 1, Line = 2, Apple = 3, VembrikId = 8, Unknown = 9 };
std::string_view NameOf(LoginProvider provider);

// The wallet that has signed in on this device. (The beginning of it.)
struct UserWallet {
  LoginProvider LastLoginProvider = LoginProvider::Unknown;
  std::string privateKey;  // empty when nobody is signed in
};

class IUserWalletRepository {
 public:
  virtual ~IUserWalletRepository() = default;
};

// Keeps the wallet in the device's preferences. (The beginning of it.)
class DefaultUserWalletRepository final : public IUserWalletRepository {
 public:
  UserWallet ReadUserWallet() const;
};

}  // namespace GameWallet

namespace SocialConnect {

// Signs in to and out of the wallet service. (The beginning of it.)
class SocialConnector {
 public:
  SocialConnector(std::shared_ptr<GameWallet::IUserWalletRepository> repository,
                  GameWallet::SettingEnvironment environment);
  const GameWallet::UserWallet& UserWallet() const { return userWallet_; }
  engine::Task<> LogoutAsync(GameWallet::LoginProvider provider);

 private:
  GameWallet::UserWallet userWallet_;
};

}  // namespace SocialConnect
