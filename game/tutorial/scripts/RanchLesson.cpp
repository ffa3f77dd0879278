/*
 * Looks up the player's first ranch and its animals, and runs the step in which the player draws a
 * tool over those animals. The ranch queries start from FindRanch() and treat a missing ranch as
 * "no", so they can be asked at any time. WorkOnAnimals() instead holds on to the ranch it is
 * given and works on it until no animal is due, the lesson is stuck or the ranch has left the
 * scene.
 */
#include "game/tutorial/scripts/RanchLesson.h"

#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Ranch.h"

#include <algorithm>

RanchLesson::RanchLesson() : Lesson(LessonPlaces::kPupil) {}

engine::Routine RanchLesson::Prepare() {
  co_yield MeetOutdoors(NpcRefID_Wiz, LessonPlaces::kTeacher);
  LookAtPlayer();
  co_yield engine::WaitForSeconds(1);
}

RanchLesson::Ranch RanchLesson::FindRanch() {
  // A ranch without a RanchRef is passed over, so the test for null must stay in front of ID().
  return RanchManager::Instance().Find(
      [](const RanchController& ranch) { return ranch.Data->RanchRef && ranch.Data->RanchRef->ID() == RanchRefID; });
}

bool RanchLesson::HasRanch() {
  Ranch ranch = FindRanch();
  return ranch && ranch->Data->RanchState == Kivra::RanchState::Normal;
}

bool RanchLesson::HasRanchToUnwrap() {
  Ranch ranch = FindRanch();
  return ranch && ranch->Data->IsWaitForBuildComplete();
}

engine::SceneObject* RanchLesson::ObjectOf(const Ranch& ranch) { return ranch ? ranch->GetSceneObject() : nullptr; }

// Dereferences the ranch, so the caller must have ruled out nullptr first.
int RanchLesson::CountAnimals(const Ranch& ranch) { return static_cast<int>(ranch->Data->Livestocks.size()); }

bool RanchLesson::HasCow(const AnimalTest& is) {
  Ranch ranch = FindRanch();
  return ranch && (is ? ranch->Data->FindLivestock(is) != nullptr : CountAnimals(ranch) > 0);
}

engine::Routine RanchLesson::WorkOnAnimals(Ranch ranch, Work work) {
  Undo stopPointing(StopPointingInTown);
  auto findTool = [tool = work.Tool] {
    auto* actions = WidgetManager::Instance().Get<TargetActionWidget>(kActions);
    return actions ? actions->GetButton(tool) : nullptr;
  };
  // The list is built anew at each call, because animals drop out of it as the player works.
  // Animals that have no scene object are left out.
  auto findAnimals = [ranch, isDue = work.IsDue] {
    std::vector<engine::Ref<SceneObject>> found;
    for (const auto& animal : ranch->Data->FindLivestocks(isDue)) {
      auto shown = LivestockManager::Instance().Find(animal->RanchNo, animal->AnimalNo);
      if (SceneObject* object = shown ? shown->GetSceneObject() : nullptr) found.emplace_back(object);
    }
    return found;
  };
  // Whether the servers still have to answer for one of the animals. They may refuse what the player has done.
  auto areAsked = [ranch] {
    return std::ranges::any_of(LivestockManager::Instance().Ctrls, [&](const auto& animal) {
      return animal->Data->RanchNo == ranch->Data->RanchID && animal->IsLocked();
    });
  };
  // The captures by reference stay valid across the waits, because the locals live in the
  // coroutine's frame until Guide() is done.
  std::function<void()> guide = [&] {
    if (areAsked()) return StopAnim();
    UIManager& ui = UIManager::Instance();
    if (!IsShown(kActions)) {
      if (HasAnim()) StopAnim();
      if (work.OpensItself) {
        Reopen(ObjectOf(ranch));
      } else if (ui.GetCurrentState() == UIState::Tutorial && !ui.IsItemDragging()) {
        PointInTown(ObjectOf(ranch));
      }
    } else {
      StopPointingInTown();
      Demonstrate(
          {.Screen = std::string(kActions), .Button = findTool, .Goals = findAnimals, .LastPass = work.LastPass});
    }
  };
  // A vanished ranch ends the work at once. Otherwise a locked animal keeps it going even if none
  // is due: when the last cow has just been fed, a refusal could still make her due again.
  Condition isOver = [&] {
    return !ObjectOf(ranch) || (!areAsked() && (!ranch->Data->FindLivestock(work.IsDue) || work.IsStuck()));
  };
  LookAtGround(ObjectOf(ranch));
  co_yield Guide(guide, isOver);
  StopAnim();
  UIManager::Instance().DeselectObject();
  co_yield WaitUntilFree();
  co_yield engine::WaitForSeconds(1);
}
