/*
 * Keeps the tokens and currency balances that the servers report, and answers whether a token can
 * be used in the town. The tokens lie on one shelf per item type, each with an index by contract
 * and token ID. Pages requested by GetNFTInfoList() pass through SetPackingDataList() to
 * AddPackingData(), which extends the list and the index together. The requests that create a
 * token only apply the changed goods and touch a stamp.
 */
#include "game/services/PackingManager.h"

#include "engine/platform/log/Log.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/LandMetaData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/NetworkManager.h"
#include "game/net/requests/RequestFrame.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "schema/design/Constant.h"
#include "schema/wire/Master.h"
#include "schema/wire/Nft.h"

#include <algorithm>
#include <stdexcept>

using Kivra::Blueprint::ConstantType;

namespace {

constexpr double kSecondsBetweenChecks = 3600;

constexpr ConstantType kStarProducts[] = {
    ConstantType::Copper_StarProduct_StuffID,  ConstantType::Silver_StarProduct_StuffID,
    ConstantType::Gold_StarProduct_StuffID,    ConstantType::Diamond_StarProduct_StuffID,
    ConstantType::Emerald_StarProduct_StuffID, ConstantType::Sapphire_StarProduct_StuffID};

// Returns what identifies a token on the blockchain.
std::string NameOnChain(const std::string& contractAddress, const std::string& tokenID) {
  // Both parts are needed, since two contracts may number their tokens alike.
  return contractAddress + '/' + tokenID;
}

bool IsConstant(std::int32_t refID, ConstantType constant) { return refID == ConstantOf(constant); }

// The answer only changes the player's goods. The new token comes with the next page of the wallet.
template <class Ack>
NetworkHelper::Context SendPacking(std::shared_ptr<Kivra::ReqBase> request, engine::Stamp PackingManager::* changed) {
  // `changed` selects the stamp: SendPackingItem() passes TokensOutdatedAt,
  // SendLandTicketMintReq() passes TokensChangedAt. The assets are applied before the touch is
  // handed to JobHelper.
  return NetworkHelper::Ask<Ack>(std::move(request), [changed](auto& ack) {
    NetworkHelper::ApplyAssets(NetworkHelper::AssetsOf(ack));
    JobHelper::Push([changed] { (PackingManager::Instance().*changed).Touch(); });
  });
}

}  // namespace

// ---- The tokens and the balances

std::int32_t PackingManager::NFTCount() const {
  std::size_t count = 0;
  for (const auto& [type, shelf] : dataBag) count += shelf.tokens.size();
  return static_cast<std::int32_t>(count);
}

// Hands out a copy of the list, so later pages do not change it, but the tokens in it are shared.
PackingManager::Tokens PackingManager::GetDataListByType(Kivra::ItemType type) const {
  auto found = dataBag.find(type);
  return found == dataBag.end() ? Tokens() : found->second.tokens;
}

template <class Condition>
std::shared_ptr<PackingBoxItemData> PackingManager::FindAny(Condition condition) const {
  for (const auto& [type, shelf] : dataBag) {
    auto found = std::ranges::find_if(shelf.tokens, condition);
    if (found != shelf.tokens.end()) return *found;
  }
  return nullptr;
}

static std::shared_ptr<PackingBoxItemData> RefuseBox() {
  engine::LogError("This type cannot be obtained by sid");
  return nullptr;
}

std::shared_ptr<PackingBoxItemData> PackingManager::GetDataBySid(PackType type, std::int64_t sid) const {
  if (type == PackType::Box) return RefuseBox();
  // The lands of each town are numbered anew. On a visit, the player's own land with this number is not the one meant.
  if (type == PackType::Land && !DataManager::Instance().IsInMyTown()) return nullptr;
  // Compares the kind of record, because the shelf does not tell it: a box lies on the shelf of
  // its goods' type.
  return FindAny([=](auto& token) { return token->packType == type && token->sid == sid; });
}

std::shared_ptr<PackingBoxItemData> PackingManager::GetDataBySid(Kivra::ItemType type, std::int64_t sid) const {
  auto found = FindAny([=](auto& token) { return token->itemType == type && token->sid == sid; });
  // The item type alone does not show whether the goods are in a box, so this is checked on the
  // token that was found.
  return found && found->packType == PackType::Box ? RefuseBox() : found;
}

