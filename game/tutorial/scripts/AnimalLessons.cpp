/*
 * Three lessons run as coroutines: chasing off an animal, choosing an elf to follow the player,
 * and finding the pets. Each Play() tests what its guided part needs, skips that part if something
 * is missing, and reaches Close() either way. The guided parts yield one step after another.
 * Targets and end conditions are passed as functions that look up widgets and objects anew,
 * because these can come and go while a step waits.
 */
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/data/DataManager.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/AnimalData.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/services/PackingManager.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/screens/hud/HUDSupport.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/hud/parts/MainHUDSubMenu.h"
#include "game/ui/screens/people/MySocialInfoWidget.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/ui/screens/pets/PetSelectFollowWidget.h"
#include "game/world/animals/AnimalController.h"
#include "game/world/animals/AnimalManager.h"
#include "game/world/paths/MoveTargets.h"
#include "schema/design/Level.h"

#include <algorithm>

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

bool HasElvesButton() { return HUDSupport::IsPermitted(Kivra::Blueprint::PermitActionType::Elf); }

// An animal is in the way, and the player chases it off.
class T_Animal final : public Lesson {
 public:
  T_Animal() : Lesson(Places::kPupil) {}
  engine::Routine Prepare() override {
    co_yield LeaveBuilding();
    Place(*Take(NpcRefID_Pierre), Places::kTeacherAtGlade);
  }

  engine::Routine Play() override {
    // The lesson needs an animal that still has its object in the world. Without one it closes at
    // once, and the NPC says nothing.
    auto animal = AnimalManager::Instance().GetAnimalController();
    if (animal && animal->Object) co_yield Show(Take(NpcRefID_Pierre), animal);
    co_yield Close();
  }

 private:
  using Animal = std::shared_ptr<AnimalController>;

  engine::Routine Show(Agent friendly, Animal animal) {
    LookAtPlayer();
    co_yield WaitForSeconds(2);
    co_yield Talk(friendly, "g_animal_help", false);
    {
      // Clears animalStad when the block ends, before the thanks are spoken, and also if the
      // coroutine is destroyed while it waits inside. The object may be gone by then, hence the
      // test.
      Undo letGo([animal] {
        if (animal->Object) animal->Object->animalStad = false;
      });
      Hold(*animal, *friendly);
      auto place = std::make_shared<Reactive::TargetPos>(Places::kGlade.x, Places::kGlade.y);
      NTAgentHelper::LookAt(*friendly, false, place);
      co_yield WaitForSeconds(1);
      animal->UpdateIdleStateForce();
      co_yield StartMovie("T_Animal");
      // Asks for the object on each call, because the animal can lose it while the player is on
      // the way. A null result also ends the step below, just as the KickAnimal state or a leaving
      // animal does.
      auto find = [animal] { return animal->AnimalObject(); };
      co_yield LeadTo(find, [=] {
        return UIManager::Instance().GetCurrentState() == UIState::KickAnimal || !find() || animal->IsLeaving();
      });
      co_yield WaitUntilFree();
    }
    LookAtPlayer();
    co_yield Talk(friendly, "g_animal_thanks");
    SendHome(*friendly);
  }

  // Keeps the animal on the glade, facing the NPC whom it annoys.
  static void Hold(AnimalController& animal, const AgentData& annoyed) {
    if (!animal.Object) return;
    AnimalObject& object = *animal.Object;
    object.animalStad = true;
    animal.UpdateIdleStateForce();
    // The place is written to the data, to the scene object and to the AnimalObject, and the three
    // must agree. The y of the glade becomes the z of the scene, where y is the height.
    animal.Data->GridPos = GridPos(Places::kGlade);
    object.object->SetPosition({Places::kGlade.x, 0, Places::kGlade.y});
    object.SetPosition(Places::kGlade);
    if (annoyed.character) object.UpdateTargetPosition(annoyed.character->object->Position());
    object.UpdatePhysics(false);
  }
};

// The player chooses an elf that follows them.
class T_Elf final : public Lesson {
 public:
  T_Elf() : Lesson(Vector2()) {}
  engine::Routine Prepare() override {
    co_yield MeetOutdoors(NpcRefID_Wiz);
    co_yield WaitForSeconds(1);
  }

