#include "engine/widgets/Grid.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/people/MasterData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/PlotLesson.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/ui/screens/farm/CropInfoWidget.h"
#include "game/ui/screens/farm/CropSeedWidget.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/ui/screens/masters/MasterChoosers.h"
#include "game/ui/screens/masters/MasterContentChoosers.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterListWidget.h"
#include "game/ui/screens/masters/MasterWorkHouseWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/ground/Ground.h"
#include "game/world/paths/MoveTargets.h"
#include "schema/design/Crop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"

#include <algorithm>

namespace {

using engine::WaitForSeconds;

constexpr std::string_view kDetail = MasterDetailWidget::kID, kCrops = MasterWorkContentSelectWidget::kID,
                           kFoods = MasterAddSupplyContentSelectWidget::kID;

// The screens on which the player chooses a master for a plot: for an empty plot, a growing crop and a ripe one.
constexpr std::string_view kPlotScreens[] = {CropSeedWidget::kID, CropInfoWidget::kID, TargetActionWidget::kID};

// Shows the masters, who are hired workers: where they live, where they work and what they eat. Parts that the player
// has already done, or cannot do now, are left out.
class T_Master final : public PlotLesson, public INeedTutorialId {
 public:
  T_Master() : PlotLesson(Vector2()) {}
  // The player needs a master and wheat to sow.
  bool IsCanPlay() const override { return PlotLesson::IsCanPlay() && HasWheat() && Me().MasterData && Find({}); }
  engine::Routine Prepare() override {
    co_yield MeetOutdoors(NpcRefID_Wiz);
    co_yield WaitForSeconds(1);
  }

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    LookAtPlayer();
    if (HasWheat() && Me().MasterData) {
      if (!Find(&MasterInfo::InWorkHouse) && Find({})) co_yield ShowWorkHouse();
      if (CountPlots() == 0) co_yield BuyPlot();
      if (CountPlots() > 0 && Find(CanBegin)) co_yield ShowWork(CountWorking());
      if (FindWorkplace()) co_yield ShowFood();
    }
    co_yield BackToTown();
    CutsceneUITrigger::ClearTrigger(true);
    co_yield Close(TutorialId);
  }

 private:
  using Master = std::shared_ptr<MasterInfo>;

  static bool HasWheat() { return Me().Seed->FindItemByRefID(ItemRefID_Wheat) > 0; }
  // Returns the first master for whom `is` returns true, or nullptr. An empty `is` accepts all. Masters that are tokens
  // are skipped.
  static Master Find(const std::function<bool(const MasterInfo&)>& is) {
    for (const Master& master : Me().MasterData->List) {
      if (!master->IsNFT() && (!is || is(*master))) return master;
    }
    return nullptr;
  }
  static bool CanBegin(const MasterInfo& master) {
    return master.InWorkHouse() && !master.IsWorking() && master.Supply() > 0 && master.WorkBag().empty();
  }

  static std::ptrdiff_t CountWorking() { return std::ranges::count_if(Me().MasterData->List, &MasterInfo::IsWorking); }

  // Returns a plot on which one of the player's masters works, or nullptr. Masters that are tokens are skipped.
  static Plot FindWorkplace() {
    for (const Master& master : Me().MasterData->List) {
      if (master->IsNFT() || !master->IsWorking()) continue;
      auto isTheirs = [&](const FarmController& plot) {
        return Me().MasterData->FindMasterByCtrl(Kivra::WorkKind::Farm, plot.ID().No()) == master;
      };
      if (Plot plot = FarmManager::Instance().Find(isTheirs)) return plot;
    }
    return nullptr;
  }

  // Returns the screen that a touch on a plot has opened, or an empty string.
  static std::string_view PlotScreen() {
    auto shown = std::ranges::find_if(kPlotScreens, [](auto screen) { return IsShown(screen); });
    return shown == std::end(kPlotScreens) ? std::string_view() : *shown;
  }

  template <class List>
  static SceneObject* FirstMaster() {
    auto* list = WidgetManager::Instance().Get<List>(List::kID);
    return list && list->IsExpanded() ? FirstCell(*list->masterGrid) : nullptr;
  }

  engine::Routine ShowWorkHouse() {
    Agent wizard = Take(NpcRefID_Wiz);
    co_yield Talk(wizard, "t_master_01");
    co_yield ShowList();
    co_yield Talk(wizard, "t_master_02");
    const Ground* ground = GameManager::Scene->GetGround();
    engine::Ref<SceneObject> house = ground ? ground->object->Find("offset/_Scripted Props/Master") : nullptr;
    while (house && !Find(&MasterInfo::InWorkHouse)) co_yield MoveIn(house);
    if (house) co_yield Talk(wizard, "t_master_03");
  }

