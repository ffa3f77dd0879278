/*
 * Plays the path of a wallet sign-in against a sandbox of servers: the game gets touches and keys,
 * and a separate browser opens the address that the game's web view holds. A test normally starts
 * with TouchWallet, lets SignInAtService finish the service's side, and then follows the connect
 * page through its passcode screens into the town. BeginToLink takes the other way in, from a
 * guest who already has a town. What the device remembers outlives the running game, so TouchIcon
 * restarts with it, while ForgetDevice clears it.
 */
#include "engine/platform/crypto/SecretStore.h"
#include "engine/platform/device/Input.h"
#include "engine/platform/files/Preferences.h"
#include "engine/platform/net/LoopbackPage.h"
#include "engine/platform/services/WebView.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameSetting.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/signin/LoginManager.h"
#include "game/ui/screens/settings/WalletLink.h"
#include "game/wallet/signin/VembrikConnectPage.h"
#include "sandbox/Sandbox.h"
#include "tests/support/Browser.h"
#include "tests/support/EngineTest.h"
#include "tests/support/game/StartedGame.h"

#include <gmock/gmock.h>

namespace {

// Signs in with a wallet, from the start of the game into the town. The test touches the game, and uses a browser
// beside it.
class WalletSignIn : public engine::EngineTest {
 protected:
  // The stored player and wallet are reached through static functions and outlive the fixture.
  // They are cleared before and after each test, so that no test starts with the wallet of
  // another.
  WalletSignIn() { ForgetDevice(); }
  ~WalletSignIn() override { ForgetDevice(); }
  void TearDown() override {
    // The game ends before the complaints are read, so it cannot add to them afterwards.
    game_ = nullptr;
    EXPECT_THAT(sandbox_->Complaints(), testing::IsEmpty());
    TakeComplaints();
    EngineTest::TearDown();
  }

  static void ForgetDevice() {
    StartedGame::ForgetPlayer();
    GameWallet::DefaultUserWalletRepository().RemoveUserWallet();
  }
  void TouchIcon() {
    // Without this line the new game would be built while the old one still runs, because the
    // assignment below destroys the old one last.
    game_ = nullptr;
    game_ = std::make_unique<StartedGame>(sandbox_->EntryMetaUrl());
  }
  // Starts the game on a device that does not know the player, and touches "Wallet". Returns when the service's page is
  // open.
  void TouchWallet() {
    // A failed ASSERT in a helper leaves only the helper. The test itself goes on with its next
    // line and may then report further failures.
    TouchIcon();
    ASSERT_TRUE(game_->Touch("Wallet"));
    ASSERT_TRUE(game_->Touch("Agree"));
    ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("WebViewObject"); }));
  }
  static void SignInAtService(const std::string& who) {
    Browser browser;
    // The web view has to be open already, as its address is read without waiting for it.
    // TouchWallet and BeginToLink both wait for it.
    browser.Open(engine::Scenes::Find("WebViewObject")->GetComponent<engine::WebView>()->address);
    browser.Follow("Google");
    browser.Follow(who);
    EXPECT_THAT(browser.Page(), testing::HasSubstr("Back to the game"));
  }
  // Types the passcode. Its boxes take keys without being touched first.
  void Type(const std::string& view, const std::string& passcode) {
    // Keys sent before the view is there would not reach its boxes. Each digit then gets a frame
    // of its own.
    ASSERT_TRUE(game_->RunUntil([&] { return engine::Scenes::Find(view); }));
    for (char digit : passcode) {
      engine::Input::Type(std::string(1, digit));
      StartedGame::Frame();
    }
  }
  static void PressBackKey() {
    // Press and release get a frame each, so that two calls in a row count as two presses.
    engine::Input::Press(engine::Input::Key::Escape);
    StartedGame::Frame();
    engine::Input::Release(engine::Input::Key::Escape);
    StartedGame::Frame();
  }
  bool IsSeen(const std::string& text) {
    return game_->RunUntil(
        [&] {
          // The page is looked up again on each try, because it may not be there yet when the
          // waiting begins. A part of a label's text is enough for a match.
          auto* page = engine::Scenes::Find("VembrikConnectPage");
          if (!page) return false;
          for (engine::Label* label : page->GetComponentsInChildren<engine::Label>()) {
            if (label->text->find(text) != std::string::npos) return true;
          }
          return false;
        },
        10);
  }
  bool ReachesTown() {
    return game_->RunUntil(
        [] { return engine::Scenes::Active().Name() == "TownScene" && GameManager::IsTownActive(); });
  }
  // Signs in as a new player, chooses a passcode, and waits until the wallet is ready.
  void MakeWallet(const std::string& who) {
    SignInAtService(who);
    ASSERT_TRUE(game_->Touch("Sign Up/Next"));
    // Tests that log in to this wallet later have to type these same six digits.
    Type("Register Passcode", "135790");
    Type("Confirm Passcode", "135790");
    ASSERT_TRUE(game_->Touch("Confirm Passcode/Next"));
    ASSERT_TRUE(IsSeen("Your wallet is ready."));
  }
  // Enters the town as a guest, and opens the service's page as the settings do.
  void BeginToLink(const std::string& guest = "Wren") {
    TouchIcon();
    ASSERT_TRUE(game_->Touch("Guest"));
    ASSERT_TRUE(game_->Touch("Agree"));
    ASSERT_TRUE(ReachesTown());
    EXPECT_EQ(Me().Nickname.Value(), guest);
    // The offer is made directly, so the settings screen itself is not opened here.
    WalletLink::Offer("");
    ASSERT_TRUE(game_->Touch("Message Widget/Yes"));
    ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("WebViewObject"); }));
  }
  static std::string Address() { return DataManager::Instance().Account->WalletAddress; }

  // Declared before the game, so that it is destroyed after the game that talks to it.
  std::unique_ptr<Sandbox> sandbox_ = Sandbox::Start();
  std::unique_ptr<StartedGame> game_;
};

