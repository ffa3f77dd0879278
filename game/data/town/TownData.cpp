/*
 * Builds the shown town from its wire record and decides which of its lands is on view. The
 * constructor copies the record, collects the design rows of the open lands, then lets
 * SetTownRefID choose among them. TownRefID and TownCfgRefID hold that choice, and IsNftLand and
 * GetNftLandBuildingRef read it afresh on each call, so they follow a switch of land at once.
 */
#include "game/data/town/TownData.h"

#include "engine/platform/time/Clock.h"
#include "game/data/DataManager.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/social/AssoicationData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Land.h"
#include "schema/design/Town.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Landmark.h"
#include "schema/wire/RoadShop.h"
#include "schema/wire/Town.h"
#include "schema/wire/TownBag.h"

#include <algorithm>

using GameConfig::Contents::TownRefID_Default;

static constexpr std::int32_t kGuildLand = -1;

TownData::TownData(std::int64_t townID, const Kivra::TownBag& townBag, std::int32_t activeTownRefID)
    : ID(townID),
      Name(townBag.TownName()),
      AvatarRelation(townBag.AvatarRelation()),
      FieldPoint(townBag.FieldPoint()),
      OpenedSiteDic(townBag.SiteDic()),
      TownCreatedAt(townBag.TownCreatedAt()),
      TownDayNightState(townBag.DayNightState()),
      PondFishing(std::make_shared<PondFishingData>(townBag.PondFishingContest())),
      RoadShop(townBag.RoadShop()),
      RoadShopUpdatedAt(engine::Clock::LocalNow()),
      NpcRoadShopItems(townBag.NpcTownRoadShopItemList()),
      ChatGroupState(townBag.ChatGroupState()),
      LemurGame(std::make_shared<LemurGameData>()),
      LadderGame(std::make_shared<LadderGameData>(townBag.LadderGame())),
      TownLands(townBag.TownRefList()) {
  const auto& tables = Designs();
  if (auto home = tables.Town->Item(TownRefID_Default)) OpenedTownRefs.Add(home);
  for (const auto& land : TownLands) {
    // A land whose TownCfgRef is not above the default gets no lookup, and a missing row is
    // skipped, so OpenedNFTTownRefs can be shorter than TownLands.
    auto relation = land->TownCfgRef() > TownRefID_Default ? tables.LandRelation->Item(land->TownCfgRef()) : nullptr;
    if (relation) OpenedNFTTownRefs.Add(relation);
  }
  // This stays last because the choice searches OpenedTownRefs and TownLands, which must be filled
  // by then.
  SetTownRefID(activeTownRefID);
}

void TownData::SetTownRefID(std::int32_t activeTownRefID) {
  // The guild's land is accepted without a search and leaves TownCfgRefID as it was. In any other
  // town, -1 goes through the search below.
  if (activeTownRefID == kGuildLand && ID == Guild().AssociationId()) {
    TownRefID = kGuildLand;
    return;
  }
  auto isActive = [&](const auto& town) { return town->ID() == activeTownRefID; };
  auto land = FindLand(activeTownRefID);
  if (activeTownRefID != 0 && (land || std::ranges::any_of(OpenedTownRefs.Items(), isActive))) {
    TownRefID = activeTownRefID;
    // An added land has its own number but borrows a design row: TownRef 7 with TownCfgRef 3 gives
    // TownRefID 7 and TownCfgRefID 3. For the home land both numbers are the same.
    TownCfgRefID = activeTownRefID == TownRefID_Default || !land ? activeTownRefID : land->TownCfgRef();
    return;
  }
  auto first = std::ranges::min_element(OpenedTownRefs.Items(), {}, [](const auto& town) { return town->LevLimit(); });
  TownRefID = TownCfgRefID = first == OpenedTownRefs.end() ? TownRefID_Default : (*first)->ID();
}

std::shared_ptr<Kivra::TownLand> TownData::FindLand(std::int32_t townRef) const {
  return FindBy(TownLands, &Kivra::TownLand::TownRef, townRef);
}

bool TownData::IsNftLand() const {
  auto land = GetTownLandData();
  return land && land->IsNftLand();
}

std::int32_t TownData::GetNftLandBuildingRef() const {
  auto land = TownRefID > TownRefID_Default ? GetTownLandData() : nullptr;
  return land ? land->BuildRef() : 0;
}

// The pointer leads into a record that TownLands keeps alive, so do not hold it across a change of
// that list.
const engine::OrderedMap<std::string, std::string>* TownData::GetLandMetaData(std::int32_t townId) const {
  auto land = townId == TownRefID_Default ? nullptr : FindLand(townId);
  return land ? &land->MetaData() : nullptr;
}

// Being static, this reads the town held by DataManager. No town, no entry for its land or a null
// entry all give an empty list.
std::vector<std::int32_t> TownData::NowTowOpenSite() {
  const auto& town = DataManager::Instance().Town;
  auto* sites = town ? town->OpenedSiteDic.Find(town->TownRefID) : nullptr;
  return sites && *sites ? (*sites)->FieldSlotRefs() : std::vector<std::int32_t>();
}

void TownData::ChangeSocialRelation(bool addAction, std::int32_t favorRef, std::int32_t favorPoint,
                                    Kivra::AvatarRelation) {
  constexpr int kFriend = static_cast<int>(Kivra::AvatarRelation::Friend);
  int relation = static_cast<int>(AvatarRelation.Value());
  // Only the Friend bit changes, so other relations survive. Ending the friendship also leaves
  // FavorRef and FavorPoint untouched.
  AvatarRelation = static_cast<Kivra::AvatarRelation>(addAction ? relation | kFriend : relation & ~kFriend);
  if (!addAction) return;
  FavorRef = favorRef;
  FavorPoint = favorPoint;
}
