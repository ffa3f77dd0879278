#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "game/core/timers/TimerManager.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/scene/GOAction.h"
#include "game/services/PackingBoxItemData.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

class NetMessageContext;

// What the player has of two currencies on the chain, in decimal digits.
struct PackingWalletData {
  std::string ELFCount = "0", ORVCount = "0";
};

// The tokens in the player's wallet: they come with the sign-in and with each page of the packing screen, and every
// hour the servers are asked to compare theirs with the chain.
class PackingManager final : public ManagerBase<PackingManager> {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;
  using Tokens = List<PackingBoxItemData>;
  using Request = std::shared_ptr<NetMessageContext>;
  // The tokens on a page of the wallet.
  static constexpr std::int32_t PageSzie = 30;

  // -- What there is.
  std::int32_t NFTCount() const;
  Tokens GetDataListByType(Kivra::ItemType type) const;
  // The token that stands for a master, an elf, a land or a badge; boxes have no number of their own.
  std::shared_ptr<PackingBoxItemData> GetDataBySid(PackType type, std::int64_t sid) const;
  std::shared_ptr<PackingBoxItemData> GetDataBySid(Kivra::ItemType type, std::int64_t sid) const;
  std::shared_ptr<PackingBoxItemData> GetDataBySid(const std::string& contractAddress,
                                                   const std::string& tokenID) const;
  // Nothing before the servers have told it.
  std::shared_ptr<PackingWalletData> GetMoneyCount() const { return walletData; }
  // The wood that packing costs.
  static std::int32_t GetPackTicketCount();
  static bool IsStarProduct(std::int32_t refID);
  static bool IsNonGlassStarProduct(std::int32_t refID);

  // -- What it means for the town.
  // Its token is up for sale.
  bool IsSelling(PackType type, std::int64_t sid) const;
  // False, and the player is told why, while it is.
  bool CheckNFTCanUse(PackType type, std::int64_t sid) const;
  // The time that was paid for is over.
  bool CheckNFTPastDue(PackType type, std::int64_t sid) const;
  static engine::DateTime GetServerUTC();

  // -- Filling.
  void SetPackingDataList(bool isReset, const List<Kivra::ElfParse>& elfs, const List<Kivra::MasterParse>& masters,
                          const List<Kivra::LandParse>& lands, const List<Kivra::BoxParse>& boxs,
                          const List<Kivra::SBTParse>& sbts);
  void AddPackingData(std::shared_ptr<PackingBoxItemData> data);
  // In the place of what was known of that token.
  void UpdateLandPackingData(std::shared_ptr<PackingBoxItemData> data);
  void ClearPackingDatas();

  // -- Requests.
  // A page of the wallet, counted from 1. The callback gets the number of all tokens of that type.
  Request GetNFTInfoList(bool isReset, Kivra::ItemType type, std::int32_t page,
                         GOAction<std::int32_t>::Pointer callback);
  void SendSyncNFTsReq();
  Request SendGetORVInfo();
  // Makes a token of goods, or of the ticket for a land.
  Request SendPackingItem(std::string address, std::int32_t itemId, std::int32_t amount, Kivra::ItemType type,
                          bool isStar, std::int32_t woodCost);
  Request SendLandTicketMintReq(std::int32_t landTicketId);

  // Compares the wallet every hour, as long as a town is there.
  void StartWaitNextPackingCheck(bool isImmediately);
  void UnloadGame() override;

  engine::Stamp TokensChangedAt;
  // There are tokens more or less than are listed here.
  engine::Stamp TokensOutdatedAt;
  engine::Stamp WalletChangedAt;

  // One of the tokens has been put up for sale: the player has to leave the town.
  bool KickOffGame_Sell = false;

 private:
  template <class Parse>
  void AddTokens(const List<Parse>& records);
  // A kind's tokens, and where each of them stands; the first of those that were sent twice.
  struct Shelf {
    Tokens tokens;
    std::unordered_map<std::string, std::size_t> places;
  };
  template <class Condition>
  std::shared_ptr<PackingBoxItemData> FindAny(Condition condition) const;

  std::shared_ptr<PackingWalletData> walletData;
  std::map<Kivra::ItemType, Shelf> dataBag;
  TimerManager::TimerItem waitPackingCheckHandle;
};
