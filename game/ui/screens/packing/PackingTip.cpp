/*
 * Asks the player to confirm packing a number of goods for a price in wood, and sends the paid
 * request once they agree. Open() hands the goods, the number and the price to the popup.
 * Question() turns these three values into the text, and OnClickOk() turns the same values into
 * the request, so what is sent is what was asked. The popup closes without waiting for the answer,
 * while the list of goods behind it closes only on success.
 */
#include "game/ui/screens/packing/PackingTip.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/TItemType.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/Context.h"
#include "game/services/PackingManager.h"
#include "game/text/FillIn.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "game/ui/screens/packing/PackingSelectTip.h"
#include "schema/design/Constant.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Nft.h"

#include <map>

using Constant = Kivra::Blueprint::ConstantType;
using Kivra::ItemType;
using Kivra::Blueprint::StuffType;

static const engine::Declares<PackingTip, PopupBaseType1> declaredPackingTip("PackingTip", [](auto& type) {
  type.Field("message", &PackingTip::message);
  type.Operation("OnClickOk", &PackingTip::OnClickOk);
  type.Operation("OnClickCancel", &PackingTip::OnClickCancel);
  // Going back counts as a refusal, so nothing is sent.
  type.Operation("OnNavigateBack", &PackingTip::OnClickCancel);
});

// The questions for packing glass stars, by the number of the WrapBoxBulk row.
static const std::map<std::int32_t, std::string_view> wrapBoxBulkDict = {
    {1, "Desc_Glass_Crop_Packing_Factory"},
    {2, "Desc_Glass_Crop_To_Sapphire_Packing_Factory"},
    {3, "Desc_Glass_Crop_To_Emerald_Packing_Factory"}};

// Chooses the kind of token from the type of the goods. Star products are looked for only among
// the types without a case of their own, so goods of type Barn give a Barn token whatever
// IsStarProduct() says of their ID.
static ItemType PackedAs(const Kivra::Blueprint::Stuff& stuff) {
  switch (stuff.Type()) {
    case StuffType::Undefined:
    case StuffType::Barn:
      return ItemType::Barn;
    case StuffType::Nft:
      return ItemType::Land;
    default:
      return PackingManager::IsStarProduct(stuff.ID()) ? ItemType::StarFarm : ItemType::Silo;
  }
}

// Reads the player's store at each call instead of keeping a number. Goods of type Silo are
// counted in Seed, those of other types in Stuff.
std::int64_t PackingStuffData::Held() const {
  const MyAvatarData& me = Me();
  const auto& store = baseData->StuffRef->Type() == StuffType::Silo ? me.Seed : me.Stuff;
  return store->FindItemByRefID(baseData->StuffRef->ID());
}

void PackingTip::Open(std::shared_ptr<PackingStuffData> data, std::int32_t packNum, std::int32_t costNum) {
  // Question() dereferences data without a check, so these fields must be set before
  // OnUpdateView() runs.
  WidgetManager::Instance().Show<PackingTip>([=](PackingTip* tip) {
    tip->data = data;
    tip->packNum = packNum;
    tip->costNum = costNum;
  });
}

void PackingTip::Start() { SetupViewTransform(object->At("Child")); }
void PackingTip::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }
void PackingTip::OnUpdateView() { message->text = Question(); }

std::string PackingTip::Question() const {
  const BlueprintStorage& design = BlueprintStorage::Instance();
  std::int32_t id = data->baseData->StuffRef->ID();
  // Only glass stars have questions of their own, and these name just the number of pieces. If
  // packNum equals the amount of row 2, for example, the question is the one about sapphires.
  if (id == design.GetConstantInt(Constant::Glass_StarProduct_StuffID)) {
    for (const auto& [key, bulk] : design.Tables.WrapBoxBulk->Records()) {
      if (bulk->Amount() != packNum) continue;
      auto text = wrapBoxBulkDict.find(bulk->ID());
      if (text != wrapBoxBulkDict.end()) return StringUtil::GetUIString(text->second, std::to_string(packNum));
      // The first row with this amount decides. If its ID has no question in the table, the
      // general one below is used, and further rows are not tried.
      break;
    }
  }
  std::string wood = ItemTexts::Of(TItemType::Ticket, design.GetConstantInt(Constant::Wood_TicketID)).name;
  return FillIn(StringUtil::GetUIString("Desc_Packaging_Factory_01"),
                {ItemTexts::Of(TItemType::Stuff, id).name, std::to_string(packNum), wood, std::to_string(costNum)});
}

void PackingTip::OnClickOk() {
  if (!IsExpanded()) return;
  std::int32_t id = data->baseData->StuffRef->ID();
  auto stuff = Designs().Stuff->Item(id);
  if (!stuff) return engine::LogError("Config not find");
  auto send = [&] {
    PackingManager& tokens = PackingManager::Instance();
    // A mint ticket has its own request, which takes only the ID. The number of pieces, the price
    // and the wallet address are not passed to it.
    if (stuff->IsMintTicket()) return tokens.SendLandTicketMintReq(id);
    return tokens.SendPackingItem(DataManager::Instance().Account->WalletAddress, id, packNum, PackedAs(*stuff),
                                  PackingManager::IsStarProduct(id), costNum);
  };
  // After the answer, closes the list of goods that is open now. If the player has opened a new list by then, that one
  // stays.
  engine::Ref<PackingSelectTip> goods = WidgetManager::Instance().Get<PackingSelectTip>();
  NetworkHelper::Pay(send)->OnSuccess([goods] {
    if (goods) goods->Hide();
  });
  // Closes before the answer is known. If the request fails, the list of goods is not closed by
  // it, and the player can choose again there.
  Hide();
}

void PackingTip::OnClickCancel() {
  if (IsExpanded()) Hide();
}