  // Makes one attempt. A player who is interrupted is led there again.
  static Routine MoveIn(engine::Ref<SceneObject> house) {
    Camera().SetZoomRate(1.8f);
    co_yield LeadTo([house] { return house.Get(); }, Shows(MasterWorkHouseWidget::kID));
    auto findRoom = []() -> SceneObject* {
      auto* screen = WidgetManager::Instance().Get<MasterWorkHouseWidget>(MasterWorkHouseWidget::kID);
      if (!screen || !screen->IsExpanded()) return nullptr;
      SceneObject* room = screen->masterGrid->Reveal<MasterWorkHouseSlotCellData>(
          [](const auto& slot) { return slot.slotData->IsDilatation() && !slot.info; });
      return room ? room->Find("None/Add") : nullptr;
    };
    co_yield Touch(std::string(MasterWorkHouseWidget::kID), findRoom, Shows(MasterChooseWidget::kID));
    co_yield Touch(std::string(MasterChooseWidget::kID), FirstMaster<MasterChooseWidget>, Shows(kDetail));
    co_yield WaitForSeconds(0.5f);
    auto findMoveIn = []() -> SceneObject* {
      auto* detail = WidgetManager::Instance().Get<MasterDetailWidget>(kDetail);
      return detail && detail->IsExpanded() ? detail->BtnAddWorkHouse.Get() : nullptr;
    };
    co_yield Touch(std::string(kDetail), findMoveIn, [] { return !IsShown(MasterChooseWidget::kID); });
    WidgetManager::Instance().Hide(kDetail);
    co_yield TouchPart(MasterWorkHouseWidget::kID, "Child/Close", [] { return false; });
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    co_yield WaitForSeconds(0.3f);
    co_yield BackToTown();
  }

  // Shows the list of the masters, and where the player can read more about them.
  engine::Routine ShowList() {
    if (MainHUDWidget* hud = MainHUDWidget::Find(); !hud || !hud->GetSubMenu()->GetMasterTarget()->IsActiveSelf()) {
      co_return;  // the list is not in the menu before a higher level
    }
    // The menu closes whenever the HUD has news, and the HUD is hidden whenever the player has been in a screen. So
    // both are opened again.
    auto findEntry = []() -> SceneObject* {
      MainHUDWidget* hud = MainHUDWidget::Find();
      if (!hud) return nullptr;
      SceneObject* entry = hud->GetSubMenu()->GetMasterTarget();
      if (!entry->IsActive()) hud->ExpandAll();
      // Another lesson may have left the menu marked as open while it was hidden.
      if (!hud->GetSubMenu()->IsActive()) hud->GetSubMenu()->Toggle();
      return entry;
    };
    for (bool hasHelp = false; !hasHelp; co_yield BackToTown()) {
      co_yield Touch(std::string(MainHUDWidget::kID), findEntry, Shows(MasterListWidget::kID));
      co_yield Touch(std::string(MasterListWidget::kID), FirstMaster<MasterListWidget>, Shows(kDetail));
      co_yield TouchPart(kDetail, "Child/Title/BtnHelp", Shows(FAQWidget::kID));
      hasHelp = IsShown(FAQWidget::kID);
      co_yield TouchPart(FAQWidget::kID, "DRT/Close", [] { return false; });
    }
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
  }

  engine::Routine BuyPlot() {
    const auto& designs = Designs().Farm->Records();
    auto design = designs.empty() ? nullptr : designs.begin()->second;
    Condition isOver = [design] { return CountPlots() > 0 || Me().Money->Coin() < design->Price(); };
    if (!design || isOver()) co_return;
    Purchase purchase = NextPlot(*design);
    Camera().SetZoomRate(1.6f);
    Camera().SetLookAtGround({static_cast<float>(purchase.Cell.gridX), 0, static_cast<float>(purchase.Cell.gridY)});
    co_yield WaitForSeconds(1);
    co_yield GuideToBuy(purchase, isOver);
  }