std::shared_ptr<PackingBoxItemData> PackingManager::GetDataBySid(const std::string& contractAddress,
                                                                 const std::string& tokenID) const {
  std::string name = NameOnChain(contractAddress, tokenID);
  for (const auto& [type, shelf] : dataBag) {
    auto place = shelf.places.find(name);
    // The stored index stays valid because tokens are only appended or replaced in place, and a
    // shelf is emptied together with its index.
    if (place != shelf.places.end()) return shelf.tokens[place->second];
  }
  return nullptr;
}

std::int32_t PackingManager::GetPackTicketCount() {
  std::int32_t wood = ConstantOf(ConstantType::Wood_TicketID);
  return Me().Ticket->GetCount(wood);
}

bool PackingManager::IsNonGlassStarProduct(std::int32_t refID) {
  return std::ranges::any_of(kStarProducts, [=](ConstantType constant) { return IsConstant(refID, constant); });
}

bool PackingManager::IsStarProduct(std::int32_t refID) {
  return IsNonGlassStarProduct(refID) || IsConstant(refID, ConstantType::Glass_StarProduct_StuffID);
}

// ---- Whether a token can be used in the town

bool PackingManager::IsSelling(PackType type, std::int64_t sid) const {
  auto token = GetDataBySid(type, sid);
  // A token that is not found counts as not for sale, so CheckNFTCanUse() lets it pass.
  return token && token->isSelling;
}

bool PackingManager::CheckNFTCanUse(PackType type, std::int64_t sid) const {
  if (!IsSelling(type, sid)) return true;
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Packing_NFTSellingTips");
  return false;
}

bool PackingManager::CheckNFTPastDue(PackType type, std::int64_t sid) const {
  auto token = GetDataBySid(type, sid);
  // Without a token, as for a land on a visit, the date comes from LandMetaData. An `end` of 0
  // means that the land does not expire. The last second still counts as valid: with an `end` of
  // 1000, the land is past due from 1001 on.
  std::int64_t end = token ? token->ExpirationDate : LandMetaData::ExpirationDate(LandMetaData::FindLand(sid));
  return end != 0 && end < GetServerUTC().ToUnixSeconds();
}

engine::DateTime PackingManager::GetServerUTC() {
  const NetworkManager& servers = NetworkManager::Instance();
  // Takes the difference off the clock of NetworkManager: 13:00 with a DiffSeconds of 3600 gives
  // 12:00.
  return servers.Now().AddSeconds(-servers.DiffSeconds);
}

// ---- Changes to the list of tokens

template <class Parse>
void PackingManager::AddTokens(const List<Parse>& records) {
  for (const auto& record : records) {
    if (!record) continue;
    try {
      // The type of the record picks the constructor. A box whose item ID cannot be read throws
      // here and is left out, and the records after it are still added.
      AddPackingData(std::make_shared<PackingBoxItemData>(*record));
    } catch (const std::invalid_argument& error) {
      engine::LogError("{}", error.what());
    }
  }
}

void PackingManager::SetPackingDataList(bool isReset, const List<Kivra::ElfParse>& elfs,
                                        const List<Kivra::MasterParse>& masters, const List<Kivra::LandParse>& lands,
                                        const List<Kivra::BoxParse>& boxs, const List<Kivra::SBTParse>& sbts) {
  if (isReset) ClearPackingDatas();
  AddTokens(elfs);
  AddTokens(masters);
  AddTokens(lands);
  AddTokens(boxs);
  AddTokens(sbts);
}

void PackingManager::AddPackingData(std::shared_ptr<PackingBoxItemData> data) {
  auto& [tokens, places] = dataBag[data->itemType];
  // The index is taken before the token is appended: with two tokens on the shelf, the new one
  // gets 2. If a token is sent twice, the index keeps the first place, but the second copy still
  // joins the list and counts in NFTCount().
  if (!places.try_emplace(NameOnChain(data->contractAddress, data->tokenID), tokens.size()).second) {
    engine::LogError("GetNFTsReq contains redundant data: contractAddress: {}, tokenId: {}", data->contractAddress,
                     data->tokenID);
  }
  tokens.push_back(std::move(data));
}

void PackingManager::UpdateLandPackingData(std::shared_ptr<PackingBoxItemData> data) {
  auto& [tokens, places] = dataBag[data->itemType];
  auto [place, isNew] = places.try_emplace(NameOnChain(data->contractAddress, data->tokenID), tokens.size());
  // A new name has just received the index past the end, so this empty slot is the one filled
  // below. A known token keeps its place in the list.
  if (isNew) tokens.emplace_back();
  tokens[place->second] = std::move(data);
}

