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

// The page on which the player signs in with a wallet: through the service's own pages, and then with the passcode. It
// speaks the two languages of the service.
class VembrikConnectPage : public engine::Component {
 public:
  using Account = std::shared_ptr<WalletAccount>;
  using OnFinish = std::function<void(Account account, std::string email, LoginProvider provider, bool success)>;

  // A wallet that this device remembers signs in at once. `onFinish` may destroy the page.
  virtual void Setup(std::shared_ptr<SocialConnect::SocialConnector> connector, OnFinish onFinish,
                     std::function<void(LoginProvider)> onStartRegistrationHook,
                     std::function<void(bool isSignUp)> onCompletePasscodeInputHook);
  // Whether it has ended because the player went back, or had nowhere else to go.
  bool IsCancelled() const { return isCancelled_; }

  void Start() override;
  void SetLanguage(Language language);
  // The language button offers the other one.
  void ShowLanguageChoice() { languageChoice->SetActive(true); }
  void HideLanguageChoice() { languageChoice->SetActive(false); }
  void ChangeLanguage();
  void OnClickBack();

  // "a*c*e*@m*i*.example.jp"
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
