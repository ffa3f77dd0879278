#pragma once

#include "engine/platform/Log.h"
#include "game/foundation/ManagerBase.h"
#include "game/services/PackingBoxItemData.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

// What the player packs up to take along to another place: the tokens of the wallet that are something in the game.
class PackingManager final : public ManagerBase<PackingManager> {
 public:
  // Its token is up for sale.
  bool IsSelling(PackType type, std::int64_t sid) const;
  // False, and the player is told why, while it is.
  bool CheckNFTCanUse(PackType type, std::int64_t sid) const;
  // The time that was paid for is over.
  bool CheckNFTPastDue(PackType type, std::int64_t sid) const;

  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  void SetPackingDataList(bool /*isReset*/, const List<Kivra::ElfParse>&, const List<Kivra::MasterParse>&,
                          const List<Kivra::LandParse>&, const List<Kivra::BoxParse>&, const List<Kivra::SBTParse>&) {
    engine::Pending("PackingManager.SetPackingDataList");
  }
  // The token that stands for a master, an elf or a land.
  std::shared_ptr<PackingBoxItemData> GetDataBySid(PackType type, std::int64_t sid) const;
  std::shared_ptr<PackingBoxItemData> GetDataBySid(const std::string& contractAddress,
                                                   const std::string& tokenID) const;
  // In the place of what was known of that token.
  void UpdateLandPackingData(std::shared_ptr<PackingBoxItemData> data);
  void UnloadGame() override { packingDataBag.clear(); }
  // Has the server look at the wallet every hour.
  void StartWaitNextPackingCheck(bool /*sync*/) { engine::Pending("PackingManager.StartWaitNextPackingCheck"); }

  // One of the tokens has been put up for sale: the player has to leave the town.
  bool KickOffGame_Sell = false;

 private:
  std::map<Kivra::ItemType, List<PackingBoxItemData>> packingDataBag;
};
