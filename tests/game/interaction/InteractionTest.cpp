/*
 * Tests how touches, strokes and long presses on things in the town turn into actions and
 * interface states. For the menu tests, the fixture swaps the action controller of the shared
 * UIManager for one filled with Deed objects, which write what happens to them into a common log.
 * Other tests work with the usual controller, or set states and call helpers directly. A test
 * calls ComeHome first, because the things it makes are placed relative to the player. Most checks
 * then compare the state the interface ends up in.
 */
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/interaction/ITargetActionDraggable.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/TargetActionController.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/interaction/states/UIStateFocusTargetAndMoveTo.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/actionmenu/TargetActionWidget.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/traits/TraitTouchable.h"
#include "schema/design/Level.h"
#include "schema/design/Stuff.h"
#include "tests/support/game/PlayedTown.h"

using engine::SceneObject;
using engine::Vector2;

namespace {

// An action that applies to every target. `kind` says how it can be used, and `log` notes how it was used.
class Deed final : public TargetActionBase, public ITargetActionDraggable {
 public:
  // The order matters: GetDraggable treats Dragged and whatever follows it as draggable, so a new
  // kind that is only tapped belongs before Dragged.
  enum class Kind { Tapped, Locked, Dragged, Seed };
  Deed(ActionButtonID id, Kind kind) : TargetActionBase(id), kind(kind) {}

  ActionState UpdateTarget(const InputTarget& target) override {
    // The menu shows the level given here on the button's lock, where the first test looks for
    // "25".
    if (kind == Kind::Locked) return OfferFromLevel(target, 25);
    Offer(target, ActionState::Active);
    if (kind != Kind::Seed) return state;
    // The context turns the plain button into one that stands for an item. That is what puts the
    // seed in a row, where a stroke has to be told apart from a sideways movement.
    auto seed = std::make_shared<UIContextItemChooseButton>(target);
    seed->itemRefID = 20101;
    seed->stuffType = Kivra::Blueprint::StuffType::Silo;
    context = seed;
    return state;
  }
  // The new instance keeps the button and the kind. The log needs no copying because it is static.
  std::shared_ptr<ITargetAction> NewInstance() const override { return std::make_shared<Deed>(buttonID, kind); }
  std::shared_ptr<ITargetActionDraggable> GetDraggable() override {
    // shared_from_this needs an object that is already owned by a shared_ptr, so a Deed has to be
    // created with make_shared.
    return kind >= Kind::Dragged ? std::static_pointer_cast<Deed>(shared_from_this()) : nullptr;
  }
  bool GetClickable() const override { return true; }
  void Run() override { log += "run "; }
  void DragStart() override { log += "drag "; }
  void DragMove(SceneObject*) override {}
  void DragRelease(SceneObject*) override { log += "drop "; }

  const Kind kind;
  // It is shared by all instances, since the one that runs may have come from NewInstance. Entries
  // end in a space, so a full stroke reads "drag drop ".
  static inline std::string log;
};

class Interaction : public PlayedTown {
 protected:
  // UIManager outlives the test, so without this the next test would still find the Deeds in its
  // menu.
  ~Interaction() override { ui.ActionCtrl = usualActions; }

  // Waits until the town is loaded and the interface is in its normal state, so that the sign-in
  // does not change the state in the middle of a test.
  void ComeHome() {
    Enter();
    WaitForAnswer("TownLoadFinishedReq");
    WaitUntil([this] { return ui.GetCurrentState() == UIState::Normal; });
    Pass(1.5);
  }
  // Makes a house a few steps from the player.
  SceneObject* MakeThing() {
    SceneObject* thing = SceneObject::New("Thing");
    thing->SetPosition(AvatarManager::Instance().GetPlayerCharacter()->object->Position() +
                       engine::Vector3(0, 0, -2.5f));
    // The identity is what makes the bare object a house. The long-press test later replaces it to
    // turn the same object into other kinds.
    thing->AddComponent<Identity>()->Set(InstanceID{IdentifierType::House, 1, 1}, 0);
    thing->AddComponent<TraitTouchable>();
    return thing;
  }
  TargetActionWidget* OpenMenu() {
    using enum Deed::Kind;
    // The log is emptied and a new thing is selected on each call, so a test can open the menu
    // repeatedly and compare the log with one stroke alone.
    Deed::log.clear();
    ui.ActionCtrl = std::make_shared<TargetActionController>(TargetActionController::List{
        std::make_shared<Deed>(ActionButtonID::FarmSeed, Seed), std::make_shared<Deed>(ActionButtonID::Talk, Tapped),
        std::make_shared<Deed>(ActionButtonID::HouseUpgrade, Locked),
        std::make_shared<Deed>(ActionButtonID::FarmHarvest, Dragged)});
    ui.SelectTarget(MakeThing());
    Pass(2);
    return WidgetManager::Instance().Get<TargetActionWidget>("Target Action Widget");
  }

