/*
 * Takes the login manager through the wallet page, first with a sign-in that is given up and then
 * with one that succeeds, and compares the signature it makes. Sign throws as long as nobody is
 * signed in, so the page has to finish first.
 */
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/net/signin/LoginManager.h"
#include "tests/support/game/GameTest.h"
#include "tests/support/game/WalletPage.h"

#include <gmock/gmock.h>

namespace {

TEST_F(GameTest, SignsForThePlayerWhoIsSignedIn) {
  WalletPage::Install();
  LoginManager& login = LoginManager::Instance();
  EXPECT_THROW(login.Sign(), std::invalid_argument);
  std::string email;
  login.SetupLoginTop([&](LoginManager::Account, std::string address, auto) { email = address; });
  // The player gives up. As the game does not let guests in, the page opens again.
  WalletPage::Finish("", false);
  RunGame();
  ASSERT_TRUE(WalletPage::IsOpen());
  EXPECT_EQ(email, "");

  std::vector<std::string> log;
  // Listens before the page finishes, so the sign-in itself is covered. It writes into a local
  // list and has to be removed before that is gone.
  int listener = engine::AddLogListener([&](auto, std::string_view text) { log.emplace_back(text); });
  WalletPage::Finish("0x4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318");
  RunGame();
  EXPECT_FALSE(WalletPage::IsOpen());
  EXPECT_EQ(email, "player@example.org");
  EXPECT_EQ(GameConfig::SignIn::MessageSuffix.size(), 11u);
  // The signature depends on the suffix. The old one is kept and put back, because the setting is
  // shared.
  std::string suffix = std::exchange(GameConfig::SignIn::MessageSuffix, " data");
  DataManager::Instance().Account->Nonce = "Some";
  EXPECT_EQ(login.Sign(),
            "0xb91467e570a6466aa9e9876cbcd013baba02900b8979d43fe208a4a4f339f5fd"
            "6007e74cd82e037b800186422fc2da167c747ef045e5d18a5f5d4300f8e1a0291c");
  GameConfig::SignIn::MessageSuffix = suffix;
  engine::RemoveLogListener(listener);
  for (const std::string& line : log) {
    for (auto secret : {"4c0883a6", "b91467e5"}) EXPECT_THAT(line, testing::Not(testing::HasSubstr(secret)));
  }
}

}  // namespace
