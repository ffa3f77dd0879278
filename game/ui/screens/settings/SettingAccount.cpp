// The settings' tab for account and support, and the one with the blocked players.

#include "engine/platform/device/Window.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Guarded.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/config/GameConfig.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/net/requests/FriendshipRequests.h"
#include "game/net/signin/LoginManager.h"
#include "game/services/native/TNativeCalls.h"
#include "game/text/FillIn.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/views/TWaitPanel.h"
#include "game/ui/screens/avatar/AccountWidget.h"
#include "game/ui/screens/help/CouponWidget.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/news/AnnounceWidget.h"
#include "game/ui/screens/news/AnnouncementWidget.h"
#include "game/ui/screens/settings/AccountView.h"
#include "game/ui/screens/settings/BannedSlot.h"
#include "game/ui/screens/settings/DeveloperSettingWidget.h"
#include "game/ui/screens/settings/SettingSupport.h"
#include "game/ui/screens/settings/SettingWidget.h"
#include "game/ui/screens/settings/WalletLink.h"
#include "schema/design/Constant.h"
#include "schema/design/Guide.h"
#include "schema/wire/Friend.h"

#include <fmt/format.h>

using engine::Label;
using engine::SceneObject;
using engine::Window::OpenPage;
using Kivra::Blueprint::ConstantType;
using Kivra::Blueprint::UrlType;

namespace {

// In seconds of the real clock. See OnReleaseTitle().
constexpr double kSecondsToHoldTitle = 20;

// Pairs a part of the community page's address with the icon for it. ShowSupport() takes the first
// pair that fits.
constexpr struct {
  std::string_view site, sprite;
} kCommunityIcons[] = {{"facebook.", "Sns_FBook"}, {"twitter.", "Sns_Twitter"}};

std::int32_t PriceOfNewLook() { return ConstantOf(ConstantType::OutfitOriginReplaceCostCrystal); }

void ShowAccountScreen(AccountWidget::AccountWidgetState state) {
  WidgetManager& widgets = WidgetManager::Instance();
  // A screen that is already open keeps its state, so a second click cannot switch it to another
  // task.
  if (widgets.IsActive(AccountWidget::kID)) return;
  widgets.Show<AccountWidget>([state](AccountWidget* screen) { screen->state = state; });
}

void CopyAndSay(const std::string& text, std::string_view messageKey) {
  TNativeCalls::CopyToClipboard(text);
  WidgetManager::Instance().Alert(AlertMessageType::Info, messageKey);
}

void OpenPageInLanguage(UrlType type) { OpenPage(BlueprintStorage::Instance().GetUrlFirstlange(type)); }

engine::Task<> LogOut() {
  try {
    // The wallet signs out first. If that throws, the player gets a message and stays in the game
    // with the account data untouched.
    co_await LoginManager::Instance().Logout({});
  } catch (const std::runtime_error& error) {
    engine::LogError("The wallet stays signed in: {}", error.what());
    AskPlayer::Okay(StringUtil::GetUIString("AccountLogout_Failed"));
    co_return;
  }
  // Cleared before the return to the title, so that the next sign-in does not start with the
  // previous player's addresses.
  if (auto account = DataManager::Instance().Account) {
    account->WalletAddress.clear();
    account->UserEmail.clear();
  }
  SettingSupport::ReturnToTitle();
}

}  // namespace

// -- The account.

void SettingWidget::HookAccount() {
  // The data flows one way: ShowAccount() writes to the model, and these subscriptions pass the
  // values on to the view. The wallet's address also decides which account button is shown.
  accountModel->WalletAddress
      .Subscribe([this](const std::string& address) {
        accountView->SetWalletAddress(address);
        accountView->SwitchAccountButton(address);
      })
      .EndWith(this);
  accountModel->MailAddress.Subscribe([this](const std::string& address) { accountView->SetMailAddress(address); })
      .EndWith(this);
  accountModel->AvaterResetLabel.Subscribe([this](const std::string& text) { accountView->SetInfoAvaterButton(text); })
      .EndWith(this);
  // Updates the price of a new look after each request for clothes, because only the first new look is free.
  LockStorage::ClothBag->Lock.Skip(1).Subscribe([this](bool) { ShowAccount(); }).EndWith(this);
  // The view only reports clicks through these callbacks. What a click does is decided by the
  // methods below.
  accountView->OnAccountLogoutClicked = engine::Guarded(this, [this] { OnClickLogout(); });
  accountView->OnAccountLinkClicked = engine::Guarded(this, [this] { OnClickVembrikLink(); });
  accountView->OnAccountDeleteClicked = engine::Guarded(this, [this] { OnClickAccountDelete(); });
  accountView->OnAvaterResetClicked = engine::Guarded(this, [this] { OnClickAvatarLook(); });
}

