/*
 * Replaces the wallet sign-in page with one that the test controls. Install puts a template under
 * the page's resource name; when the game makes the page from it and calls Setup, the page keeps
 * the finish callback and records itself in a static reference. Finish then ends the sign-in
 * through that callback, so a test has to go in the order Install, opening by the game, Finish.
 */
#include "tests/support/game/WalletPage.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/wallet/signin/VembrikConnectPage.h"

namespace {

class TestPage final : public GameWallet::VembrikConnectPage {
 public:
  void Setup(std::shared_ptr<SocialConnect::SocialConnector>, OnFinish onFinish,
             std::function<void(GameWallet::LoginProvider)>, std::function<void(bool)>) override {
    // The connector and the last two callbacks are ignored, so a sign-in can end through finish
    // alone.
    finish = std::move(onFinish);
    open = this;
  }

  static engine::Ref<TestPage> open;
  OnFinish finish;
};
engine::Ref<TestPage> TestPage::open;

const engine::Declares<TestPage> declaredTestPage("TestWalletPage", [](auto&) {});

}  // namespace

void WalletPage::Install() {
  auto page = engine::Template::Read(R"(<object name="VembrikConnectPage"><TestWalletPage/></object>)");
  engine::Resources::Local().Put("VembrikConnectPage", page);
}

bool WalletPage::IsOpen() { return static_cast<bool>(TestPage::open); }

void WalletPage::Finish(const std::string& key, bool success) {
  auto account = std::make_shared<GameWallet::WalletAccount>();
  account->Address = "0x2c7536E3605D9C16a7a3D7b1898e529396a65c23";
  account->PrivateKey = key;
  // Reads through the reference without a check, so IsOpen has to hold by now.
  TestPage::open->finish(account, "player@example.org", GameWallet::LoginProvider::Google, success);
}
