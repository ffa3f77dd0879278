/*
 * Tests how the record of the player's wallet is kept: written to the secret store, read back,
 * moved there from the preferences, and removed. A record that cannot be read must yield an empty
 * wallet and not an error. The stores outlive a test's repository, so the fixture removes the
 * wallet before and after each test.
 */
#include "game/wallet/signin/UserWallet.h"

#include "engine/platform/crypto/SecretStore.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/files/Preferences.h"
#include "tests/support/EngineTest.h"

using GameWallet::LoginProvider;
using GameWallet::UserWallet;

namespace {

constexpr const char* kKey = "0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318";

class UserWallets : public engine::EngineTest {
 protected:
  UserWallets() { repository.RemoveUserWallet(); }
  ~UserWallets() override { repository.RemoveUserWallet(); }

  void ExpectWallet(const UserWallet& wallet) {
    EXPECT_EQ(wallet.PrivateKey, kKey);
    // No test hands over an address, so it has to be derived from the private key.
    EXPECT_EQ(wallet.Address(), "0x2c7536E3605D9C16a7a3D7b1898e529396a65c23");
    EXPECT_EQ(wallet.Passcode, "135790");
    EXPECT_EQ(wallet.Provider, LoginProvider::Apple);
    EXPECT_EQ(wallet.UserEmail, "player@example.org");
  }
  void ExpectNone() {
    UserWallet none = repository.ReadUserWallet();
    EXPECT_TRUE(none.Address().empty() && !none.ExistsAddress() && !none.ExistsPasscode() && none.UserEmail.empty());
    EXPECT_EQ(none.Provider, LoginProvider::Unknown);
  }

  engine::Preferences& preferences = engine::Preferences::Instance();
  GameWallet::DefaultUserWalletRepository repository;
};

TEST_F(UserWallets, AreKeptAmongTheSecretsUntilTheyAreRemoved) {
  ExpectNone();
  repository.WriteUserWallet({kKey, "135790", LoginProvider::Apple, "player@example.org"});
  ExpectWallet(repository.ReadUserWallet());
  // Reads the raw files to see that the passcode is in neither as plain text; a missing file
  // counts as empty.
  for (const char* file : {"/secrets", "/preferences.txt"}) {
    std::string kept = engine::Files::Read(engine::Files::DataFolder() + file).value_or("");
    EXPECT_EQ(kept.find("135790"), std::string::npos) << file;
  }
  repository.RemoveUserWallet();
  ExpectNone();
}

TEST_F(UserWallets, MoveThereFromThePreferencesOfAnOlderVersion) {
  preferences.SetString("user_wallet", std::string(R"({"_privateKey": ")") + kKey +
                                           R"(", "_passcode": "135790", "_lastLoginProvider": 3,
                                              "_userEmail": "player@example.org"})");
  ExpectWallet(repository.ReadUserWallet());
  EXPECT_FALSE(preferences.Has("user_wallet"));
  // A wallet is already among the secrets, so this leftover must be deleted without replacing it.
  preferences.SetString("user_wallet", "as when the client was ended in the middle");
  ExpectWallet(repository.ReadUserWallet());
  EXPECT_FALSE(preferences.Has("user_wallet"));
}

TEST_F(UserWallets, AreEmptyWhereTheRecordIsNone) {
  // Among these are a list, a text that breaks off, a key that is a number and one that is too
  // short.
  for (const char* text : {"", "[]", "{", R"({"_privateKey": 5})", R"({"_privateKey": "0x4c08"})"}) {
    engine::SecretStore::Instance().Set("user_wallet", text);
    SCOPED_TRACE(text);
    ExpectNone();
  }
  engine::SecretStore::Instance().Set("user_wallet", R"({"_passcode": "1", "_userEmail": null})");
  EXPECT_TRUE(repository.ReadUserWallet().ExistsPasscode()) << "what is missing is empty";
  // With a secret in place the preferences would be dropped, as the test above shows, instead of
  // being moved.
  engine::SecretStore::Instance().Remove("user_wallet");

  preferences.SetString("user_wallet", "{'_privateKey'}");
  ExpectNone();
  EXPECT_EQ(engine::SecretStore::Instance().Get("user_wallet"), "{'_privateKey'}") << "it may hold a key all the same";
}

}  // namespace
