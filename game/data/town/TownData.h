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

// The town that is shown. It has pages: the home page, whose number is 1, and the lands that its owner has besides. The
// land of a guild has only itself, with number -1.
class TownData {
 public:
  TownData(std::int64_t townID, const Kivra::TownBag& townBag, std::int32_t activeTownRefID);

  // Turns to a page; to the first one that opens for anybody when there is no such page.
  void SetTownRefID(std::int32_t activeTownRefID);

  // Of the page that is shown.
  bool IsNftLand() const;
  bool isNft() const { return IsNftLand(); }
  // Nothing for the home page.
  std::shared_ptr<Kivra::TownLand> GetTownLandData() const { return FindLand(TownRefID); }
  // Which buildings the land allows; 0 for the home page.
  std::int32_t GetNftLandBuildingRef() const;
  // Nothing for the home page.
  const engine::OrderedMap<std::string, std::string>* GetLandMetaData(std::int32_t townId) const;
  // The field slots that are open.
  static std::vector<std::int32_t> NowTowOpenSite();

  // The player has become a friend of the town's owner, or is no longer one.
  void ChangeSocialRelation(bool addAction, std::int32_t favorRef, std::int32_t favorPoint,
                            Kivra::AvatarRelation relation);

  std::int64_t ID = 0;
  std::int32_t TownRefID = 0;
  std::int32_t TownCfgRefID = 0;  // the land's design; the page itself for the home page
  engine::ReactiveList<std::shared_ptr<Kivra::Blueprint::Town>> OpenedTownRefs;
  engine::ReactiveList<std::shared_ptr<Kivra::Blueprint::LandRelation>> OpenedNFTTownRefs;
  engine::ReactiveValue<std::string> Name;
  std::int16_t MapType = 0;
  std::int32_t Level = 0;
  engine::ReactiveValue<Kivra::AvatarRelation> AvatarRelation;  // of the town's owner to the player, in bits
  std::int32_t FieldPoint = 0;
  engine::OrderedMap<std::int32_t, std::shared_ptr<Kivra::SiteSlotRef>> OpenedSiteDic;  // by page
  std::int32_t FavorRef = 0;
  std::int32_t FavorPoint = 0;
  engine::DateTime TownCreatedAt;
  engine::TimeSpan TimeZone;
  Kivra::TownDayNightState TownDayNightState{};
  std::int32_t FieldPetCapacity = 0;
  std::shared_ptr<PondFishingData> PondFishing;
  std::shared_ptr<Kivra::RoadShop> RoadShop;
  // That shop's and the townsfolk's.
  engine::Stamp RoadShopUpdatedAt;
  std::vector<std::shared_ptr<Kivra::NpcTownRoadShopItem>> NpcRoadShopItems;
  Kivra::ChatGroupState ChatGroupState{};
  std::shared_ptr<LemurGameData> LemurGame;
  std::shared_ptr<LadderGameData> LadderGame;
  std::vector<std::shared_ptr<Kivra::TownLand>> TownLands;  // the pages other than the home page

 private:
  std::shared_ptr<Kivra::TownLand> FindLand(std::int32_t townRef) const;
};
