#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveList.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class LadderGameData;
class LemurGameData;
class PondFishingData;

// The shown town. It consists of lands: the home land, which has the number 1, and others that the owner has added. A
// guild's town has a single land with the number -1.
class TownData {
 public:
  TownData(std::int64_t townID, const Kivra::TownBag& townBag, std::int32_t activeTownRefID);

  // Makes this the shown land. If the town has no such land, shows the open one with the lowest level limit.
  void SetTownRefID(std::int32_t activeTownRefID);

  // Whether the shown land is a token (an NFT).
  bool IsNftLand() const;
  bool isNft() const { return IsNftLand(); }
  // Returns the record of the shown land, nullptr for the home land.
  std::shared_ptr<Kivra::TownLand> GetTownLandData() const { return FindLand(TownRefID); }
  // Returns the number of the shown land's list of allowed buildings, 0 for the home land.
  std::int32_t GetNftLandBuildingRef() const;
  // Returns nullptr for the home land and for unknown lands.
  const engine::OrderedMap<std::string, std::string>* GetLandMetaData(std::int32_t townId) const;
  // Returns the open field slots of the shown land.
  static std::vector<std::int32_t> NowTowOpenSite();

  // Called when the player has become a friend of the town's owner, or is no longer one.
  void ChangeSocialRelation(bool addAction, std::int32_t favorRef, std::int32_t favorPoint,
                            Kivra::AvatarRelation relation);

  std::int64_t ID = 0;
  std::int32_t TownRefID = 0;
  std::int32_t TownCfgRefID = 0;  // the shown land's row in the design tables
  engine::ReactiveList<std::shared_ptr<Kivra::Blueprint::Town>> OpenedTownRefs;
  engine::ReactiveList<std::shared_ptr<Kivra::Blueprint::LandRelation>> OpenedNFTTownRefs;
  engine::ReactiveValue<std::string> Name;
  std::int16_t MapType = 0;
  std::int32_t Level = 0;
  // The relation between the player and the town's owner, as bits.
  engine::ReactiveValue<Kivra::AvatarRelation> AvatarRelation;
  std::int32_t FieldPoint = 0;
  engine::OrderedMap<std::int32_t, std::shared_ptr<Kivra::SiteSlotRef>> OpenedSiteDic;  // the open field slots by land
  std::int32_t FavorRef = 0;
  std::int32_t FavorPoint = 0;
  engine::DateTime TownCreatedAt;
  engine::TimeSpan TimeZone;
  Kivra::TownDayNightState TownDayNightState{};
  std::int32_t FieldPetCapacity = 0;
  std::shared_ptr<PondFishingData> PondFishing;
  std::shared_ptr<Kivra::RoadShop> RoadShop;
  // Changes when the owner's stall or the townsfolk's stall has changed.
  engine::Stamp RoadShopUpdatedAt;
  std::vector<std::shared_ptr<Kivra::NpcTownRoadShopItem>> NpcRoadShopItems;
  Kivra::ChatGroupState ChatGroupState{};
  std::shared_ptr<LemurGameData> LemurGame;
  std::shared_ptr<LadderGameData> LadderGame;
  std::vector<std::shared_ptr<Kivra::TownLand>> TownLands;  // all lands but the home land

 private:
  std::shared_ptr<Kivra::TownLand> FindLand(std::int32_t townRef) const;
};
