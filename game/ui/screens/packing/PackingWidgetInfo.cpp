/*
 * Draws the details of the selected token, and carries out what the player can do with it or with
 * the wallet. RefreshInfoView() stores the token in curInfoData and shows the buttons that suit
 * its state; the handlers that concern a single token then work on curInfoData, not on the cell in
 * the list. Packing and unpacking lead to LinkWallet() when the wallet data they need is missing.
 * Stopping work sends a request and redraws the details after the answer.
 */
#include "engine/platform/device/Window.h"
#include "engine/routine/Routine.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/requests/MasterRequests.h"
#include "game/net/requests/PetRequests.h"
#include "game/services/PackingManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/lands/PackingLandTip.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/packing/PackingCropDetailsTip.h"
#include "game/ui/screens/packing/PackingPictures.h"
#include "game/ui/screens/packing/PackingSelectTip.h"
#include "game/ui/screens/packing/PackingUnpackingTip.h"
#include "game/ui/screens/packing/PackingWalletTip.h"
#include "game/ui/screens/packing/PackingWidget.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/ui/screens/settings/WalletLink.h"
#include "schema/wire/Nft.h"

#include <algorithm>

using engine::Label;
using engine::Window::OpenPage;
using Kivra::ItemType;

namespace {

// Returns null for tokens of another kind, and also for an elf that the player does not have.
// IsAtWork() relies on this to go on to the masters.
std::shared_ptr<ElfPetData> ElfOf(const PackingBoxItemData& token) {
  const auto* elf = token.packType == PackType::Elf ? Me().ElfPetDic.Find(token.sid) : nullptr;
  return elf ? *elf : nullptr;
}

// Whether the token's master has a job, or its elf follows a master.
bool IsAtWork(const PackingBoxItemData& token) {
  if (auto elf = ElfOf(token)) return elf->MasterId() > 0;
  auto master = token.packType == PackType::Master ? Me().MasterData->Find(token.sid) : nullptr;
  return master && master->IsWorking();
}

// Gives an empty string when the token has no entry with this key, so the label is cleared and
// does not keep the text of the token shown before.
std::string DetailOf(const PackingBoxItemData& token, std::string_view key) {
  auto found = std::ranges::find(token.detail, key, [](auto& entry) { return std::string_view(entry.first); });
  return found == token.detail.end() ? "" : found->second;
}

engine::Routine ShowBadgeHelp() {
  constexpr int kBadges = 810;
  UIManager::Instance().ChangeToBasicState();
  // Gives the change to the basic state a moment before the help opens on top of it.
  co_yield engine::WaitForSeconds(0.2f);
  FAQWidget::Open(kBadges);
}

}  // namespace

void PackingWidget::ShowState(const PackingBoxItemData& token) {
  bool isBadge = token.itemType == ItemType::SBT;
  // Each line that applies replaces the text before it, so the order sets the priority. A master
  // that has a job and is also being sold shows the text for selling, not the one for working.
  std::string state = StringUtil::GetUIString("Desc_Packaging_Factory_15");
  if (IsAtWork(token)) state = StringUtil::GetUIString("Desc_Packaging_Factory_11");
  if (isBadge) state = DetailOf(token, "SBTCode");
  if (token.isSelling) state = StringUtil::GetUIString("Desc_Packaging_Factory_10");
  auto write = [group = infoView->At("Item/StateGroup")](const char* label, const std::string& text) {
    group->At<Label>(label)->text = text;
  };
  // Badges use the same four labels for other content: the season takes the place of the token ID,
  // and the code from the token's details takes the place of the status.
  write("ID", StringUtil::GetUIString(isBadge ? "SBT_SaiJi" : "Packing_Factory_Token_ID"));
  write("State", StringUtil::GetUIString(isBadge ? "SBT_ChouJiangMa" : "Packing_Factory_Current_Status"));
  write("IDTxt", isBadge ? DetailOf(token, "Season") : token.tokenID);
  write("StateTxt", state);
}

void PackingWidget::RefreshInfoView(std::shared_ptr<PackingBoxItemData> token) {
  // With nullptr the view is only hidden. curInfoData keeps the token that was shown last.
  infoView->SetActive(token != nullptr);
  if (!token) return;
  curInfoData = token;
  infoView->At<Label>("Item/Name")->text = token->name;
  infoView->At<Label>("Item/Desc")->text = token->desc;
  ShowTokenPicture(*infoView->At("Item/BG/Icon"), *token, true);
  ShowState(*token);
  auto* buttons = infoView->At<engine::Grid>("Buttons");
  auto show = [buttons](const char* name, bool isShown) { buttons->object->At(name)->SetActive(isShown); };
  // The conditions are independent, so several buttons can appear together. A StarFarm token that
  // is being sold has both StarFramSellBtn and UnsellBtn.
  show("UnpackingBtn", token->IsCanUnpacking());
  show("ProduceBtn", token->IsCanSell());
  show("StarFramSellBtn", token->itemType == ItemType::StarFarm);
  show("UnsellBtn", token->isSelling);
  show("StopWorkingBtn", IsAtWork(*token));
  // Must come after all buttons have been switched on or off, because it arranges them by what is
  // visible now.
  buttons->Reposition();
}

