/*
 * Passes the contents of a town to the jobs of each kind, in two stages. Fill() hands parts of the
 * server's town bag to the Set functions, which take the data. SpawnObjects() and SpawnCreatures()
 * then call Apply functions without arguments, so these depend on what was set before.
 * ConfigureTownJob calls Fill() only for a newly entered town but spawns for every land it shows,
 * so the data has to outlast a change of land.
 */
#include "game/jobs/town/TownFilling.h"

#include "game/jobs/NoticeJobs.h"
#include "game/jobs/PetJobs.h"
#include "game/jobs/buildings/AquariumJobs.h"
#include "game/jobs/buildings/BeautyShopJobs.h"
#include "game/jobs/buildings/CraftShopJobs.h"
#include "game/jobs/buildings/HouseJobs.h"
#include "game/jobs/buildings/LandmarkJobs.h"
#include "game/jobs/buildings/ShopJobs.h"
#include "game/jobs/buildings/WareHouseJobs.h"
#include "game/jobs/buildings/WorshipStatueJobs.h"
#include "game/jobs/field/AnimalJobs.h"
#include "game/jobs/field/BoatJobs.h"
#include "game/jobs/field/FacilityJobs.h"
#include "game/jobs/field/FieldDecoJobs.h"
#include "game/jobs/field/FriendGiftJobs.h"
#include "game/jobs/field/LetterJobs.h"
#include "game/jobs/field/NamePlateJobs.h"
#include "game/jobs/field/PackageJobs.h"
#include "game/jobs/field/ShellfishJobs.h"
#include "game/jobs/games/LemurGameJobs.h"
#include "game/jobs/production/ArtifactMixerJobs.h"
#include "game/jobs/production/FactoryJobs.h"
#include "game/jobs/production/FarmJobs.h"
#include "game/jobs/production/RanchJobs.h"
#include "game/jobs/production/SpecialtyMakerJobs.h"
#include "game/jobs/production/TreeJobs.h"
#include "schema/wire/TownBag.h"

void TownFilling::Fill(const Kivra::TownBag& bag) {
  Jobs::SetHouseData(bag.House());
  Jobs::SetShopData(bag.ShopList());
  Jobs::SetWarehouseData(bag.WareHouseList());
  Jobs::SetAquariumData(bag.Aquarium());
  Jobs::SetBeautyShopData(bag.BeautyShop());
  Jobs::SetLandmarkData(bag.LandmarkList());
  Jobs::SetFarmData(bag.FarmList());
  // Ranches and livestock arrive in one list but are shown apart: ApplyRanch() belongs to
  // SpawnObjects(), while ConfigureTownJob applies the livestock in a later step.
  Jobs::SetRanchAndLivestockData(bag.RanchList());
  // The skins come first, so they are already set when the factories follow.
  Jobs::SetFactorySkinData(bag.FactorySkinList());
  Jobs::SetFactoryData(bag.FactoryList());
  Jobs::SetSpecialtyMakerData(bag.SpecialtyMakerList());
  Jobs::SetFieldDecoData(bag.FieldDecoList());
  Jobs::SetTreeData(bag.TreeList());
  Jobs::SetFacilityData(bag.FacilityList());
  Jobs::SetNamePlateData(bag.NamePlateList());
  Jobs::SetLetterData(bag.LetterList());
  Jobs::SetPackageData(bag.PackageList());
  Jobs::SetFriendGiftData(bag.FriendGiftList());
  Jobs::SetShellfishData(bag.ShellfishList());
  Jobs::SetAnimalData(bag.AnimalList());
  Jobs::SetFieldPetData(bag.FieldPet());
  Jobs::SetBoatData(bag.BoatList());
  Jobs::SetRealTimeNoticeData(bag.RealTimeNotice());
  Jobs::SetLemurGameData(bag.LemurSchedule(), bag.LemurGame());
  Jobs::SetArtifactMixer(bag.ArtifactMixerList());
  Jobs::SetWorpShipData(bag.ActBuildingList());
}

void TownFilling::SpawnObjects() {
  // The functions are called in the order of the list. Its element type also selects the overload
  // without parameters: ApplyTree, for example, has another one that takes changes.
  for (auto spawn : std::initializer_list<void (*)()>{
           Jobs::ApplyHouse,      Jobs::ApplyShop,      Jobs::ApplyWarehouse,      Jobs::ApplyAquarium,
           Jobs::ApplyBeautyShop, Jobs::ApplyCraftShop, Jobs::ApplyLandmark,       Jobs::ApplyFarm,
           Jobs::ApplyRanch,      Jobs::ApplyFactory,   Jobs::ApplySpecialtyMaker, Jobs::ApplyFieldDeco,
           Jobs::ApplyTree,       Jobs::ApplyFacility,  Jobs::ApplyNamePlate,      Jobs::ApplyActivityBuilding,
           Jobs::ApplyLetter,     Jobs::ApplyPackage,   Jobs::ApplyFriendGift,     Jobs::ApplyFieldPet}) {
    spawn();
  }
}

void TownFilling::SpawnCreatures() {
  // Call this after SpawnObjects() and after the slots of the shown land have been loaded.
  // Earlier, the creatures would choose their slots before the objects stand.
  Jobs::ApplyShellfish();
  Jobs::ApplyAnimal();
}
