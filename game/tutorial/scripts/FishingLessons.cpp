/*
 * Teaches two ways of fishing: throwing a float into the river and pulling a fish out of the pond
 * with a reel. In the river lesson a mark in the water opens the floats, the player drags one onto
 * it, and the catch is then shown and cleaned. That lesson goes round again when the player closes
 * the floats without a throw, and a flag tells its last part whether there is a catch to wait for.
 * The pond lesson walks the player there, waits for the reel and picks the closing words by the
 * result.
 */
#include "engine/scene/Declare.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/interaction/fishing/UIStatePondFishing.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/fishing/FishingMessageWidget.h"
#include "game/ui/screens/fishing/FishingResultWidget.h"
#include "game/ui/screens/fishing/FishingRodWidget.h"
#include "game/ui/screens/fishing/PondFishingReelWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/Pond.h"
#include "game/world/ground/Ground.h"
#include "schema/design/Level.h"
#include "schema/wire/Common.h"

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

constexpr std::string_view kFloats = FishingRodWidget::kID, kCatch = FishingResultWidget::kID,
                           kFullStore = "Storage Full Widget";

// The player throws a float into the river.
class T_Fishing final : public Lesson {
 public:
  T_Fishing() : Lesson(Vector2()) {}

  // The mark in the water. A touch on it offers the floats again.
  class FishingFX final : public TouchableFX {
   public:
    void OnClick() override {
      // Also called directly by RepetitiveWork, which opens the floats for the player without
      // waiting for a touch.
      if (PlayerCharacter* player = PlayerHelper::GetPlayer()) player->DoFishing(&Camera(), Spot());
    }
  };

  engine::Routine Play() override {
    // Cleared on each start, so that a failed earlier run does not hide the catch of this one.
    forceStop = false;
    std::int32_t cork = LessonsFloat();
    // Spot reads the ground without a test, so Show must not begin without one. A float of 0 means
    // that the lesson's row names none.
    if (cork != 0 && GameManager::Scene->GetGround()) co_yield Show(cork);
    co_yield Close();
  }

 private:
  // Needs a ground in the scene. The guide position is flat, so its y becomes the third
  // coordinate.
  static engine::Vector3 Spot() {
    Vector2 place = GameManager::Scene->GetGround()->positionForFishingGuide;
    return {place.x, 0, place.y};
  }
  std::int32_t LessonsFloat() const {
    auto row = CutsceneManager::Instance().GetTutorialRef(*this);
    return row && !row->Stuff().empty() ? row->Stuff()[0]->ItemRef() : 0;
  }

  engine::Routine Show(std::int32_t cork) {
    Agent friendly = Take(NpcRefID_Pierre);
    co_yield WaitUntilIdle();
    Camera().SetLookAtGround(Spot());
    Camera().SetZoomRate(1.6f);
    Send(*friendly, Places::kTeacherAtRiver, true, true);
    co_yield GoTo(Places::kPupilAtRiver);
    co_yield WaitFor(friendly);
    co_yield Talk(friendly, "g02_level");
    co_yield RepetitiveWork(cork);
    if (!forceStop) co_yield CleanFish();
  }

  // Repeats the steps until the player has thrown a float. Ends without a throw if no float is left or the net is full.
  engine::Routine RepetitiveWork(std::int32_t cork) {
    UIManager& ui = UIManager::Instance();
    // Takes the mark and the touch limit away on each way out of the loop, including the early
    // returns.
    Undo removeMark([] {
      UIManager::Instance().ClearExclusiveTouchTarget();
      UIManager::Instance().ClearFishingTarget();
    });
    while (Me().Stuff->FindItemByRefID(cork) > 0) {
      // Waits for other events to pass before the mark is set, as they could cover it.
      co_yield WaitUntil([] { return !IsInterrupted(); });
      engine::Ref<SceneObject> mark = ui.SetFishingTarget(Spot());
      if (!mark) co_return;
      Camera().SetLookAtGround(Spot());
      co_yield WaitForSeconds(1);
      if (!mark) continue;  // a celebration may have removed the mark
      // The component is added only once. In later rounds the mark may carry it already.
      GOHelper::GetOrAddComponent<FishingFX>(mark.Get())->OnClick();
      ui.SetExclusiveTouchTarget(mark.Get());
      co_yield WaitAtMost(3, [] { return IsShown(FishingMessageWidget::kID) || IsExpanded(kFloats); });
      // Three seconds were allowed for the floats to open. If only a message came up, or nothing
      // at all, the player cannot fish now and the lesson gives up.
      forceStop = !IsShown(kFloats);
      if (forceStop) co_return;

      std::function<void()> show = [this, cork, mark] { ShowThrow(cork, mark); };
      // Ends as soon as the player picks up a float, so that the animation does not play over
      // their own drag.
      co_yield Guide(show, [] { return !IsShown(kFloats) || UIManager::Instance().IsItemDragging(); });
      StopAnim();
      // Whether the float was thrown can be told only when the drag is over and the floats have
      // closed.
      co_yield WaitUntil([] { return !IsShown(kFloats) && !UIManager::Instance().IsItemDragging(); });
      Condition isThrown = [] { return UIManager::Instance().GetCurrentState() == UIState::FishingFloatThrow; };
      // The throw is left to finish before the routine returns. Any other state means that the
      // floats were closed without a throw, and the loop starts again.
      if (isThrown()) {
        co_yield WaitUntil([isThrown] { return !isThrown(); });
        co_return;
      }
      // Lets a frame pass, so that the closed screen and the interface settle before the mark is
      // set again.
      co_yield nullptr;
    }
    // Reached only when the loop runs out of floats, so there is no catch to clean.
    forceStop = true;
  }

