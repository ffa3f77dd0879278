#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "engine/reactive/Stream.h"
#include "engine/scene/Ref.h"
#include "engine/thrift/OrderedMap.h"
#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace BehaviorTree {
class Blackboard;
}
namespace Kivra {
class GachaNewNoti;
class GetContractInfoAck;
}  // namespace Kivra
class AccountData;
class ActivityData;
class AnimalData;
class AnimalSlot;
class AquariumData;
class ArtifactData;
class ArtifactMixerData;
class AssociationChatData;
class AssoicationData;
class AvatarData;
class BattleTicketData;
class BeautyShopData;
class BoatData;
class BrandPetData;
class BuildingData;
class CarePetNeederListData;
class ChatMessage;
class FacilityData;
class FactoryData;
class FactoryProductData;
class FactorySkinData;
class FarmData;
class FieldPetData;
class FieldSlot;
class FollowerListData;
class FriendGiftData;
class FriendListData;
class GameSessionData;
class GlobalChatData;
class GlobalEventData;
class HelperListData;
class HelpHandNeederListData;
class HelpSupplyNeederListData;
class HouseData;
class LandmarkData;
class LetterData;
class LivestockData;
class MyAvatarData;
class MyPetData;
class NamePlateData;
class PackageData;
class PeerLocation;
class PlayerLocalData;
class PropManageData;
class RanchData;
class RankingListData;
class ResidentData;
class RoadShopAdvertData;
class ShellfishData;
class ShopData;
class SiteData;
class SocialData;
class SpecialtyMakerData;
class TempChatData;
class TownChatData;
class TownData;
class TreasureBoxData;
class TreeData;
class VisitListData;
class WareHouseData;
class WorshipStatueData;
class WorShipStatueSaveData;
struct WorldSceneData;

// The data of the shown town, and of what the player has there. All of it is cleared when the player leaves the town.
struct TownTables {
  template <class K, class T>
  using Map = engine::OrderedMap<K, std::shared_ptr<T>>;

  Map<InstanceID, BuildingData> Buildings;
  engine::OrderedMap<std::int32_t, engine::Ref<AnimalSlot>> AnimalSlots;
  Map<std::int32_t, BoatData> Boats;
  engine::OrderedMap<std::int32_t, engine::Ref<FieldSlot>> FieldSlots;
  Map<std::int32_t, SiteData> Sites;
  Map<std::int64_t, AnimalData> Animals;
  Map<std::int64_t, ArtifactData> FieldDecos;
  Map<std::int64_t, FacilityData> Facilities;
  Map<std::int64_t, FactoryData> Factories;
  Map<std::int64_t, FarmData> Farms;
  Map<std::int64_t, FriendGiftData> FriendGifts;
  Map<std::int64_t, LetterData> Letters;
  Map<std::int64_t, NamePlateData> NamePlates;
  Map<std::int64_t, PackageData> Packages;
  Map<std::int64_t, RanchData> Ranches;
  Map<std::int64_t, ShellfishData> Shellfishes;
  Map<std::int64_t, SpecialtyMakerData> SpecialtyMakers;
  Map<std::int64_t, TreeData> Trees;
  Map<std::int64_t, TreasureBoxData> TreasureBoxes;
  KVList<std::int64_t, std::shared_ptr<FactoryProductData>> FactoryProducts;
  Map<std::int32_t, FactorySkinData> FactorySkins;
  std::vector<std::shared_ptr<LivestockData>> Livestocks;
  Map<std::int64_t, ArtifactMixerData> ArtifactMixers;
  Map<std::int32_t, FieldPetData> FieldPets;
  Map<std::int32_t, BrandPetData> BrandPets;
  std::shared_ptr<MyPetData> MyPet;
  std::shared_ptr<HouseData> MyHouse;  // nullptr unless the player is in their own town
};

// The root of all data that the client has: about the signed-in player, other players and the town that is shown. The
// servers' answers and the change jobs write it; screens and the objects of the town read it. Most of the town's data
// is deleted when the player leaves the town, the player's own when they leave the game. The rest stays.
class DataManager final : public ManagerBase<DataManager>, public TownTables {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  DataManager();

