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

// Everything of the town that is shown, and what the player has there. It goes with the town, all at once.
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
  std::shared_ptr<HouseData> MyHouse;  // in the player's own town only
};

// The root of everything that the client knows: of the signed-in player, of the other players it has met, and of the
// town that is shown. The servers' answers and the change jobs write here, screens and the things of the town read.
// Most of the town goes when it is left, what belongs to the player goes when the game is left, the rest stays.
class DataManager final : public ManagerBase<DataManager>, public TownTables {
 public:
  template <class T>
  using List = std::vector<std::shared_ptr<T>>;

  DataManager();

  void Awake() override;
  // A switch from one town to the next keeps the tables: they are filled anew from the next one's state.
  void UnloadTown(bool switchTown) override;
  void UnloadIndoor() override {}
  void UnloadGame() override;
  void ClearIndoorData() {}
  void ClearTownData();
  void ClearGameData();
  // A town is about to be asked for.
  void OnBeforeTownLoad();
  // What this device remembers of the player.
  void DeleteSavedUserData(bool isDeleteAllData);

  // What scripts can name of the game; and, for a scene, of the world and the player.
  void InitializeBlackboard();
  void SetSceneDataToBlackboard();

  // Where the player is. Only GameManager::SetCurrentScene sets it.
  void SetCurrentScene(std::int64_t townID, std::int32_t townRefID, const InstanceID& buildingID,
                       std::int32_t buildingRefID, const InstanceID& interiorID, std::int32_t interiorRefID,
                       std::int64_t interiorOwnerID);
  WorldSceneData& GetWorldScene() const { return *SceneInfo; }
  bool IsOutdoor() const;
  bool IsInMyTown() const;
  bool IsInAllianceTown() const;
  // The house on the page of the town that is shown.
  std::shared_ptr<HouseData> GetHouse() const;

  std::shared_ptr<MyAvatarData> NewMyAvatar(std::int64_t avatarID);
  std::vector<std::int64_t>& NewBlockedAvatars(std::vector<std::int64_t> blockedAvatars);
  std::shared_ptr<TownData> NewTown(std::int64_t townID, std::int32_t activeTownRefID, const Kivra::TownBag& townBag);
  std::shared_ptr<ResidentData> NewResident(const Kivra::Resident& resident);
  Map<std::int32_t, BoatData>& NewBoats(Map<std::int32_t, BoatData> boats);
  void NewMyPet(const std::shared_ptr<Kivra::MyPet>& myPet);

  // These give the building of that number, a new and empty one when there is none yet. Nothing when the number is
  // taken by a building of another kind.
  std::shared_ptr<ShopData> AddShop(std::int32_t shopNo);
  std::shared_ptr<WareHouseData> AddWareHouse(std::int32_t wareHouseId);
  std::shared_ptr<AquariumData> AddAquarium(std::int32_t aquariumNo);
  std::shared_ptr<BeautyShopData> AddBeautyShop(std::int32_t beautyShopNo);
  std::shared_ptr<HouseData> AddHouse(std::int64_t houseId, std::int32_t townRefID);
  std::shared_ptr<LandmarkData> AddLandmark(std::int32_t landmarkNo);
  // One statue of the number for all pages of the town; and one for each.
  std::shared_ptr<WorshipStatueData> AddWorShip(std::int32_t statueNo, std::int32_t townRefID);
  std::shared_ptr<WorshipStatueData> AddWorShipTown(std::int32_t statueNo, std::int32_t townRefID);

  const std::vector<std::string>& GetChatFilter();
  void UpdateSocialRelation(std::int64_t avatarID, bool addAction, std::int32_t favorRef, std::int32_t favorPoint,
                            Kivra::AvatarRelation relation);
  void ClearAccount() { Account = nullptr; }
  void SetContractInfo(std::shared_ptr<Kivra::GetContractInfoAck> contractInfo) {
    ContractInfo = std::move(contractInfo);
  }
  // The push service has given this device a token; or brings a message, which it shows itself.
  static void OnTokenReceived(const std::string& token);
  static void OnMessageReceived() {}

