/*
 * Checks what happens to an icon, to its moving copy and to the thing it is dropped on during a
 * drag. The copy lives under the DragDropRoot while the finger is down, and the original shows in
 * its own way that it is being dragged. Target actions receive the start, the moves and the
 * release, while emotions change the state of the UI when dropped on the player. Finger positions
 * are in screen units with (640, 360) as the centre, whereas widget positions count from that
 * centre.
 */
#include "engine/physics/BoxCollider.h"
#include "engine/physics/BoxCollider2D.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/touch/DragDropRoot.h"
#include "game/characters/CharacterState.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/states/StateBase.h"
#include "game/interaction/ITargetActionDraggable.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/states/UIStateIdle.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/dragdrop/DragDropEmotionSlot.h"
#include "game/ui/screens/actionmenu/DragDropActionItem.h"
#include "game/ui/screens/actionmenu/TargetActionButton.h"
#include "game/ui/screens/factory/DragDropFactoryProductSlot.h"
#include "game/ui/screens/factory/DragDropFactorySlot.h"
#include "game/ui/screens/factory/FactoryProductSlot.h"
#include "game/ui/screens/factory/FactoryRecipeSlot.h"
#include "game/ui/screens/storage/StorageItemChooseButton.h"
#include "game/world/helpers/Identity.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/DesignTables.h"
#include "tests/support/game/WidgetTest.h"

using engine::SceneObject;
using engine::Vector2;
namespace Scenes = engine::Scenes;

namespace {

// An action that records what is dragged, and onto what.
class Watering final : public TargetActionBase, public ITargetActionDraggable {
 public:
  Watering() : TargetActionBase({}) {}
  // The pointer shares no ownership: it is built from an empty shared_ptr and just refers to this
  // object. The action must therefore outlive whatever holds the result, which the test ensures
  // with its own shared_ptr.
  std::shared_ptr<ITargetActionDraggable> GetDraggable() override {
    return {std::shared_ptr<void>(), static_cast<ITargetActionDraggable*>(this)};
  }
  void DragStart() override { log += "start "; }
  void DragMove(SceneObject* handle) override { last = handle->LocalPosition().XY(); }
  // The surface is null when nothing lies under the finger. A full drag onto the field leaves
  // "start Field" in the log.
  void DragRelease(SceneObject* surface) override { log += surface ? surface->Name() : "nothing"; }

  std::string log;
  Vector2 last;
};

class DragDropTest : public WidgetTest {
 protected:
  engine::Camera* townCamera = ShowTown();

  // The root has to exist before any drag begins, because copies become its children.
  DragDropTest() { MakeObject("DragDropRoot")->AddComponent<engine::DragDropRoot>(); }

