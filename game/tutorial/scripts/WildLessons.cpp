/*
 * Guides the player through two tasks on wild land: gathering a shellfish and opening a site. Both
 * lessons take their target from a manager's live collection, check what the task requires, lead
 * the player to the object and then to the right part of its screen. The target can vanish while a
 * coroutine waits, so the conditions look for its object again at each call and treat a missing
 * one as the end of the step. Both lessons still call Close when there is nothing to do.
 */
#include "game/characters/camera/CameraController.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/SiteData.h"
#include "game/interaction/ActionButtonID.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/ui/screens/facility/SiteWidget.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/decorations/SiteManager.h"
#include "game/world/finds/ShellfishController.h"
#include "game/world/finds/ShellfishManager.h"
#include "schema/design/Building.h"

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

// The player gathers shellfish, which nobody has to sow.
class T_WildObject final : public Lesson {
 public:
  T_WildObject() : Lesson(Vector2()) {}

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    co_yield WaitUntilIdle();  // the player may already be gathering
    // Chosen only after both waits, because a gathering that was still going on can take away the
    // very shellfish that an earlier choice would have returned.
    Shellfish shellfish = Choose();
    bool canGather = Me().Level >= ShellfishObject::LevelLimit() && HasRoom();
    if (shellfish && canGather) co_yield Show(shellfish);
    co_yield Close();
  }

 private:
  using Shellfish = std::shared_ptr<ShellfishController>;
  static constexpr std::string_view kMenu = TargetActionWidget::kID;

  // Room for a single item is enough to begin or to repeat a gathering.
  static bool HasRoom() { return Me().Stuff->CanInsertToStorage(1); }
  // Returns the last shellfish in the order of the collection that has a scene object, or null if
  // there is none. Those without an object are passed over, because Show reads the object's
  // position at once.
  static Shellfish Choose() {
    Shellfish last;
    for (const auto& [id, shellfish] : ShellfishManager::Instance().Ctrls) {
      if (shellfish->GetSceneObject()) last = shellfish;
    }
    return last;
  }
  // Asks the manager first. The shared pointer keeps the controller alive even after the manager
  // has dropped it, so the pointer alone does not prove that the shellfish is still there.
  static engine::SceneObject* ObjectOf(const Shellfish& shellfish) {
    bool isThere = ShellfishManager::Instance().Ctrls.Find(shellfish->ID()) != nullptr;
    return isThere ? shellfish->GetSceneObject() : nullptr;
  }

  // Repeats Gather while the shellfish is there and the storage has room. A player who closes the
  // menu is led back, and a successful gathering ends the loop because ObjectOf gives null. The
  // closing talk follows either way.
  engine::Routine Show(Shellfish shellfish) {
    // Copied now, because the camera returns to this place after the gathering, when the object
    // may be gone.
    engine::Vector3 place = shellfish->GetSceneObject()->Position();
    Agent wizard = Take(NpcRefID_Wiz);
    // The wizard stands a little to the side: for a shellfish at x 10 and z 20 he is put at 13 and
    // 21.
    Place(*wizard, {place.x + 3, place.z + 1});
    Camera().SetLookAtGround(place);
    co_yield WaitForSeconds(1);
    Camera().SetZoomRate(1.4f);
    co_yield WaitForSeconds(1);
    co_yield WaitFor(wizard);
    co_yield Talk(wizard, "g05_get_shellfish");
    Camera().SetZoomRate(1.8f);
    co_yield WaitForSeconds(1.5f);
    while (ObjectOf(shellfish) && HasRoom()) co_yield Gather(shellfish);
    Camera().SetLookAtGround(place);
    co_yield Talk(wizard, "g05_good");
    SendHome(*wizard);
    co_yield BackToTown();
  }

  // Leads the player to the shellfish once. The caller tries again if it is still there.
  engine::Routine Gather(Shellfish shellfish) {
    auto find = [shellfish] { return ObjectOf(shellfish); };
    // Also ends if the shellfish disappears on the way, as its menu could then no longer open.
    co_yield LeadTo(find, [=] { return IsShown(kMenu) || !find(); });
    auto findHand = [] {
      auto* menu = WidgetManager::Instance().Get<TargetActionWidget>(kMenu);
      return menu ? menu->GetButton(ActionButtonID::WildShellfishGather) : nullptr;
    };
    auto findGoal = [find] { return std::vector{engine::Ref<SceneObject>(find())}; };
    // Captures by reference, which works because these locals stay in the coroutine's frame until
    // Guide has ended.
    auto show = [&] {
      if (IsShown(kMenu)) Demonstrate({.Screen = std::string(kMenu), .Button = findHand, .Goals = findGoal});
    };
    // A hidden menu alone does not mean the end, since the player may still be dragging something.
    // Only when both are over does the lesson go on.
    co_yield Guide(show, [] { return !IsShown(kMenu) && !UIManager::Instance().IsItemDragging(); });
    StopAnim();
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    // These waits let the gathering run to its end before Gather returns. Otherwise the loop in
    // Show could still find the shellfish and lead the player to it again.
    co_yield WaitUntilFree();
    co_yield WaitForSeconds(0.5f);
    co_yield WaitUntilIdle();
  }
};

