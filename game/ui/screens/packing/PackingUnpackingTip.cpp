/*
 * Shows what a packed token holds and, when the player agrees, burns the token to get the contents
 * out. Open() hands over the token, OnUpdateView() describes it, and OnClickUnPacking() checks the
 * room, marks the box and starts the burning. The UnPacking mark sits on the tokens in
 * PackingManager's list, where HasRoom() reads it, so boxes whose burning is still under way keep
 * their share of the storage.
 */
#include "game/ui/screens/packing/PackingUnpackingTip.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/TItemType.h"
#include "game/design/BlueprintStorage.h"
#include "game/services/PackingManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "game/wallet/WalletABI.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Nft.h"

using engine::Label;
using Kivra::Blueprint::StuffType;

static const engine::Declares<PackingUnpackingTip, PopupBaseType1> declaredPackingUnpackingTip(
    "PackingUnpackingTip", [](auto& type) {
      type.Operation("OnClickUnPacking", &PackingUnpackingTip::OnClickUnPacking);
      type.Operation("OnClickClose", &PackingUnpackingTip::OnClickClose);
      type.Operation("OnNavigateBack", &PackingUnpackingTip::OnClickClose);
    });

// The result can be null, so both callers check it before they use the goods.
static std::shared_ptr<Kivra::Blueprint::Stuff> ContentOf(const PackingBoxItemData& token) {
  return Designs().Stuff->Item(static_cast<std::int32_t>(token.itemID));
}

void PackingUnpackingTip::Open(std::shared_ptr<PackingBoxItemData> token) {
  WidgetManager::Instance().Show<PackingUnpackingTip>([=](PackingUnpackingTip* tip) { tip->unpackData = token; });
}

void PackingUnpackingTip::Start() { SetupViewTransform(object->At("Child")); }

void PackingUnpackingTip::OnSetupView() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { OnClickClose(); }, true);
}

void PackingUnpackingTip::OnUpdateView() {
  auto stuff = ContentOf(*unpackData);
  // Set before the early return below, so that a token with unknown contents gets a disabled
  // button instead of keeping the state of the token shown before.
  viewTransform->At<TButtonEnabler>("UnPacking")->enableButton = stuff && unpackData->IsCanUnpacking();
  if (!stuff) return;
  viewTransform->At<Label>("NameTxt")->text = unpackData->name;
  viewTransform->At<Label>("IdTxt")->text = unpackData->tokenID;
  viewTransform->At<Label>("GetTxt")->text =
      ItemTexts::Of(TItemType::Stuff, stuff->ID()).name + " X " + std::to_string(unpackData->count);
}

// Adds up what is still to arrive and asks the store for the whole sum. With 50 pieces in this box
// and two others of 30 and 20 being unpacked, there must be room for 100. Call it before this box
// is marked as UnPacking, or its own pieces would be counted twice.
bool PackingUnpackingTip::HasRoom(const StorageStuffData& store) const {
  std::int64_t count = unpackData->count;
  for (const auto& token : PackingManager::Instance().GetDataListByType(unpackData->itemType)) {
    if (token->PackBoxStatus == Kivra::PackBoxStatus::UnPacking) count += token->count;
  }
  return store.CanInsertToStorage(count);
}

// Checks first whether there is room for the goods, because a burned token cannot be restored.
void PackingUnpackingTip::OnClickUnPacking() {
  PackingManager& tokens = PackingManager::Instance();
  // Looks up the token again, because the list may have been loaded anew since this screen opened.
  if (auto listed = tokens.GetDataBySid(unpackData->contractAddress, unpackData->tokenID)) unpackData = listed;
  // Looked up only after the token may have been exchanged, so that the contents, the status and
  // the count all come from the same token.
  auto stuff = ContentOf(*unpackData);
  if (!IsExpanded() || !stuff || !unpackData->IsCanUnpacking()) return;
  const MyAvatarData& me = Me();
  bool isSeed = stuff->Type() == StuffType::Silo;
  // Closes before the check for room, so the popup is gone in both cases: when the message about
  // the full storage appears and when the burning starts.
  Hide();
  if (!HasRoom(*(isSeed ? me.Seed : me.Stuff))) {
    return UIManager::Instance().StorageFullOnGUI(isSeed ? StuffType::Silo : StuffType::Barn);
  }
  // Marks the box as being unpacked. Burning the token takes a while, and until then the next box must not count on the
  // same room. If it fails, the list is loaded anew.
  unpackData->UpdatePackBoxStatus(Kivra::PackBoxStatus::UnPacking);
  // PackingWidget listens to this while it is shown, and redraws its list and buttons with the new
  // status.
  tokens.TokensChangedAt.Touch();
  GameWallet::WalletABI::Burn(unpackData->tokenID, unpackData->contractAddress);
}

void PackingUnpackingTip::OnClickClose() {
  if (IsExpanded()) Hide();
}
