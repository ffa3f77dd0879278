/*
 * Shows the player three places in the town: the guilds' board, the puzzle board and the button
 * that leads to their other lands. The two board lessons share a base that sets the wizard down
 * beside the board and turns the camera to him. Each lesson talks first, then points at one thing
 * until the player has touched it or its screen has opened. A board or button that is missing is
 * passed over, so the lesson can still come to its end.
 */
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/tutorial/TutorialScripts.h"
#include "game/tutorial/scripts/Lesson.h"
#include "game/tutorial/scripts/LessonPlaces.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/ui/screens/guild/joining/GuildMainWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/lands/TownWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/paths/MoveTargets.h"
#include "game/world/play/TouchableFX.h"
#include "game/world/props/GuildProps.h"

namespace {

namespace Places = LessonPlaces;
using engine::WaitForSeconds;

// A lesson at one of the guilds' boards.
class BoardLesson : public Lesson {
 public:
  // Both board lessons start from the puzzle board. T_Guild then walks the player on to its own
  // board.
  BoardLesson() : Lesson(Places::Fixture::PuzzleBoard, {0, 2}) {}

 protected:
  // Places the wizard beside a board, so that the player can see and touch it.
  static Routine MeetAt(Vector2 place, Agent wizard) {
    // Place puts the wizard at his spot at once, so what he was doing before has to be over.
    co_yield WaitUntilIdle();
    Place(*wizard, place);
    // Lets a frame pass after the move, before the character is read. He may have none, and then
    // the camera stays where it is.
    co_yield nullptr;
    if (wizard->character) Camera().SetLookAtTarget(wizard->character->object);
    co_yield WaitForSeconds(1);
    Camera().SetZoomRate(1.4f);
  }
};

// Brings the player to the guilds' board and lets them open it. The lesson ends there and leaves
// the choice in the menu or screen to the player.
class T_Guild final : public BoardLesson {
 public:
  engine::Routine Play() override {
    Agent wizard = Take(NpcRefID_Wiz);
    // Places the wizard so that the board is behind him, whichever way the player comes.
    co_yield MeetAt(Places::At(Places::Fixture::GuildBoard, {2, 2.2f}), wizard);
    co_yield GoTo(Places::At(Places::Fixture::GuildBoard, {3, 4}));
    co_yield Talk(wizard, "Guild_Start1");
    co_yield Talk(wizard, "Guild_Start2");
    Camera().SetZoomRate(1.8f);
    const Ground* ground = GameManager::Scene->GetGround();
    // Held as a Ref, because the board could go while the player is on the way. The object is
    // looked up afresh for the same reason.
    if (engine::Ref<GuildBoard> board = ground ? ground->guildBoard : nullptr) {
      // Members of a guild get a menu instead of the guild's screen.
      co_yield LeadTo([board] { return board ? board->object : nullptr; },
                      [] { return IsShown(TargetActionWidget::kID) || IsShown(GuildMainWidget::kID); });
    }
    SendHome(*wizard);
    co_yield Close();
  }
};

// Notices when the player touches the puzzle board, which only sparkles.
class PuzzleBoardTouch final : public TouchableFX {
 public:
  void OnClick() override {
    // The touch opens nothing that could be waited for, so the flag below is the only sign that it
    // happened.
    ActionHelper::PlayTouchVFX(object);
    isTouched = true;
  }

  bool isTouched = false;
};
const engine::Declares<PuzzleBoardTouch> declaredPuzzleBoardTouch("PuzzleBoardTouch");

// Explains the puzzle board before and after the player has touched it. The explanation follows
// even if there is no board to touch.
class T_Puzzle final : public BoardLesson {
 public:
  engine::Routine Play() override {
    Agent wizard = Take(NpcRefID_Wiz);
    co_yield MeetAt(Places::At(Places::Fixture::PuzzleBoard, {3, 2}), wizard);
    co_yield Talk(wizard, "Puzzle_Start");
    Camera().SetZoomRate(1.8f);
    const Ground* ground = GameManager::Scene->GetGround();
    if (ground && ground->puzzleBoard) co_yield LeadToTouch(ground->puzzleBoard->object);
    co_yield Talk(wizard, "Puzzle_Explain1", false);
    co_yield Talk(wizard, "Puzzle_Explain2", false);
    co_yield Close();
  }

