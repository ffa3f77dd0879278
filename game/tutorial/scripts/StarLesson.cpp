/*
 * Teaches star crops in three parts: sowing, speeding up the growth with powder and crystals, and
 * harvesting. Each part looks for a plot in the state it needs and returns at once if there is
 * none, so the lesson picks up wherever the player's plots stand. The parts must run in this
 * order, because each one leaves behind the plot that the next one looks for. WorkOnAll() calls
 * AfterPlot() after each plot, and harvests_ tells it whether a harvest screen has to be closed
 * there.
 */
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/LuckLvData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/data/town/production/FarmData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/TutorialRequests.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/tutorial/scripts/PlotLesson.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/farm/CropInfoWidget.h"
#include "game/ui/screens/farm/StarSeedCollectWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "game/world/helpers/SceneHelper.h"
#include "schema/design/Level.h"
#include "schema/design/Lucky.h"

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

// The player sows a star, strews powder on it and harvests it. Parts for which the player lacks something are left out.
class T_StarSeedCrop final : public PlotLesson, public INeedTutorialId {
 public:
  T_StarSeedCrop() : PlotLesson(Places::Fixture::PuzzleBoard, {0, 2}) {}

  // Also called every frame while the lesson waits for a busy player.
  bool IsCanPlay() const override {
    // Besides the base test, this needs an empty, unlocked plot that is in the scene, and no
    // placing bar on the screen.
    return PlotLesson::IsCanPlay() && FarmManager::Instance().Find(IsValidTarget) &&
           !CutsceneUITrigger::FindPlacingBar();
  }
  bool IsOldVersionGoOn() const override { return !IsSuspendTutorPrivate(); }

  engine::Routine Play() override {
    // If the lesson is suspended or OpenDrop is not set, the parts are skipped but the lesson is
    // still closed.
    if (!IsSuspendTutorPrivate() && Me().OpenDrop) {
      Place(*Take(NpcRefID_Wiz), Places::kTeacherAtFields);
      co_yield ShowSowing();
      co_yield ShowPowder();
      co_yield ShowHarvest();
      LookAtPlayer();
    }
    co_yield Close(TutorialId);
  }

 private:
  static bool IsValidTarget(const FarmController& plot) {
    // A locked plot still waits for an answer from the servers, so its crop may yet change and it
    // is not offered for sowing.
    return plot.GetSceneObject() && !plot.IsLocked() && !plot.Data->HasCrop();
  }
  static bool HasStar(const FarmController& plot) { return plot.Data->HasCrop() && plot.Data->IsZorvinStarCrop(); }
  // HasStar() comes first, so that an empty plot or another crop counts as neither unripe nor
  // ripe.
  static bool HasStarCropImmatura(const FarmController& plot) { return HasStar(plot) && !plot.Data->CanHarvest(); }
  static bool HasStarCropRipe(const FarmController& plot) { return HasStar(plot) && plot.Data->CanHarvest(); }
  static bool IsStrewn(const FarmData& plot) {
    return plot.LuckyPowderCount + plot.SpecialLuckyPowderCount + plot.BlueStarPowderCount > 0;
  }
  // Returns how much powder of all kinds the player has.
  static int CountPowder() {
    int count = 0;
    // The kinds are added up, so two of one and three of another give 5. ShowPowder() can
    // therefore notice that any kind has been used.
    for (const auto& powder : LuckLvData::LuckyPowder) count += Me().Ticket->GetCount(powder->TicketID());
    return count;
  }
  // Limits the work to this one plot, because the player may have only a few stars.
  static PlotTest Only(const Plot& plot, bool (*isDue)(const FarmController&)) {
    // Only the address is kept, which does not keep the plot alive. The caller must hold its Plot
    // until the work is over, as ShowSowing() and ShowHarvest() do with their local variable.
    return [plot = plot.get(), isDue](const FarmController& other) { return &other == plot && isDue(other); };
  }

  bool IsSuspendTutorPrivate() const {
    auto row = Designs().Tutorial->Item(TutorialId);
    // The level asked about is one below the limit in the row: a limit of 20 asks for 19. Without
    // a row the lesson does not count as suspended.
    return row && IsSuspendTutor(row->LevLimit() - 1);
  }

  engine::Routine ShowSowing() {
    Plot plot = FarmManager::Instance().Find(IsValidTarget);
    auto hasNoSeed = [] { return Me().Seed->FindItemByRefID(ItemRefID_StarCrop) == 0; };
    // Having no powder also skips the sowing, even if the player has a star to sow.
    if (!plot || hasNoSeed() || CountPowder() == 0) co_return;
    co_yield WaitUntilIdle();
    Agent wizard = Take(NpcRefID_Wiz);
    if (wizard->character) Camera().SetLookAtTarget(wizard->character->object);
    co_yield WaitForSeconds(1);
    Camera().SetZoomRate(1.4f);
    for (const char* line : {"Star_Seed_Teaching_01", "Star_Seed_Teaching_02", "Star_Seed_Teaching_03"})
      co_yield Talk(wizard, line);
    LookAtGround(plot->GetSceneObject());
    co_yield WaitForSeconds(2);
    // As soon as the plot has its crop, IsValidTarget() turns false and the work is done.
    // hasNoSeed ends it if the stars run out first.
    co_yield WorkOnAll(Sow(ItemRefID_StarCrop, Only(plot, IsValidTarget)), hasNoSeed);
    LookAtPlayer();
  }