void SettingWidget::ShowAccount() {
  // True once the player has replaced the first look. From then on the button shows a price
  // instead of "Free".
  bool isPaid = Me().OutfitOriginReplaced;
  accountModel->SetAvaterResetLabel(isPaid ? NumberExtensions::ToNumberString(PriceOfNewLook())
                                           : StringUtil::GetUIString("Free"));
  accountView->SetDoubleClickButtonComponent(isPaid);
  // In these builds both rows are hidden, and the return keeps the addresses out of the model. The
  // button for a new look is set above, because it is needed in either case.
  if (GameManager::EntryMeta->CBT || GameManager::EntryMeta->HideWallet) {
    accountView->WalletObj()->SetActive(false);
    accountView->MailObj()->SetActive(false);
    return;
  }
  DataManager& data = DataManager::Instance();
  accountModel->SetWalletAddress(data.Account->WalletAddress);
  accountModel->SetMailAddress(data.Account->UserEmail);
}

void SettingWidget::OnClickLogout() {
  SendChoices();  // before the question, because leaving the town drops requests that still wait for their turn
  // Nobody waits for the task, so LogOut() has to report a failed sign-out to the player itself.
  AskPlayer::YesOrNo(StringUtil::GetUIString("AccountLogout_01"), [] { LogOut().Forget(); });
}

// Leads to the support's page, because only the support deletes accounts.
void SettingWidget::OnClickAccountDelete() {
  SettingSupport::Ask(StringUtil::GetUIString("Notice"), StringUtil::GetUIString("Setting_Account_Delete_Notification"),
                      [](bool isYes) {
                        if (isYes) OpenPage(GameConfig::GetCustomerServiceUrl());
                      });
}

void SettingWidget::OnClickVembrikLink() { WalletLink::Offer(std::string(kID)); }

void SettingWidget::OnClickAvatarLook() {
  // The lock is held during a request for clothes. Until the answer is there, it is not certain
  // whether the next look is still free.
  if (WidgetManager::Instance().IsActive(AccountWidget::kID) || LockStorage::ClothBag->IsLocked()) return;
  MyAvatarData& me = Me();
  // The crystals are checked only when the look costs something, and having exactly the price is
  // enough. At a price of 100, a player with 99 is sent to the shop and one with 100 goes on to
  // the new look.
  if (me.OutfitOriginReplaced && me.Money->Crystal() < PriceOfNewLook()) {
    UIManager::Instance().ShowDiamondShopWidget();
  } else {
    ShowAccountScreen(AccountWidget::AccountWidgetState::Reset);
  }
}

void SettingWidget::OnClickCreateID() { ShowAccountScreen(AccountWidget::AccountWidgetState::CreateDesc); }
void SettingWidget::OnClickInputID() { ShowAccountScreen(AccountWidget::AccountWidgetState::InputDesc); }

void SettingWidget::OnClickCopy() {
  CopyAndSay(std::to_string(GameManager::Account->UserID()), "UserID_Copied_Desc_01");
}

void SettingWidget::OnClickCopyAddress() {
  CopyAndSay(DataManager::Instance().Account->WalletAddress, "Wallet_Setup_Prompt_01");
}

void SettingWidget::OnClickCopyMail() {
  CopyAndSay(DataManager::Instance().Account->UserEmail, "Email_Copied_Desc_01");
}

// With `autoStop` the panel goes away after two seconds. Without it, the caller has to call
// WaitPanelStop().
void SettingWidget::WaitPanelStart(bool autoStop) {
  viewTransform->At<TWaitPanel>("WaitPanel")->Play();
  if (!autoStop) return;
  // Ends the timer of an earlier call, which would otherwise stop the new wait too early.
  StopAllRoutines();
  StartRoutine(StopWaitPanelLater());
}

engine::Routine SettingWidget::StopWaitPanelLater() {
  co_yield engine::WaitForSeconds(2);
  // Has to stay the last step, because WaitPanelStop() stops all routines of this screen, and this
  // is one of them.
  WaitPanelStop();
}

void SettingWidget::WaitPanelStop() {
  viewTransform->At<TWaitPanel>("WaitPanel")->Stop();
  StopAllRoutines();
}

// -- Support.

void SettingWidget::ShowSupport() {
  supportView->At<Label>("UserInfo/Version")->text = GameConfig::GetVersionString();
  supportView->At<Label>("UserInfo/ID")->text = fmt::format("User ID : {0}", GameManager::Account->UserID());
  std::string community = BlueprintStorage::Instance().GetUrl(UrlType::Community);
  auto icon =
      std::ranges::find_if(kCommunityIcons, [&](auto& one) { return community.find(one.site) != community.npos; });
  // For an address that fits no pair, the icon stays as it is.
  if (icon != std::end(kCommunityIcons)) {
    supportView->At<engine::Sprite>("Community/Icon")->spriteName = std::string(icon->sprite);
  }
  supportView->At("CouponInfo")->SetActive(false);
}