  // Makes an icon at the upper left, which is copied when it is dragged.
  template <class T>
  T* MakeItem(std::string name) {
    SceneObject* icon = MakeTouchable(std::move(name), {-400, 200});
    T* item = icon->AddComponent<T>();
    item->cloneOnDrag = true;
    return item;
  }
  // The copy that moves with the finger.
  static SceneObject* Dragged() { return engine::DragDropRoot::Root()->Child(0); }
};

TEST_F(DragDropTest, ActionsAreDraggedOntoWhatTheyAreFor) {
  auto action = std::make_shared<Watering>();
  auto* menu = MakeItem<DragDropTargetActionItem>("Water");
  menu->object->AddComponent<TargetActionButton>()->action = action;
  auto* storage = MakeItem<DragDropStorageItemChooseItem>("Seed");
  storage->object->SetLocalPosition({-200, 200, 0});
  storage->object->AddComponent<StorageItemChooseButton>()->action = action;
  MakeTouchable("Field", {100, 0});
  Scenes::Run(0.1);
  // Both icons lead to the same action, so the log is cleared before each round.
  for (SceneObject* icon : {menu->object, storage->object}) {
    action->log.clear();
    Fingers::Press(icon);
    Fingers::Move(Vector2(500, 500));
    // (740, 360) is 100 to the right of the centre, which is where the field lies. The copy's
    // position must agree with that to within one unit.
    Fingers::Move(Vector2(740, 360));
    EXPECT_LT((action->last - Vector2(100, 0)).Length(), 1);
    Fingers::Release();
    EXPECT_EQ(action->log, "start Field");
    // The copy must be gone as soon as the finger is released, without a further frame.
    EXPECT_EQ(engine::DragDropRoot::Root()->ChildCount(), 0);
  }
}

TEST_F(DragDropTest, WhatIsDraggedComesBack) {
  auto* emotion = MakeItem<DragDropEmotionSlot>("7");
  auto* recipe = MakeItem<DragDropFactorySlot>("Bread");
  recipe->object->SetLocalPosition({-200, 200, 0});
  recipe->object->AddComponent<FactoryRecipeSlot>();
  SceneObject *background = MakeObject("BG", {}, recipe->object), *picture = MakeObject("Icon", {}, recipe->object);
  auto* product = MakeItem<DragDropFactoryProductSlot>("Cake");
  product->object->SetLocalPosition({0, 200, 0});
  product->object->AddComponent<FactoryProductSlot>();
  SceneObject* child = MakeObject("Child", {}, product->object);
  auto* icon = Make<engine::TextureWidget>("Icon", {}, {50, 50}, child);

  // Leaves the finger down, so that the caller can look at the state during the drag and has to
  // end it itself. The last point (700, 200) lies at (700 - 640, 200 - 360) = (60, -160) from the
  // centre.
  auto drag = [](engine::Component* item) {
    Fingers::Press(item);
    Fingers::Move(Vector2(700, 300));
    Fingers::Move(Vector2(700, 200));
    EXPECT_LT((Dragged()->LocalPosition().XY() - Vector2(60, -160)).Length(), 1) << item->object->Name();
  };
  drag(emotion);
  // An emotion disappears from its slot as a whole while its copy is dragged.
  EXPECT_FALSE(emotion->object->IsActive());
  Fingers::Release();
  EXPECT_TRUE(emotion->object->IsActive());

  drag(recipe);
  // A recipe stays active: its picture shrinks to nothing while the background remains. The copy
  // shows the opposite, a picture of full size without its background.
  EXPECT_EQ(picture->LocalScale(), engine::Vector3());
  EXPECT_EQ(background->LocalScale(), engine::Vector3::One());
  EXPECT_EQ(Dragged()->Find("Icon")->LocalScale(), engine::Vector3::One());
  EXPECT_FALSE(Dragged()->Find("BG")->IsActive());
  Fingers::Release();
  EXPECT_EQ(picture->LocalScale(), engine::Vector3::One());

  drag(product);
  EXPECT_FALSE(icon->object->IsActive());
  // No release follows here. The slot has to notice by itself that its copy is gone and show its
  // icon again.
  Dragged()->Destroy();  // as if the copy's screen had been closed during the drag
  Scenes::Run(0.1);
  EXPECT_TRUE(icon->object->IsActive());
}

TEST_F(DragDropTest, EmotionsArePlayedWhenTheyAreDroppedOnThePlayer) {
  // ID and Index differ on purpose. The slot named "7" matches the Index, so a lookup by ID would
  // fail to find the emotion.
  DesignTables tables{{"Emotion", R"({"3": {"ID": 3, "Index": 7}})"}};
  auto& ui = UIManager::Instance();
  SceneObject* player = SceneObject::New("Player");
  player->AddComponent<engine::BoxCollider>();
  player->AddComponent<Identity>()->Set({IdentifierType::Avatar, 11}, 0);
  player->SetTag("Player");
  auto* character = player->AddComponent<PlayerCharacter>();
  character->stateManager.ChangeState(std::make_shared<StateBase>(static_cast<int>(E_CHARACTER_STATE::IDLE)), true);
  // The character is the local avatar's own, with the same number 11 in its Identity as in the
  // data.
  DataManager::Instance().NewMyAvatar(11)->Character = character;
  // The scene type is Town only while the UI manager starts, so anything later sees None.
  GameManager::CurrentScene = SceneType::Town;
  ui.Start();
  GameManager::CurrentScene = SceneType::None;
  struct {
    std::string name;
    Vector2 place;
    UIState state;
  } cases[] = {{"7", {800, 360}, UIState::Idle}, {"8", {640, 360}, UIState::Idle}, {"7", {640, 360}, UIState::Emotion}};
  for (auto& c : cases) {
    ui.ChangeState(std::make_shared<UIStateIdle>());
    auto* emotion = MakeItem<DragDropEmotionSlot>(c.name);
    Scenes::Run(0.1);
    Fingers::Drag(emotion, c.place);
    EXPECT_EQ(ui.GetCurrentState(), c.state) << c.name;
    // Removed at once, because the next item is made in the same place and would otherwise share
    // it with this one.
    emotion->object->DestroyNow();
  }
  // The UI manager and the data outlive this test. Leaving the emotion state and unloading the
  // avatar keeps later tests from finding this test's character.
  ui.ChangeState(std::make_shared<UIStateIdle>());
  DataManager::Instance().UnloadGame();
}

}  // namespace