  void Awake() override;
  // `switchTown` is true if the player goes to another land of the same town. The tables hold all its lands, so they
  // are kept.
  void UnloadTown(bool switchTown) override;
  void UnloadIndoor() override {}
  void UnloadGame() override;
  void ClearIndoorData() {}
  void ClearTownData();
  void ClearGameData();
  // Called before the state of a town is requested.
  void OnBeforeTownLoad();
  // Deletes what this device has stored about the player: everything if `isDeleteAllData` is true, otherwise only notes
  // about events and notifications.
  void DeleteSavedUserData(bool isDeleteAllData);

  // Set the variables that scripts can read. SetSceneDataToBlackboard() is called in each new scene.
  void InitializeBlackboard();
  void SetSceneDataToBlackboard();

  // Sets where the player is. Only GameManager::SetCurrentScene calls this.
  void SetCurrentScene(std::int64_t townID, std::int32_t townRefID, const InstanceID& buildingID,
                       std::int32_t buildingRefID, const InstanceID& interiorID, std::int32_t interiorRefID,
                       std::int64_t interiorOwnerID);
  WorldSceneData& GetWorldScene() const { return *SceneInfo; }
  bool IsOutdoor() const;
  bool IsInMyTown() const;
  bool IsInAllianceTown() const;
  // Returns the house on the shown land, or nullptr.
  std::shared_ptr<HouseData> GetHouse() const;

  std::shared_ptr<MyAvatarData> NewMyAvatar(std::int64_t avatarID);
  std::vector<std::int64_t>& NewBlockedAvatars(std::vector<std::int64_t> blockedAvatars);
  std::shared_ptr<TownData> NewTown(std::int64_t townID, std::int32_t activeTownRefID, const Kivra::TownBag& townBag);
  std::shared_ptr<ResidentData> NewResident(const Kivra::Resident& resident);
  Map<std::int32_t, BoatData>& NewBoats(Map<std::int32_t, BoatData> boats);
  void NewMyPet(const std::shared_ptr<Kivra::MyPet>& myPet);

  // Each of these returns the building with this number, and creates an empty one if there is none. They return nullptr
  // if a building of another kind has the number.
  std::shared_ptr<ShopData> AddShop(std::int32_t shopNo);
  std::shared_ptr<WareHouseData> AddWareHouse(std::int32_t wareHouseId);
  std::shared_ptr<AquariumData> AddAquarium(std::int32_t aquariumNo);
  std::shared_ptr<BeautyShopData> AddBeautyShop(std::int32_t beautyShopNo);
  std::shared_ptr<HouseData> AddHouse(std::int64_t houseId, std::int32_t townRefID);
  std::shared_ptr<LandmarkData> AddLandmark(std::int32_t landmarkNo);
  // AddWorShip() returns the statue that all lands of the town share, AddWorShipTown() the one on the land `townRefID`.
  std::shared_ptr<WorshipStatueData> AddWorShip(std::int32_t statueNo, std::int32_t townRefID);
  std::shared_ptr<WorshipStatueData> AddWorShipTown(std::int32_t statueNo, std::int32_t townRefID);

  const std::vector<std::string>& GetChatFilter();
  void UpdateSocialRelation(std::int64_t avatarID, bool addAction, std::int32_t favorRef, std::int32_t favorPoint,
                            Kivra::AvatarRelation relation);
  void ClearAccount() { Account = nullptr; }
  void SetContractInfo(std::shared_ptr<Kivra::GetContractInfoAck> contractInfo) {
    ContractInfo = std::move(contractInfo);
  }
  // Called when the push service has assigned a token to this device, and when it has received a message. The service
  // itself shows the message.
  static void OnTokenReceived(const std::string& token);
  static void OnMessageReceived() {}

