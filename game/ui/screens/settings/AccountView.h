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

// The account in the settings: the wallet and the mail address to which it is linked, and the buttons that change it.
namespace land {

class AccountModel final : public engine::Component {
 public:
  void SetWalletAddress(const std::string& address) { walletAddress = address; }
  void SetMailAddress(const std::string& address) { mailAddress = address; }
  void SetAvaterResetLabel(const std::string& text) { avaterResetLabel = text; }

  const engine::ReactiveValue<std::string>& WalletAddress = walletAddress;
  const engine::ReactiveValue<std::string>& MailAddress = mailAddress;
  const engine::ReactiveValue<std::string>& AvaterResetLabel = avaterResetLabel;  // the price of a new look

 private:
  engine::ReactiveValue<std::string> walletAddress, mailAddress, avaterResetLabel;
};

// Shows an address, with a button that copies it.
class AddressInfoField final : public engine::Component {
 public:
  // An empty value is shown as "not connected". Only SetWalletAddress() shortens the address.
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
  // Shows the button that logs out, or the one that links a wallet if `address` is empty.
  void SwitchAccountButton(const std::string& address);
  void SetMailAddress(const std::string& address);
  void SetInfoAvaterButton(const std::string& text);
  // If `isGuarded` is true, the button for a new look needs a second touch, because it costs crystals.
  void SetDoubleClickButtonComponent(bool isGuarded);

  Core::Action<> OnAccountLogoutClicked, OnAccountLinkClicked, OnAccountDeleteClicked, OnAvaterResetClicked;

  engine::Ref<AddressInfoField> walletAddressSetting, mailSetting;
  engine::Ref<engine::EventTrigger> accountLogoutTrigger, accountLinkTrigger, accountDeleteTrigger;
  engine::Ref<engine::Label> accountLinkLabel, avaterResetLabel;
  engine::Ref<engine::Button> avaterResetButton;
  engine::Ref<engine::SceneObject> facebookObj;
};

}  // namespace land