void SettingWidget::OnClickCommunity() { OpenPage(BlueprintStorage::Instance().GetUrl(UrlType::Community)); }
void SettingWidget::OnClickPrivacy() { OpenPageInLanguage(UrlType::PrivacyPolicy); }
void SettingWidget::OnClickTerms() { OpenPageInLanguage(UrlType::TOS); }
void SettingWidget::OnClickTrade() { OpenPageInLanguage(UrlType::Trade); }
void SettingWidget::OnClickFound() { OpenPageInLanguage(UrlType::Found); }
void SettingWidget::OnClickCSInquire() { OpenPage(GameConfig::GetCustomerServiceUrl()); }
void SettingWidget::OnFAQGitBookClick() { OpenPage(GameConfig::Build::HelpCentreUrl + "/hc/ja"); }

void SettingWidget::OnClickFAQ() { FAQWidget::Open(); }

void SettingWidget::OnClickCoupon() { HUDSupport::ShowWidget(CouponWidget::kID); }
void SettingWidget::OnClickOpenAnnounceWid() { HUDSupport::ShowWidget(AnnounceWidget::kID); }
void SettingWidget::OnClickAnnouncement() { HUDSupport::ShowWidget(AnnouncementWidget::kID); }

void SettingWidget::OnClickDeveloperSetting() {
  // In a build for any other target, the click does nothing.
  if (GameConfig::Build::DistroTarget == GameConfig::Build::DistributionTarget::Dev)
    HUDSupport::OpenView(DeveloperSettingWidget::kID);
}

void SettingWidget::OnPressTitle() { pressTitleAt = engine::Clock::RealTime(); }

void SettingWidget::OnReleaseTitle() {
  // Opens the console only if the title was held for more than 20 seconds: pressed at 100, a
  // release at 120 does nothing, while one at 121 opens it. The real clock is used on both sides,
  // so the two times can be compared.
  if (engine::Clock::RealTime() - pressTitleAt <= kSecondsToHoldTitle) return;
  if (auto console = engine::Resources::Load<engine::Template>("Prefabs/Layout/GameInfoConsole"))
    SceneObject::Instantiate(console->Root());
}

// -- Blocked players.

void SettingWidget::ShowBlockList() {
  // Draws what is known already, so that the tab is not left with old rows while the answer is on
  // its way.
  DrawBlockList();
  // Once a list has arrived, it is not requested again. Later changes are made to it by
  // RemoveBlockAvatarItem().
  if (blockAvatarList) return;
  NetworkHelper::SendBlockAvatarList()->OnSuccess<Kivra::BlockAvatarListAck>(object, [this](auto& ack) {
    // Tells a missing list from an empty one. An empty list is a valid answer and is kept, while a
    // missing one becomes nullopt.
    OnGetBanAvatarList(ack.isset.BlockAvatarList ? std::optional(ack.BlockAvatarList()) : std::nullopt);
  });
}

void SettingWidget::OnGetBanAvatarList(const std::optional<BlockList>& list) {
  // An answer without a list does not overwrite one that is there. If there is none yet, the next
  // ShowBlockList() asks again.
  if (list) blockAvatarList = list;
  DrawBlockList();
}

void SettingWidget::DrawBlockList() {
  // The rows are built anew each time, so the old ones have to go first, or players would be
  // listed twice.
  TransformExtensions::RemoveChildren(banListGrid.Get());
  // Before the first answer this is an empty list, and the title counts 0 players. With three
  // blocked players and a limit of 50, it ends in "(3/50)".
  BlockList blocked = blockAvatarList.value_or(BlockList());
  banListView->At<Label>("Title")->text = fmt::format("{0}({1}/{2})", StringUtil::GetUIString("BlackList_Tile"),
                                                      blocked.size(), ConstantOf(ConstantType::BlockAvatarCountMax));
  for (auto& player : blocked) {
    SceneObject::Instantiate(bannedSlotPrefab->Root(), banListGrid.Get())->GetComponent<BannedSlot>()->SetData(*player);
  }
  // Comes after the loop, because the rows get their places only once all of them are there.
  banListGrid->GetComponent<engine::Table>()->Reposition();
}

void SettingWidget::RemoveBlockAvatarItem(std::int64_t avatarID) {
  // Changes the local copy instead of requesting the list again. If the list has not arrived or
  // does not hold the player, there is no message, and the tab is only redrawn.
  if (blockAvatarList) {
    auto found = std::ranges::find(*blockAvatarList, avatarID, [](auto& player) { return player->AvatarId(); });
    if (found != blockAvatarList->end()) {
      // Must come before the erase, which makes `found` invalid, because the message needs the
      // player's nickname.
      WidgetManager::Instance().AlertWithString(
          {}, AlertMessageType::Prohibition,
          FillIn(StringUtil::GetUIString("BlackList_SuccessUnLock"), {(*found)->Nickname()}));
      blockAvatarList->erase(found);
    }
  }
  DrawBlockList();
}
