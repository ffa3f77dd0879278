/*
 * Plays a whole boat order with a boat made up for the lesson: boxes are loaded, the dragon
 * leaves, returns and brings a reward. Show() drives this by changing the state and times of one
 * shared BoatData, while touch callbacks in Load() and Unload() record what the player did. Loops
 * in Show() repeat those two until they have succeeded or the pot is gone. The order matters: the
 * boxes are closed before the boat departs, and the reward is filled in before it falls due.
 */
#include "game/characters/camera/CameraController.h"
#include "game/data/DataManager.h"
#include "game/data/town/BoatData.h"
#include "game/data/town/LessonBoat.h"
#include "game/foundation/ServerTime.h"
#include "game/jobs/player/FlyInJobs.h"
#include "game/npc/agents/AgentData.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/orders/DragonBoat.h"
#include "game/ui/screens/orders/DragonBoatWidget.h"
#include "game/world/props/DeliveryPot.h"
#include "game/world/props/DeliveryPotUnbroken.h"
#include "schema/design/Level.h"
#include "schema/wire/Boat.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

#include <algorithm>

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

// A dragon takes three boxes along and soon comes back with the reward. The servers know nothing of this boat.
class T_Boat final : public Lesson {
 public:
  T_Boat() : Lesson(Places::kPupil) {}
  engine::Routine Prepare() override {
    co_yield MeetOutdoors(NpcRefID_Wiz, Places::At(Places::Fixture::DeliveryPot, {4, 5}));
    co_yield WaitForSeconds(1);
  }

  engine::Routine Play() override {
    Agent wizard = Take(NpcRefID_Wiz);
    co_yield WaitUntilFree();
    engine::Ref<DeliveryPot> pot = DeliveryPot::Find();
    if (pot && HUDSupport::IsPermitted(Kivra::Blueprint::PermitActionType::BoatOrder)) co_yield Show(wizard, pot);
    SendHome(*wizard);
    co_yield Close();
  }

 private:
  using Boat = std::shared_ptr<BoatData>;
  static constexpr std::string_view kScreen = DragonBoatWidget::kID;

  static Boat SetBoatData() {
    std::vector<std::shared_ptr<Kivra::BoatBox>> boxes;
    // Numbers start at 1 because Load() puts them into the widget path, such as "ItemGrid/2/Item"
    // for the second box. Each box starts as Opened, so IsFull() is false until all three have
    // been touched.
    for (std::int16_t number = 1; number <= 3; number++) {
      auto box = std::make_shared<Kivra::BoatBox>();
      box->SetBoxNo(number);
      box->SetBoxState(Kivra::BoatBoxState::Opened);
      box->SetItemRef(BoatItemRefID);
      box->SetItemCount(0);
      boxes.push_back(box);
    }
    Kivra::Boat boat;
    boat.SetBoatState(Kivra::BoatState::Supplying);
    boat.SetBoxList(boxes);
    return std::make_shared<BoatData>(boat);
  }
  void SetBoatReward(BoatData& boat) const {
    if (auto row = CutsceneManager::Instance().GetTutorialRef(*this)) boat.RewardList = row->Stuff();
  }
  static DragonBoatWidget* Screen() { return IsExpanded(kScreen) ? DragonBoatWidget::Find() : nullptr; }

  // Makes the pot show the dragons of the boats that the player has now.
  static void RenewDragons() {
    DeliveryPot* pot = DeliveryPot::Find();
    if (!pot) return;
    if (auto* whole = pot->unbroken->GetComponent<DeliveryPotUnbroken>()) whole->HideProp();
    pot->SetDragonAdded();
  }