  // Returns an empty plot, else a ripe one, else any plot on which no master works.
  static Plot ChoosePlot() {
    const FarmManager& plots = FarmManager::Instance();
    auto isFree = [](const FarmController& plot) {
      return !plot.IsPreview() && !Me().MasterData->FindMasterByCtrl(Kivra::WorkKind::Farm, plot.ID().No());
    };
    if (Plot empty = plots.Find([=](const auto& plot) { return isFree(plot) && !plot.Crop; })) return empty;
    if (Plot ripe = plots.Find([=](const auto& plot) { return isFree(plot) && plot.Data->CanHarvest(); })) return ripe;
    return plots.Find(isFree);
  }

  // Leads the player to the plot, and from there to this screen of the masters.
  engine::Routine OpenAt(Plot plot, std::string screen) {
    Camera().SetZoomRate(1.8f);
    co_yield LeadTo([plot] { return plot->GetSceneObject(); }, [] { return !PlotScreen().empty(); });
    if (PlotScreen().empty()) co_return;
    co_yield TouchPart(PlotScreen(), "Child/ChooseWorkMasterButton", Shows(screen));
    co_yield WaitAtMost(3, Shows(screen));
  }

  // Repeats the steps until one more master works, or none can begin.
  engine::Routine ShowWork(std::ptrdiff_t before) {
    for (Plot plot = ChoosePlot(); plot && HasWheat() && Find(CanBegin) && CountWorking() == before;
         plot = ChoosePlot()) {
      co_yield GiveWork(plot);
      co_yield WaitAtMost(2, [before] { return CountWorking() > before; });
    }
  }

  engine::Routine GiveWork(Plot plot) {
    co_yield OpenAt(plot, std::string(MasterChooseWorkWidget::kID));
    auto findIdle = []() -> SceneObject* {
      auto* list = WidgetManager::Instance().Get<MasterChooseWorkWidget>(MasterChooseWorkWidget::kID);
      if (!list || !list->IsExpanded()) return nullptr;
      return list->masterGrid->Reveal<MasterCellDataBase>(
          [](const auto& card) { return card.info && CanBegin(*card.info); });
    };
    co_yield Touch(std::string(MasterChooseWorkWidget::kID), findIdle, Shows(kDetail));
    co_yield TouchPart(kDetail, "Child/WorkPage/WorkContent", Shows(kCrops));
    auto findWheat = []() -> SceneObject* {
      auto* crops = WidgetManager::Instance().Get<MasterWorkContentSelectWidget>(kCrops);
      if (!crops || !crops->IsExpanded()) return nullptr;
      return crops->grid->Reveal<ContentSelectCellData>(
          [](const auto& crop) { return crop.stuff->ID() == ItemRefID_Wheat; });
    };
    co_yield Touch(std::string(kCrops), findWheat, [] { return false; });
    co_yield TouchPart(kDetail, "Child/WorkPage/BtnStartWork", [] { return false; });
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    co_yield BackToTown();
  }

  engine::Routine ShowFood() {
    Agent wizard = Take(NpcRefID_Wiz);
    co_yield Talk(wizard, "t_master_04");
    // A master may finish the work meanwhile, so a plot is looked for again each time.
    auto isSeen = std::make_shared<bool>(false);
    for (Plot plot = FindWorkplace(); plot && !*isSeen; plot = FindWorkplace()) co_yield OfferFood(plot, isSeen);
    co_yield Talk(wizard, "t_master_05");
  }

  // Sets `isSeen` when the player has seen how a master gets food, or that the master is full.
  engine::Routine OfferFood(Plot plot, std::shared_ptr<bool> isSeen) {
    co_yield OpenAt(plot, std::string(kDetail));
    co_yield WaitAtMost(2, [] { return IsExpanded(kDetail); });
    auto* detail = WidgetManager::Instance().Get<MasterDetailWidget>(kDetail);
    *isSeen = detail && detail->IsExpanded() && detail->master && detail->master->IsMaxSupply();
    if (!*isSeen) {
      co_yield WaitForSeconds(0.3f);
      co_yield TouchPart(kDetail, "Child/WorkPage/SupplyBar/BtnSupplyAdd", Shows(kFoods));
      co_yield WaitForSeconds(0.3f);
      *isSeen = IsShown(kFoods);
      if (*isSeen) {
        SceneObject& enough = Part(kFoods, "Child/BtnTuto");
        enough.SetActive(true);
        co_yield TouchPart(kFoods, "Child/BtnTuto", [] { return false; });
      }
    }
    co_yield TouchPart(kDetail, "Child/Close", [] { return false; });
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    co_yield BackToTown();
  }
};

const TutorialScripts::Declares<T_Master> declaredT_Master("T_Master");

}  // namespace
