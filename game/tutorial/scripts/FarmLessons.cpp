/*
 * Runs three lessons on the fields: harvesting ripe plots, sowing wheat and buying more plots. The
 * first two describe their work by a test that picks the plots, and give WorkOnAll that work
 * together with a condition that stops it early. The third repeats one guided purchase at a time
 * until a limit is reached. When there is nothing to sow or buy, that part is skipped and the
 * lesson still says its closing words.
 */
#include "game/characters/camera/CameraController.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/VectorExtensions.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/tutorial/scripts/PlotLesson.h"
#include "game/ui/screens/placing/PropSelectWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/paths/MoveTargets.h"
#include "schema/design/Crop.h"
#include "schema/wire/Common.h"

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

// The player harvests the ripe plots.
class T_HarvestCrop final : public PlotLesson {
 public:
  T_HarvestCrop() : PlotLesson(Places::kPupilAtFields) {}
  engine::Routine Prepare() override { return MeetOutdoors(NpcRefID_Wiz, Places::kTeacherAtFields); }

  engine::Routine Play() override {
    LookAtPlayer();
    co_yield Talk(Take(NpcRefID_Wiz), "t01_crop");
    co_yield WaitForSeconds(1);
    co_yield WorkOnAll(Harvest(IsRipe), IsSiloFull);
    LookAtPlayer();
    co_yield WaitForSeconds(1);
    PlayerHelper::LookAt(true, Reactive::TargetNpc(NpcRefID_Wiz));
    co_yield Close();
  }

 private:
  // A locked plot counts neither as ripe here nor as empty in T_SeedCrop, so plots with an open
  // request are left alone.
  static bool IsRipe(const FarmController& plot) {
    return !plot.IsLocked() && plot.Data->HasCrop() && plot.Data->CanHarvest();
  }
  // Measures the first ripe plot that is found. If its crop yields 2 and the silo has room for 1,
  // the harvest stops; with no ripe plot left the silo does not count as full.
  static bool IsSiloFull() {
    auto ripe = FarmManager::Instance().Find(IsRipe);
    return ripe && !Me().Seed->CanInsertToStorage(ripe->Data->CropRef->FruitQty());
  }
};

// The player sows wheat on the empty plots.
class T_SeedCrop final : public PlotLesson {
 public:
  T_SeedCrop() : PlotLesson(Places::kPupilAtFields) {}
  engine::Routine Prepare() override { return MeetOutdoors(NpcRefID_Wiz, Places::kTeacherAtFields); }

  engine::Routine Play() override {
    LookAtPlayer();
    Agent wizard = Take(NpcRefID_Wiz);
    Work sow = Sow(ItemRefID_Wheat, IsEmptyPlot);
    // Without an empty plot or without wheat there is nothing to show, and the lesson goes on with
    // the walk to the ranch.
    if (!FindPlots(sow).empty() && !HasNoWheat()) {
      co_yield Talk(wizard, "t02_seed");
      co_yield WaitForSeconds(1);
      co_yield WorkOnAll(sow, HasNoWheat);
    }
    LookAtPlayer();
    co_yield Talk(wizard, "t02_move_ranch");
    Send(*wizard, Places::kTeacher);
    // The wizard arrives first and the player is sent after him.
    co_yield WaitFor(wizard);
    co_yield GoTo(Places::kPupil);
    co_yield Close();
  }

 private:
  static bool IsEmptyPlot(const FarmController& plot) { return !plot.IsLocked() && !plot.Data->HasCrop(); }
  static bool HasNoWheat() { return Me().GetStuffCount(ItemRefID_Wheat) == 0; }
};

// The player buys as many plots as their level and their coins allow.
class T_BuyFarm final : public PlotLesson {
 public:
  T_BuyFarm() : PlotLesson(Places::kPupil) {}
  engine::Routine Prepare() override { return MeetOutdoors(NpcRefID_Wiz, Places::kTeacher); }

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    Agent wizard = Take(NpcRefID_Wiz);
    const auto& designs = Designs().Farm->Records();
    // The first record stands for all plots: its price decides below whether the player can afford
    // another. An empty table gives null, which ends the lesson's buying at once.
    auto plot = designs.empty() ? nullptr : designs.begin()->second;
    // Checked again before each round. With a price of 10 and 25 coins the player can buy two
    // plots, and the 5 coins left then end the loop even if their level allows more.
    Condition isOver = [plot] { return !plot || CountPlots() >= AllowedPlots() || Me().Money->Coin() < plot->Price(); };
    if (!isOver()) {
      LookAtPlayer();
      co_yield WaitForSeconds(1);
      co_yield Talk(wizard, "t12_buyFarm");
      // Each plot gets its own place, because the ground beside the last one may not be free.
      for (bool hasBought = true; hasBought && !isOver();) {
        // The count before the purchase is what ends the guide: one more plot than this means that
        // the round is done.
        int before = CountPlots();
        Purchase purchase = NextPlot(*plot);
        Camera().SetZoomRate(1.6f);
        Camera().SetLookAtGround({static_cast<float>(purchase.Cell.gridX), 0, static_cast<float>(purchase.Cell.gridY)});
        co_yield WaitForSeconds(1);
        co_yield GuideToBuy(purchase, [=] { return isOver() || CountPlots() > before; });
        // If the guide ended without a new plot, the loop stops too, so the lesson cannot ask for
        // the same purchase forever.
        hasBought = CountPlots() > before;
      }
    }
    co_yield WaitUntilIdle();
    co_yield Talk(wizard, "t11_bye");
    co_yield Close();
  }

 private:
  static int AllowedPlots() {
    const auto& props = DataManager::Instance().PropInfo;
    // Without the data the limit is 0, which makes the condition in Play true and skips the
    // buying.
    return props ? props->PossibleCount(IdentifierType::Farm, 0, 1) : 0;
  }
};

const TutorialScripts::Declares<T_HarvestCrop> declaredT_HarvestCrop("T_HarvestCrop");
const TutorialScripts::Declares<T_SeedCrop> declaredT_SeedCrop("T_SeedCrop");
const TutorialScripts::Declares<T_BuyFarm> declaredT_BuyFarm("T_BuyFarm");

}  // namespace