// One wallet goes through four stages: it is made, recognised after a restart, opened again with
// its passcode after a logout, and finally refused when a part of its key is gone. The address
// noted in the first stage is what the later ones are compared with.
TEST_F(WalletSignIn, ANewWalletLeadsIntoTheTownOnEveryDevice) {
  TouchWallet();
  game_->Rest("wallet-connect");
  // No browser starts by itself, so the player opens the page in one.
  LoginManager::Instance().TellOfNoBrowser("https://wallet.example/");
  SignInAtService("Wren");
  ASSERT_TRUE(IsSeen("w*e*@l*n*e*n.example"));
  game_->Rest("wallet-new");
  ASSERT_TRUE(game_->Touch("Sign Up/Next"));
  // Four digits leave the boxes half filled for the stop at "wallet-choose". The two digits after
  // it complete 135790, and the page moves on to the confirmation without a touch on a button.
  Type("Register Passcode", "1357");
  game_->Rest("wallet-choose");
  Type("Register Passcode", "90");
  ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("Confirm Passcode"); }));
  // Only the last digit differs from 135790. The boxes keep what was typed, so one Backspace and a
  // 0 are enough to put it right.
  Type("Confirm Passcode", "135791");
  ASSERT_TRUE(IsSeen("These are other digits."));
  game_->Rest("wallet-confirm");
  ASSERT_TRUE(game_->Touch("Confirm Passcode/Passcode"));
  engine::Input::Press(engine::Input::Key::Backspace);
  StartedGame::Frame();
  Type("Confirm Passcode", "0");
  // The slow answer keeps the request open while the back key is pressed. It has to be arranged
  // before "Next" sends the request.
  sandbox_->Misbehave("bind-eth-address-to-user", {.Delay = 2});
  ASSERT_TRUE(game_->Touch("Confirm Passcode/Next"));
  PressBackKey();
  EXPECT_TRUE(engine::Scenes::Find("Confirm Passcode")) << "nobody chooses other digits while these lock the key";
  ASSERT_TRUE(IsSeen("Your wallet is ready."));
  game_->Rest("wallet-complete");
  ASSERT_TRUE(game_->Touch("Play"));
  ASSERT_TRUE(ReachesTown());
  std::string address = Address();
  // An Ethereum address is written as "0x" and 40 hexadecimal digits, which makes 42 characters.
  EXPECT_EQ(address.size(), 42u);

  // From now on this device knows the wallet.
  TouchIcon();
  // Nothing is touched after the start, so the stored sign-in alone has to lead into the town.
  ASSERT_TRUE(ReachesTown());
  EXPECT_EQ(Address(), address);

  // A player who logs out of the game is also logged out in the browser, and has to sign in again.
  LoginManager::Instance().Logout({}).Forget();
  Browser browser;
  // No frame runs after the call to Logout, so the web view with the logout page has to exist as
  // soon as that call returns.
  browser.Open(engine::Scenes::Find("WebViewObject")->GetComponent<engine::WebView>()->address);
  EXPECT_THAT(browser.Page(), testing::HasSubstr("Back to the game"));
  EXPECT_TRUE(game_->RunUntil([] { return !engine::Scenes::Find("WebViewObject"); }, 5));
  // This forgets the player but does not remove the stored wallet, unlike ForgetDevice further
  // down.
  StartedGame::ForgetPlayer();
  TouchWallet();
  SignInAtService("Wren");
  ASSERT_TRUE(IsSeen("Welcome back"));
  game_->Rest("wallet-back");
  ASSERT_TRUE(game_->Touch("Login/Next"));
  PressBackKey();  // ends typing into the boxes
  // This press leaves the passcode page, as the next touch needs the button of the page before it.
  PressBackKey();
  ASSERT_TRUE(game_->Touch("Login/Next"));
  Type("Enter Passcode", "246802");
  ASSERT_TRUE(IsSeen("That is not the passcode."));
  game_->Rest("wallet-wrong");
  // The right digits are typed without deleting anything, so the boxes have to be empty again
  // after the refusal.
  Type("Enter Passcode", "135790");
  ASSERT_TRUE(ReachesTown());
  EXPECT_EQ(Address(), address);

  // If a fragment of the key is lost, the player is not offered a new key.
  ForgetDevice();
  TouchWallet();
  // The storage answers clearly that the fragment does not exist. A new wallet would have another
  // address, so the game must report the loss instead of starting over.
  sandbox_->Misbehave("key-backup.txt", {.Bytes = "HTTP/1.1 404 No\r\n\r\n<Error><Code>NoSuchKey</Code></Error>"});
  SignInAtService("Wren");
  ASSERT_TRUE(game_->Touch("Login/Next"));
  Type("Enter Passcode", "135790");
  EXPECT_TRUE(IsSeen("A part of your wallet's key is missing."));
  game_->Rest("wallet-incomplete");
  ASSERT_TRUE(game_->Touch("Error/Ok"));
  // A second try with the right passcode has to end at the same message, not at a sign-up.
  Type("Enter Passcode", "135790");
  EXPECT_TRUE(IsSeen("A part of your wallet's key is missing."));
}