  // How many there are of a design, on a page of the town.
  std::int32_t GetFarmCount(std::int32_t farmRefID, std::int32_t townRefID) const;
  std::int32_t GetRanchCount(std::int32_t ranchRefID, std::int32_t townRefID) const;
  std::int32_t GetFactoryCount(std::int32_t factoryRefID, std::int32_t townRefID) const;
  std::int32_t GetFacilityCount(std::int32_t facilityRefID, std::int32_t townRefID) const;
  std::int32_t GetFacilityCount(std::int32_t facilityRefID, Kivra::FacilityState state, std::int32_t townRefID) const;
  std::int32_t GetLivestockCount(Kivra::Blueprint::RanchType type, std::int32_t townRefID) const;
  std::int32_t GetLivestockCount(std::int32_t livestockRefID, std::int32_t townRefID, bool allTowns) const;
  // Without the dead ones.
  std::int32_t GetTreeCount(std::int32_t treeRefID, std::int32_t townRefID) const;
  // These count on all pages, whichever is asked for.
  std::int32_t GetRanchCount(std::int32_t ranchRefID, Kivra::RanchState state, std::int32_t townRefID) const;
  std::int32_t GetFactoryCount(std::int32_t factoryRefID, Kivra::FactoryState state, std::int32_t townRefID) const;
  // How many a player has helped.
  std::int32_t GetFarmHelpedCount(std::int64_t helperID) const;
  std::int32_t GetTreeHelpedCount(std::int64_t helperID) const;
  // The worship statues on the page that is shown.
  std::int32_t GetOnOutWorShipNum() const;

  // How many animals the finished ranches of the type have room for.
  std::int32_t GetLivestockLimitCount(Kivra::Blueprint::RanchType type, std::int32_t townRefID) const;
  std::int32_t GetHouseInteriorPoint() const;
  std::vector<std::int64_t> GetFactoryIDFromRefID(std::int32_t factoryRefID, std::int32_t townRefID) const;

  // When the last of them is due; the first moment of time when there is none.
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
  // As the player's companion, in the field or in the bag.
  bool HasBrandPet(std::int32_t petGroupID) const;
  bool CanAddTreeInNFTLand(std::int32_t treeRefID, const TownData& town) const;

  std::shared_ptr<LivestockData> GetLivestock(std::int64_t ranchNo, std::int32_t animalNo) const;
  // The first building of a kind: AquariumData, BeautyShopData, HouseData. A house only on the page that is shown.
  template <class T>
  std::shared_ptr<T> GetBuilding() const;
  // The room of that number, when it is of the kind: HouseInteriorData, ShopInteriorData, BeautyShopInteriorData,
  // AquariumInteriorData.
  template <class T>
  std::shared_ptr<T> GetInterior(const InstanceID& interiorID, std::int32_t townRefID) const;

  std::shared_ptr<PlayerLocalData> Local;
  std::shared_ptr<GameSessionData> GameSession;
  std::shared_ptr<WorldSceneData> SceneInfo;
  bool TownLoadFinished = false;  // and the server knows
  std::int32_t chatChannel = 0;
  std::int32_t tutorialVersion = 0;

  std::int64_t MyAvatarID = 0;
  std::shared_ptr<MyAvatarData> MyAvatar;  // nobody before the sign-in
  Map<std::int64_t, AvatarData> Avatars;

  std::shared_ptr<TownChatData> TownChat;
  std::shared_ptr<GlobalChatData> GlobalChat;
  std::shared_ptr<AssociationChatData> AssociationChat;
  std::shared_ptr<TempChatData> TempChat;
  List<ChatMessage> SystemChat;

  std::shared_ptr<TownData> Town;  // none before one is loaded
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
  engine::Stream<bool> VisitorsChanged;  // whether somebody has come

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
  // The next one to sign in on this device has others.
  void ClearFriends();
  template <class T>
  std::shared_ptr<T> AddBuilding(IdentifierType type, std::int64_t number, std::int32_t townRefID);
  engine::DateTime GetShopItemsExpireAt(Kivra::Blueprint::ShopType type) const;

  std::shared_ptr<std::vector<std::string>> chatFilter;
};

// The player, from the sign-in on.
inline MyAvatarData& Me() {
  if (const auto& player = DataManager::Instance().MyAvatar) return *player;
  throw std::logic_error("Nobody has signed in");
}
// The player's guild, also while they are in none.
inline AssoicationData& Guild() { return *DataManager::Instance().AssoicationData; }