  // Return how many objects of this design or type there are on the land `townRefID`, or on all lands if `allTowns` is
  // true.
  std::int32_t GetFarmCount(std::int32_t farmRefID, std::int32_t townRefID) const;
  std::int32_t GetRanchCount(std::int32_t ranchRefID, std::int32_t townRefID) const;
  std::int32_t GetFactoryCount(std::int32_t factoryRefID, std::int32_t townRefID) const;
  std::int32_t GetFacilityCount(std::int32_t facilityRefID, std::int32_t townRefID) const;
  std::int32_t GetFacilityCount(std::int32_t facilityRefID, Kivra::FacilityState state, std::int32_t townRefID) const;
  std::int32_t GetLivestockCount(Kivra::Blueprint::RanchType type, std::int32_t townRefID) const;
  std::int32_t GetLivestockCount(std::int32_t livestockRefID, std::int32_t townRefID, bool allTowns) const;
  // Dead trees do not count.
  std::int32_t GetTreeCount(std::int32_t treeRefID, std::int32_t townRefID) const;
  // These two count on all lands of the town and ignore townRefID.
  std::int32_t GetRanchCount(std::int32_t ranchRefID, Kivra::RanchState state, std::int32_t townRefID) const;
  std::int32_t GetFactoryCount(std::int32_t factoryRefID, Kivra::FactoryState state, std::int32_t townRefID) const;
  // Return how many fields or trees the player `helperID` has helped with.
  std::int32_t GetFarmHelpedCount(std::int64_t helperID) const;
  std::int32_t GetTreeHelpedCount(std::int64_t helperID) const;
  // Returns the number of worship statues on the shown land.
  std::int32_t GetOnOutWorShipNum() const;

  // GetLivestockLimitCount() returns how many animals fit into the finished ranches of this type.
  std::int32_t GetLivestockLimitCount(Kivra::Blueprint::RanchType type, std::int32_t townRefID) const;
  std::int32_t GetHouseInteriorPoint() const;
  std::vector<std::int64_t> GetFactoryIDFromRefID(std::int32_t factoryRefID, std::int32_t townRefID) const;

  // Return the latest time at which one of these things is ready, appears or expires. DateTime::MinValue() if there are
  // none.
  engine::DateTime GetLastTreeFruitAt() const;
  engine::DateTime GetLastCropGrowAt() const;
  engine::DateTime GetLastFactoryProductAt() const;
  engine::DateTime GetLastShellfishCreateAt() const;
  engine::DateTime GetLastSpecialtyMakerAt() const;
  engine::DateTime GetClothShopItemsExpireAt() const;
  engine::DateTime GetFurnitureShopItemsExpireAt() const;
  engine::DateTime GetLastLivestockProductAt(Kivra::Blueprint::RanchType type) const;
  engine::DateTime GetLastWildAnimalAt(std::int32_t animalRefID) const;
  engine::DateTime GetLastArtifactMixerAt() const;

  bool ExistShop(Kivra::Blueprint::ShopType type) const;
  bool ExistAquarium(std::int32_t aquariumGroupID) const;
  // HasBrandPet() returns whether a pet of this group is the player's companion, in the shown town or in the bag.
  bool HasBrandPet(std::int32_t petGroupID) const;
  bool CanAddTreeInNFTLand(std::int32_t treeRefID, const TownData& town) const;

  std::shared_ptr<LivestockData> GetLivestock(std::int64_t ranchNo, std::int32_t animalNo) const;
  // Returns the first building of type T (AquariumData, BeautyShopData or HouseData), or nullptr. A house has to be on
  // the shown land.
  template <class T>
  std::shared_ptr<T> GetBuilding() const;
  // Returns the room with this number, or nullptr if there is none of type T (HouseInteriorData, ShopInteriorData,
  // BeautyShopInteriorData or AquariumInteriorData).
  template <class T>
  std::shared_ptr<T> GetInterior(const InstanceID& interiorID, std::int32_t townRefID) const;

