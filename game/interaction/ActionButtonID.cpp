/*
 * Gives the ids of the action buttons their names as text, which NameOf() returns by way of
 * ToString().
 */
#include "game/interaction/ActionButtonID.h"

#include "engine/scene/EnumTable.h"

// Max is not the last entry: the Alliance names and WorShipStatue come after it, so it does not
// mark the end of this list. Some entries differ only by an ending, such as CraftShop and
// CraftShopSelect, or TreeCut and WildTreeCut by a beginning, and each is an id of its own. The
// spelling is not uniform either, as WarehouseSelect and AllianceWareHouseSelect show, so take a
// name from here exactly as it is written.
ENUM_NAMES(ActionButtonID, Undefined, Select, AvatarInfo, AvatarChat, AvatarTrade, AvatarBlock, AvatarUccJoin, Talk,
           QuestTalk, TimeTalk, ObjRefresh, Makeover, Magic, DwellerReward, DwellerInfo, DwellerMission, DwellerOrder,
           VisitorReward, CraftShop, WillowOrder, WildGather, WildTreeCut, WildFlowerGather, WildShellfishGather,
           TreeReviveReq, TreeHarvest, TreeCut, TreePlant, TreeSelect, FarmSeed, FarmHarvest, FarmWater, FarmSelect,
           PetFeed, PetSelect, LetterSelect, LetterAdvertSelect, SiteSelect, FloatThrow, PondSelect, FactorySelect,
           BuildingUpgrade, BuildingRepair, BuildingEnter, HouseUpgrade, HouseSelect, SlotBuildingSelect, ShopSelect,
           AquariumSelect, AquariumTankSelect, AquariumToolSelect, AquariumTankFeed, AquariumReward, BeautyShopSelect,
           CraftShopSelect, WarehouseSelect, ShipStuff, AirShipStuff, RanchFeed, RanchGather, RanchSelect,
           FurnitureAndFieldDecoSelect, RouletteSelect, BingoSelect, Achievement, ClothCategory, FurnitureCategory,
           AllCategory, TalktreeSelect, BrokenBridgeSelect, FishGuidebookSelect, OrderBoardSelect, RoadShopSelect,
           DisplaySelect, PostBoxSelect, TownNameSelect, WarpSelect, PuzzleBoardSelect, GuildHouseSelect,
           LandmarkSelect, MasterWorkHouseSelect, WildAnimalSelect, SpecialtyMakerSelect, BlockBoardSelect,
           NamePlateSelect, LaboratorySelect, FacilitySelect, FameStatue, CraftMaking, CraftEvolution, CraftDismantle,
           LemurGameAdd, LemurGameStart, LemurGameChat, LemurGameJoin, LemurGameSelect, FlowerSelect, GuildPuzzle,
           BrandShop, DailyGift, GlobalEventStatuesSelect, GuildRace, TreasureBox, ArtifactMixer, LandSkillSelect,
           PackingSelect, GuildBoardSelect, Max, AllianceLandEnter, AllianceMain, AllianceWareHouseSelect,
           AllianceMeetingRoomSelect, AllianceActivity, WorShipStatue)

std::string NameOf(ActionButtonID id) { return ToString(id); }
