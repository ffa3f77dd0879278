/*
 * Plays logins against a local sandbox of the sign-in service and checks how they go on and how
 * they end. Begin() starts LoginAsync as a detached task that writes into result_. The tests then
 * drive it by the web view's messages and addresses or by deep links, and Ending() runs the game
 * until a result is there. The addresses must be set before Begin(), and the destructor puts the
 * entry address and the deep link switch back because they are global.
 */
#include "game/wallet/signin/SocialConnector.h"

#include "engine/platform/services/DeepLink.h"
#include "engine/platform/services/WebView.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/core/config/GameConfig.h"
#include "game/core/config/GameSetting.h"
#include "game/wallet/signin/ProcessDeepLinkManager.h"
#include "sandbox/Sandbox.h"
#include "tests/support/Browser.h"
#include "tests/support/game/GameTest.h"

#include <gmock/gmock.h>

using GameWallet::SignInResultType;
using GameWallet::VembrikSDKManager;
using SocialConnect::LoginAsyncResult;
using SocialConnect::SocialConnector;

namespace {

// Signs in as on a phone, where the service's pages are shown inside the game and send it messages.
class SocialConnectorTest : public GameTest {
 protected:
  SocialConnectorTest() {
    GameConfig::Build::EntryMetaUrl = sandbox_->EntryMetaUrl();
    for (WalletSetting& wallet : GameSetting::Instance().Wallet) {
      wallet.logoutUri = FreeAddress();
      wallet.redirectUri = wallet.logoutUri + "/";
    }
    Begin();
  }
  ~SocialConnectorTest() override {
    VembrikSDKManager::enableAndroidDeepLink = false;
    GameConfig::Build::EntryMetaUrl.clear();
  }

  // A coroutine keeps copies of its parameters, so the connector stays alive until the login ends.
  // The result is a bare pointer, and what it points to must outlive the task.
  static engine::Task<> Hear(std::shared_ptr<SocialConnector> connector, SocialConnect::LoginStage stage,
                             std::optional<LoginAsyncResult>* result) {
    *result = co_await connector->LoginAsync(stage);
  }
  void Begin() {
    // Without this, Ending() would return at once with the result of the login before.
    result_.reset();
    auto* links = engine::SceneObject::New()->AddComponent<GameWallet::ProcessDeepLinkManager>();
    Hear(connector_, {.deepLinks = links}, &result_).Forget();
    RunGame();
  }
  static engine::WebView* Page() {
    // Looked up anew at each call, as the view comes and goes with the login; null means that no
    // page is shown.
    auto* view = engine::Scenes::Find("WebViewObject");
    return view ? view->GetComponent<engine::WebView>() : nullptr;
  }
  // Signs in at the `login` page as `who`, and returns the address to which the service then sends the browser.
  static std::string Return(const std::string& login, const std::string& who) {
    Browser browser;
    browser.Open(login);
    browser.Follow(who);
    return browser.Address();
  }
  SignInResultType Ending() {
    EXPECT_TRUE(RunGameUntil([&] { return result_.has_value(); }));
    // Failed is also returned when no result came in time, but then the expectation above has
    // already failed the test.
    return result_ ? result_->loginResult : SignInResultType::Failed;
  }

