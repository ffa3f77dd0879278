#include "tests/game/longday/ScreenOpeners.h"

#include "game/characters/looks/EquipmentSocket.h"
#include "game/data/AccountInfo.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/MainQuestData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/design/BlueprintStorage.h"
#include "game/interaction/fishing/UIStateFishingResult.h"
#include "game/interaction/placement/UIStateFarmRangeSelect.h"
#include "game/interaction/placement/UIStatePlaceOutdoorReady.h"
#include "game/interaction/placement/indoor/UIStatePlaceIndoorReady.h"
#include "game/interaction/states/UIStateAvatarView.h"
#include "game/interaction/states/UIStateBirdsEyeView.h"
#include "game/interaction/states/UIStateJoystick.h"
#include "game/interaction/states/UIStateScreenShot.h"
#include "game/interaction/states/UIStateShopDisplay.h"
#include "game/services/quests/QuestManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/input/CameraModeWidget.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "game/ui/screens/avatar/AccountSelectWidget.h"
#include "game/ui/screens/avatar/AccountWidget.h"
#include "game/ui/screens/avatar/EquipmentInfoWidget.h"
#include "game/ui/screens/avatar/EquipmentSelectWidget.h"
#include "game/ui/screens/collections/CategoryWidget.h"
#include "game/ui/screens/collections/EquipmentPreviewWidget.h"
#include "game/ui/screens/factory/FactoryFunctionConfirm.h"
#include "game/ui/screens/farm/StarSeedCollectWidget.h"
#include "game/ui/screens/hud/FirstOrdSelecWidget.h"
#include "game/ui/screens/lands/LandmarkWidget.h"
#include "game/ui/screens/lands/TownSelectWidget.h"
#include "game/ui/screens/lands/TownWidget.h"
#include "game/ui/screens/lands/ViewLandTextureWidget.h"
#include "game/ui/screens/masters/ChooseWorkMasterData.h"
#include "game/ui/screens/masters/FarmRangeSelectWidget.h"
#include "game/ui/screens/masters/MasterChoosers.h"
#include "game/ui/screens/masters/MasterContentChoosers.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterHiringWidget.h"
#include "game/ui/screens/masters/MasterListWidget.h"
#include "game/ui/screens/masters/MasterStartWorkPayTimesTipsWidget.h"
#include "game/ui/screens/masters/MasterWorkBagContentWidget.h"
#include "game/ui/screens/masters/MasterWorkBagWidget.h"
#include "game/ui/screens/masters/MasterWorkHouseWidget.h"
#include "game/ui/screens/masters/PlayerAddEnergyContentSelectWidget.h"
#include "game/ui/screens/mixer/ArtifactMixerScreen.h"
#include "game/ui/screens/orders/OrderPaymentWidgets.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/ui/screens/pets/PetFinishFactoryWidget.h"
#include "game/ui/screens/pets/PetItemCollectResultWidget.h"
#include "game/ui/screens/pets/PetItemCollectWidget.h"
#include "game/ui/screens/pets/PetListWidget.h"
#include "game/ui/screens/pets/PetSelectFollowWidget.h"
#include "game/ui/screens/quests/LevelUpWidget.h"
#include "game/ui/screens/roadshop/RoadShopItemWidget.h"
#include "game/ui/screens/roadshop/RoadShopSellWidget.h"
#include "game/ui/screens/roadshop/RoadShopWares.h"
#include "game/ui/screens/roadshop/TradeWidget.h"
#include "game/ui/screens/rooms/BuildingOpenWidget.h"
#include "game/ui/screens/rooms/BuildingRepairWidget.h"
#include "game/ui/screens/rooms/BuildingTermsWidget.h"
#include "game/ui/screens/rooms/BuildingUpgradeWidget.h"
#include "game/ui/screens/settings/EvaluateWidget.h"
#include "game/ui/screens/shop/EAGWayContentWidget.h"
#include "game/ui/screens/specialty/SpecialtyWidget.h"
#include "game/ui/screens/storage/ExpiredStuffWidget.h"
#include "game/ui/screens/weather/WeatherCancelCropGoldenSeedWidget.h"
#include "game/ui/screens/weather/WeatherHarvestMeterWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/props/ArtifactMixer.h"
#include "game/world/rooms/ShopDisplay.h"
#include "schema/design/Building.h"
#include "schema/design/Clothing.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Common.h"
#include "schema/wire/Equipment.h"
#include "schema/wire/Master.h"
#include "tests/support/AllActive.h"