  UIManager& ui = UIManager::Instance();
  // This is initialised before a test body runs and thus holds the controller that was there
  // before OpenMenu replaced it. It must stay declared after ui, which it reads.
  std::shared_ptr<TargetActionController> usualActions = ui.ActionCtrl;
};

TEST_F(Interaction, TheMenuOffersActionsByPriorityAndRunsTheOneThatIsTapped) {
  ComeHome();
  TargetActionWidget* menu = OpenMenu();
  Picture("action-menu");
  // Talk is second in the list that OpenMenu passes, after FarmSeed, so its first place shows that
  // the menu sorts.
  EXPECT_EQ(menu->object->At("Child/Buttons")->Child(0)->Name(), "Talk");
  EXPECT_EQ(menu->object->At<engine::Sprite>("Child/Background")->Size(), Vector2(450, 285));
  EXPECT_NE(menu->GetButton(ActionButtonID::HouseUpgrade)->At<engine::Label>("Lock/Lv")->text->find("25"),
            std::string::npos);
  EXPECT_FALSE(ui.IsAllowAvatarMove());

  Touch("FarmHarvest");
  Pass(0.3);
  EXPECT_EQ(Deed::log, "") << "what is to be dragged only says so";
  EXPECT_TRUE(Find("Tooltip Message"));

  Touch("Buttons/Talk");
  Pass(0.5);
  EXPECT_EQ(Deed::log, "run ");
  EXPECT_FALSE(ui.ActionCtrl->IsButtonActive());
}

TEST_F(Interaction, AnItemOnlyComesOutOfItsRowWhenItIsPulledDown) {
  ComeHome();
  struct {
    ActionButtonID button;
    Vector2 way;
    const char* log;
  } strokes[] = {{ActionButtonID::FarmSeed, {150, 0}, ""},
                 {ActionButtonID::FarmSeed, {0, -40}, ""},
                 {ActionButtonID::FarmSeed, {0, -150}, "drag drop "},
                 {ActionButtonID::FarmHarvest, {150, 0}, "drag drop "}};
  for (auto& stroke : strokes) {
    Vector2 start = PointOf(OpenMenu()->GetButton(stroke.button));
    finger.Press(start);
    // The finger moves in parts, as a real one does. A stroke of 150 passes 45 and 90 before it
    // ends.
    for (float part : {0.3f, 0.6f, 1.0f}) finger.Move(start + stroke.way * part);
    finger.Release();
    Pass(0.5);
    EXPECT_EQ(Deed::log, stroke.log) << NameOf(stroke.button) << " " << stroke.way.x << " " << stroke.way.y;
  }
}

TEST_F(Interaction, AViewClosesOnATouchBesideItOnlyWhenItSaysSo) {
  ComeHome();
  // The view that does not ask for it must survive the touch and stay in GUIView. The one with
  // CloseOnTouchBG must return to Normal.
  for (bool closes : {false, true}) {
    ui.ChangeToGUIView("LevelLock Widget", closes ? GUIViewOption::CloseOnTouchBG : GUIViewOption::NoHUD);
    Pass(1);
    finger.Press(Vector2(200, 360));
    finger.Release();
    Pass(1);
    EXPECT_EQ(ui.GetCurrentState(), closes ? UIState::Normal : UIState::GUIView);
    // The first view is still open here and would otherwise lie under the second.
    ui.ChangeToBasicState();
    Pass(1);
  }
  EXPECT_FALSE(WidgetManager::Instance().IsActive("Backscreen"));
}

TEST_F(Interaction, TheButtonsOfTheViewFromAboveFadeUntilTheNextTouch) {
  ComeHome();
  Touch("ViewButton");
  Pass(1);
  Picture("birds-eye");
  auto* buttons = WidgetManager::Instance().Get<engine::Panel>("CameraModeWidget");
  EXPECT_EQ(buttons->alpha, 1);
  // The buttons are fully visible after one second and must be fully gone after three more. The
  // comparison is exact, so the wait has to cover the whole fade.
  Pass(3);
  EXPECT_EQ(buttons->alpha, 0);
  Tap(Vector2(640, 300));
  Pass(1);
  EXPECT_EQ(buttons->alpha, 1);
  Touch("CameraModeWidget/Back");
  EXPECT_EQ(ui.GetCurrentState(), UIState::Normal);
}

TEST_F(Interaction, ThePlayerGetsBackToWalkingAfterATalkThatOpensNothing) {
  ComeHome();
  for (bool vanishes : {false, true}) {
    SceneObject* villager = MakeThing();
    std::vector<SceneObject*> talkedTo;
    // The callback opens nothing, so the state itself has to lead back to Normal. It writes to
    // talkedTo by reference, and the wait below lets it finish before the vector goes out of
    // scope.
    ui.ChangeState(std::make_shared<UIStateFocusTargetAndMoveTo>(
        villager, 1.5f, [&](SceneObject* target) { talkedTo.push_back(target); },
        UIStateFocusTargetAndMoveTo::State::WaitForFocus));
    if (vanishes) villager->DestroyNow();
    WaitUntil([&] { return ui.GetCurrentState() == UIState::Normal; });
    // The callback must come exactly once even if the villager is gone, and then with a null
    // target. Comparing the whole vector also catches a missing or a second call.
    EXPECT_EQ(talkedTo, std::vector<SceneObject*>{vanishes ? nullptr : villager});
  }
}

TEST_F(Interaction, OnlyWhatCanBeMovedIsPickedUpByALongPress) {
  ComeHome();
  SceneObject* thing = MakeThing();
  std::pair<IdentifierType, UIState> cases[] = {{IdentifierType::Tree, UIState::PlaceOutdoorSelect},
                                                {IdentifierType::Shop, UIState::PlaceOutdoorSelect},
                                                {IdentifierType::Mannequin, UIState::PlaceIndoorSelect},
                                                {IdentifierType::House, UIState::Normal},
                                                {IdentifierType::Pond, UIState::Normal}};
  for (auto [kind, state] : cases) {
    thing->GetComponent<Identity>()->Set(InstanceID{kind, 999, 1}, 0);
    // The handler is only called for what the controller accepts, as for a real press. A house and
    // a pond must leave the interface in Normal either way.
    if (ui.ActionCtrl->CanHandleLongPress(thing)) ui.ActionCtrl->HandleLongPress(thing);
    EXPECT_EQ(ui.GetCurrentState(), state) << static_cast<int>(kind);
    ui.ChangeToBasicState();
  }
}

TEST_F(Interaction, WhatNeedsAHigherLevelSaysSoUntilItIsLetGoOf) {
  ComeHome();
  SceneObject* thing = MakeThing();
  auto refuses = [thing] {
    return ActionHelper::RefuseBelowLevel(Kivra::Blueprint::PermitActionType::RoadShop, thing, thing,
                                          "FieldProp_MyHouse");
  };
  EXPECT_FALSE(refuses());
  // Level 0 is below what the road shop needs, so the same call that let the player through now
  // refuses.
  Me().Level = 0;
  EXPECT_TRUE(refuses());
  Pass(1);
  Picture("level-lock");
  EXPECT_TRUE(IsWritten("My house"));
  ui.DeselectObject();
  Pass(1);
  EXPECT_FALSE(IsWritten("My house"));
}

TEST_F(Interaction, AVisitBeginsWhenThePlayerHasOpenedTheDoor) {
  ComeHome();
  SceneObject* house = Find(DataManager::Instance().GetHouse()->BuildingId);
  ASSERT_TRUE(house);
  engine::Vector3 doorstep = SceneHelper::GetBuildingSpawnPoint(house)->Position();
  // The player starts two units beyond the doorstep, on the line from the house through it. With
  // the house at z 0 and the doorstep at z 3, that is z 5.
  engine::Vector3 start = doorstep + (doorstep - house->Position()).Normalized() * 2;
  CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  player->WarpTo({start.x, start.z});
  Pass(0.5);
  bool hasEntered = false;
  // If a screen is opened on the way to the door, the visit does not begin.
  ActionHelper::WalkToDoor(house, false, [&hasEntered] { hasEntered = true; });
  // The view must cancel what follows the walk but not the walk itself, so the player still
  // arrives at the doorstep while the callback stays uncalled.
  ui.ChangeToGUIView("LevelLock Widget", GUIViewOption::Default);
  Pass(5);
  EXPECT_LT((player->object->Position() - doorstep).Length(), 0.5f);
  EXPECT_FALSE(hasEntered);
  ui.ChangeToBasicState();

  // The first walk ended at the door, so the player has to go back for the second to be a walk at
  // all.
  player->WarpTo({start.x, start.z});
  Pass(0.5);
  ActionHelper::WalkToDoor(house, false, [&hasEntered] { hasEntered = true; });
  // The callback must wait for the arrival and the opening of the door. It must not run inside
  // WalkToDoor.
  EXPECT_FALSE(hasEntered);
  WaitUntil([&] { return hasEntered; });
  EXPECT_LT((player->object->Position() - doorstep).Length(), 0.5f);
  EXPECT_EQ(player->GetCurrentCharacterState(), E_CHARACTER_STATE::OPEN_DOOR);
}

}  // namespace