TEST_F(WalletSignIn, AGuestKeepsTheirTownUntilTheWalletIsLinked) {
  // The guest is Wren and the wallet's owner is Marlow, so the nickname tells which town is shown.
  BeginToLink();
  MakeWallet("Marlow");
  TouchIcon();  // the player has not touched "To the game"
  ASSERT_TRUE(ReachesTown());
  EXPECT_EQ(Me().Nickname.Value(), "Wren");
  WalletLink::Offer("");
  ASSERT_TRUE(game_->Touch("Message Widget/Yes"));
  EXPECT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("WebViewObject"); })) << "it may be another wallet";
}

TEST_F(WalletSignIn, AWalletThatHasBeenPlayedWithKeepsItsTown) {
  // Wren already belongs to another guest, so this device's guest plays Marlow.
  const char* isTaken = R"({"Operators": {"Account": {"GuestId": 1}}})";
  // The owner's town belongs to the wallet, and the guest's town is the one on the device when the
  // wallet is linked. In the last case both are the same player.
  struct {
    std::string owner, guest, patch;
  } cases[] = {{"Marlow", "Wren", ""}, {"Wren", "Marlow", isTaken}, {"Wren", "Wren", ""}};
  for (auto& [owner, guest, patch] : cases) {
    SCOPED_TRACE(owner);
    // The game has to end before the sandbox it is connected to is replaced.
    game_ = nullptr;
    sandbox_ = Sandbox::Start({.Patch = patch});
    ForgetDevice();
    TouchWallet();
    MakeWallet(owner);
    ASSERT_TRUE(game_->Touch("Play"));
    ASSERT_TRUE(ReachesTown());
    EXPECT_EQ(Me().Nickname.Value(), owner);

    ForgetDevice();
    BeginToLink(guest);
    auto& preferences = engine::Preferences::Instance();
    // This entry marks the guest's town. It has to vanish when linking leads to another player's
    // town, as for Marlow and Wren, and to stay when Wren's wallet leads back to Wren.
    preferences.SetInt("of this town", 1);
    SignInAtService(owner);
    ASSERT_TRUE(game_->Touch("Login/Next"));
    Type("Enter Passcode", "135790");
    ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("Message Widget"); }));
    game_->Rest("wallet-linked");
    ASSERT_TRUE(game_->Touch("Message Widget/Yes"));
    // The old town is still active at first, so ReachesTown would succeed at once without this
    // wait.
    ASSERT_TRUE(game_->RunUntil([] { return !GameManager::IsTownActive(); }));
    ASSERT_TRUE(ReachesTown());
    EXPECT_EQ(Me().Nickname.Value(), owner);
    EXPECT_EQ(preferences.Has("of this town"), owner == guest);
  }
}