#include <fmt/format.h>

namespace {

using Opener = decltype(ScreenOpener::Open);

UIManager& Interface() { return UIManager::Instance(); }
MyAvatarData& Mine() { return *DataManager::Instance().MyAvatar; }
std::shared_ptr<MasterInfo> Marigold() { return Mine().MasterData->Find(2); }
std::shared_ptr<ElfPetData> Ember() { return *Mine().ElfPetDic.Find(1); }

// A screen that takes the player's whole attention, and one that lies over whatever they do.
void AsView(std::string_view id) { Interface().ChangeToGUIView(id, GUIViewOption::Default); }
void AsPopUp(std::string_view id) { WidgetManager::Instance().Show(id); }

template <class T>
Opener ViewWith(void (*fill)(T&)) {
  return [fill](std::string_view id) { Interface().ChangeToGUIView<T>(id, GUIViewOption::Default, fill); };
}

template <class T>
Opener PopUpWith(void (*fill)(T&)) {
  return [fill](std::string_view id) { WidgetManager::Instance().Show<T>(id, [fill](T* shown) { fill(*shown); }); };
}

template <class State, class... Arguments>
Opener InState(Arguments... arguments) {
  return [=](std::string_view) { Interface().ChangeState(std::make_shared<State>(arguments...)); };
}

// Any of the kind, when no number is given.
engine::SceneObject* Thing(IdentifierType kind, std::int64_t number = 0) {
  for (auto* thing : AllActive<Identity>()) {
    if (thing->ID().Type() == kind && (number == 0 || thing->ID().No() == number)) return thing->object;
  }
  throw std::runtime_error(fmt::format("There is no {} {}", ToString(kind), number));
}

Opener ByTouching(IdentifierType kind, std::int64_t number = 0) {
  return [=](std::string_view) { Interface().SelectTarget(Thing(kind, number)); };
}

template <class State>
void AtADisplay(std::string_view) {
  StorageType wanted = std::is_same_v<State, UIStateTryOn> ? StorageType::Equipment : StorageType::Furniture;
  for (auto* display : AllActive<ShopDisplay>()) {
    if (display->storageType == wanted && display->refId != 0) {
      return Interface().ChangeState(std::make_shared<State>(display));
    }
  }
}

std::shared_ptr<ChooseWorkMasterData> WorkOnAPlot() {
  auto job =
      std::make_shared<ChooseWorkMasterData>(FarmManager::Instance().Ctrls.Find(1), nullptr, Kivra::WorkKind::Farm);
  job->master = Mine().MasterData->Find(1);
  return job;
}

void OfTheMaker(SpecialtyScreen& screen) { screen.specialtyMakerNo = 1; }
void OfTheMixer(ArtifactMixerScreen& screen) { screen.SetMixerData(ArtifactMixer::FindData()); }

}  // namespace

