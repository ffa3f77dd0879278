#pragma once

#include "engine/thrift/OrderedMap.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// A kind of object, and how many of it the player has placed and may place on one land.
struct PropInfoData {
  IdentifierType idType{};
  std::int32_t refId = 0;  // for aquariums and beauty shops, their GroupID
  std::int32_t possibleCount = 0;
  std::int32_t inFieldCount = 0;
  std::int32_t sortKey = 0;
  bool isCystal = false;  // costs crystals; of a factory the second one does, of a ranch the third
  std::int32_t townRef = 0;
  std::int64_t propId = 0;  // the number of a placed object that is marked for moving
  std::int32_t petNo = 0;   // the number of a pet in the player's bag
};

// The objects that the player can place in the town, for the lists of the placing mode and the numbers on its badges.
// Filled only in the player's own town.
class PropManageData {
 public:
  template <class T>
  using Ref = std::shared_ptr<T>;

  static constexpr std::int32_t SortKey_LevelMultiplier = 10'000;
  static constexpr std::int32_t SortKey_CategoryMultiplier = 5'000'000;

  // Fills the lists anew, for the shown land and the home land.
  void RefreshDataList();
  // Called before a town is built. Until the next RefreshDataList(), nothing is added to the lists, because that call
  // lists and counts all objects at once.
  void WaitForRefresh() { waitsForRefresh_ = true; }
  void RefreshTreeData(std::int32_t townRefID);
  void RefreshLivestockData(std::int32_t townRefID);
  void RefreshFacilityData(std::int32_t townRefID);

  // These add a kind of object to its list and update its counts. The first five do nothing if the land does not allow
  // the object.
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

  // These update the counts of an object that is in the list.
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

  // Return how many more objects the player can place on a land; most that cost crystals do not count. GetAllNewCount()
  // counts all kinds on the shown land except decorations and specialty makers.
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
