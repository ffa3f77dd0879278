#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "game/wallet/WalletAccount.h"
#include "game/wallet/signin/SocialConnector.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Label;
}

namespace GameWallet {

class VembrikConnectController;
class VembrikLoginController;
class VembrikSignUpController;

// The page on which the player signs in with a wallet: first on the service's own pages, then with the passcode. It
// supports the two languages of the service.
class VembrikConnectPage : public engine::Component {
 public:
  using Account = std::shared_ptr<WalletAccount>;
  using OnFinish = std::function<void(Account account, std::string email, LoginProvider provider, bool success)>;

  // Signs the player in at once if this device remembers their wallet. `onFinish` may destroy the page.
  virtual void Setup(std::shared_ptr<SocialConnect::SocialConnector> connector, OnFinish onFinish,
                     std::function<void(LoginProvider)> onStartRegistrationHook,
                     std::function<void(bool isSignUp)> onCompletePasscodeInputHook);
  // Whether the sign-in has ended because the player went back or because no sign-in page could be opened.
  bool IsCancelled() const { return isCancelled_; }

  void Start() override;
  void SetLanguage(Language language);
  // Called by the language button: offers the other language.
  void ShowLanguageChoice() { languageChoice->SetActive(true); }
  void HideLanguageChoice() { languageChoice->SetActive(false); }
  void ChangeLanguage();
  void OnClickBack();

  // Hides every second character of an e-mail address: "a*c*e*@m*i*.example.jp".
  static std::string MaskEmail(const std::string& email);

  struct Text {
    engine::Ref<engine::Label> label;
    std::string english, japanese;
  };
  std::vector<Text> texts;
  engine::Ref<engine::SceneObject> languageChoice;
  engine::Ref<VembrikConnectController> connectController;
  engine::Ref<VembrikLoginController> loginController;
  engine::Ref<VembrikSignUpController> signUpController;

 private:
  void SignUpOrLogin(const SocialConnect::LoginAsyncResult& result);
  engine::Task<Account> SignUpAsync(std::string passcode);
  engine::Task<Account> DecryptAccountAsync(std::string passcode);
  LoginProvider GetLoginProvider() const;
  void FinishInternal(const Account& account);

  std::shared_ptr<SocialConnect::SocialConnector> connector_;
  OnFinish onFinish_;
  std::function<void(LoginProvider)> onStartRegistrationHook_;
  std::function<void(bool)> onCompletePasscodeInputHook_;
  std::string email_;
  bool isCancelled_ = false;
};

}  // namespace GameWallet
