/*
 * Creates, fills and clears the data that the client shares. Most New...() methods replace what
 * was there, while the Add...() methods find or create a building under a key of kind, number and
 * land. Clearing has two levels: ClearTownData() drops the town and its tables, ClearGameData()
 * what belongs to the player. Order matters when filling: NewMyPet() reads the number that
 * NewMyAvatar() sets, and AddHouse() needs both the player and the town to recognise the player's
 * own house.
 */
#include "game/data/DataManager.h"

#include "game/data/DataHelper.h"
#include "game/data/avatar/AccountData.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/chat/AssociationChatData.h"
#include "game/data/chat/ChatFilter.h"
#include "game/data/chat/GlobalChatData.h"
#include "game/data/chat/TempChatData.h"
#include "game/data/chat/TownChatData.h"
#include "game/data/events/ActivityData.h"
#include "game/data/events/BattleTicketData.h"
#include "game/data/events/GlobalEventData.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/AssoicationData.h"
#include "game/data/social/CarePetNeederListData.h"
#include "game/data/social/FollowerListData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/HelpHandNeederListData.h"
#include "game/data/social/HelpSupplyNeederListData.h"
#include "game/data/social/HelperListData.h"
#include "game/data/social/RankingListData.h"
#include "game/data/social/RoadShopAdvertData.h"
#include "game/data/social/SocialData.h"
#include "game/data/social/VisitListData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/data/town/buildings/WareHouseData.h"
#include "game/data/town/buildings/WorShipStatueSaveData.h"
#include "game/data/town/buildings/WorshipStatueData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/net/requests/AccountRequests.h"
#include "game/npc/dialog/DialogStorage.h"
#include "game/services/rewards/AssetChangesetManager.h"
#include "schema/design/Crop.h"

// These objects exist from the start, so readers can use them before any answer has come. Town,
// Resident, MyAvatar and Blackboard are not among them and start as nullptr.
DataManager::DataManager()
    : Local(std::make_shared<PlayerLocalData>()),
      GameSession(std::make_shared<GameSessionData>()),
      SceneInfo(std::make_shared<WorldSceneData>()),
      TownChat(std::make_shared<TownChatData>()),
      GlobalChat(std::make_shared<GlobalChatData>()),
      AssociationChat(std::make_shared<AssociationChatData>()),
      TempChat(std::make_shared<TempChatData>()),
      PropInfo(std::make_shared<PropManageData>()),
      Ranking(std::make_shared<RankingListData>()),
      GlobalEvent(std::make_shared<GlobalEventData>()),
      Friend(std::make_shared<FriendListData>()),
      Follower(std::make_shared<FollowerListData>()),
      Helper(std::make_shared<HelperListData>()),
      HelpSupplyNeeder(std::make_shared<HelpSupplyNeederListData>()),
      HelpHandNeeder(std::make_shared<HelpHandNeederListData>()),
      CarePetNeeder(std::make_shared<CarePetNeederListData>()),
      FacebookFriend(std::make_shared<FriendListData>()),
      Visit(std::make_shared<VisitListData>()),
      AssoicationData(std::make_shared<::AssoicationData>()),
      RoadShopAdvert(std::make_shared<RoadShopAdvertData>()),
      WorShipStatueSaveData(std::make_shared<::WorShipStatueSaveData>()),
      Account(std::make_shared<AccountData>()),
      BattleTicketData(std::make_shared<::BattleTicketData>()),
      ActivityData(std::make_shared<::ActivityData>()),
      WeatherType(Kivra::Blueprint::GoldenSeedWeatherType::Clear) {
  SystemChat.reserve(100);
}

void DataManager::Awake() { InitializeBlackboard(); }

void DataManager::UnloadTown(bool switchTown) {
  // Flushed while the town's data still exists, since ClearTownData() below deletes it. Without a
  // town there is nothing to flush into.
  if (Town) AssetChangesetManager::Instance().Flush();
  // On a switch between lands, Town, Resident and the chats stay too, not only the tables.
  if (!switchTown) ClearTownData();
}

void DataManager::UnloadGame() { ClearGameData(); }

void DataManager::ClearTownData() {
  Town = nullptr;
  Resident = nullptr;
  // Assigning to the base class empties all tables at once. A table added to TownTables is
  // therefore cleared here by itself, but a member of DataManager needs its own line.
  static_cast<TownTables&>(*this) = {};
  TownChat->Clear();
  AssociationChat->Clear();
  // A new object, not a cleared one: whoever still holds the old pointer keeps the old place.
  // References from GetWorldScene() must not be kept beyond this point.
  SceneInfo = std::make_shared<WorldSceneData>();
  WorShipStatueSaveData = std::make_shared<::WorShipStatueSaveData>();
}

