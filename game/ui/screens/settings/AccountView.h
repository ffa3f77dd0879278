#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"
#include "game/foundation/Action.h"

#include <string>

namespace engine {
class Button;
class EventTrigger;
class Label;
}  // namespace engine

// The account in the settings: what the player is linked to, and the buttons that change it.
namespace land {

class AccountModel final : public engine::Component {
 public:
  void SetWalletAddress(const std::string& address) { walletAddress = address; }
  void SetMailAddress(const std::string& address) { mailAddress = address; }
  void SetAvaterResetLabel(const std::string& text) { avaterResetLabel = text; }

  const engine::ReactiveValue<std::string>& WalletAddress = walletAddress;
  const engine::ReactiveValue<std::string>& MailAddress = mailAddress;
  const engine::ReactiveValue<std::string>& AvaterResetLabel = avaterResetLabel;  // what a new look costs

 private:
  engine::ReactiveValue<std::string> walletAddress, mailAddress, avaterResetLabel;
};

// An address, with the button that copies it.
class AddressInfoField final : public engine::Component {
 public:
  // A shortened value keeps its beginning and its end.
  void SetField(const std::string& title, const std::string& value);
  void SetMail(const std::string& title, const std::string& address) { SetField(title, address); }
  void SetWalletAddress(const std::string& address);
  void SetCopyObjectActive(bool isShown);

  engine::Ref<engine::Label> titleLabel, valueLabel;
  engine::Ref<engine::SceneObject> copyObject;
};

class AccountView final : public engine::Component {
 public:
  void Awake() override;

  engine::SceneObject* WalletObj() const { return walletAddressSetting->object; }
  engine::SceneObject* MailObj() const { return mailSetting->object; }
  engine::SceneObject* FacebookObj() const { return facebookObj.Get(); }

  void SetWalletAddress(const std::string& address);
  // Who has a wallet can log out, who has none can link one.
  void SwitchAccountButton(const std::string& address);
  void SetMailAddress(const std::string& address);
  void SetInfoAvaterButton(const std::string& text);
  // A new look that costs crystals takes a second touch.
  void SetDoubleClickButtonComponent(bool isGuarded);

  Core::Action<> OnAccountLogoutClicked, OnAccountLinkClicked, OnAccountDeleteClicked, OnAvaterResetClicked;

  engine::Ref<AddressInfoField> walletAddressSetting, mailSetting;
  engine::Ref<engine::EventTrigger> accountLogoutTrigger, accountLinkTrigger, accountDeleteTrigger;
  engine::Ref<engine::Label> accountLinkLabel, avaterResetLabel;
  engine::Ref<engine::Button> avaterResetButton;
  engine::Ref<engine::SceneObject> facebookObj;
};

}  // namespace land
