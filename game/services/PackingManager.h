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

// The player's balances of two currencies on the blockchain, in decimal digits.
struct PackingWalletData {
  std::string ELFCount = "0", ORVCount = "0";
};

// The tokens in the player's wallet. The servers send them at the sign-in and for each page of the packing screen.
class PackingManager final : public ManagerBase<PackingManager> {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;
  using Tokens = List<PackingBoxItemData>;
  using Request = std::shared_ptr<NetMessageContext>;
  // The number of tokens on a page of the wallet.
  static constexpr std::int32_t PageSzie = 30;

  // -- The tokens and the balances.
  std::int32_t NFTCount() const;
  Tokens GetDataListByType(Kivra::ItemType type) const;
  // Returns nullptr if there is no such token. Boxes can only be found by `contractAddress` and `tokenID`. With
  // PackType::Land, `sid` is the number of a land in the town that is shown.
  std::shared_ptr<PackingBoxItemData> GetDataBySid(PackType type, std::int64_t sid) const;
  std::shared_ptr<PackingBoxItemData> GetDataBySid(Kivra::ItemType type, std::int64_t sid) const;
  std::shared_ptr<PackingBoxItemData> GetDataBySid(const std::string& contractAddress,
                                                   const std::string& tokenID) const;
  // Returns nullptr until the servers have sent the balances.
  std::shared_ptr<PackingWalletData> GetMoneyCount() const { return walletData; }
  // Returns how much wood the player has. Packing goods costs wood.
  static std::int32_t GetPackTicketCount();
  static bool IsStarProduct(std::int32_t refID);
  static bool IsNonGlassStarProduct(std::int32_t refID);

  // -- Whether a token can be used in the town.
  // Returns whether the token is up for sale.
  bool IsSelling(PackType type, std::int64_t sid) const;
  // If the token is up for sale, tells the player so and returns false.
  bool CheckNFTCanUse(PackType type, std::int64_t sid) const;
  // Returns whether the land has expired.
  bool CheckNFTPastDue(PackType type, std::int64_t sid) const;
  static engine::DateTime GetServerUTC();

  // -- Changes to the list of tokens.
  void SetPackingDataList(bool isReset, const List<Kivra::ElfParse>& elfs, const List<Kivra::MasterParse>& masters,
                          const List<Kivra::LandParse>& lands, const List<Kivra::BoxParse>& boxs,
                          const List<Kivra::SBTParse>& sbts);
  void AddPackingData(std::shared_ptr<PackingBoxItemData> data);
  // Adds the token, or replaces its old entry.
  void UpdateLandPackingData(std::shared_ptr<PackingBoxItemData> data);
  void ClearPackingDatas();

  // -- Requests.
  // Asks for a page of the wallet, counted from 1. `callback` gets the number of all tokens of that type. If `isReset`
  // is true, the page replaces all tokens, also those of other types.
  Request GetNFTInfoList(bool isReset, Kivra::ItemType type, std::int32_t page,
                         GOAction<std::int32_t>::Pointer callback);
  void SendSyncNFTsReq();
  Request SendGetORVInfo();
  // These functions ask the servers to turn goods, or the ticket for a land, into a token.
  Request SendPackingItem(std::string address, std::int32_t itemId, std::int32_t amount, Kivra::ItemType type,
                          bool isStar, std::int32_t woodCost);
  Request SendLandTicketMintReq(std::int32_t landTicketId);

  // Asks the servers every hour to compare the wallet with the blockchain, and also now if `isImmediately` is true.
  // Skipped during lessons. UnloadGame() ends it.
  void StartWaitNextPackingCheck(bool isImmediately);
  void UnloadGame() override;

  engine::Stamp TokensChangedAt;
  // Touched when the list of tokens is out of date and has to be requested again.
  engine::Stamp TokensOutdatedAt;
  engine::Stamp WalletChangedAt;

  // One of the tokens has been put up for sale, so the player has to sign in again.
  bool KickOffGame_Sell = false;

 private:
  template <class Parse>
  void AddTokens(const List<Parse>& records);
  // The tokens of one type, and the index of each. If a token was sent twice, it is the index of the first one.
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