  std::shared_ptr<PlayerLocalData> Local;
  std::shared_ptr<GameSessionData> GameSession;
  std::shared_ptr<WorldSceneData> SceneInfo;
  bool TownLoadFinished = false;  // whether the server has confirmed that the town is loaded
  std::int32_t chatChannel = 0;
  std::int32_t tutorialVersion = 0;

  std::int64_t MyAvatarID = 0;
  std::shared_ptr<MyAvatarData> MyAvatar;  // nullptr before the sign-in
  Map<std::int64_t, AvatarData> Avatars;

  std::shared_ptr<TownChatData> TownChat;
  std::shared_ptr<GlobalChatData> GlobalChat;
  std::shared_ptr<AssociationChatData> AssociationChat;
  std::shared_ptr<TempChatData> TempChat;
  List<ChatMessage> SystemChat;

  std::shared_ptr<TownData> Town;  // nullptr while no town is loaded
  std::shared_ptr<ResidentData> Resident;
  std::shared_ptr<PropManageData> PropInfo;

  std::shared_ptr<RankingListData> Ranking;
  std::shared_ptr<GlobalEventData> GlobalEvent;
  std::shared_ptr<FriendListData> Friend;
  std::shared_ptr<FollowerListData> Follower;
  std::shared_ptr<HelperListData> Helper;
  std::shared_ptr<HelpSupplyNeederListData> HelpSupplyNeeder;
  std::shared_ptr<HelpHandNeederListData> HelpHandNeeder;
  std::shared_ptr<CarePetNeederListData> CarePetNeeder;
  std::shared_ptr<FriendListData> FacebookFriend;
  std::shared_ptr<VisitListData> Visit;
  std::shared_ptr<::AssoicationData> AssoicationData;
  std::vector<std::int64_t> BlockedAvatars;
  std::shared_ptr<RoadShopAdvertData> RoadShopAdvert;
  List<PeerLocation> PeerLocations;
  engine::Stream<bool> VisitorsChanged;  // true when a visitor has come, false when one has left

  std::shared_ptr<::WorShipStatueSaveData> WorShipStatueSaveData;
  engine::Stamp BoatUpdatedAt;
  Map<std::int64_t, SocialData> SocialInfos;
  engine::Stamp SocialInfosChangedAt;

  std::shared_ptr<AccountData> Account;
  std::shared_ptr<Kivra::GetContractInfoAck> ContractInfo;
  std::shared_ptr<::BattleTicketData> BattleTicketData;
  std::shared_ptr<BehaviorTree::Blackboard> Blackboard;
  std::shared_ptr<::ActivityData> ActivityData;
  engine::Stamp ActivitiesChangedAt;
  engine::Stamp GuildRanksChangedAt;
  engine::ReactiveValue<std::shared_ptr<Kivra::GachaNewNoti>> gachaNewInfo;
  std::string FrieBaseToken;
  List<Kivra::Notice> Notices;
  engine::ReactiveValue<Kivra::Blueprint::GoldenSeedWeatherType> WeatherType;
  std::int32_t GoldenSeedClearMasterDataID = 0;
  std::int32_t GoldenSeedRainyMasterDataID = 0;
  engine::ReactiveValue<std::shared_ptr<Kivra::IndividualRanking>> CurrentIndividualRanking;

 private:
  // Called when the player leaves the game, because the next player on this device has other friends.
  void ClearFriends();
  template <class T>
  std::shared_ptr<T> AddBuilding(IdentifierType type, std::int64_t number, std::int32_t townRefID);
  engine::DateTime GetShopItemsExpireAt(Kivra::Blueprint::ShopType type) const;

  std::shared_ptr<std::vector<std::string>> chatFilter;
};

// Returns the player. Throws std::logic_error before the sign-in.
inline MyAvatarData& Me() {
  if (const auto& player = DataManager::Instance().MyAvatar) return *player;
  throw std::logic_error("Nobody has signed in");
}
// Returns the data of the player's guild, which exists even while the player is in no guild.
inline AssoicationData& Guild() { return *DataManager::Instance().AssoicationData; }
