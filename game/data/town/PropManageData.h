#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// How many of a thing the player has placed on a page of the town, and may place.
struct PropInfoData {
  IdentifierType idType{};
  std::int32_t refId = 0;  // the group, for buildings that have grades
  std::int32_t possibleCount = 0;
  std::int32_t inFieldCount = 0;
  std::int32_t sortKey = 0;
  bool isCystal = false;  // costs crystals
  std::int32_t townRef = 0;
  std::int64_t propId = 0;  // of one that stands on that page, and is marked for moving
  std::int32_t petNo = 0;   // of a pet that lies in the bag
};

// What the player can place in the town: the lists of the placing mode, and the numbers on its badges. Only the
// player's own town has them.
class PropManageData {
 public:
  template <class T>
  using Ref = std::shared_ptr<T>;

  static constexpr std::int32_t SortKey_LevelMultiplier = 10'000;
  static constexpr std::int32_t SortKey_CategoryMultiplier = 5'000'000;

  // For the page that is shown.
  void RefreshDataList();
  // A town is put up, and its things come by the hundred: they are listed and counted together, by RefreshDataList.
  void WaitForRefresh() { waitsForRefresh_ = true; }
  void RefreshTreeData(std::int32_t townRefID);
  void RefreshLivestockData(std::int32_t townRefID);
  void RefreshFacilityData(std::int32_t townRefID);

  // Lists a thing that the page allows, or counts it anew.
  void AddFarm(const Kivra::Blueprint::Farm& farm, std::int32_t townRefID);
  void AddTree(const Kivra::Blueprint::Tree& tree, std::int32_t townRefID);
  void AddRanch(const Kivra::Blueprint::Ranch& ranch, std::int32_t townRefID);
  void AddLivedstock(const Kivra::Blueprint::Livestock& livestock, std::int32_t townRefID);
  void AddFactory(const Kivra::Blueprint::Factory& factory, std::int32_t townRefID);
  void AddFieldDeco(const Kivra::Blueprint::Artifact& artifact, std::int32_t townRefID);
  void AddSpecialty(const Kivra::Blueprint::Specialty& specialty, std::int32_t townRefID);
  void AddAquarium(const Kivra::Blueprint::Aquarium& aquarium, std::int32_t townRefID);
  void AddBeautyShop(const Kivra::Blueprint::BeautyShop& beautyShop, std::int32_t townRefID);
  void AddFacility(const Kivra::Blueprint::Facility& facility, std::int32_t townRefID);
  void AddActivityBuilding(const Kivra::Blueprint::ActivityBuilding& building, std::int32_t townRefID);
  void AddCraftShop(const Kivra::Blueprint::CraftShop& craftShop, std::int32_t townRefID);

  // Count what is listed anew.
  void RemoveFarm(std::int32_t farmRefID, std::int32_t townRefID);
  void RemoveTree(const Kivra::Blueprint::Tree& tree, std::int32_t townRefID);
  void RemoveRanch(std::int32_t ranchRefID, std::int32_t townRefID);
  void RemoveLivestock(std::int32_t livestockRefID, std::int32_t townRefID);
  void RemoveFactory(std::int32_t factoryRefID, std::int32_t townRefID);
  void AddFacility(std::int32_t facilityRefID, std::int32_t townRefID);

  std::vector<Ref<PropInfoData>> GetPropDataList(IdentifierType itemType, std::int32_t townRefID) const;
  std::int32_t PossibleCount(IdentifierType itemType, std::int32_t itemRefID, std::int32_t townRefID) const;
  static std::int32_t InFieldCount(IdentifierType itemType, std::int32_t itemRefID, std::int32_t townRefID);
  static std::int32_t CalcPossibleCountByType(const std::vector<BlueprintStorage::OpenLevelLimit>& limits,
                                              std::int32_t avatarLevel);

  // What could be placed without paying crystals: of everything, on the page that is shown; and of one kind.
  std::int32_t GetAllNewCount() const;
  std::int32_t GetNewCount(IdentifierType itemType, std::int32_t townRefID) const;

  engine::OrderedMap<IdentifierType, std::vector<Ref<PropInfoData>>> propInfoDataList;

 private:
  void AddPropInfoData(IdentifierType itemType, std::int32_t itemRefID, std::int32_t sortKey, bool isCystalBuy,
                       std::int32_t townRefID);
  void UpdatePropInfoData(IdentifierType itemType, std::int32_t itemRefID, std::int32_t townRefID);
  void Count(PropInfoData& prop) const;
  PropInfoData* Find(IdentifierType itemType, std::int32_t itemRefID, std::int32_t townRefID) const;

  bool waitsForRefresh_ = false;
};
