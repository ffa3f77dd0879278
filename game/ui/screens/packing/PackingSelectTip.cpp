/*
 * Lets the player choose goods and a box size, and passes both to PackingTip. A click on a row
 * stores the goods in `curPackingData`, and RefreshInfoView redraws the details from it:
 * ShowChoices sets up the size buttons, then ShowCosts derives `infoSelectCount` and
 * `needItemCount` from the selected one. OnClickPacking checks the player's stock against these
 * two numbers, so they must be current whenever the goods or the size change. When the tokens
 * change, the list and the details are both refreshed.
 */
#include "game/ui/screens/packing/PackingSelectTip.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/TItemType.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/PackingManager.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TPressGuard.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "game/ui/screens/packing/PackingCountConfig.h"
#include "game/ui/screens/packing/PackingTip.h"
#include "game/ui/screens/shared/SellbyNpcSlot.h"
#include "schema/design/Constant.h"
#include "schema/design/Stuff.h"

#include <algorithm>

using engine::Label;
using engine::SceneObject;
using Kivra::Blueprint::Stuff;
using Constant = Kivra::Blueprint::ConstantType;

static const engine::Declares<PackingSelectTip, OwnGoodsScreen> declaredPackingSelectTip(
    "PackingSelectTip", [](auto& type) {
      type.Field("infoView", &PackingSelectTip::infoView);
      type.Field("PackingButton", &PackingSelectTip::PackingButton);
      type.Field("packingCountConfigList", &PackingSelectTip::packingCountConfigList);
      type.Operation("OnClickPackingCount", &PackingSelectTip::OnClickPackingCount);
      type.Operation("OnClickPacking", &PackingSelectTip::OnClickPacking);
      type.Operation("OnCLickClose", &PackingSelectTip::OnCLickClose);
      type.Operation("OnNavigateBack", &PackingSelectTip::OnCLickClose);
    });

namespace {

// The seeds of star crops cannot be packed, because they belong to the land on which they were found.
bool MayBePacked(const Stuff& stuff) {
  bool isBoundToLand = stuff.ID() == ConstantOf(Constant::Star_Seed_StuffID) ||
                       stuff.ID() == ConstantOf(Constant::NFT_Star_Seed_StuffID);
  // Goods that expire cannot be packed either; an expire time of 0 means that they keep.
  return !isBoundToLand && stuff.ExpireTime() == 0 && stuff.CanPack();
}

bool IsGlassStar(const Stuff& stuff) { return stuff.ID() == ConstantOf(Constant::Glass_StarProduct_StuffID); }

// Whether these goods are only packed in one size.
bool HasOneSize(const Stuff& stuff) {
  return PackingManager::IsNonGlassStarProduct(stuff.ID()) || stuff.IsMintTicket();
}

}  // namespace

void PackingSelectTip::Start() {
  OwnGoodsScreen::Start();
  currentTabIndex = TabIndexSeed;
  PackingButton->DrawDuration();
}

void PackingSelectTip::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { OnCLickClose(); }, true);
}

void PackingSelectTip::OnUpdateView() {
  // Skips the first notification, because RefreshView is called directly below. The subscription
  // lasts while the popup is shown, so opening it again does not add a second one.
  PackingManager::Instance().TokensChangedAt.Skip(1).Subscribe([this] { RefreshView(); }).EndWith(whileShown);
  RefreshView();
}

void PackingSelectTip::RefreshView() {
  // The base class redraws the list, and the details follow, since the selected goods may have
  // been used up.
  OwnGoodsScreen::OnUpdateView();
  RefreshInfoView();
}

void PackingSelectTip::OnCLickClose() {
  if (IsExpanded()) Hide();
}

// ---- The list

OwnGoodsScreen::Rows PackingSelectTip::GoodsOfTab() {
  const MyAvatarData& me = Me();
  Rows rows;
  for (const auto& [id, goods] : (currentTabIndex == TabIndexSeed ? me.Seed : me.Stuff)->Items) {
    // Leaves out goods without a design, which the details could not show.
    if (goods->StuffRef && MayBePacked(*goods->StuffRef)) AddRow(rows, goods);
  }
  return rows;
}

// The silo counts as empty only if there is nothing in it, and not if none of its goods can be packed.
bool PackingSelectTip::IsEmpty(const Rows& rows) const {
  return currentTabIndex == TabIndexSeed ? Me().Seed->Items.empty() : rows.empty();
}

void PackingSelectTip::OnClickItemSlot(SceneObject* row) {
  const auto& cell = row->GetComponent<SellbyNpcSlot>()->roadShopCellData;
  // A row without data is ignored, and the earlier selection stays.
  if (!IsExpanded() || !cell) return;
  curPackingData = std::make_shared<PackingStuffData>(cell->Data);
  RefreshInfoView();
}

void PackingSelectTip::OnPressItemSlot(SceneObject* row) { ShowTooltip(row, false); }
void PackingSelectTip::OnReleaseItemSlot() { WidgetManager::Instance().Hide(TooltipStorageItem::kID); }