  static SceneObject* FindFloat(std::int32_t cork) {
    SceneObject* floats = WidgetManager::Instance().Find(kFloats);
    // The buttons are named after their items: a float with the number 12 is found at
    // "Child/Buttons/12". Null means that the floats are closed or this one is not on the open
    // page.
    return floats ? floats->Find("Child/Buttons/" + std::to_string(cork)) : nullptr;
  }

  void ShowThrow(std::int32_t cork, engine::Ref<SceneObject> mark) {
    // The guide calls this again and again, so the drag is shown as soon as the right page is
    // open.
    if (!FindFloat(cork)) return Gate(Part(kFloats, "Child/Next"));  // the better floats are on the first page
    Demonstrate({.Screen = std::string(kFloats),
                 .Button = [cork] { return FindFloat(cork); },
                 .Goals = [mark] { return std::vector{mark}; },
                 .LeavesRings = true});
  }

  // Leads the player from the catch through the fillet button to the close button. If the catch
  // does not appear within three seconds, the guides' conditions hold from the start and the steps
  // pass by.
  engine::Routine CleanFish() {
    co_yield WaitAtMost(3, [] { return IsExpanded(kCatch); });
    Condition isGone = [] { return !IsShown(kCatch); };
    co_yield GuideTo(std::string(kCatch), "Child/Button/FilletButton",
                     [isGone] { return isGone() || IsShown(kFullStore); });
    // If there is no room for the fillets, the fish stays in the net.
    for (; IsShown(kFullStore); co_yield nullptr) Gate(Part(kFullStore, "Child/Close"));
    // Needed when the screen is still open, for example after the full store has turned the
    // fillets away.
    co_yield GuideTo(std::string(kCatch), "Child/Frame/Close", isGone);
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    co_yield WaitUntilFree();
  }

  bool forceStop = false;  // the player could not throw a float, so there is no catch to show
};

// The player pulls a fish out of the pond with a reel.
class T_PondFishing final : public Lesson {
 public:
  T_PondFishing() : Lesson(Vector2()) {}

  engine::Routine Play() override {
    Agent friendly = Take(NpcRefID_Pierre);
    co_yield WaitUntilIdle();
    const Ground* ground = GameManager::Scene->GetGround();
    engine::Ref<Pond> pond = ground ? ground->pond : nullptr;
    int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::PondFishing);
    // If there is no pond or the player's level is too low, Pierre is sent home and the lesson
    // closes without a word.
    if (pond && Me().Level >= level) co_yield Show(friendly, pond);
    SendHome(*friendly);
    co_yield Close();
  }

 private:
  static constexpr std::string_view kReel = PondFishingReelWidget::kID;

  // One leg of a walk. Both set off together, and the leg ends a second after the slower of the
  // two has arrived.
  static Routine Lead(Agent friendly, Vector2 place, Vector2 pupils) {
    Send(*friendly, place, true, true);
    co_yield GoTo(pupils);
    co_yield WaitFor(friendly);
    co_yield WaitForSeconds(1);
  }

  engine::Routine Show(Agent friendly, engine::Ref<Pond> pond) {
    LookAtGround(pond->object);
    Camera().SetZoomRate(2);
    // The walk is split at a point on the way, where both have the same goal, before they part to
    // their places at the pond.
    co_yield Lead(friendly, Places::kWayToPond, Places::kWayToPond);
    co_yield Lead(friendly, Places::kTeacherAtPond, Places::kPupilAtPond);
    co_yield Talk(friendly, "01_fishingcontest_01");
    co_yield LeadTo([pond] { return pond->object; }, [] { return IsShown(kReel); });
    // The fish bites during the talk and waits until the player uses the reel.
    co_yield Talk(friendly, "01_fishingcontest_04", false);
    // Taken before the reel is used and kept by a shared pointer, because the result is read after
    // the reel has closed and the interface may be in another state by then.
    auto fishing = std::dynamic_pointer_cast<UIStatePondFishing>(UIManager::Instance().GetUIStateBase());
    co_yield GuideTo(std::string(kReel), "Child/Base", [] { return !IsShown(kReel); });
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    co_yield WaitUntilFree();
    // A state of another kind gives null here, which is treated as a fish that got away.
    co_yield Talk(friendly, fishing && fishing->GetIsCatched() ? "01_fishingsuccess_01" : "01_fishingfail_02");
    co_yield Talk(friendly, "01_fishingcontest_09");
  }
};

// The mark is a component and is registered with the engine, while the lessons below are
// registered as scripts under their names.
const engine::Declares<T_Fishing::FishingFX> declaredFishingFX("FishingFX");
const TutorialScripts::Declares<T_Fishing> declaredT_Fishing("T_Fishing");
const TutorialScripts::Declares<T_PondFishing> declaredT_PondFishing("T_PondFishing");

}  // namespace
