#include "game/wallet/signin/UserWallet.h"

#include "engine/platform/crypto/Hash.h"
#include "engine/platform/crypto/SecretStore.h"
#include "engine/platform/crypto/Signature.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/formats/Json.h"
#include "engine/platform/log/Log.h"

#include <nlohmann/json.hpp>

#include <stdexcept>

using engine::Preferences;
using engine::SecretStore;

namespace GameWallet {

std::string BytesFromDigits(std::string_view digits) {
  if (digits.starts_with("0x")) digits.remove_prefix(2);
  return engine::Hash::FromHex(digits).value_or("");
}

std::string UserWallet::Address() const {
  try {
    return engine::Signature::AddressOf(BytesFromDigits(PrivateKey));
  } catch (const std::invalid_argument&) {
    return "";
  }
}

// Returns an empty wallet if the text is no valid record. Missing fields stay empty.
static UserWallet ReadWalletRecord(const std::string& text) {
  nlohmann::json json = engine::Json::Parse(text);
  if (!json.is_object()) return {};
  auto read = [&](const char* name) {
    const auto& field = json[name];
    return field.is_string() ? field.get<std::string>() : "";
  };
  const auto& provider = json["_lastLoginProvider"];
  return {.PrivateKey = read("_privateKey"),
          .Passcode = read("_passcode"),
          .Provider = provider.is_number_integer() ? provider.get<LoginProvider>() : LoginProvider::Unknown,
          .UserEmail = read("_userEmail")};
}

// Returns false if the wallet could not be removed from the preferences.
static bool RemoveFromPreferences() {
  Preferences& preferences = Preferences::Instance();
  std::string text = preferences.GetString(DefaultUserWalletRepository::UserWalletKey);
  if (!preferences.Remove(DefaultUserWalletRepository::UserWalletKey) || preferences.Save()) return true;
  preferences.SetString(DefaultUserWalletRepository::UserWalletKey, text);  // put back, so that the next try finds it
  return false;
}

UserWallet DefaultUserWalletRepository::ReadUserWallet() {
  if (auto text = SecretStore::Instance().Get(UserWalletKey)) {
    RemoveFromPreferences();  // the game may have ended after the copy to the secrets, but before this removal
    return ReadWalletRecord(*text);
  }
  Preferences& preferences = Preferences::Instance();
  if (!preferences.Has(UserWalletKey)) return {};
  std::string text = preferences.GetString(UserWalletKey);
  try {
    // Copied unchanged, because it may contain a key that only other versions can read.
    SecretStore::Instance().Set(UserWalletKey, text);
    RemoveFromPreferences();
  } catch (const std::runtime_error& error) {
    engine::LogError("The wallet waits to be moved among the secrets: {}", error.what());
  }
  return ReadWalletRecord(text);
}

void DefaultUserWalletRepository::WriteUserWallet(const UserWallet& wallet) {
  nlohmann::json json = {{"_privateKey", wallet.PrivateKey},
                         {"_passcode", wallet.Passcode},
                         {"_lastLoginProvider", wallet.Provider},
                         {"_userEmail", wallet.UserEmail}};
  SecretStore::Instance().Set(UserWalletKey, json.dump());
}

void DefaultUserWalletRepository::RemoveUserWallet() {
  engine::Log("RemoveUserWallet");
  SecretStore::Instance().Remove(UserWalletKey);
  if (!RemoveFromPreferences()) throw std::runtime_error("The wallet is still among the preferences");
}

}  // namespace GameWallet