// The player opens a piece of wild land.
class T_SiteOpen final : public Lesson, public INeedTutorialId {
 public:
  T_SiteOpen() : Lesson(Vector2()) {}
  // The lesson waits until the player has everything that opening the land takes.
  bool IsCanPlay() const override {
    // The site is looked up only if the base class allows the lesson. A site that is not found
    // counts as not playable.
    auto site = Lesson::IsCanPlay() ? FindSite() : nullptr;
    return site && CanOpen(*site->Data->SiteRef);
  }

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    co_yield WaitUntilIdle();
    LookAtPlayer();
    co_yield WaitForSeconds(1);
    Camera().SetZoomRate(1.8f);
    Agent wizard = Take(NpcRefID_Wiz);
    Place(*wizard, Places::kTeacher);
    co_yield WaitForSeconds(1);
    auto site = FindSite();
    // Tested again, because time has passed since IsCanPlay and the player may have spent
    // materials meanwhile.
    if (site && CanOpen(*site->Data->SiteRef)) co_yield Show(wizard, site);
    CutsceneUITrigger::ClearTrigger(true);
    SendHome(*wizard);
    co_yield Close(TutorialId);
  }

 private:
  static std::shared_ptr<SiteController> FindSite() {
    return SiteManager::Instance().Ctrls.Find(InstanceID{IdentifierType::Site, SiteRefID, 0});
  }
  // All three must hold: field points, level and materials.
  static bool CanOpen(const Kivra::Blueprint::Site& site) {
    return SiteManager::GetSiteFieldPointEnough(site) && SiteManager::GetSiteLevelEnough(site) &&
           SiteManager::GetSiteMaterialEnough(site);
  }

  engine::Routine Show(Agent wizard, std::shared_ptr<SiteController> site) {
    co_yield Talk(wizard, "g07_site");
    co_yield WaitForSeconds(1);
    // The captured shared pointer keeps the controller alive during the waits, while its scene
    // object is asked for anew at each call.
    auto find = [site] { return site->GetSceneObject(); };
    co_yield LeadTo(find, [=] { return IsShown(SiteWidget::kID) || !find(); });
    // Ends as soon as the screen is closed, by whatever means. If the object vanished before the
    // screen opened, the condition is true from the start.
    co_yield GuideTo(std::string(SiteWidget::kID), "Child/Expand", [] { return !IsShown(SiteWidget::kID); });
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    co_yield WaitForSeconds(4);
    LookAtPlayer();
    co_yield WaitForSeconds(1);
    co_yield Talk(wizard, "g07_batch_mode");
  }
};

const TutorialScripts::Declares<T_WildObject> declaredT_WildObject("T_WildObject");
const TutorialScripts::Declares<T_SiteOpen> declaredT_SiteOpen("T_SiteOpen");

}  // namespace