  std::unique_ptr<Sandbox> sandbox_ = Sandbox::Start();
  std::shared_ptr<SocialConnector> connector_ =
      std::make_shared<SocialConnector>(nullptr, GameWallet::SettingEnvironment::Dev);
  std::optional<LoginAsyncResult> result_;
};

TEST_F(SocialConnectorTest, GoesOnAtTheProviderWhomThePageNames) {
  Page()->handlers.Message("login:Google");
  RunGame();
  ASSERT_TRUE(Page());
  EXPECT_THAT(Page()->address, testing::EndsWith("&identity_provider=Google"));
  Browser browser;
  browser.Open(Page()->address);
  browser.Follow("Marlow");
  EXPECT_EQ(Ending(), SignInResultType::Success);
  EXPECT_EQ(result_->output.userEmail, "marlow@lantern.example");
  RunGame();
  EXPECT_FALSE(Page());
}

TEST_F(SocialConnectorTest, ComesBackFromAnOuterBrowserByALink) {
  for (std::string provider : {"SignInWithApple", "Google", "line"}) {
    // Apple's page opens in the outer browser even with the switch off, the other two with it on.
    VembrikSDKManager::enableAndroidDeepLink = provider != "SignInWithApple";
    engine::DeepLink::Arrive("quenbyostrel://?code=old");  // from a browser that has restored its old pages
    std::string opened;
    // The address that the game opens outside is learned from the log: the six characters of
    // "Opens " are cut off and the rest is kept. The listener writes into a local variable, so it
    // is removed within the same round.
    int listener = engine::AddLogListener([&](auto, std::string_view text) {
      if (text.starts_with("Opens ")) opened = text.substr(6);
    });
    Page()->handlers.Message("login:" + provider);
    engine::RemoveLogListener(listener);
    RunGame();
    std::string link = Return(opened, "Wren");
    EXPECT_THAT(link, testing::StartsWith("quenbyostrel://?code="));
    engine::DeepLink::Arrive(link);
    engine::DeepLink::Arrive("quenbyostrel://?error=access_denied");  // this link comes too late
    EXPECT_EQ(Ending(), SignInResultType::Success) << provider;
    Begin();
  }
}

TEST_F(SocialConnectorTest, HearsTheServicesOwnPageOnly) {
  int cancelled = 0;
  connector_->SetCancelCallback([&] { cancelled++; });
  // None of these is the service's page, though the second has a host that begins like a local
  // address. Neither message may have an effect there: "close" would count as a cancel, and the
  // login message would move on to a provider.
  for (std::string page :
       {"https://127.0.0.1/sign-in", "http://127.0.0.1.example.com/sign-in", "https://example.com"}) {
    Page()->Reach(page);
    Page()->handlers.Message("close");
    Page()->handlers.Message("login:SignInWithApple");
    ASSERT_TRUE(Page()) << page;
  }
  EXPECT_EQ(cancelled, 0);
  Page()->Reach(VembrikSDKManager::GetSetting(GameWallet::SettingEnvironment::Dev).commonUiBaseUrl);
  Page()->handlers.Message("close");
  EXPECT_EQ(cancelled, 1);
}

TEST_F(SocialConnectorTest, BeginsWhileTheBrowserStillSignsOut) {
  // Ends the login that the constructor has begun, so that the page seen below belongs to the
  // logout.
  connector_->Cancel();
  RunGame();
  connector_->LogoutAsync(GameWallet::LoginProvider::Google).Forget();
  RunGame();
  ASSERT_TRUE(Page());
  Begin();
  // The end of the logout must not be taken for a result of the new login, which is still waiting
  // and is cancelled below.
  EXPECT_FALSE(result_);
  connector_->Cancel();
}

TEST_F(SocialConnectorTest, EndsOnceHoweverItEnds) {
  std::string home = GameSetting::Instance().Wallet[1].redirectUri;
  // Neither the return address without a code or an error, nor an error on a foreign page, ends
  // the login.
  Page()->Reach(home + "?state=x");
  Page()->Reach("https://accounts.example.com/?error=access_denied");
  RunGame(1);
  EXPECT_FALSE(result_);
  // The handlers are copied because the view may be gone once the login has ended, and a late
  // event is still to be delivered through them.
  engine::WebView::Handlers page = Page()->handlers;
  page.Started(home + "?error=access_denied");
  EXPECT_EQ(Ending(), SignInResultType::Failed);
  EXPECT_EQ(result_->signInError, VembrikSDK::SignInError::UNKNOWN_ERROR);
  page.Started(home + "?code=abc");
  RunGame(1);
  // The code came after the end, so it must not be exchanged for a token.
  EXPECT_EQ(sandbox_->CountOf("token"), 0);

  Begin();
  Page()->handlers.Message("login:twitter");
  RunGame();
  std::string server = VembrikSDKManager::GetSetting(GameWallet::SettingEnvironment::Dev).fusionauthUrl;
  // Cuts the setting off before "/oauth2" to get the server's root and adds the callback to it. A
  // denial there counts as cancelled, unlike the error above, which counts as failed.
  Page()->Reach(server.substr(0, server.find("/oauth2")) + "/oauth2/callback?denied=1");
  EXPECT_EQ(Ending(), SignInResultType::Cancelled);

  Begin();
  connector_->Cancel();
  EXPECT_EQ(Ending(), SignInResultType::Cancelled);
  RunGame();
  EXPECT_FALSE(Page());
}

}  // namespace