void DataManager::ClearFriends() {
  Friend->FriendList.clear();
  Friend->IsReqFriend = false;
  Follower->FollowerList.clear();
  Follower->TempFollowerList.clear();
  Follower->LastPageNo = 0;
  Helper->HelperList.clear();
  HelpSupplyNeeder->HelpSupplyNeederList.clear();
  HelpHandNeeder->HelpHandNeederList.clear();
  CarePetNeeder->CarePetNeederList.clear();
  // The flags go together with the lists, so that none carries the previous player's state over to
  // the next.
  Helper->isFirstHelperReq = HelpSupplyNeeder->isFirstSupplyNeederReq = false;
  HelpHandNeeder->isFirstHandNeederReq = CarePetNeeder->isFirstCarePetNeederReq = false;
}

// Leaves Town and the town's tables alone; those are the task of ClearTownData().
void DataManager::ClearGameData() {
  // The list is loaded with the first town. Saving it before that would delete the stored one.
  if (Visit->isLocalLoaded) Visit->SaveVisitLocalData();
  ClearFriends();
  Ranking->Forget();
  RoadShopAdvert = std::make_shared<RoadShopAdvertData>();  // each player gets their own paper
  // Again, because the chat's screen has put back the lines that it held.
  TownChat->Clear();
  AssociationChat->Clear();
  SystemChat.clear();
  GameSession = std::make_shared<GameSessionData>();
  // Avatars holds the same object, so both references have to go. From here on Me() throws until
  // NewMyAvatar() has run again.
  MyAvatar = nullptr;
  MyAvatarID = 0;
  Avatars.clear();
  PeerLocations.clear();
  SocialInfos.clear();
  DialogStorage::Instance().Reset();
  Blackboard = nullptr;
}

void DataManager::OnBeforeTownLoad() {
  // Reset before the request, so that the confirmation of the previous town is not taken for that
  // of the new one.
  TownLoadFinished = false;
  PeerLocations.clear();
}

void DataManager::DeleteSavedUserData(bool isDeleteAllData) {
  Local->DeleteUserData(isDeleteAllData);
  // Otherwise ClearGameData() would save the list again, and the next player would have it.
  if (isDeleteAllData) Visit = std::make_shared<VisitListData>();
}

void DataManager::SetCurrentScene(std::int64_t townID, std::int32_t townRefID, const InstanceID& buildingID,
                                  std::int32_t buildingRefID, const InstanceID& interiorID, std::int32_t interiorRefID,
                                  std::int64_t interiorOwnerID) {
  // Written into the existing object, so everyone who holds SceneInfo sees the new place at once.
  SceneInfo->TownID = townID;
  SceneInfo->TownRefID = townRefID;
  SceneInfo->BuildingID = buildingID;
  SceneInfo->BuildingRefID = buildingRefID;
  SceneInfo->InteriorID = interiorID;
  SceneInfo->InteriorRefID = interiorRefID;
  SceneInfo->InteriorOwnerID = interiorOwnerID;
}

bool DataManager::IsOutdoor() const { return SceneInfo->IsOutdoor(); }

// Also false while no town is loaded or nobody has signed in, so false does not prove that the
// player is visiting.
bool DataManager::IsInMyTown() const { return Town && MyAvatar && MyAvatar->HomeTownID == Town->ID; }

bool DataManager::IsInAllianceTown() const { return Town && Town->TownRefID == -1; }

std::shared_ptr<HouseData> DataManager::GetHouse() const { return GetBuilding<HouseData>(); }

std::shared_ptr<MyAvatarData> DataManager::NewMyAvatar(std::int64_t avatarID) {
  // An entry that exists under this number is reused. If it is not a MyAvatarData, the cast below
  // gives nullptr, and MyAvatar stays empty although MyAvatarID is set.
  auto avatar = GetOrAdd(Avatars, avatarID, [](std::int64_t id) { return std::make_shared<MyAvatarData>(id); });
  MyAvatar = std::dynamic_pointer_cast<MyAvatarData>(avatar);
  MyAvatarID = avatarID;
  return MyAvatar;
}

std::vector<std::int64_t>& DataManager::NewBlockedAvatars(std::vector<std::int64_t> blockedAvatars) {
  // The caller gets the member itself, not a copy, so the reference also shows lists that are set
  // later.
  return BlockedAvatars = std::move(blockedAvatars);
}

std::shared_ptr<TownData> DataManager::NewTown(std::int64_t townID, std::int32_t activeTownRefID,
                                               const Kivra::TownBag& townBag) {
  // Replaces only the town. Resident and the tables keep their contents until they are set or
  // cleared on their own.
  return Town = std::make_shared<TownData>(townID, townBag, activeTownRefID);
}