// ---- The selected goods

void PackingSelectTip::RefreshInfoView() {
  // Drops the selection once none of the goods are left, for instance after the last ones were
  // packed. The details then give way to the "Empty" view.
  if (curPackingData && curPackingData->Held() == 0) curPackingData = nullptr;
  infoView->At("Empty")->SetActive(!curPackingData);
  infoView->At("Child")->SetActive(curPackingData != nullptr);
  if (!curPackingData) return;
  const Stuff& stuff = *curPackingData->baseData->StuffRef;
  // Must run before ShowCosts: it fills the buttons with their numbers and makes sure that
  // `lastSelectCount` is set, and ShowCosts reads both.
  ShowChoices(stuff);
  ShowCosts(stuff);
  infoView->At<Label>("Child/Item/Name")->text = ItemTexts::Of(TItemType::Stuff, stuff.ID()).name;
  infoView->At<engine::TextureWidget>("Child/Item/Icon")->texture =
      ResourceHelper::GetItemIconTextureByName(stuff.Name());
  infoView->At<Label>("Child/Item/Count")->text = ToNumberString(curPackingData->Held());
  infoView->At<Label>("Child/HaveCostCount")->text = ToNumberString(PackingManager::GetPackTicketCount());
}

void PackingSelectTip::ShowChoices(const Stuff& stuff) {
  const BlueprintTables& tables = Designs();
  // The number of size buttons to show: none for goods with one size, otherwise one for each row
  // of the table that fits the goods.
  std::size_t sizes = HasOneSize(stuff)    ? 0
                      : IsGlassStar(stuff) ? tables.WrapBoxBulk->Records().size()
                                           : tables.WrapBox->Records().size();
  for (std::size_t i = 0; i < packingCountConfigList.size(); i++) {
    PackingCountConfig& choice = *packingCountConfigList[i];
    choice.object->SetActive(i < sizes);
    choice.SetSelected(false);
    if (i >= sizes) continue;
    // The rows are numbered from 1 and the buttons from 0, so the first button takes row 1.
    auto key = static_cast<std::int32_t>(i + 1);
    if (IsGlassStar(stuff)) {
      if (auto bulk = tables.WrapBoxBulk->Item(key)) choice.SetGlassStarCropCount(bulk->Amount());
    } else if (auto box = tables.WrapBox->Item(key)) {
      choice.SetDefaultCount(*box);
    }
  }
  // Keeps the chosen size from one kind of goods to the next, unless its button is now hidden. If
  // the third button was chosen and the new goods have two sizes, the first is chosen instead.
  // Goods with one size hide the buttons but leave the choice as it is for the goods that follow.
  bool isLost = !lastSelectCount || (sizes > 0 && !lastSelectCount->object->IsActiveSelf());
  if (isLost) lastSelectCount = packingCountConfigList.front();
  lastSelectCount->SetSelected(true);
}

void PackingSelectTip::ShowCosts(const Stuff& stuff) {
  if (stuff.IsMintTicket()) {
    // The names of these two constants are swapped. The servers use them in the same way.
    infoSelectCount = ConstantOf(Constant::MintLandWoodCost);
    needItemCount = ConstantOf(Constant::MintLandCount);
  } else if (HasOneSize(stuff)) {
    infoSelectCount = ConstantOf(Constant::WarpStarBoxWoodCost);
    needItemCount = 0;
  } else {
    // Other goods take both numbers from the chosen button.
    infoSelectCount = lastSelectCount->PackingCount();
    needItemCount = lastSelectCount->NeedItemCount();
  }
  infoView->At<Label>("Child/Ok/Icon/count")->text = ToNumberString(needItemCount);
}

void PackingSelectTip::OnClickPackingCount(SceneObject* choice) {
  auto* chosen = choice->GetComponent<PackingCountConfig>();
  // Without selected goods there is no cost to show, and a click on the chosen size would change
  // nothing.
  if (!curPackingData || chosen == lastSelectCount) return;
  lastSelectCount->SetSelected(false);
  lastSelectCount = chosen;
  lastSelectCount->SetSelected(true);
  ShowCosts(*curPackingData->baseData->StuffRef);
}

void PackingSelectTip::OnClickPacking() {
  if (!curPackingData) return;
  auto refuse = [](std::string_view key) { WidgetManager::Instance().Alert(AlertMessageType::Info, key); };
  // Checks the goods before the tickets, so a player who lacks both is told about the goods.
  // Exactly enough of either will do: 10 pieces held are accepted for a box of 10.
  if (curPackingData->Held() < infoSelectCount) return refuse("Packing_PackButPackItemCountNoEnough");
  if (PackingManager::GetPackTicketCount() < needItemCount) {
    return refuse("Packing_PackButPackCostItemCountNoEnough");
  }
  PackingTip::Open(curPackingData, infoSelectCount, needItemCount);
}
