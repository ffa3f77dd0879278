/*
 * Keeps a mark pointing at the object in `attachTr` while the player is outdoors. OnUpdateState
 * either hides the mark or has Locator::FindEdge place it, with `room_` holding the area it takes
 * among the other signs. The mark also goes away after a touch or when the time given to
 * SetHideTimer is over.
 */
#include "game/ui/framework/locators/HouseLocatorWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/locators/Locator.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/Building.h"

static const engine::Declares<HouseLocatorWidget, PopupBaseType0> declaredHouseLocatorWidget(
    "HouseLocatorWidget", [](auto& type) {
      type.Field("bg", &HouseLocatorWidget::bg);
      type.Field("icon", &HouseLocatorWidget::icon);
      type.Operation("OnClick", &HouseLocatorWidget::OnClick);
    });

void HouseLocatorWidget::Awake() { SetupViewTransform(object->At("Child")); }

void HouseLocatorWidget::OnUpdateView() {
  auto house = DataManager::Instance().GetHouse();
  // Without a house or its design record, the icon keeps its texture.
  if (!house || !house->HouseRef) return;
  icon->texture =
      ResourceHelper::GetBuildingExteriorIconTextureByName(house->HouseRef->BundleNumber(), house->HouseRef->Name());
}

void HouseLocatorWidget::OnUpdateState() {
  if (!DataManager::Instance().IsOutdoor()) return Hide();  // the player has entered the house
  UpdatePosition();
}

void HouseLocatorWidget::UpdatePosition() {
  if (!attachTr) return;
  // Aims 1.5 units above the object's position, not at the position itself.
  engine::Vector2 target = GUIUtil::TownWorldToUIScreenPoint(attachTr->Position() + engine::Vector3::Up() * 1.5f);
  Locator::Edge edge = Locator::FindEdge(room_, target, Locator::RadiusOf(bg.Get()), Locator::Hangs::OverThing);
  bg->SetLocalAngles({0, 0, edge.angle});
  object->SetLocalPosition(engine::Vector3(edge.place));
}

void HouseLocatorWidget::SetHideTimer(float seconds) {
  // Ends an earlier countdown, which would otherwise hide the mark too soon. If 5 seconds are set,
  // and 5 again after 3, the mark goes at 8, not at 5.
  StopAllRoutines();
  StartRoutine(HideLater(seconds));
}

engine::Routine HouseLocatorWidget::HideLater(float seconds) {
  co_yield engine::WaitForSeconds(seconds);
  Hide();
}

void HouseLocatorWidget::OnClick() {
  const UIManager& ui = UIManager::Instance();
  if (ui.IsTutorialMode() || ui.GetCurrentState() == UIState::GUIView || !attachTr) return;
  if (const auto& camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(attachTr->Position());
  StopAllRoutines();
  Hide();
}
