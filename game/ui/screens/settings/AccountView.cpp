/*
 * Shows the linked wallet and mail address and passes clicks on the account buttons to callbacks
 * that the owner sets. Awake() wires the four buttons, and the setters fill in the texts. An empty
 * address counts as not linked: it hides the copy button and decides whether the button to log out
 * or the one to link is visible. SetWalletAddress() doesn't switch those two buttons, so a change
 * of wallet also needs SwitchAccountButton().
 */
#include "game/ui/screens/settings/AccountView.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/screens/shared/WalletAddressText.h"

namespace land {

static const engine::Declares<AccountModel> declaredAccountModel("AccountModel");

static const engine::Declares<AddressInfoField> declaredAddressInfoField("AddressInfoField", [](auto& type) {
  type.Field("titleLabel", &AddressInfoField::titleLabel);
  type.Field("valueLabel", &AddressInfoField::valueLabel);
  type.Field("copyObject", &AddressInfoField::copyObject);
});

static const engine::Declares<AccountView> declaredAccountView("AccountView", [](auto& type) {
  type.Field("walletAddressSetting", &AccountView::walletAddressSetting);
  type.Field("mailSetting", &AccountView::mailSetting);
  type.Field("accountLogoutTrigger", &AccountView::accountLogoutTrigger);
  type.Field("accountLinkTrigger", &AccountView::accountLinkTrigger);
  type.Field("accountDeleteTrigger", &AccountView::accountDeleteTrigger);
  type.Field("accountLinkLabel", &AccountView::accountLinkLabel);
  type.Field("avaterResetButton", &AccountView::avaterResetButton);
  type.Field("avaterResetLabel", &AccountView::avaterResetLabel);
  type.Field("facebookObj", &AccountView::facebookObj);
});

void AddressInfoField::SetField(const std::string& title, const std::string& value) {
  titleLabel->text = title;
  valueLabel->text = value.empty() ? StringUtil::GetUIString("Account_Not_Connected") : value;
}

// The address goes through WalletAddressText() before SetField() tests for an empty value, so "not
// connected" appears here only if that function returns an empty text.
void AddressInfoField::SetWalletAddress(const std::string& address) {
  SetField(StringUtil::GetUIString("Wallet_Address"), WalletAddressText(address));
}

void AddressInfoField::SetCopyObjectActive(bool isShown) { copyObject->SetActive(isShown); }

void AccountView::Awake() {
  // Takes a pointer to the member, not its present value, so the owner may set or replace a
  // callback after Awake() has run.
  auto forward = [this](engine::Event& clicks, Core::Action<> AccountView::* callback) {
    clicks.Add(std::function<void()>(engine::Guarded(this, [this, callback] {
      // Works on a copy, so a callback may replace the member while it runs. A click whose
      // callback isn't set does nothing.
      if (auto action = this->*callback) action();
    })));
  };
  forward(accountLogoutTrigger->onClick, &AccountView::OnAccountLogoutClicked);
  forward(accountLinkTrigger->onClick, &AccountView::OnAccountLinkClicked);
  forward(accountDeleteTrigger->onClick, &AccountView::OnAccountDeleteClicked);
  forward(avaterResetButton->onClick, &AccountView::OnAvaterResetClicked);
  accountLinkLabel->text = StringUtil::GetUIString("Account_Connect");
}

void AccountView::SetWalletAddress(const std::string& address) {
  walletAddressSetting->SetWalletAddress(address);
  walletAddressSetting->SetCopyObjectActive(!address.empty());
}

void AccountView::SwitchAccountButton(const std::string& address) {
  accountLogoutTrigger->object->SetActive(!address.empty());
  accountLinkTrigger->object->SetActive(address.empty());
}

void AccountView::SetMailAddress(const std::string& address) {
  mailSetting->SetMail(StringUtil::GetUIString("Linked_Status_01"), address);
  mailSetting->SetCopyObjectActive(!address.empty());
}

void AccountView::SetInfoAvaterButton(const std::string& text) { avaterResetLabel->text = text; }

// The guard and the crystal icon switch together, so a button without the icon acts without the
// second touch. The price text isn't changed here; it comes from SetInfoAvaterButton().
void AccountView::SetDoubleClickButtonComponent(bool isGuarded) {
  TDoubleClickButton::BeforeCrystals(avaterResetButton->object)->SetEnabled(isGuarded);
  if (!isGuarded) TDoubleClickButton::ForceDisable(avaterResetButton->object);
  avaterResetButton->object->At("Icon")->SetActive(isGuarded);  // the crystal beside the price
}

}  // namespace land
