/*
 * Shows the wallet's address, two amounts of money and the number of tokens of each kind, and
 * leads from a kind to its list. The numbers have two sources: the tokens that PackingManager has
 * loaded, and the counts requested in OnSetupView(). The answer to that request and each change of
 * the wallet both end in RefreshView(), which draws everything from the current values, so it does
 * not matter which comes first.
 */
#include "game/ui/screens/packing/PackingWalletTip.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/core/GameManager.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/net/requests/TokenRequests.h"
#include "game/services/PackingManager.h"
#include "game/services/native/TNativeCalls.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/packing/PackingWidget.h"
#include "game/ui/screens/shared/WalletAddressText.h"
#include "schema/wire/Nft.h"

#include <algorithm>

using engine::Label;
using engine::SceneObject;

static const engine::Declares<PackingWalletTip, PopupBaseType1> declaredPackingWalletTip(
    "PackingWalletTip", [](auto& type) {
      type.Field("gridView", &PackingWalletTip::gridView);
      type.Field("walletAddressLabel", &PackingWalletTip::walletAddressLabel);
      type.Field("copyButton", &PackingWalletTip::copyButton);
      type.Operation("OnClickTypeItem", &PackingWalletTip::OnClickTypeItem);
      type.Operation("OnClickCopy", &PackingWalletTip::OnClickCopy);
      type.Operation("OnClickClose", &PackingWalletTip::OnClickClose);
      type.Operation("OnNavigateBack", &PackingWalletTip::OnClickClose);
    });

// Reads the account at each call, so a changed address appears with the next RefreshView().
static const std::string& Address() { return DataManager::Instance().Account->WalletAddress; }

void PackingWalletTip::Start() { SetupViewTransform(object->At("Child")); }

void PackingWalletTip::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { OnClickClose(); }, true);
  // The popup does not wait for this answer. Until it comes, the rows rely on the loaded tokens
  // and on any counts kept from an earlier answer.
  NetworkHelper::SendGetNFTTypeNumReq()->OnSuccess<Kivra::GetNFTTypeNumAck>(
      object, [this](auto& ack) { ReFreshGetNum(ack.itemDic()); });
}

void PackingWalletTip::OnUpdateView() {
  // Unlike the subscriptions in PackingWidget, this one does not skip the first notification, so
  // that one draws the view too.
  PackingManager::Instance().WalletChangedAt.Subscribe([this] { RefreshView(); }).EndWith(whileShown);
}

void PackingWalletTip::ReFreshGetNum(const Counts& counts) {
  counts_ = counts;
  RefreshView();
}

void PackingWalletTip::RefreshView() {
  const PackingManager& tokens = PackingManager::Instance();
  SceneObject* item = viewTransform->At("Item");
  item->At("Path")->SetActive(!GameManager::EntryMeta->HideWallet);
  // While the amounts are not known, both labels keep the text they have.
  if (auto money = tokens.GetMoneyCount()) {
    auto write = [item](const char* label, std::string_view text, const std::string& amount) {
      item->At<Label>(label)->text = FillIn(StringUtil::GetUIString(text), {amount});
    };
    write("ELF", "Desc_Packaging_Factory_13", money->ELFCount);
    write("ORV", "Desc_Packaging_Factory_14", money->ORVCount);
  }
  // The number of a row is its Kivra::ItemType, so a row for another kind needs no change here.
  for (SceneObject* row : gridView->Children()) {
    auto type = static_cast<Kivra::ItemType>(GUIUtil::NumberOf(*row));
    auto count = static_cast<std::int32_t>(tokens.GetDataListByType(type).size());
    const std::int32_t* counted = counts_.Find(type);
    // The larger number wins, because either source can lag behind. With 50 tokens loaded and 120
    // counted, the row shows 120. With 3 loaded and no count for this kind, it shows 3.
    row->At<Label>("Count")->text = std::to_string(std::max(count, counted ? *counted : 0));
  }
  walletAddressLabel->text = WalletAddressText(Address());
  copyButton->object->SetActive(!Address().empty());
}

void PackingWalletTip::OnClickTypeItem(SceneObject* row) {
  std::string tab = row->Name();
  Hide();
  // The name of the row is also the number of the tab. RefreshTabView() marks and requests the tab
  // at once, while setting curTabIndex only prepares it: PackingWidget::OnUpdateView() then
  // requests that tab when the screen is shown.
  WidgetManager::Instance().TryWith<PackingWidget>(
      [=](PackingWidget* screen) { screen->RefreshTabView(tab); },
      [=](PackingWidget* screen) { screen->curTabIndex = std::stoi(tab); });
}

void PackingWalletTip::OnClickCopy() {
  TNativeCalls::CopyToClipboard(Address());
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Wallet_Setup_Prompt_01");
}

void PackingWalletTip::OnClickClose() {
  if (IsExpanded()) Hide();
}