  // Shows how the star grows, and how it grows faster.
  engine::Routine ShowPowder() {
    Plot plot = FarmManager::Instance().Find(HasStarCropImmatura);
    if (!plot) co_return;
    co_yield WaitUntilIdle();  // the player may still be coming off the ferry
    Agent wizard = Take(NpcRefID_Wiz);
    co_yield Talk(wizard, "Star_Seed_Teaching_04");
    co_yield Talk(wizard, "Star_Seed_Teaching_05");
    LookAtGround(plot->GetSceneObject());
    // Also true if the plot has left the scene or no longer holds a star, so the loop below cannot
    // wait for a crop that is gone.
    Condition isRipe = [plot] { return !plot->GetSceneObject() || !HasStarCropImmatura(*plot); };
    // This is repeated, because a screen that comes up by itself closes the plot's screen.
    while (!isRipe()) co_yield Hurry(plot, isRipe);
  }

  // Has the player speed up the star, which costs nothing.
  static Routine Hurry(Plot plot, Condition isRipe) {
    {
      // The inner block limits the mark to the time before the plot's screen is open. If it
      // stayed, touches would remain bound to the plot while the next steps need the buttons.
      Undo unmark([] {
        SceneHelper::HideFarmTutorialTarget();
        UIManager::Instance().ClearExclusiveTouchTarget();
      });
      auto invite = [plot] {
        // The guide calls this repeatedly, so a plot that is already marked is left as it is.
        if (FindPointedAt() == plot->GetSceneObject()) return;
        SceneHelper::ShowFarmTutorialTarget(*plot);
        UIManager::Instance().SetExclusiveTouchTarget(plot->GetSceneObject());
      };
      co_yield Guide(invite, [=] { return isRipe() || IsShown(CropInfoWidget::kID); });
    }
    // The widget is looked up at each call and may be nullptr, because the screen can close
    // between two calls.
    auto findInfo = [] { return WidgetManager::Instance().Get<CropInfoWidget>(CropInfoWidget::kID); };
    Condition isClosed = [=] { return isRipe() || !IsShown(CropInfoWidget::kID); };
    // Powder is left out if some has been strewn already, because not all kinds can be combined.
    if (int powder = CountPowder(); powder > 0 && !IsStrewn(*plot->Data)) {
      std::function<void()> pointAtPowder = [=] {
        if (CropInfoWidget* info = findInfo(); info && info->LuckyPowderUse->IsActive()) Gate(*info->LuckyPowderUse);
      };
      // The step is done when the total has dropped, for example from 5 to 4. If the player closes
      // the screen or the star ripens, it ends without powder.
      co_yield Guide(pointAtPowder, [=] { return isClosed() || CountPowder() < powder; });
    }
    std::function<void()> pointAtCrystal = [=] {
      if (CropInfoWidget* info = findInfo()) Gate(*info->tButtonEnabler->object);
    };
    // There is no separate test for the payment: this step lasts until the screen closes or the
    // star is ripe. If the screen closed too early, ShowPowder() calls Hurry() again.
    co_yield Guide(pointAtCrystal, isClosed);
    UIManager::Instance().DeselectObject();
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    co_yield WaitForSeconds(0.5f);
  }

  engine::Routine ShowHarvest() {
    Plot plot = FarmManager::Instance().Find(HasStarCropRipe);
    Condition hasNoRoom = [] { return !Me().Stuff->CanInsertToStorage(1); };
    if (!plot || hasNoRoom()) co_return;
    // The flag must be set before WorkOnAll() starts, because AfterPlot() reads it from within
    // that work. It is reset however the routine ends.
    harvests_ = true;
    Undo hasHarvested([this] { harvests_ = false; });
    // A screen shows the harvest first. The player gets the harvest when it closes.
    co_yield WorkOnAll(Harvest(Only(plot, HasStarCropRipe)), [=] { return hasNoRoom() || IsShown(kStars); });
  }

  engine::Routine AfterPlot() override {
    // After sowing the flag is false, and only the base class's wait is run.
    if (harvests_) {
      co_yield WaitUntilAnswered();
      // The harvest screen does not have to be up as soon as the servers have answered. If it has
      // not come after three seconds, the guide below finds it closed and ends at once.
      co_yield WaitAtMost(3, [] { return IsShown(kStars); });
      std::function<void()> point = [] {
        auto* stars = WidgetManager::Instance().Get<StarSeedCollectWidget>(kStars);
        SceneObject* close = stars ? stars->object->At("Child/Settlement/BtnGrid/ClosePopUp") : nullptr;
        if (close && close->IsActive()) Gate(*close);
      };
      co_yield Guide(point, [] { return !IsShown(kStars); });
      CutsceneUITrigger::SetDummyExclusiveTouchTarget();
    }
    co_yield PlotLesson::AfterPlot();
  }

  static constexpr std::string_view kStars = StarSeedCollectWidget::kID;
  bool harvests_ = false;
};

const TutorialScripts::Declares<T_StarSeedCrop> declaredT_StarSeedCrop("T_StarSeedCrop");

}  // namespace