  engine::Routine Play() override {
    co_yield WaitUntilFree();
    // Tested only after the wait, because the elves' tasks can change in the meantime. An elf must
    // be free while none follows the player: if the player's only two elves are both for sale,
    // hasFree is false and the lesson just closes.
    const MyAvatarData& me = Me();
    bool isAlone = !me.GetElfPetByFollowTarget(ElfPetFollowTarget::Player, 0);
    bool hasFree = std::ranges::any_of(me.ElfPetDic, [](const auto& elf) { return IsFree(*elf.second); });
    if (hasFree && isAlone && HasElvesButton()) co_yield Show(Take(NpcRefID_Wiz));
    co_yield Close();
  }

 private:
  static constexpr std::string_view kProfile = MySocialInfoWidget::kID, kElves = PetSelectFollowWidget::kID,
                                    kDetail = PetDetailWidget::kID;

  // An elf that is for sale cannot follow the player, and they may not want to take one away from a hired worker.
  static bool IsFree(const ElfPetData& elf) {
    return !elf.IsFollowTarget() && !PackingManager::Instance().IsSelling(PackType::Elf, elf.ElfID());
  }
  // Returns null until the elf list is expanded, so it can be called while the list is still
  // opening. It uses the same test as Play(), so a card is never chosen for an elf that is busy or
  // for sale.
  static SceneObject* FindFreeElf() {
    auto* elves = WidgetManager::Instance().Get<PetSelectFollowWidget>(kElves);
    if (!elves || !elves->IsExpanded()) return nullptr;
    return elves->petGrid->Reveal<PetCellDataBase>([](const auto& card) { return IsFree(*card.ElfPet); });
  }

  // Leads from the profile to the elf list, to the details of one elf and back to the profile. The
  // timed waits last 2 or 3 seconds at most, so a screen that fails to appear does not stall the
  // lesson there.
  engine::Routine Show(Agent wizard) {
    co_yield Talk(wizard, "t_elf_01");
    co_yield GuideToProfile();
    co_yield TouchPart(kProfile, "Child/BaseInfo/ElfPet", Shows(kElves));
    co_yield WaitAtMost(2, Shows(kElves));
    co_yield Touch(std::string(kElves), FindFreeElf, Shows(kDetail));
    co_yield TouchPart(kDetail, "Child/BtnSetFollow", Shows(kProfile));
    co_yield WaitAtMost(3, Shows(kProfile));
    co_yield TouchPart(kProfile, "Child/Close", [] { return false; });
    CutsceneUITrigger::ClearExclusiveTouchTarget(true);
    co_yield BackToTown();
    co_yield Talk(wizard, "t_elf_02");
    UIManager::Instance().ClearExclusiveTouchTarget();
  }
};

// Shows where the player finds the elves and pets.
class T_PetReal final : public Lesson {
 public:
  T_PetReal() : Lesson(Vector2()) {}

  engine::Routine Play() override {
    Agent wizard = Take(NpcRefID_Wiz);
    Place(*wizard, Places::kTeacherWithPets);
    co_yield WaitForSeconds(1);
    if (wizard->character) Camera().SetLookAtTarget(wizard->character->object);
    co_yield Talk(wizard, "g_pet_give");
    if (HasElvesButton()) co_yield ShowMenu();
    SendHome(*wizard);
    HideWidgets();
    co_yield Close();
  }

 private:
  engine::Routine ShowMenu() {
    ShowSocialButton();
    // Chooses the target anew on each call: the pet entry while the submenu is open, else the
    // button in the menu bar. Without a HUD it points at nothing.
    auto point = [] {
      MainHUDWidget* hud = MainHUDWidget::Find();
      if (!hud) return;
      // The menu closes whenever the HUD has news. Then the player has to open it again.
      if (hud->GetSubMenu()->IsActive()) return Gate(*hud->GetSubMenu()->GetPetTarget());
      CutsceneUITrigger::SetExclusiveTouchTarget(hud->GetMenuBarTarget(), true, 180, true);
    };
    co_yield Guide(point, Shows(PetListWidget::kID));
  }
};

const TutorialScripts::Declares<T_Animal> declaredT_Animal("T_Animal");
const TutorialScripts::Declares<T_Elf> declaredT_Elf("T_Elf");
const TutorialScripts::Declares<T_PetReal> declaredT_PetReal("T_PetReal");

}  // namespace