std::shared_ptr<ResidentData> DataManager::NewResident(const Kivra::Resident& resident) {
  return Resident = std::make_shared<ResidentData>(resident);
}

DataManager::Map<std::int32_t, BoatData>& DataManager::NewBoats(Map<std::int32_t, BoatData> boats) {
  return Boats = std::move(boats);
}

void DataManager::NewMyPet(const std::shared_ptr<Kivra::MyPet>& myPet) {
  // MyAvatarID has to be set by now, otherwise the pet is created with 0. A null pet removes the
  // current one.
  MyPet = myPet ? std::make_shared<MyPetData>(MyAvatarID, myPet) : nullptr;
}

// The kind is part of the key, so shop 3 and warehouse 3 are separate entries: {Shop, 3, 0} and
// {WareHouse, 3, 0}. The cast gives nullptr if the entry found under the key is not a T.
template <class T>
std::shared_ptr<T> DataManager::AddBuilding(IdentifierType type, std::int64_t number, std::int32_t townRefID) {
  auto building =
      GetOrAdd(Buildings, InstanceID{type, number, townRefID}, [](const InstanceID&) { return std::make_shared<T>(); });
  return std::dynamic_pointer_cast<T>(building);
}

std::shared_ptr<ShopData> DataManager::AddShop(std::int32_t shopNo) {
  // The land is 0 in the key, so the same shop number leads to the same object whichever land is
  // shown. The other buildings that are added with 0 work likewise.
  return AddBuilding<ShopData>(IdentifierType::Shop, shopNo, 0);
}

std::shared_ptr<WareHouseData> DataManager::AddWareHouse(std::int32_t wareHouseId) {
  return AddBuilding<WareHouseData>(IdentifierType::WareHouse, wareHouseId, 0);
}

std::shared_ptr<AquariumData> DataManager::AddAquarium(std::int32_t aquariumNo) {
  return AddBuilding<AquariumData>(IdentifierType::Aquarium, aquariumNo, 0);
}

std::shared_ptr<BeautyShopData> DataManager::AddBeautyShop(std::int32_t beautyShopNo) {
  return AddBuilding<BeautyShopData>(IdentifierType::BeautyShop, beautyShopNo, 0);
}

std::shared_ptr<HouseData> DataManager::AddHouse(std::int64_t houseId, std::int32_t townRefID) {
  auto house = AddBuilding<HouseData>(IdentifierType::House, houseId, townRefID);
  // Only a house on the shown land of the player's own town counts. If Town or MyAvatar is not set
  // yet, the house is still added, but MyHouse keeps its old value.
  if (IsInMyTown() && Town->TownRefID == townRefID) MyHouse = house;
  return house;
}

std::shared_ptr<LandmarkData> DataManager::AddLandmark(std::int32_t landmarkNo) {
  return AddBuilding<LandmarkData>(IdentifierType::Landmark, landmarkNo, 0);
}

// The land is ignored and replaced by 0, so calls for lands 1 and 2 return the same statue.
std::shared_ptr<WorshipStatueData> DataManager::AddWorShip(std::int32_t statueNo, std::int32_t) {
  return AddWorShipTown(statueNo, 0);
}

std::shared_ptr<WorshipStatueData> DataManager::AddWorShipTown(std::int32_t statueNo, std::int32_t townRefID) {
  return AddBuilding<WorshipStatueData>(IdentifierType::WorShipStatue, statueNo, townRefID);
}

const std::vector<std::string>& DataManager::GetChatFilter() {
  // Loaded at the first call and then kept. Neither ClearTownData() nor ClearGameData() drops it,
  // as it does not depend on the player.
  if (!chatFilter) chatFilter = std::make_shared<std::vector<std::string>>(DataHelper::LoadChatFilter());
  return *chatFilter;
}

void DataManager::UpdateSocialRelation(std::int64_t avatarID, bool addAction, std::int32_t favorRef,
                                       std::int32_t favorPoint, Kivra::AvatarRelation relation) {
  // The relation is held in two places, the social data of the avatar and the shown town, and both
  // must change together. An avatar without social data is skipped here, and the town changes only
  // if this avatar is its resident.
  if (auto social = GetOrNull(SocialInfos, avatarID)) {
    social->ChangeSocialRelation(addAction, favorRef, favorPoint, relation);
  }
  if (Town && Resident && Resident->ID == avatarID) {
    Town->ChangeSocialRelation(addAction, favorRef, favorPoint, relation);
  }
}

void DataManager::OnTokenReceived(const std::string& token) {
  // Stored before the call, which takes no token as an argument. AccountInfo::SetUserID() makes
  // the same call, so one follows whichever of the token and the account number arrives last.
  Instance().FrieBaseToken = token;
  NetworkHelper::SendFireBaseToken();
}
