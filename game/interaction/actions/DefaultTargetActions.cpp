/*
 * Builds the list of actions that a tap on an object of the town can choose from.
 * GetDefaultTargetActions() names the action classes as template arguments, and Make() turns each
 * into an object through its static New(). The position in the argument list becomes the position
 * in the vector, and with it the precedence among actions for the same target. A new action class
 * therefore takes effect here only once it is listed, and at a place that suits its conditions.
 */
#include "game/interaction/actions/AquariumActions.h"
#include "game/interaction/actions/AvatarActions.h"
#include "game/interaction/actions/BeautyShopActions.h"
#include "game/interaction/actions/DecorationActions.h"
#include "game/interaction/actions/FacilityActions.h"
#include "game/interaction/actions/FactoryActions.h"
#include "game/interaction/actions/FarmActions.h"
#include "game/interaction/actions/FishingActions.h"
#include "game/interaction/actions/GuildActions.h"
#include "game/interaction/actions/HouseActions.h"
#include "game/interaction/actions/LemurGameActions.h"
#include "game/interaction/actions/NpcActions.h"
#include "game/interaction/actions/OrderActions.h"
#include "game/interaction/actions/PetActions.h"
#include "game/interaction/actions/PickUpActions.h"
#include "game/interaction/actions/RanchActions.h"
#include "game/interaction/actions/ServiceActions.h"
#include "game/interaction/actions/ShopActions.h"
#include "game/interaction/actions/SiteActions.h"
#include "game/interaction/actions/StorageActions.h"
#include "game/interaction/actions/TradeActions.h"
#include "game/interaction/actions/TreeActions.h"
#include "game/interaction/actions/WildlifeActions.h"
#include "game/interaction/actions/WorkshopActions.h"
#include "game/ui/framework/UIManager.h"

// Each type in Actions needs a static New() whose result converts to
// std::shared_ptr<ITargetAction>. A class without one fails to compile here instead of being left
// out silently.
template <class... Actions>
static std::vector<std::shared_ptr<ITargetAction>> Make() {
  // The pack expands inside braces, where C++ evaluates from left to right, so Make<A, B>() calls
  // A::New() before B::New() and returns the two in that order.
  return {Actions::New()...};
}

// Returns the actions for the things of the town. Among those for one kind of thing, the earlier ones are preferred: a
// tap on a house improves it if that is possible, and else enters it.
std::vector<std::shared_ptr<ITargetAction>> UIManager::GetDefaultTargetActions() {
  // Specific actions have to precede the general one for the same kind. FarmActionSelect, for
  // example, accepts every Farm target, so it follows FarmActionHarvestCrop, which takes only ripe
  // plots, and FarmActionWaterCrop. In front of them it would be preferred even on a ripe plot.
  return Make<FriendActionInfo, FriendOneToOneChat, FriendActionTrade, NpcActionCraftShop, NpcActionWillowOrder,
              NpcActionVisitorActionReward, NpcActionTimeTalk, NpcActionQuestTalk, NpcActionTalk, NpcActionDpRefresh,
              NpcActionMakeover, HouseActionUpgrade, HouseActionEnter, HouseActionLandSkill, HouseActionSelect,
              ShopActionEnter, ShopActionUpgrade, ShopActionRepair, ShopActionSelect, DeliveryPotActionShipStuff,
              AquariumActionReward, AquariumActionEnter, AquariumActionUpgrade, AquariumActionSelect,
              AquariumTankActionSelect, AquariumToolActionSelect, BeautyShopActionEnter, BeautyShopActionUpgrade,
              BeautyShopActionRepair, BeautyShopActionSelect, LandmarkActionSelect, ShellfishGather, WildAnimalSelect,
              WarehouseActionSelect, LetterActionSelect, LetterAdvertActionSelect, PackageActionSelect,
              SiteActionSelect, FactoryActionSelect, FurnitureAndFieldDecoActionSelect, DisplayActionSelect,
              PostBoxActionSelect, OrderBoardActionSelect, RoadShopActionSelect, RouletteActionSelect,
              BrokenBridgeActionSelect, PondActionSelect, TownNameActionSelect, WarpActionSelect, NamePlateActionSelect,
              FacilityActionSelect, TreeActionHarvest, TreeActionCut, TreeActionPlant, TreeActionSelect,
              FarmActionHarvestCrop, FarmActionWaterCrop, FarmActionSelect, RanchActionFeed, RanchActionGather,
              RanchActionSelect, SpecialtyMakerSelect, FameStatueSelect, PetActionSelect, BrandPetSelectTalk,
              GuildHouseActionSelect, GuildPuzzleSelect, GuildRaceLandingPortActionSelect, TreasureBoxSelect,
              AchievementSelect, DailyGiftActionSelect, LemurGameActionAdd, LemurGameActionStart, LemurGameActionChat,
              LemurGameActionJoin, LemurGameActionSelect, ArtifactMixerSelect, MasterWorkHouseSelect, LandSkillSelect,
              PackingSelect, AllianceActionEnter, AllianceActionMain, GuildBoardActionSelect, AllianceWareHouseSelect,
              AllianceMeetingRoomSelect, AllianceActivitySelect, WorShipStatueSelect>();
}
