#include "game/wallet/signin/VembrikConnectPage.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/formats/Unicode.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/wallet/signin/VembrikConnectController.h"
#include "game/wallet/signin/VembrikLoginController.h"
#include "game/wallet/signin/VembrikSignUpController.h"

#include <utility>

using SocialConnect::SocialConnector;

namespace GameWallet {

static const engine::DeclaresRecord<VembrikConnectPage::Text> declaredText("VembrikText", [](auto& type) {
  type.Field("label", &VembrikConnectPage::Text::label);
  type.Field("english", &VembrikConnectPage::Text::english);
  type.Field("japanese", &VembrikConnectPage::Text::japanese);
});

static const engine::Declares<VembrikConnectPage> declaredVembrikConnectPage("VembrikConnectPage", [](auto& type) {
  using Page = VembrikConnectPage;
  type.Field("texts", &Page::texts);
  type.Field("languageChoice", &Page::languageChoice);
  type.Field("connectController", &Page::connectController);
  type.Field("loginController", &Page::loginController);
  type.Field("signUpController", &Page::signUpController);
  type.Operation("ShowLanguageChoice", &Page::ShowLanguageChoice);
  type.Operation("HideLanguageChoice", &Page::HideLanguageChoice);
  type.Operation("ChangeLanguage", &Page::ChangeLanguage);
  type.Operation("OnClickBack", &Page::OnClickBack);
});

void VembrikConnectPage::Setup(std::shared_ptr<SocialConnector> connector, OnFinish onFinish,
                               std::function<void(LoginProvider)> onStartRegistrationHook,
                               std::function<void(bool)> onCompletePasscodeInputHook) {
  connector_ = std::move(connector);
  onFinish_ = std::move(onFinish);
  onStartRegistrationHook_ = std::move(onStartRegistrationHook);
  onCompletePasscodeInputHook_ = std::move(onCompletePasscodeInputHook);
  const UserWallet& wallet = connector_->UserWallet();
  if (wallet.ExistsAddress() && wallet.ExistsPasscode() && wallet.Provider != LoginProvider::Unknown) {
    engine::Log("auto login");
    email_ = wallet.UserEmail;
    return FinishInternal(std::make_shared<WalletAccount>(WalletAccount{wallet.Address(), wallet.PrivateKey}));
  }
  engine::Log("normal login");
  connectController->Setup(connector_, engine::Guarded(this, [this](Language language) { SetLanguage(language); }),
                           [this](const SocialConnect::LoginAsyncResult& result) { SignUpOrLogin(result); });
}

void VembrikConnectPage::Start() {
  // On a Japanese device, the language that the player chose on the last page is kept.
  bool isJapanese = engine::Device::Describe().Language.starts_with("ja");
  SetLanguage(isJapanese ? SocialConnector::CurrentLanguage : Language::English);
}

void VembrikConnectPage::SetLanguage(Language language) {
  SocialConnector::CurrentLanguage = language;
  for (const Text& text : texts) text.label->text = language == Language::English ? text.english : text.japanese;
}

void VembrikConnectPage::ChangeLanguage() {
  SetLanguage(SocialConnector::CurrentLanguage == Language::Japanese ? Language::English : Language::Japanese);
  HideLanguageChoice();
}

void VembrikConnectPage::OnClickBack() {
  isCancelled_ = true;
  FinishInternal(nullptr);
}

void VembrikConnectPage::SignUpOrLogin(const SocialConnect::LoginAsyncResult& result) {
  if (result.loginResult != SignInResultType::Success) {
    isCancelled_ = result.loginResult == SignInResultType::Cancelled || result.isHopeless;
    return FinishInternal(nullptr);
  }
  email_ = result.output.userEmail;
  connectController->object->SetActive(false);
  auto finish = [this](const Account& account) { FinishInternal(account); };
  if (result.output.doesKeyExist) {
    loginController->Setup([this](std::string passcode) { return DecryptAccountAsync(std::move(passcode)); }, finish,
                           MaskEmail(email_));
  } else {
    if (onStartRegistrationHook_) onStartRegistrationHook_(GetLoginProvider());
    signUpController->Setup([this](std::string passcode) { return SignUpAsync(std::move(passcode)); }, finish,
                            MaskEmail(email_));
  }
}

engine::Task<VembrikConnectPage::Account> VembrikConnectPage::SignUpAsync(std::string passcode) {
  if (onCompletePasscodeInputHook_) onCompletePasscodeInputHook_(true);
  return connector_->TrySignUpAsync(std::move(passcode), GetLoginProvider(), email_);
}

engine::Task<VembrikConnectPage::Account> VembrikConnectPage::DecryptAccountAsync(std::string passcode) {
  Account account = co_await connector_->DecryptAsync(passcode, GetLoginProvider(), email_);
  if (onCompletePasscodeInputHook_) onCompletePasscodeInputHook_(false);
  co_return account;
}

LoginProvider VembrikConnectPage::GetLoginProvider() const {
  LoginProvider known = connector_->UserWallet().Provider;
  return known == LoginProvider::Unknown ? LoginProvider::VembrikId : known;
}

// Calls `onFinish_`, but only once. Nothing may follow this call, because the page may be destroyed.
void VembrikConnectPage::FinishInternal(const Account& account) {
  auto told = std::exchange(onFinish_, nullptr);
  if (!told) return;
  if (account) {
    told(account, email_, connector_->UserWallet().Provider, true);
  } else {
    told(nullptr, "", LoginProvider::Unknown, false);
  }
}

static std::string MaskEverySecond(std::string_view text) {
  std::u32string characters = engine::Unicode::Decode(text);
  for (std::size_t i = 1; i < characters.size(); i += 2) characters[i] = '*';
  return engine::Unicode::Encode(characters);
}

std::string VembrikConnectPage::MaskEmail(const std::string& email) {
  std::size_t at = email.find('@');
  if (at == email.npos) return MaskEverySecond(email);
  std::size_t dot = std::min(email.find('.', at), email.size());
  return MaskEverySecond(email.substr(0, at)) + '@' + MaskEverySecond(email.substr(at + 1, dot - at - 1)) +
         email.substr(dot);
}

}  // namespace GameWallet
