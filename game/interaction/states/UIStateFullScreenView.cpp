/*
 * Gives the screen to a full-screen interface and, if `turnOffBackground` is set, switches off the
 * normal interface and the main camera behind it. Leave() switches them on again and destroys what
 * Enter() created.
 */
#include "game/interaction/states/UIStateFullScreenView.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/widgets/InterfaceRoot.h"
#include "game/core/GameManager.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/services/SoundManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"

void UIStateFullScreenView::Enter() {
  UIStateBase::Enter();
  if (fsUI == FullScreenUI::BuyItem) {
    auto root = engine::Resources::Load<engine::Template>("Prefabs/Layout/UI Root (ShopUI)");
    if (root) uiObject = engine::SceneObject::Instantiate(root->Root());
  }
  // Gets nullptr for a kind other than BuyItem, or if the template can't be loaded, so an
  // initializer has to cope with that.
  if (initializer) initializer(uiObject.Get());
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  ShowBackground(false);
  ClearScreen();
  DialogManager::Instance().ResetRangeEvents();
}

void UIStateFullScreenView::Leave() {
  UIStateBase::Leave();
  SoundManager::Instance().PlayUI(-1, "2D-Pop-UP", 0.5f, false);
  ShowBackground(true);
  if (uiObject) uiObject->Destroy();
}

void UIStateFullScreenView::ShowBackground(bool shown) const {
  // The flag must not change between Enter() and Leave(), or the background would stay off.
  if (!turnOffBackground) return;
  if (engine::InterfaceRoot* root = WidgetManager::Instance().GetUIRoot()) root->object->SetActive(shown);
  if (engine::Camera* camera = GameManager::Scene->MainCamera()) camera->SetEnabled(shown);
}
