/*
 * Plays the first meetings of a new player: a greeting on the pier, an introduction to two NPCs at
 * the fields and the choice of a name. Each lesson takes its NPCs, puts them in place or sends
 * them walking, moves the camera or the player, talks, and calls Close last. The lessons share no
 * variables, but they fit together by place: T_MeetWiz leaves the wizard at kTeacher and the
 * player at kPupil, which are the places that T_ChangeName uses.
 */
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/AdjustUtilities.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/screens/help/InfoImageWidget.h"
#include "game/ui/screens/missions/LevelGuideView.h"
#include "game/world/paths/MoveTargets.h"

namespace {

namespace Places = LessonPlaces;

// An agent without a character leaves the camera as it is.
void LookAtAgent(CameraController& camera, const AgentData& agent) {
  if (agent.character) camera.SetLookAtTarget(agent.character->object);
}

// The first talk that a new player has, on the pier.
class T_GreetJames final : public Lesson {
 public:
  engine::Routine Play() override {
    AdjustUtilities::StartTutorial();
    LookAtPlayer();
    Agent keeper = Take(NpcRefID_TrainStation);
    co_yield WaitUntilIdle();
    // The NPC stands beyond the pier's mast.
    Send(*keeper, Places::At(Places::Fixture::Pier, {0, 7.5f}), false);
    // The keeper is already under way, so both walk at the same time. Their offsets of 7.5 and 5.5
    // from the pier leave 2 units between them.
    co_yield GoTo(Places::At(Places::Fixture::Pier, {0, 5.5f}));
    co_yield WaitFor(keeper);
    co_yield NTAgentHelper::Routines::WaitUntilCharacterIdle(keeper->character);
    co_yield Talk(keeper, "t0_greet");
    co_yield Close();
  }
};

class T_MeetWiz final : public Lesson {
 public:
  T_MeetWiz() : Lesson(Places::kCorner) {}

  engine::Routine Play() override {
    Agent wizard = Take(NpcRefID_Wiz), friendly = Take(NpcRefID_Pierre);
    Place(*wizard, Places::kTeacherAtFields);
    Place(*friendly, Places::kFriendAtFields);
    LookAtAgent(Camera(), *wizard);
    for (const Agent& agent : {wizard, friendly})
      NTAgentHelper::LookAt(*agent, true, std::make_shared<Reactive::TargetPlayer>());
    co_yield Talk(wizard, "t00_meet");
    // Not waited for, so the wizard walks off while the other NPC begins to talk. Only the other
    // one is sent home at the end.
    Send(*wizard, Places::kTeacher, true, true);
    co_yield Talk(friendly, "t00_greet_pierre");
    LookAtPlayer();
    co_yield GoTo(Places::kPupil);
    SendHome(*friendly);
    co_yield Close();
  }
};

// Asks until the player has chosen a name.
class T_ChangeName final : public Lesson {
 public:
  T_ChangeName() : Lesson(Places::kPupil) {}
  engine::Routine Prepare() override {
    co_yield MeetOutdoors(NpcRefID_Wiz, Places::kTeacher);
    LookAtPlayer();
    co_yield engine::WaitForSeconds(1);
  }

  // Repeats the same talk while NicknameChangeCount is 0, so ending the talk without choosing a
  // name just starts it again. If the count is already 1 at the start, the talk is left out and
  // the wizard goes home.
  engine::Routine Play() override {
    Agent wizard = Take(NpcRefID_Wiz);
    InfoImageWidget::PreDownloadImages();
    LevelGuideView::PreDownloadImage();
    co_yield WaitUntilIdle();
    // The player has to arrive before the talk begins, because Prepare only brings the wizard and
    // turns the camera.
    co_yield PlayerHelper::Routines::WaitUntilArrive();
    while (Me().NicknameChangeCount == 0) co_yield Talk(wizard, "t13_finish");
    CutsceneUITrigger::ClearTrigger(true);
    co_yield NTAgentHelper::Routines::WaitUntilBasicUIState();
    SendHome(*wizard);
    co_yield Close();
  }
};

const TutorialScripts::Declares<T_GreetJames> declaredT_GreetJames("T_GreetJames");
const TutorialScripts::Declares<T_MeetWiz> declaredT_MeetWiz("T_MeetWiz");
const TutorialScripts::Declares<T_ChangeName> declaredT_ChangeName("T_ChangeName");

}  // namespace