TEST_F(WalletSignIn, SpeaksJapaneseToo) {
  TouchWallet();
  // The language is changed while the service's page is already open, and the pages after the
  // sign-in have to follow it.
  ASSERT_TRUE(game_->Touch("Connect/Language"));
  game_->Rest("wallet-languages");
  ASSERT_TRUE(game_->Touch("Language Choice/Change"));
  EXPECT_TRUE(IsSeen("サインイン"));
  SignInAtService("Marlow");
  ASSERT_TRUE(IsSeen("新しいウォレット"));
  game_->Rest("wallet-japanese");
  ASSERT_TRUE(game_->Touch("Sign Up/Next"));
  ASSERT_TRUE(IsSeen("新しいパスコード"));
  game_->Rest("wallet-japanese-2");
}

TEST_F(WalletSignIn, WhoIsNotLetInReadsWhyAndCanGoBack) {
  struct {
    std::string who, text;
  } cases[] = {{"Somebody who is banned", "This account is closed."},
               {"Somebody without an e-mail", "This account has no e-mail address."}};
  for (auto& c : cases) {
    ForgetDevice();
    TouchWallet();
    SignInAtService(c.who);
    EXPECT_TRUE(IsSeen(c.text));
    // Six characters from position 13 tell the two cases apart: "is clo" for the closed account
    // and "has no" for the missing address.
    game_->Rest("wallet-" + c.text.substr(13, 6));
    // The back key leads back to the service's page, and from there to the title.
    PressBackKey();
    ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("WebViewObject"); }));
    PressBackKey();
    ASSERT_TRUE(game_->RunUntil([] { return !engine::Scenes::Find("VembrikConnectPage"); }));
    EXPECT_FALSE(engine::Scenes::Find("WebViewObject"));
    // The title has to take touches again, not merely be visible.
    EXPECT_TRUE(game_->Touch("Wallet"));
  }
}

TEST_F(WalletSignIn, WhoseBrowserCannotComeBackReadsWhyAndIsAtTheTitleAgain) {
  TouchIcon();
  std::string home = GameSetting::Instance().Wallet[1].redirectUri;
  // While this object listens on the address to which the browser would return, the game cannot
  // listen there itself.
  auto otherProgram = std::make_unique<engine::LoopbackPage>(home, [](auto&) {});
  ASSERT_TRUE(game_->Touch("Wallet"));
  ASSERT_TRUE(game_->Touch("Agree"));
  EXPECT_TRUE(IsSeen("another program"));
  EXPECT_TRUE(IsSeen(home));
  game_->Rest("wallet-taken-address");
  EXPECT_FALSE(engine::Scenes::Find("WebViewObject")) << "nobody signs in for nothing";
  ASSERT_TRUE(game_->Touch("Error/Ok"));
  ASSERT_TRUE(game_->RunUntil([] { return !engine::Scenes::Find("VembrikConnectPage"); }));
  // Once the address is free, the same running game has to succeed without a restart.
  otherProgram = nullptr;
  ASSERT_TRUE(game_->Touch("Wallet"));
  EXPECT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("WebViewObject"); }));
}

TEST_F(WalletSignIn, NobodyIsOfferedANewKeyWhileTheStorageFails) {
  // A status of 500 does not tell whether a key exists, unlike the 404 used above. Offering a new
  // key here could replace one that is merely out of reach.
  sandbox_->Misbehave("key-backup.txt", {.Status = 500}, 2);
  TouchWallet();
  SignInAtService("Wren");
  EXPECT_TRUE(IsSeen("does not answer as it should"));
  ASSERT_TRUE(game_->Touch("Error/Ok"));
  ASSERT_TRUE(game_->RunUntil([] { return engine::Scenes::Find("WebViewObject"); }));
  // The storage answers properly by now, so the same sign-in may lead to a new wallet.
  SignInAtService("Wren");
  EXPECT_TRUE(IsSeen("A new wallet"));
}

TEST_F(WalletSignIn, WhoPlaysOnAfterAFailureComesIn) {
  TouchWallet();
  SignInAtService("Wren");
  ASSERT_TRUE(game_->Touch("Sign Up/Next"));
  Type("Register Passcode", "135790");
  Type("Confirm Passcode", "135790");
  ASSERT_TRUE(game_->Touch("Confirm Passcode/Next"));
  ASSERT_TRUE(game_->Touch("Play"));
  ASSERT_TRUE(ReachesTown());

  for (const char* request : {"NonceReq", "WalletAddressAuthReq", "ESEntryPointReq"}) {
    SCOPED_TRACE(request);
    // Arranged before the start, because these requests belong to the sign-in that follows it. The
    // device still knows the wallet, so a "Yes" to the question has to be enough to come in.
    sandbox_->Misbehave(request, {.Status = 500});
    TouchIcon();
    ASSERT_TRUE(game_->Touch("Question Widget/Yes"));
    EXPECT_TRUE(ReachesTown());
  }
}

}  // namespace