 private:
  static Routine LeadToTouch(engine::Ref<SceneObject> board) {
    // The component is on the board only while the lesson waits for the touch.
    engine::Ref<PuzzleBoardTouch> touch = board->AddComponent<PuzzleBoardTouch>();
    // Takes the component off again however the wait ends. The test covers a board that has gone
    // and taken it along.
    Undo forget([touch] {
      if (touch) SceneObject::Destroy(touch.Get());
    });
    // A component that no longer exists also ends the wait, since a touch could then never be
    // noticed.
    co_yield LeadTo([board] { return board.Get(); }, [touch] { return !touch || touch->isTouched; });
  }
};

// Shows the way to the player's other lands.
class T_MultiTown final : public Lesson {
 public:
  T_MultiTown() : Lesson(Vector2()) {}

  engine::Routine Play() override {
    Agent ferryman = Take(NpcRefID_TrainStation);
    co_yield Talk(ferryman, "N1000_multi_hello1", false);
    Send(*ferryman, Places::kRoadside, true, true);
    Camera().SetZoomRate(1.2f);
    if (ferryman->character) Camera().SetLookAtTarget(ferryman->character->object);
    PlayerHelper::LookAt(true, Reactive::TargetNpc(NpcRefID_TrainStation));
    co_yield WaitForSeconds(1);
    // The ferryman's first words may still be on the screen and he may still be walking. All three
    // waits have to pass before he speaks again.
    co_yield WaitUntilFree();
    co_yield WaitUntilIdle();
    co_yield NTAgentHelper::Routines::WaitUntilCharacterIdle(ferryman->character);
    co_yield Talk(ferryman, "N1000_multi_hello2");
    co_yield ShowLands(ferryman);
    SendHome(*ferryman);
    Camera().SetZoomRate(1.8f);
    HideWidgets();
    co_yield Close();
  }

 private:
  static SceneObject* FindButton() {
    MainHUDWidget* hud = MainHUDWidget::Find();
    SceneObject* button = hud ? hud->GetMultiTownTarget(0) : nullptr;
    // A button that exists but is hidden counts as missing, so the guide never points at something
    // the player cannot see.
    return button && button->IsActive() ? button : nullptr;
  }

  // Points at the button until the lands' screen opens, then has the player close it again.
  Routine ShowLands(Agent ferryman) {
    ShowShopButton();
    // The button may take a moment to appear. If it does not within three seconds, the guide below
    // ends at once and the routine returns.
    co_yield WaitAtMost(3, [] { return FindButton() != nullptr; });
    auto point = [] {
      if (SceneObject* button = FindButton()) Gate(*button);
    };
    co_yield Guide(point, [] { return IsShown(TownWidget::kID) || !FindButton(); });
    // The guide also ends when the button disappears, and then there is no screen to explain.
    if (!IsShown(TownWidget::kID)) co_return;
    co_yield Talk(ferryman, "N1000_multi_guide", false);
    // The extra condition never holds, so nothing passed in here cuts the step short.
    co_yield TouchPart(TownWidget::kID, "DRT/Close", [] { return false; });
    co_yield WaitUntilFree();
  }
};

const TutorialScripts::Declares<T_Guild> declaredT_Guild("T_Guild");
const TutorialScripts::Declares<T_Puzzle> declaredT_Puzzle("T_Puzzle");
const TutorialScripts::Declares<T_MultiTown> declaredT_MultiTown("T_MultiTown");

}  // namespace