// ---- What the player can do with the selected token

void PackingWidget::OnClickInfoBtn() {
  if (!curInfoData) return;
  switch (curInfoData->itemType) {
    case ItemType::Master:
      return MasterDetailWidget::Open(Me().MasterData->Find(curInfoData->itemID), MasterDetailWidget::State::Packing);
    case ItemType::Elf:
      return PetDetailWidget::Open(ElfOf(*curInfoData), PetDetailWidget::State::Packing);
    case ItemType::SBT:
      // Started on GameMain and not on this screen, so that the pause inside the routine does not
      // depend on the screen staying open.
      GameManager::GameMain->StartRoutine(ShowBadgeHelp());
      return;
    case ItemType::Land:
      if (auto* tip = WidgetManager::Instance().Show<PackingLandTip>()) tip->RefreshView(*curInfoData);
      return;
    default:
      PackingCropDetailsTip::Open(curInfoData);
  }
}

// If no wallet is linked, offers to link one, because only the wallet can burn the token.
void PackingWidget::OnClickUnPacking() {
  // Checked before curInfoData, so the offer to link a wallet appears even when no token has been
  // shown yet.
  if (!DataManager::Instance().Account->WalletAccout) return LinkWallet();
  if (curInfoData) PackingUnpackingTip::Open(curInfoData);
}

void PackingWidget::OnClickSell() { OpenPage(GameManager::EntryMeta->SellUrl); }
void PackingWidget::OnClickUnSell() { OpenPage(GameManager::EntryMeta->UnSellUrl); }
void PackingWidget::OnClickStarFramSell() { OpenPage(GameManager::EntryMeta->ExchangeUrl); }
void PackingWidget::OnClickTrade() { OpenPage(GameManager::EntryMeta->OrvUrl); }

void PackingWidget::OnClickStopWorking() {
  if (!curInfoData) return;
  // Pushed as a job, so that it runs after the answer's own jobs, when the master or elf has stopped working.
  auto redraw = engine::Guarded(this, [this] { RefreshInfoView(curInfoData); });
  // The guard is part of the job, so it takes effect when the job runs and not when it is queued.
  // The job also reads curInfoData only then: if the player has selected another token meanwhile,
  // that one is redrawn.
  auto queueRedraw = [redraw] { JobHelper::Push(redraw); };
  if (curInfoData->packType == PackType::Elf) {
    // Following None with the ID 0 releases the elf from its master, after which IsAtWork() no
    // longer holds for it.
    NetworkHelper::SendElfPetFollowReq(curInfoData->sid, ElfPetFollowTarget::None, 0)->OnSuccess(queueRedraw);
  } else if (curInfoData->packType == PackType::Master) {
    NetworkHelper::SendMasterStopWorkReq(curInfoData->sid)->OnSuccess(queueRedraw);
  }
}

// ---- Packing, and the wallet

void PackingWidget::OnClickOpenPacking() {
  // Packing needs only the address, which PackingTip sends along with its request.
  // OnClickUnPacking() asks for the wallet account instead, because the token has to be burned.
  if (DataManager::Instance().Account->WalletAddress.empty()) return LinkWallet();
  WidgetManager::Instance().Show<PackingSelectTip>();
}

void PackingWidget::LinkWallet() {
  constexpr int kButtonTextSize = 21;
  WalletLink::Invitation invitation{
      .Text = "Caution_Wallet_Id_Account_Login", .Button = "Account_Connect", .ButtonTextSize = kButtonTextSize};
  // Remembers whether the lesson was running when the linking began. OnEnd goes by this value, so
  // it does not matter whether the lesson is still running at the end.
  invitation.OnBegin =
      engine::Guarded(this, [this] { IsLinkingAccountInTutorial = UIManager::Instance().IsTutorialMode(); });
  invitation.OnEnd = engine::Guarded(this, [this](bool isLinked) {
    // Must be tested before the flag is cleared below. A failed attempt also clears the flag, but
    // leaves IsAccountLinkedComplete as it was, so the player can try again.
    if (isLinked && IsLinkingAccountInTutorial) IsAccountLinkedComplete = true;
    IsLinkingAccountInTutorial = false;
  });
  WalletLink::Offer(std::string(kID), std::move(invitation));
}

void PackingWidget::OnClickWallet() {
  WidgetManager::Instance().Show<PackingWalletTip>();
  // Sent after the popup is shown, so the popup opens without waiting for the answer. It redraws
  // itself whenever WalletChangedAt reports a change.
  PackingManager::Instance().SendGetORVInfo();
}