  engine::Routine Show(Agent wizard, engine::Ref<DeliveryPot> pot) {
    Boat boat = SetBoatData();
    // Declared before `stands`, so it runs after `stands` has been destroyed, and the pot then
    // shows the player's own boats. With the two lines swapped, the pot would be renewed while the
    // lesson's boat still stands.
    Undo showOwn(RenewDragons);
    LessonBoat stands(boat);
    RenewDragons();
    co_yield StartMovie("T_Boat");
    co_yield Talk(wizard, "g_boat_arrived");
    while (pot && !IsFull(*boat)) co_yield Load(pot, boat);
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    boat->BoatState = Kivra::BoatState::SupplyDone;
    co_yield WaitForSeconds(0.1f);

    co_yield BackToTown();
    boat->DepartAt = ServerNow();
    // 10000 seconds are more than two and a half hours, so the reward does not fall due while the
    // dragon flies off and the wizard talks. Later the same field is set to one second ago, which
    // makes the reward due at once.
    boat->RewardAt = ServerNow().AddSeconds(10000);
    boat->IsTutorial = true;
    if (pot) pot->SetDragonLeave(LessonBoat::kNumber);
    co_yield WaitForSeconds(3);
    co_yield Talk(wizard, "g_boat_dragon");

    SetBoatReward(*boat);
    boat->RewardAt = ServerNow().AddSeconds(-1);
    boat->CoolTimeSkipped = true;
    boat->IsTutorial = false;
    if (pot) pot->SetDragonCall(LessonBoat::kNumber);
    co_yield WaitForSeconds(3);
    co_yield Talk(wizard, "g_boat_reward");
    // The flag is shared because a touch callback sets it, and that callback must not refer to the
    // frame of an Unload() that has already ended.
    for (auto isTaken = std::make_shared<bool>(false); pot && !*isTaken;) co_yield Unload(pot, boat, isTaken);
    co_yield BackToTown();
    co_yield Talk(wizard, "g_boat_bye");
  }

  // Load() and Unload() make one attempt each. A player who closes the screen too early is led there again.
  engine::Routine Load(engine::Ref<DeliveryPot> pot, Boat boat) {
    co_yield Open(pot);
    for (const auto& box : boat->BoxList) {
      // A box closed in an earlier attempt meets this condition from the start. If the player
      // leaves after box 1, the steps for boxes 2 and 3 end because the screen is hidden, IsFull()
      // stays false, and the next attempt really begins at box 2.
      auto isClosed = [box] { return box->BoxState() == Kivra::BoatBoxState::Closed; };
      auto close = [box] {
        // The state changes before the view is updated below, so that the screen finds the box
        // closed.
        box->SetBoxState(Kivra::BoatBoxState::Closed);
        DragonBoatWidget::PlayLoadSound();
        if (DragonBoatWidget* screen = DragonBoatWidget::Find()) screen->SetDragonBoatView(false);
      };
      std::string path = fmt::format("Child/BoatItem1/Exist/Boat-Send/ItemGrid/{}/Item", box->BoxNo());
      auto point = [=] {
        if (Screen()) CutsceneUITrigger::SetExclusiveTouchTarget(&Part(kScreen, path), true, 0, true, close);
      };
      co_yield Guide(point, [=] { return isClosed() || !IsShown(kScreen); });
    }
  }
  static bool IsFull(const BoatData& boat) {
    return std::ranges::all_of(boat.BoxList,
                               [](const auto& box) { return box->BoxState() == Kivra::BoatBoxState::Closed; });
  }

  engine::Routine Unload(engine::Ref<DeliveryPot> pot, Boat boat, std::shared_ptr<bool> isTaken) {
    co_yield Open(pot);
    auto point = [isTaken] {
      SceneObject* take = Screen() ? &Part(kScreen, "Child/BoatItem1/Button-Reward") : nullptr;
      if (take && take->IsActive())
        CutsceneUITrigger::SetExclusiveTouchTarget(take, true, 0, true, [isTaken] { *isTaken = true; });
    };
    co_yield Guide(point, [isTaken] { return *isTaken || !IsShown(kScreen); });
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    // The screen was closed with the reward still on it. Returning here lets the loop in Show()
    // try again, and no effects are spawned.
    if (!*isTaken) co_return;

    if (DragonBoatWidget* screen = Screen()) {
      Part(kScreen, "Child/BoatItem1/Button-Reward").SetActive(false);
      screen->dragonBoatList[0]->ClearBoatBox();
      screen->dragonBoatList[0]->MoveOutViewForReward();
    }
    for (const auto& reward : boat->RewardList) {
      Jobs::SpawnStorageFX(0, 0, 0, 0, reward->ItemRef(), reward->Count(), false);
      // Spaces the effects out: three rewards take 3 x 0.3 = 0.9 seconds, and the pause after the
      // loop adds 2 more.
      co_yield WaitForSeconds(0.3f);
    }
    co_yield WaitForSeconds(2);
  }

  static Routine Open(engine::Ref<DeliveryPot> pot) {
    // A pot that has vanished gives a null target and also ends the step, so the lesson does not
    // wait for it. The second wait is there because a screen can be shown before it is expanded,
    // and Screen() returns null until then.
    co_yield LeadTo([pot] { return pot ? pot->object : nullptr; }, [pot] { return IsShown(kScreen) || !pot; }, 3);
    co_yield WaitAtMost(2, [] { return Screen() != nullptr; });
  }
};

const TutorialScripts::Declares<T_Boat> declaredT_Boat("T_Boat");

}  // namespace