void PackingManager::ClearPackingDatas() {
  // The list and its index have to go together, or old indexes would point past the end of the
  // list.
  for (auto& [type, shelf] : dataBag) shelf = {};
}

// ---- Requests

NetMessageContext::Pointer PackingManager::GetNFTInfoList(bool isReset, Kivra::ItemType type, std::int32_t page,
                                                          GOAction<std::int32_t>::Pointer callback) {
  auto request = NetworkHelper::New<Kivra::GetNFTsReq>();
  request->Settype(Kivra::NFTType::All);
  // The servers expect the page in PageSize and the page's size in PageNumber.
  request->SetPageNumber(PageSzie);
  request->SetPageSize(page);
  // Relies on the order of the enum's values. A type outside the range from Barn to SBT is sent as
  // Silo.
  bool isListed = type >= Kivra::ItemType::Barn && type <= Kivra::ItemType::SBT;
  request->SetitemType(isListed ? type : Kivra::ItemType::Silo);
  return NetworkHelper::Ask<Kivra::GetNFTsAck>(request, [=](auto& ack) {
    // The page is stored first, so `callback` can already read the new tokens.
    Instance().SetPackingDataList(isReset, ack.ElfParseList(), ack.MasterParseList(), ack.LandParseList(),
                                  ack.BoxParseList(), ack.SBTList());
    if (callback) callback->Do(ack.TotalPageSize());
  });
}

void PackingManager::SendSyncNFTsReq() {
  if (!CutsceneManager::Instance().IsPlaying()) NetworkHelper::SendToTS(NetworkHelper::New<Kivra::SyncNFTsReq>());
}

NetMessageContext::Pointer PackingManager::SendGetORVInfo() {
  auto request = NetworkHelper::New<Kivra::GetOrvElfBalanceReq>();
  return NetworkHelper::Ask<Kivra::GetOrvElfBalanceAck>(request, [](auto& ack) {
    const auto& contracts = DataManager::Instance().ContractInfo;
    // The answer fills a new object that then replaces the old one, so whoever holds the old
    // pointer keeps the old numbers. A currency that the answer leaves out stays at "0".
    auto balances = std::make_shared<PackingWalletData>();
    for (const auto& entry : ack.TokenBalances()) {
      if (!entry) continue;
      // An entry of any contract other than the elf token's goes to ORVCount.
      bool isElf = contracts && entry->Contract() == contracts->ElfTokenContract();
      (isElf ? balances->ELFCount : balances->ORVCount) = entry->Balance().empty() ? "0" : entry->Balance();
    }
    Instance().walletData = balances;
    JobHelper::Push([] { Instance().WalletChangedAt.Touch(); });
  });
}

NetMessageContext::Pointer PackingManager::SendPackingItem(std::string address, std::int32_t itemId,
                                                           std::int32_t amount, Kivra::ItemType type, bool isStar,
                                                           std::int32_t woodCost) {
  auto request = NetworkHelper::New<Kivra::ItemPackReq>();
  request->SetUserAddress(std::move(address));
  request->SetItemId(itemId);
  request->SetItemAmount(amount);
  request->SetType(type);
  request->SetIsStar(isStar);
  request->SetWoodCost(woodCost);
  return SendPacking<Kivra::ItemPackAck>(request, &PackingManager::TokensOutdatedAt);
}

NetMessageContext::Pointer PackingManager::SendLandTicketMintReq(std::int32_t landTicketId) {
  auto request = NetworkHelper::New<Kivra::LandTicketMintReq>();
  request->SetLandTicketId(landTicketId);
  return SendPacking<Kivra::LandTicketMintAck>(request, &PackingManager::TokensChangedAt);
}

void PackingManager::StartWaitNextPackingCheck(bool isImmediately) {
  // Ends the former timer first, so that repeated calls leave a single chain of checks. The timer
  // calls this function again with true: after a call with false, the servers are asked after 3600
  // seconds, then after 7200. A check that is skipped during a cutscene is not made up for before
  // the next hour.
  waitPackingCheckHandle.Dispose();
  if (isImmediately) SendSyncNFTsReq();
  waitPackingCheckHandle =
      TimerManager::Instance().RunAfter(kSecondsBetweenChecks, [] { Instance().StartWaitNextPackingCheck(true); });
}

void PackingManager::UnloadGame() {
  // If the timer were left, it would go on renewing itself after the game is unloaded.
  waitPackingCheckHandle.Dispose();
  ClearPackingDatas();
  walletData = nullptr;
}