std::span<const ScreenOpener> OutdoorScreens() {
  using Kind = IdentifierType;
  static const ScreenOpener screens[] = {
      // The town's things.
      {"Target Action Widget", ByTouching(Kind::House)},
      {"Crop Seed Widget", ByTouching(Kind::Farm, 11)},
      {"Crop Info Widget", ByTouching(Kind::Farm, 30)},
      {"Factory Widget", ByTouching(Kind::Factory)},
      {"Facility Widget", ByTouching(Kind::Facility, 3)},
      {"Tooltip Outdoor Prop", ByTouching(Kind::Facility, 1)},
      {"Site Widget", ByTouching(Kind::Site)},
      {"NamePlate Widget", ByTouching(Kind::NamePlate)},
      {"Pet Info Widget", ByTouching(Kind::FieldPet)},
      {"Board Order Widget", AsView},
      {"DragonBoat Widget", AsView},
      {"Order Advert Widget", AsView},
      {"LandmarkWidget", AsView},
      {"Factory Function Widget", AsView},
      {"Factory Function Confirm", PopUpWith<FactoryFunctionConfirm>([](auto& question) {
         question.SetConfirmInfo(FACTORY_FUNCTION_TYPE::Skin, 10122, false);
       })},
      {"Building Upgrade Widget",
       ViewWith<BuildingUpgradeWidget>([](auto& view) { view.SetTargetInfo(Kind::House, 1, 1); })},
      {"Building Open Widget", ViewWith<BuildingOpenWidget>([](auto& view) { view.SetTargetInfo(1, 1, Kind::Shop); })},
      {"Building Terms Widget", ViewWith<BuildingTermsWidget>([](auto& view) { view.SetTargetRef(1); })},
      {"Building Repair Widget", ViewWith<BuildingRepairWidget>([](auto& view) {
         view.nextSlotBuildingRef = std::make_shared<Kivra::Blueprint::SlotBuilding>();
       })},
      {"MultiCollect Widget", AsView},
      {"StarSeedCollectWidget",
       PopUpWith<StarSeedCollectWidget>([](auto& show) { show.SetData({{50001, 2}}, {10}, [] {}); })},
      {"PropSelect Widget", InState<UIStatePlaceOutdoorReady>()},
      {"Master/FarmRangeSelectWidget",
       [](auto) {
         Interface().ChangeState(std::make_shared<UIStateFarmRangeSelect>(FarmManager::Instance().Ctrls.Find(1)));
       }},

      // Goods, and the making of them.
      {"Storage Widget", AsView},
      {"Storage Full Widget", [](auto) { Interface().StorageFull(Kivra::Blueprint::StuffType::Barn); }},
      {"ExpiredStuffWidget", AsView},
      {"EAGWayContentWidget", AsPopUp},
      {"RoadShop Widget", AsView},
      {"RoadShopSell Widget", [](auto) { RoadShopSellWidget::Open(3); }},
      {"RoadShopItem Widget", [](auto) { RoadShopItemWidget::Open(RoadShopWares::InSlot(1)); }},
      {"Trade Widget", [](auto) { TradeWidget::Open(DataManager::Instance().MyAvatar); }},
      {"Craft Shop Widget", AsView},
      {"Craft Design Widget", AsView},
      {"Specialty Widget", ViewWith(OfTheMaker)},
      {"Specialty LevelUp Widget", ViewWith(OfTheMaker)},
      {"Specialty GradeUp Widget", ViewWith(OfTheMaker)},
      {"ArtifactMixer Widget", ViewWith(OfTheMixer)},
      {"ArtifactMixer State Widget", ViewWith(OfTheMixer)},
      {"ArtifactMixer Reward Widget", ViewWith(OfTheMixer)},
      {"Aquarium Widget", AsView},
      {"Fishing Message Widget", AsView},
      {"Fishing Result Widget", [](auto) { Interface().ChangeState(UIStateFishingResult::OfKeepnet()); }},

      // Quests and orders.
      {"Quest Info Widget", [](auto) { Interface().ShowQuestInfo(QuestManager::Instance().MainQuestData); }},
      {"Quest Reward Widget",
       [](auto) { Interface().ShowQuestReward(*QuestManager::Instance().MainQuestData, [] {}); }},
      {"Level Up Widget", ViewWith<LevelUpWidget>([](auto& view) { view.level = 5; })},
      {"TimeOrder Supply Widget", AsView},
      {"TimeOrder Extend Widget",
       ViewWith<OrderExtendWidget>([](auto& view) { view.data = QuestManager::Instance().TimeOrderData; })},
      {"TimeOrder Switch Reward Widget", PopUpWith<TimeOrderSwitchRewardWidget>([](auto& screen) {
         screen.SetTimeOrder(QuestManager::Instance().TimeOrderData);
       })},
      {"WillowOrder Buy Widget", AsView},
      {"WillowOrder Supply Widget", AsView},
      {"WillowOrder Extend Widget",
       ViewWith<OrderExtendWidget>([](auto& view) { view.data = QuestManager::Instance().WillowOrderData; })},

      // Masters, elves and pets.
      {"Master/MasterListWidget", AsView},
      {"Master/MasterDetailWidget", [](auto) { MasterDetailWidget::Open(Marigold()); }},
      {"Master/MasterHiringWidget", [](auto) { MasterHiringWidget::OpenToHire(); }},
      {"Master/MasterWorkHouseWidget", AsView},
      {"Master/MasterChooseWidget", AsPopUp},
      {"Master/MasterChooseWorkWidget",
       ViewWith<MasterChooseWorkWidget>([](auto& list) { list.chooseWorkData = WorkOnAPlot(); })},
      {"Master/MasterChooseElfWidget", ViewWith<MasterChooseElfWidget>([](auto& list) { list.elfPet = Ember(); })},
      {"Master/MasterWorkContentSelectWidget",
       PopUpWith<MasterWorkContentSelectWidget>([](auto& choice) { choice.chooseWorkData = WorkOnAPlot(); })},
      {"Master/MasterAddSupplyContentSelectWidget",
       PopUpWith<MasterAddSupplyContentSelectWidget>([](auto& choice) { choice.InitData(Marigold()); })},
      {"Master/MasterStartWorkPayTimesTipsWidget", AsPopUp},
      {"Master/MasterWorkBagWidget", AsView},
      {"Master/MasterWorkBagContentWidget",
       PopUpWith<MasterWorkBagContentWidget>([](auto& bag) { bag.master = Marigold(); })},
      {"PlayerAddEnergyContentSelectWidget",
       PopUpWith<PlayerAddEnergyContentSelectWidget>([](auto& choice) { choice.SetPanelPos(-394, 262, 0); })},
      {"Pet/PetListWidget", AsView},
      {"Pet/PetDetailWidget", [](auto) { PetDetailWidget::Open(Ember()); }},
      {"Pet/PetSelectFollowWidget", [](auto) { PetSelectFollowWidget::Open(Ember(), ElfPetFollowTarget::Player, 0); }},
      {"Pet Item Collect Widget", ViewWith<PetItemCollectWidget>([](auto& view) { view.PetID = {Kind::FieldPet, 1}; })},
      {"Pet Item Collect Result Widget",
       ViewWith<PetItemCollectResultWidget>([](auto& view) { view.selectRefID = 52001; })},
      {"Pet Finish Factory Widget", ViewWith<PetFinishFactoryWidget>([](auto& view) { view.IsMyPet = true; })},

      // Looks.
      {"Avatar Change Widget", InState<UIStateChangeAvatar>()},
      {"Beauty Shop Widget", InState<UIStateBeautyShop>()},
      {"CategoryWidget", AsView},
      {"All Category Widget", AsView},
      {"Equipment Preview Widget", PopUpWith<EquipmentPreviewWidget>([](auto& preview) {
         preview.equipmentCategoryRef = BlueprintStorage::Instance().Tables.ClothCollection->Item(1);
       })},
      {"Equipment/EquipmentSelectWidget", PopUpWith<EquipmentSelectWidget>([](auto& hats) {
         hats.SelectSocket = EquipmentSocket::HeadAcc;
         hats.TargetOwner = Kivra::EquipOwner::Player;
       })},
      {"Equipment/EquipmentInfoWidget", PopUpWith<EquipmentInfoWidget>([](auto& info) {
         info.target = WidgetManager::Instance().Find("Main HUD Widget")->At("RBSafe/H/MenuBar");
         info.equipmentRefId = 110002;
       })},

      // Lands and their weather.
      {"TownWidget", AsView},
      {"TownSelectWidget", AsPopUp},
      {"TownName Widget", AsView},
      {"PackingLandTip", AsPopUp},
      {"ViewLandTextureWidget", AsPopUp},
      {"WeatherHarvestMeterWidget", AsPopUp},
      {"WeatherCancelCropGoldenSeedWidget", AsPopUp},

      // Other ways of looking at the town.
      {"CameraModeWidget", InState<UIStateBirdsEyeView>()},
      {"Joystick Widget", InState<UIStateJoystick>()},
      {"Screen Shot Widget", InState<UIStateScreenShot>()},

      // The player's own affairs.
      {"Chat Widget", AsPopUp},
      {"FirstOrdSelec Widget", ViewWith<FirstOrdSelecWidget>([](auto& view) {
         view.SetShowWindowID(static_cast<int>(FirstOrdSelecWidget::FirstLevelEnum::Rank));
       })},
      {"Setting Widget", AsView},
      {"Developer Setting Widget", AsView},
      {"Language Widget", AsPopUp},
      {"Account Widget", [](auto) { AccountWidget::Open(AccountWidget::AccountWidgetState::Reset); }},
      {"Account Select Widget",
       PopUpWith<AccountSelectWidget>([](auto& choice) { choice.SetAccountData(AccountInfo(), false, [] {}, [] {}); })},
      {"Survey Widget", AsView},
      {"Rating Widget", AsView},
      {"EvaluateWidget", AsView},

      // Questions and messages.
      {"Message Widget", [](auto) { AskPlayer::Okay("Good day", [] {}); }},
      {"Question Widget", AsPopUp},
      {"String Input Widget", AsPopUp},
      {"Check Message Widget", [](auto) { WidgetManager::Instance().CheckMessagePopUp("Good day", false); }},
      {"System Message Widget",
       [](auto) { WidgetManager::Instance().SysMessagePopup(SystemMessageType::Info, "Good day", 0, 0, {}, {}); }},
      {"Crop Seed Confirm Widget", [](auto) { WidgetManager::Instance().CropSeedConfirm({50001}, {}, {}, 0); }},
      {"CrystalPayment Widget",
       [](auto) {
         auto eggs = std::make_shared<Kivra::MaterialItem>();
         eggs->SetItemRef(52001);
         eggs->SetCount(99);
         WidgetManager::Instance().CrystalPayment(eggs, {}, {}, 0);
       }},

      // The HUD's tips.
      {"Hudtip Artifact Mixer", AsPopUp},
      {"Hudtip Daily Gift", AsPopUp},
      {"Hudtip DayBox", AsPopUp},
      {"Hudtip Emerald", AsPopUp},
      {"Hudtip Energy", AsPopUp},
      {"Hudtip Field Point", AsPopUp},
      {"Hudtip Fish Feed", AsPopUp},
      {"Hudtip Heart", AsPopUp},
      {"Hudtip Interior Point", AsPopUp},
      {"Hudtip Lemur Game", AsPopUp},
      {"Hudtip Letter", AsPopUp},
      {"Hudtip Package", AsPopUp},
      {"Hudtip Pet Care", AsPopUp},
      {"Hudtip Prosperity Point", AsPopUp},
      {"Hudtip Specialty", AsPopUp},
      {"Hudtip Tree Fertilize", AsPopUp},
      {"Hudtip Watering", AsPopUp},
  };
  return screens;
}

std::span<const ScreenOpener> LandScreens() {
  static const ScreenOpener screens[] = {{"Land Skill Widget", AsView}};
  return screens;
}

std::span<const ScreenOpener> HouseScreens() {
  static const ScreenOpener screens[] = {{"Place Indoor Widget", InState<UIStatePlaceIndoorReady>()}};
  return screens;
}

std::span<const ScreenOpener> TailorScreens() {
  static const ScreenOpener screens[] = {{"TryOn Widget", AtADisplay<UIStateTryOn>}};
  return screens;
}

std::span<const ScreenOpener> CarpenterScreens() {
  static const ScreenOpener screens[] = {{"DisplayFurniture Widget", AtADisplay<UIStateDisplayFurniture>}};
  return screens;
}
